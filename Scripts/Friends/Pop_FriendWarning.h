#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;

/// Someone with whom not all is said yet still comes to a live, for an ad.
class Pop_FriendWarning : public PopBase {
public:
    static Ref<Pop_FriendWarning> Open();
    // Followed by RefreshUI.
    Ref<Pop_FriendWarning> SetFriendId(const std::string& id);
    /// Once the friend is coming.
    Ref<Pop_FriendWarning> SetAdsCallBack(Delegate<> action);
    void RefreshUI(const OpenData& data = {}) override;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnUIBtn_ADClick();
    void OnInvited();

    Ref<UIButton> UIBtn_Close, UIBtn_Cancel, UIBtn_AD;
    Ref<KKText> KKTxt_Name, KKTxt_Count;
    Ref<ChangeCharacterSkinCtr> SK_Character;
    std::string friendId;
    Delegate<> onAdSucCall;

    DESCRIBE_LATER(Pop_FriendWarning, PopBase)
};

}  // namespace Game
