#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/UI/ElementShelf.h"

namespace Game {

/// The full-screen windows. Their templates and classes have the same names.
enum class EWindowName {
    Null,
    Window_Start,
    Window_CharacterCreate,
    Window_Main,
    Window_LiveStreaming,
    Window_ActivityGame,
    Window_PKGame,
    Window_Comics
};
DESCRIBE_ENUM(EWindowName, Null, Window_Start, Window_CharacterCreate, Window_Main, Window_LiveStreaming,
              Window_ActivityGame, Window_PKGame, Window_Comics)

/// A full-screen window. WindowMgr owns it.
class WindowBase : public UGUIBase {
public:
    EWindowName eWindowName = EWindowName::Null;
    void Close() override;

    DESCRIBE(WindowBase, UGUIBase)
};

/// Opens the windows. A closed one stays in memory, hidden, until it is recycled.
class WindowMgr : public MonoSingleton<WindowMgr>, public IMgr {
public:
    void Init() override { isInit = true; }
    void Clear() override;

    template <class T>
    Ref<T> Open(EWindowName name, const OpenData& data = {}, const ABName& abName = ABNames::ui) {
        return dynamic_cast<T*>(Open(name, data, abName).Get());
    }
    Ref<WindowBase> Open(EWindowName name, const OpenData& data = {}, const ABName& abName = ABNames::ui);
    /// Open or hidden.
    template <class T>
    Ref<T> Find(EWindowName name) const {
        return dynamic_cast<T*>(windows.Find(ToText(name)).Get());
    }
    void Close(EWindowName name);
    void Recycle(EWindowName name) { windows.Recycle(ToText(name)); }
    void CloseAndRecycle(EWindowName name);
    void CloseAll();

private:
    bool isInit = false;
    ElementShelf<WindowBase> windows{"窗口", "WindowBase"};
};

}  // namespace Game
