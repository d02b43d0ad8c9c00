#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"
#include "Scripts/UI/ElementShelf.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {

/// An element of the second pop layer, above all pops: dialogues and solemn news.
class StackPopBase : public UGUIBase {
public:
    void Close() override;

    DESCRIBE(StackPopBase, UGUIBase)
};

/// Opens the stacked pops, with a mask of their own right beneath the topmost.
class StackPopMgr : public MonoSingleton<StackPopMgr>, public IMgr {
public:
    void Init() override;
    void Clear() override;

    /// `isPlayInAnim` has no effect in this layer.
    template <class T>
    Ref<T> Open(const OpenData& data = {}, bool isPlayInAnim = true, const ABName& abName = ABNames::ui) {
        return Open<T>(std::string(Engine::TypeName<T>()), data, isPlayInAnim, abName);
    }
    template <class T>
    Ref<T> Open(const std::string& name, const OpenData& data = {}, bool = true,
                const ABName& abName = ABNames::ui) {
        return dynamic_cast<T*>(OpenNamed(name, data, abName).Get());
    }
    template <class T>
    Ref<T> Find(const PopName& name) const {
        return dynamic_cast<T*>(pops.Find(name).Get());
    }
    /// Hides it.
    void Close(const std::string& name);
    void CloseAndRecycle(const std::string& name);
    /// Hides all and keeps them.
    void CloseAll();
    int32_t GetNowActivePopAmount() const { return pops.CountActive(); }

private:
    Ref<StackPopBase> OpenNamed(const std::string& name, const OpenData& data, const ABName& abName);
    void MaskVisible();

    bool isInit = false;
    ElementShelf<StackPopBase> pops{"弹窗", "StackPopBase"};
    Ref<Node> _PopMask;
};

}  // namespace Game
