/*
 * Fills three parts of a live game's detail view: what the game is, what it gives and asks for,
 * and how far its download is. InitData must come first, as it stores the game that later
 * refreshes read; until then RefreshUI of the first two groups does nothing. Those two ask the
 * player's records again at each refresh. The download group reads its record, then counts down by
 * itself until OnComeBackInGame reads it anew.
 */
#include "Scripts/Store/GameDetailGroups.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Live/LiveScore.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Group_StoreBaseGameInfo)
FOUND_BY_NAME(Group_StoreConditionAndProperty)
FOUND_BY_NAME(Group_StoreDownLoading)

using ExtendMethods::_ToLanguage;

namespace {

// InUpLevel counts as owned, so a game that is being raised keeps showing its level, its trophies
// and the conditions of a live.
bool IsOwned(EStoreGameStatus status) {
    return status == EStoreGameStatus::AreadyHave || status == EStoreGameStatus::InUpLevel;
}

}  // namespace

// The size is tested first, so a trophy beyond the list is simply out of reach. With Score 300 and
// 600 and a total of 500, trophy 0 is in reach, 1 and 2 are not.
bool IsTrophyInReach(const LiveGameCfgsItem& game, size_t trophy) {
    return trophy < game.Score.size() &&
           LiveScore::Of(game).Total() >= EngineExtensions::ToLong(game.Score[trophy]);
}

// ---- what it is

void Group_StoreBaseGameInfo::InitData(const LiveGameCfgsItem* liveGameCfgsItem) {
    cfg = liveGameCfgsItem;
    RefreshUI();
}

const LiveGameUserDataArgs* Group_StoreBaseGameInfo::Record() const {
    return GameDataMgr::_LiveGameUserData->GetGameDataById(cfg->ID);
}

void Group_StoreBaseGameInfo::RefreshUI() {
    if (!cfg) return;
    auto* record = Record();
    const bool isHot = record && record->hot > 0;
    // Opens the help only for a game with a record whose hot is 0 or less. isFirstRefresh falls at
    // the end, past the return for a missing cfg, so a refresh without a game doesn't use up the
    // one time.
    if (UIBtn_HotHelp && isFirstRefresh && record && !isHot) UIBtn_HotHelp->OnUIBtnClick();
    const bool isOwned = IsOwned(GameDataMgr::_LiveGameUserData->GetGameStatus(cfg->ID));
    // The record's level counts only for an owned game: level 3 shows as 3.0, a game not owned as
    // 1.0.
    KKTxt_GameName->SetText(
        Format("{0}({1}.0)", _ToLanguage(cfg->NameID), isOwned && record ? record->Level : int64_t(1)));
    KKTxt_GameDes->SetText(_ToLanguage(cfg->DescriptionID));
    ImgTxt_GameHot->GetNode().SetActive(record);
    if (record)
        ImgTxt_GameHot->SetText(Format(_ToLanguage("StoreGame_UI_1012"),
                                       LiveGameCfgs::GetHotColorHtml(record->hot), record->hot));
    if (ImgTxt_GameHotDes)
        ImgTxt_GameHotDes->SetText(_ToLanguage(isHot ? "StoreGame_UI_1017" : "StoreGame_UI_1027"));
    KKImg_GameIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::livegameicon, cfg->ItemIcon));
    isFirstRefresh = false;
}

// ---- what it gives and asks for

void Group_StoreConditionAndProperty::InitData(const LiveGameCfgsItem* liveGameCfgsItem) {
    cfg = liveGameCfgsItem;
    ExtendMethods::SetOnClick(UIBtn_TrophyHelp,
                              {this, &Group_StoreConditionAndProperty::OnUIBtn_TrophyHelpClick});
    RefreshUI();
}

void Group_StoreConditionAndProperty::RefreshUI() {
    if (!cfg) return;
    // First, because the three steps below read status and curLevel.
    SetData();
    RefreshProperties();
    RefreshConditions();
    RefreshTrophies();
}

