#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Scripts/Game.h"

/// The developer's panel: a tree of panels with buttons, labels and fields, drawn over the game by GuiLayer.
/// Places are counted from the upper left corner of a screen of 640 × 1138.
namespace Develope {

using namespace Game;

/// Whatever stands in a panel.
struct IDevGUIRenderer {
    virtual ~IDevGUIRenderer() = default;
    virtual const std::string& NameID() const = 0;
    virtual void OnGUI(const Rect& place) = 0;
};
using DevElement = std::shared_ptr<IDevGUIRenderer>;

struct IDevGUIContainer {
    virtual ~IDevGUIContainer() = default;
    virtual const std::vector<DevElement>& GetContents() const = 0;
    /// An element that is there already stays where it is.
    virtual void AddContent(DevElement element) = 0;
    /// The first of that name, or null.
    virtual IDevGUIRenderer* FindChild(std::string_view name) const = 0;
};

struct IDevGUILinkerCommand {
    virtual ~IDevGUILinkerCommand() = default;
    virtual void Back() = 0;
    virtual void Next() = 0;
    /// The panels that it leads to, or null.
    virtual IDevGUIContainer* PrevPannel() const = 0;
    virtual IDevGUIContainer* NextPannel() const = 0;
};

struct IDevGUILayoutButton {
    virtual ~IDevGUILayoutButton() = default;
    virtual void OnClick() = 0;
};

/// Elements in columns of fifteen. Each panel stays scrolled to where it was left.
class DevPannel : public IDevGUIContainer, public IDevGUIRenderer {
public:
    explicit DevPannel(std::string name) : name(std::move(name)) {}

    const std::vector<DevElement>& GetContents() const override { return contents; }
    void AddContent(DevElement element) override;
    IDevGUIRenderer* FindChild(std::string_view name) const override;
    const std::string& NameID() const override { return name; }
    /// Fills the screen, whatever the place.
    void OnGUI(const Rect& place) override;

private:
    int btnWidth = 200, btnHeight = 50, perColumnShowCount = 15, btnSpacing = 10;
    std::vector<DevElement> contents;
    std::string name;
};

class BaseDevButton : public IDevGUIRenderer, public IDevGUILayoutButton {
public:
    explicit BaseDevButton(std::string name) : name(std::move(name)) {}
    const std::string& NameID() const override { return name; }
    void OnGUI(const Rect& place) override;

private:
    std::string name;
};

class DevButtonDelegate : public BaseDevButton {
public:
    DevButtonDelegate(std::string name, Delegate<> onClick)
        : BaseDevButton(std::move(name)), onClick(std::move(onClick)) {}
    void OnClick() override { onClick(); }

private:
    Delegate<> onClick;
};

/// Leads to the panel above; without one it closes the tools.
class DevButtonBack : public BaseDevButton, public IDevGUILinkerCommand {
public:
    DevButtonBack(std::string name, IDevGUIContainer* above) : BaseDevButton(std::move(name)), above(above) {}
    void OnClick() override { Back(); }
    void Back() override;
    void Next() override {}
    IDevGUIContainer* PrevPannel() const override { return above; }
    IDevGUIContainer* NextPannel() const override { return nullptr; }

private:
    IDevGUIContainer* above;
};

/// Leads to a panel below, which it owns.
class DevButtonNext : public BaseDevButton, public IDevGUILinkerCommand {
public:
    DevButtonNext(std::string name, std::shared_ptr<IDevGUIContainer> below)
        : BaseDevButton(std::move(name)), below(std::move(below)) {}
    void OnClick() override { Next(); }
    void Back() override {}
    void Next() override;
    IDevGUIContainer* PrevPannel() const override { return nullptr; }
    IDevGUIContainer* NextPannel() const override { return below.get(); }

private:
    std::shared_ptr<IDevGUIContainer> below;
};

/// A text that is asked for in every frame. So it must change nothing and log nothing.
class DevLabel : public IDevGUIRenderer {
public:
    using Text = std::function<std::string()>;
    explicit DevLabel(std::string name, Text getName = {})
        : name(std::move(name)), getName(std::move(getName)) {}
    const std::string& NameID() const override { return name; }
    void OnGUI(const Rect& place) override;

private:
    std::string name;
    Text getName;
};

/// A line to write in. Every change is told at once.
class DevInput : public IDevGUIRenderer {
public:
    using Told = std::function<void(const std::string&)>;
    DevInput(std::string name, Told onInputComplete)
        : name(std::move(name)), onInputComplete(std::move(onInputComplete)) {}
    const std::string& NameID() const override { return name; }
    void OnGUI(const Rect& place) override;

private:
    std::string name;
    Told onInputComplete;
    std::string m_Input;
};

/// Puts elements into the tree, by paths such as "公共资源/奖杯".
struct DevViewMaker {
    /// Makes the panels that are missing on the way.
    static void AddContent(const std::string& path, DevElement element);
};

}  // namespace Develope
