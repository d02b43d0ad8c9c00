#pragma once
#include "Scripts/Store/Group_StoreDress.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_StoreDressOpenArgs {
    /// A Group_StoreDress::Tag.
    int32_t showTag = 0;
};

/// The costumes of the store on their own, for who needs one of them now.
class Pop_StoreDress : public PopBase {
public:
    static Ref<Pop_StoreDress> Open();
    Ref<Pop_StoreDress> SetOnCloseCallBack(Delegate<> action);
    Ref<Pop_StoreDress> FocusTo(const std::string& costumeId);
    const Ref<Game::Group_StoreDress>& DressGroup() const { return Group_StoreDress; }

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void OnUIBtn_CloseClick() { Close(); }

    Ref<UIButton> UIBtn_Close;
    Ref<Game::Group_StoreDress> Group_StoreDress;
    int32_t showTag = 0;
    Delegate<> closeCallBack;

    DESCRIBE(Pop_StoreDress, PopBase, UIBtn_Close, Group_StoreDress)
};

}  // namespace Game