void Group_StoreConditionAndProperty::SetData() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    status = games.GetGameStatus(cfg->ID);
    // While the game is InUpLevel the bool takes 1 off: a GetGameLevel of 3 gives 2, but 3 when it
    // is AreadyHave. A game that isn't owned gets 0.
    curLevel = IsOwned(status) ? games.GetGameLevel(cfg->ID) - (status == EStoreGameStatus::InUpLevel) : 0;
}

void Group_StoreConditionAndProperty::RefreshProperties() {
    std::string name;
    const std::string icon = CharacterCfgs::ConvertCharacterPropertyToString(cfg->CharacterProp, &name);
    KKTxt_GameType->SetText(name);
    KKImg_GameType->SetSprite(LoadAsset<Engine::Sprite>(ABNames::ui, icon));
    RowsOf<Game::Sol_StoreGamePropertyChange> rows{Sol_StoreGamePropertyChange, Tran_PropertyChangeContent};
    rows.Clear();
    for (auto& info : GameDataMgr::LiveGameCfgs->GetVerChangeInfo(cfg->ID, curLevel))
        rows.Add().InitData(info);
}

void Group_StoreConditionAndProperty::RefreshConditions() {
    auto& table = *GameDataMgr::LiveGameCfgs;
    RowsOf<Game::Sol_StoreGameCondition> rows{Sol_StoreGameCondition, Tran_ConditionContent};
    rows.Clear();
    // Goes with the rows, or _CondSolL would still hand out those of the last refresh.
    condSolL.clear();
    // Serves both lists below, whose conditions have different types. Null conditions get no row,
    // and without rows the heading hides.
    auto show = [&](const ListOf<ICondition>& conditions) {
        for (auto* condition : conditions) {
            if (ConditionHelper::IsConditionNull(*condition)) continue;
            condSolL.push_back(&rows.Add());
            condSolL.back()->InitData(*condition);
        }
        KKTxt_ConditionTxt->GetNode().SetActive(!condSolL.empty());
    };
    KKTxt_ConditionTxt->SetText(_ToLanguage(IsOwned(status) ? "StoreGame_UI_1009" : "StoreGame_UI_1008"));
    if (IsOwned(status)) {
        auto* level = table.GetTargetLevelData(cfg->ID, curLevel);
        show(level ? level->LiveCond : std::vector<LiveGameCond>());
    } else {
        auto* level = table.GetBuyData(cfg->ID);
        show(level ? table.GetTargetLevelCondition(cfg->ID, level->Level) : std::vector<DefaultConditioin>());
    }
}

void Group_StoreConditionAndProperty::RefreshTrophies() {
    const bool isOwned = IsOwned(status);
    const size_t earned = isOwned ? size_t(GameDataMgr::_LiveGameUserData->GetGameTrophyCount(cfg->ID)) : 0;
    const bool hasNext = isOwned && earned < cfg->Score.size();
    const bool isInReach = hasNext && IsTrophyInReach(*cfg, earned);
    // ExplainTrophies may be unset; hiding the button then keeps a click from calling it.
    UIBtn_TrophyHelp->GetNode().SetActive(isOwned && Ways::ExplainTrophies);
    Ref<Node> marks[] = {Tran_Trophys1st, Tran_Trophys2nd, Tran_Trophys3rd};
    Ref<Node> next[] = {Tran_CanGetTrophys1st, Tran_CanGetTrophys2nd, Tran_CanGetTrophys3rd};
    // With 1 earned, Score 100, 200, 400 and a total of 250, the first mark is earned, the second
    // shows as within reach and the third stays off. At a total of 150 the tip shows 150/200
    // instead.
    for (size_t i = 0; i < std::size(marks); i++) {
        marks[i]->SetActive(earned > i);
        next[i]->SetActive(isInReach && earned <= i && IsTrophyInReach(*cfg, i));
    }
    Tran_LiveGetTrophy->SetActive(isInReach);
    Tran_NextTrophyTip->SetActive(hasNext && !isInReach);
    if (hasNext)
        KKTxt_NextTrophyTip->SetText(Format("{0}/{1}", LiveScore::Of(*cfg).Total(), cfg->Score[earned]));
}

