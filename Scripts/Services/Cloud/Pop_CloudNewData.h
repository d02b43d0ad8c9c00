#pragma once
#include "Scripts/Services/Login/UserInfo.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// After a login in the running game: the player takes the save that was downloaded, or keeps the one here.
class Pop_CloudNewData : public PopBase {
public:
    /// None where the game has no cloud saves.
    static Ref<Pop_CloudNewData> Open();
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;

private:
    void OnUseCloudClick();
    void OnKeepLocalClick();

    /// The account's record among the saves on offer; none when it can't be read.
    std::shared_ptr<K_SDK::UserInfo> theirs;
    Ref<KKText> SaveTime, FanNum;
    Ref<UIButton> UIBtn_UseCloud, UIBtn_KeepLocal;

    DESCRIBE(Pop_CloudNewData, PopBase, SaveTime, FanNum, UIBtn_UseCloud, UIBtn_KeepLocal)
};

}  // namespace Game
