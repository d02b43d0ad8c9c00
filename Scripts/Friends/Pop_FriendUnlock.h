#pragma once
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;

/// All is said with a friend, who from now on comes to lives. Opened with the friend's id as
/// Common_StringArgs; a tap anywhere closes it.
class Pop_FriendUnlock : public PopBase {
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

    Ref<KKText> KKTxt_Name;
    Ref<ChangeCharacterSkinCtr> SK_Character;
    Ref<UIButton> UIBtn_Close;
    std::string friendId;

    DESCRIBE_LATER(Pop_FriendUnlock, PopBase)
};

}  // namespace Game
