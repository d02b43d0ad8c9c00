/*
 * Shows one game as a candidate for automatic lives and lets the player start or stop them. Open
 * creates the pop, and SetData must follow to give it a game and the callback that OnClosed runs.
 * Which game is running is not stored here but asked of LiveHelper each time, for the button's
 * text as well as for the click.
 */
#include "Scripts/Store/Pop_AutoLiveGameDetail.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_AutoLiveGameDetail)

using ExtendMethods::_ToLanguage;

Ref<Pop_AutoLiveGameDetail> Pop_AutoLiveGameDetail::Open() {
    return PopMgr::Instance()->Open<Pop_AutoLiveGameDetail>();
}

void Pop_AutoLiveGameDetail::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_AutoLiveGameDetail::Close});
    ExtendMethods::SetOnClick(UIBtn_StartOrStopAuto, {this, &Pop_AutoLiveGameDetail::OnStartOrStopClick});
}

void Pop_AutoLiveGameDetail::SetData(const Pop_StoreGameDetailOpenArgs& data) {
    gameId = data.gameId;
    onCloseCallBack = data.closeCallBack;
    auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
    Group_StoreBaseGameInfo->InitData(game);
    Group_StoreConditionAndProperty->InitData(game);
    RefreshUI({});
}

void Pop_AutoLiveGameDetail::RefreshUI(const OpenData&) {
    KKTxt_Title->SetText(_ToLanguage("StoreGame_UI_1004"));
    // An empty gameId, as before SetData, does not count as chosen even if LiveHelper has no game
    // to name either.
    const bool isChosen = !gameId.empty() && LiveHelper::autoLiveGameId() == gameId;
    KKTxt_StartOrStopAuto->SetText(
        _ToLanguage(isChosen ? "DoubleAward_Button_1005" : "DoubleAward_Button_1006"));
}

void Pop_AutoLiveGameDetail::OnClosed() {
    PopBase::OnClosed();
    onCloseCallBack();
}

void Pop_AutoLiveGameDetail::OnStartOrStopClick() {
    if (LiveHelper::autoLiveGameId() == gameId) {
        LiveHelper::CloseAutoLive();
        return Close();
    }
    // A game at level 0 is judged by the conditions of level 1.
    auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(
        gameId, std::max<int64_t>(1, GameDataMgr::_LiveGameUserData->GetGameLevel(gameId)));
    if (auto* missing = level ? ConditionHelper::GetNotMeetCondition(level->LiveCond) : nullptr)
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*missing, true));
    LiveHelper::OpenAutoLive(gameId);
    // Starting closes every pop, this one included, while stopping closes just this one.
    PopMgr::Instance()->CloseAll();
}

}  // namespace Game
