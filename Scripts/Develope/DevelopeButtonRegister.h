#pragma once
#include "Scripts/Develope/DevPannel.h"

namespace Develope {

/// A page of the developer's panel. It adds its elements by paths below its own folder, and lives as long as
/// the program. A new one needs a class and a line in the list of Pages.cpp.
class DevelopeButtonRegister {
public:
    virtual ~DevelopeButtonRegister() = default;
    virtual void Init() = 0;
    virtual std::string foldRoot() const = 0;

protected:
    using Text = DevLabel::Text;

    void AddDelegateButton(const std::string& subPath, Delegate<> onClick) const;
    void AddLabel(const std::string& subPath, Text setLabelText) const;
    /// The label stands right before the button.
    void AddDelegateButtonWithLabel(const std::string& subPath, Text labelSet, Delegate<> onClick) const;
    void AddInput(const std::string& subPath, DevInput::Told onInputComplete) const;

    std::string PathCombine(const std::string& subPath) const;
    /// The folder and the name in it.
    static std::pair<std::string, std::string> SplitPath(const std::string& path);

private:
    template <class Element, class Use>
    void Add(const std::string& subPath, Use use) const;
};

/// Yes and no, as the pages write them.
inline std::string TrueOrFalse(bool value) {
    return value ? "True" : "False";
}

}  // namespace Develope
