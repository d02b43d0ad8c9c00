/*
 * Gives the game screens their common closing, live window handling and award. Closing a screen
 * lowers the live window but leaves the game standing; only Collect ends it, after paying.
 * Listeners added in Init stay until the pop is recycled, not just closed.
 */
#include "Scripts/MiniGames/InteractGamePop.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/MainWindow/GoodsCounters.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Live/Neighbours.h"

namespace Game {

void InteractGamePop::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &InteractGamePop::Close});
    ExtendMethods::SetOnClick(UIBtn_ConfirmButton, {this, &InteractGamePop::OnUIBtn_ConfirmClick});
    MEventCentre::AddListener(this, MEventType::OnGameLiveComplete, &InteractGamePop::OnGameLiveComplete);
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs,
                              &InteractGamePop::OnStreamingInfoChanged);
}

void InteractGamePop::Open(const OpenData& data) {
    PopBase::Open(data);
    // A pop that is opened again must be able to collect again.
    isInClose = false;
}

void InteractGamePop::OnClosed() {
    PopBase::OnClosed();
    InteractGameHelper::RecoverWindowLiveStreamOrder();
}

void InteractGamePop::OnRecycled() {
    PopBase::OnRecycled();
    MEventCentre::RemoveListener(this);
}

// When the live is over there is no energy to look at, but a rating that must not be covered.
void InteractGamePop::OnStreamingInfoChanged() {
    // The status is checked because the event carries none, and during a live the window has to
    // stay raised.
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving) Neighbours::LowerLiveWindow();
}

void InteractGamePop::ShowAward(int64_t coins, int64_t fans) {
    KKTxt_CashNumber->SetText(Format("+{0}", coins));
    KKTxt_FollowNumber->SetText(Format("+{0}", fans));
}

bool InteractGamePop::Collect(int64_t coins, int64_t fans) {
    // Set before anything is paid, so a second tap while the pop is closing adds nothing.
    if (std::exchange(isInClose, true)) return false;
    auto& bag = *GameDataMgr::_InBagItemUserData;
    bag.AddItem(GoodsID::ID_Coin, coins);
    bag.AddItem(GoodsID::ID_Fans, fans);
    FlyToCounter(GoodsID::ID_Coin, &KKTxt_CashNumber->GetNode());
    FlyToCounter(GoodsID::ID_Fans, &KKTxt_FollowNumber->GetNode());
    // Ends the game but does not close the pop; that is left to the caller, for instance through
    // OnCloseAnimEnd.
    InteractGameHelper::Instance().SetNowGame(EInteractGame::None);
    return true;
}

}  // namespace Game
