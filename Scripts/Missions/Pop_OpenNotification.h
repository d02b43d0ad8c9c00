#pragma once
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Invites the player to let the phone remind them, and pays for it once: who comes back from the phone's
/// settings with reminders allowed gets the goods. Nothing opens it as long as MLocalNotificationMgr plans
/// none.
class Pop_OpenNotification : public PopBase {
public:
    static void Open();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void Enabled() override;
    void Disabled() override;
    void OnClosed() override;
    void OnUIBtn_GetClick();
    void OnUIBtn_CloseClick() { Close(); }
    void OnComeBackInGame();
    void ClaimAwards();

    Ref<GoodsItemsGroup> Tran_AwardContent;
    Ref<UIButton> UIBtn_Get, UIBtn_Close;
    std::vector<DefaultGoods> awards;
    /// The player went to the phone's settings.
    bool m_IsGoingtoSetting = false;

    DESCRIBE(Pop_OpenNotification, PopBase, Tran_AwardContent, UIBtn_Get, UIBtn_Close)
};

}  // namespace Game