// Hands over two ways out: one closes the detail, the other the detail and then the store. Neither
// captures the group, so they don't depend on it still being there.
void Group_StoreConditionAndProperty::OnUIBtn_TrophyHelpClick() {
    auto leaveGame = [] { PopMgr::Instance()->CloseAndRecycle<Pop_StoreGameDetail>(); };
    auto leaveStore = [leaveGame] {
        leaveGame();
        PopMgr::Instance()->CloseAndRecycle<Pop_LiveStore>();
    };
    Ways::ExplainTrophies(cfg->ID, leaveGame, leaveStore);
}

// ---- how far its download is

void Group_StoreDownLoading::InitData(const std::string& wantedId) {
    gameId = wantedId;
    OnComeBackInGame();
}

void Group_StoreDownLoading::Enabled() {
    TimerMgr::Instance().AddTimerRepeat(TimerKeyEnum::Group_StoreDownLoading, 1,
                                        {this, &Group_StoreDownLoading::OnTick});
    MEventCentre::AddListener(this, MEventType::OnComeBackInGame_NoArgs,
                              &Group_StoreDownLoading::OnComeBackInGame);
}

void Group_StoreDownLoading::Disabled() {
    TimerMgr::Instance().Destroy(TimerKeyEnum::Group_StoreDownLoading);
    MEventCentre::RemoveListener(this);
}

void Group_StoreDownLoading::OnComeBackInGame() {
    SetData();
    RefreshUI();
}

void Group_StoreDownLoading::SetData() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    auto* record = games.GetGameDataById(gameId);
    // With the end at 1000 and the server at 940, 60 are left; past the end, 0. Without a record
    // both times are 0, which RefreshUI shows as a full bar.
    waiteTime = record ? std::max<int64_t>(0, record->EndTimeStamp - TimeHelper::GetServerTime()) : 0;
    totalTime = record ? games.GetTotalDownLoadTime(gameId, record->Level) : 0;
    downLoadSpeed = games.GetDownLoadSpeed();
    isSync = false;
}

void Group_StoreDownLoading::RefreshUI() {
    // A totalTime of 0 can't be divided by, so it counts as done. Clamped, since done + 1 passes
    // the total at the end.
    const auto share = [this](int64_t seconds) {
        return totalTime > 0 ? std::clamp(float(seconds) / float(totalTime), 0.f, 1.f) : 1.f;
    };
    // With 200 in total and 50 left, done is 150, so 75%. After SetData the bar is put there once,
    // then glides towards 151/200, where the next tick carries on.
    const int64_t done = totalTime - waiteTime;
    if (!std::exchange(isSync, true)) Sld_DownLaodingProgress->SetValue(share(done));
    KKTxt_DownLaodingProgress->SetText(Format("{0}%", int(share(done) * 100)));
    KKTxt_CountDown->SetText(Tools::FormatTime1(int32_t(waiteTime), true));
    // The old glide ends first, or two would move the same bar.
    glide.Kill();
    glide = Engine::Tween::Property(*Sld_DownLaodingProgress, &Engine::Slider::Value,
                                    &Engine::Slider::SetValue, share(done + 1), 1)
                .Eased(Engine::Ease::Linear);
    // The random shift goes only into the text, so it doesn't add up from tick to tick; the shown
    // speed stays at 1 or more.
    KKTxt_DownloadSpeed->SetText(
        Format(_ToLanguage("StoreGame_UI_1019"), std::max<int64_t>(1, downLoadSpeed + Random::Range(-2, 2))));
}

void Group_StoreDownLoading::OnTick() {
    waiteTime = std::max<int64_t>(0, waiteTime - 1);
    RefreshUI();
}

}  // namespace Game
