/*
 * Prepares a live: the player settles on a game, a style and perhaps a friend, sees the power it
 * costs and the fans it may bring, and starts it. The parts share curGameId, curStyle and
 * friendId, and RefreshUI draws them from these. The start button checks game, conditions, style
 * and power in that order. A style already tried on the game then goes straight to StartLive,
 * while an untried one first brings up a result panel whose buttons lead there. Power is checked
 * early but taken only in StartLive.
 */
#include "Scripts/Live/Preparing/Pop_LivePrepare.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/GameView/MainWindow/FBtn_Power.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Live/Preparing/Pop_SelectAnchor.h"
#include "Scripts/Live/Preparing/Pop_SelectGame.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveGiftCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LivePrepare)

using ExtendMethods::_ToLanguage;

DESCRIBED(Pop_LivePrepare, PopBase, UIBtn_StreamingStart, UIBtn_SelectGame, UIBtn_ConnectAnchor,
          UIBtn_FriendLock, UIBtn_Fans, UIBtn_Close, UIBtn_Next, UIBtn_Last, ImgTxt_CostumePower,
          ImgTxt_PreviewFans, KKTxt_GameName, KKTxt_GameProficiency, KKTxt_GameType, KKTxt_AnchorName,
          KKTxt_AnchorAffect, KKImg_GameType, KKImg_SelectGame, KKImg_FansIcon, Tran_Trophys, _DisplayConnect,
          _DisplayFans, SK_CharacterAnchor, _InviteFriendTxt, _SelectFriendText, Tran_ConnectAnchors,
          autoCenterList, Tran_CompositeResult, Tran_CompositeFaild, Tran_CompositeSuc, Tran_CompositeNormal,
          KKImg_CompositeGameIcon, chosenStyle, ImgTxt_Center, UIBtn_CompositeResultStartLive, UIBtn_Left)

namespace {

// The type of condition that asks for a certain friend. Open reads the friend from it, and
// MeetsConditions points at the friend button when it fails.
constexpr const char* WithFriend = "NeedWithFriend";

LiveGameUserDataArgs* RecordOf(const std::string& gameId) {
    return GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
}
// Null for an empty ID, meaning that no game was chosen, as well as for an ID without a config
// row.
const LiveGameCfgsItem* RowOf(const std::string& gameId) {
    return gameId.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
}

}  // namespace

Ref<Pop_LivePrepare> Pop_LivePrepare::Open() {
    return PopMgr::Instance()->Open<Pop_LivePrepare>();
}

void Pop_LivePrepare::Init(const OpenData&) {
    // Shortens the wiring of this pop's own methods. The Next and Last buttons call the wheel
    // instead and so are bound without it.
    auto bind = [this](auto& button, auto method) { ExtendMethods::SetOnClick(button, {this, method}); };
    bind(UIBtn_Close, &Pop_LivePrepare::Close);
    bind(UIBtn_StreamingStart, &Pop_LivePrepare::OnUIBtn_StreamingStartClick);
    // This button and UIBtn_Left do the same; RefreshCompositeResultUI shows one or the other,
    // depending on the result.
    bind(UIBtn_CompositeResultStartLive, &Pop_LivePrepare::StartLive);
    bind(UIBtn_Left, &Pop_LivePrepare::StartLive);
    bind(UIBtn_SelectGame, &Pop_LivePrepare::OnUIBtn_SelectGameClick);
    bind(UIBtn_ConnectAnchor, &Pop_LivePrepare::OnUIBtn_ConnectAnchorClick);
    bind(UIBtn_FriendLock, &Pop_LivePrepare::Btn_FriendLockTip);
    bind(UIBtn_Fans, &Pop_LivePrepare::Btn_FansClick);
    ExtendMethods::SetOnClick(UIBtn_Next, {autoCenterList, &AutoCenterList::Next});
    ExtendMethods::SetOnClick(UIBtn_Last, {autoCenterList, &AutoCenterList::Last});
}

void Pop_LivePrepare::Open(const OpenData& args) {
    PopBase::Open(args);
    if (auto* given = std::any_cast<Pop_LivePrepareOpenArgs>(&args)) curGameId = given->gameId;
    // Level depends on curGameId, so this follows the arguments. The first condition that names a
    // friend wins, and that friend is only noted here: FriendCD makes the choice once the friend
    // is free.
    if (auto* level = Level())
        for (auto& condition : level->LiveCond)
            if (condition.GetConditionType() == WithFriend && !condition.GetConditionValues().empty()) {
                waiteChooseFriendId = condition.GetConditionValues().front();
                break;
            }
    // Filled before RefreshUI, because the wheel gets its count from this list and its cells use
    // their index into it.
    liveStyleCfg = GameDataMgr::LiveStyleCfgs->GetAllData();
    // Also lets OnCenter change the style again after an earlier result.
    isShowCompositeResult = false;
}

void Pop_LivePrepare::RefreshUI(const OpenData&) {
    RefreshGameUI();
    RefreshSelectFriendUI();
    RefreshFansUI();
    // OnSetData dereferences the game's row, so the wheel is set up only when there is one.
    if (RowOf(curGameId)) {
        autoCenterList->SetIAutoCenterList(Ref<Pop_LivePrepare>(this));
        autoCenterList->SetCount(int32_t(liveStyleCfg.size()));
        // Picks a style only while none is set, so that a later refresh leaves the player's choice
        // alone.
        if (curStyle.empty()) AutoCenterStyle();
    }
    RefreshCompositeResultUI();
}

// Null without a game. Cost and conditions come from the level that the player's game has now, so
// they change with its upgrades.
const GameLVsItem* Pop_LivePrepare::Level() const {
    if (!RowOf(curGameId)) return nullptr;
    return GameDataMgr::LiveGameCfgs->GetTargetLevelData(
        curGameId, GameDataMgr::_LiveGameUserData->GetGameLevel(curGameId));
}

// ---- the game

void Pop_LivePrepare::RefreshGameUI() {
    auto* game = RowOf(curGameId);
    KKImg_SelectGame->GetNode().SetActive(game);
    if (!game) {
        // An empty ID is the ordinary case of no game chosen yet; only an ID that leads to no row
        // is logged.
        if (!curGameId.empty()) Log::e("未查询到ID为:" + curGameId + "的游戏养成配置数据");
        ImgTxt_PreviewFans->SetText("");
        return ImgTxt_CostumePower->SetText("");
    }
    std::string skill;
    // Returns the icon's name and fills skill on the side, so it has to run before KKTxt_GameType
    // is set.
    const std::string icon = CharacterCfgs::ConvertCharacterPropertyToString(game->CharacterProp, &skill);
    KKImg_GameType->SetSprite(LoadAsset<Engine::Sprite>(ABNames::ui, icon));
    KKTxt_GameType->SetText(skill);
    auto* level = Level();
    // Without a level row the cost reads 0, the same figure that the start button checks against.
    ImgTxt_CostumePower->SetText(Format("<sprite=Power_icon/>{0}", level ? level->StrengthConsume : 0));
    const int64_t fans = LiveHelper::AudConvertToFans(curGameId);
    // An estimate of 0 or less gets a text without a number.
    ImgTxt_PreviewFans->SetText(fans <= 0 ? _ToLanguage("LivePrepare_UI_1008")
                                          : Format(_ToLanguage("LivePrepare_UI_1014"), fans));
    const int32_t trophies = GameDataMgr::_LiveGameUserData->GetGameTrophyCount(curGameId);
    // With 2 trophies, places 0 and 1 are on and the rest off.
    for (size_t i = 0; i < Tran_Trophys.size(); i++) Tran_Trophys[i]->SetActive(trophies > int32_t(i));
    KKTxt_GameName->SetText(_ToLanguage(game->NameID));
    auto* record = RecordOf(curGameId);
    KKTxt_GameProficiency->SetText(
        Format(_ToLanguage("LivePrepare_UI_1005"), record ? record->Proficiency : 0));
    LoadAssetAsync<Engine::Sprite>(ABNames::livegameicon, game->ItemIcon, KKImg_SelectGame->AwaitSprite());
}

void Pop_LivePrepare::RefreshFansUI() {
    const std::string fan = GameDataMgr::_FansUserData->GetUnlockFansIdByGameID(curGameId);
    // True counts as 1, so this follows _DisplayConnect: 0 when something is unlocked, 1 when not.
    _DisplayFans->Display(fan.empty());
    if (fan.empty()) return;
    const std::string icon = GameDataMgr::RoleCfgs->GetIcon(GameDataMgr::FansCfgs->GetConfig(fan)->RoleID);
    LoadAssetAsync<Engine::Sprite>(ABNames::charactericon, icon, KKImg_FansIcon->AwaitSprite());
}

void Pop_LivePrepare::Btn_FansClick() {
    // Asks the config and not the player's record, so the fan's page can open even while
    // RefreshFansUI shows none as unlocked.
    const std::string fan = GameDataMgr::FansCfgs->GetFansIdByGameID(curGameId);
    if (!fan.empty()) Ways::OpenFansInfo(fan);
}

void Pop_LivePrepare::OnUIBtn_SelectGameClick() {
    Pop_SelectGame::Open();
    Close();
}

// ---- the style

void Pop_LivePrepare::OnSetData(AutoCenterListItem& cell) {
    // Relies on RefreshUI having found a game row before it set up the wheel. An index outside the
    // list or a cell of another type would throw.
    dynamic_cast<Sol_LiveGameStyleItem&>(cell).InitData(*liveStyleCfg.at(size_t(cell.index)),
                                                        *RowOf(curGameId), this);
}

// The wheel may still turn when the player makes the choice. The style that was checked then stays.
void Pop_LivePrepare::OnCenter(AutoCenterListItem& cell) {
    if (!isShowCompositeResult) curStyle = liveStyleCfg.at(size_t(cell.index))->ID;
}

void Pop_LivePrepare::RefreshStyleUI() {
    autoCenterList->Refresh();
}

// The perfect one, once the player has found it, else the last of those that everyone has.
void Pop_LivePrepare::AutoCenterStyle() {
    auto* record = RecordOf(curGameId);
    size_t first = 0;
    for (size_t i = 0; i < liveStyleCfg.size(); i++) {
        const std::string& style = liveStyleCfg[i]->ID;
        // The search goes on after a default: with defaults at 0, 2 and 3 it ends on 3. A perfect
        // style ends it at once, and with neither the first style is taken.
        if (liveStyleCfg[i]->IsDeafault == 1) first = i;
        // Being recorded isn't enough; the style must still rate 1 for this game.
        if (record && record->PerfectStyle == style && LiveHelper::GetCompositStatus(curGameId, style) == 1) {
            first = i;
            break;
        }
    }
    // Set at once, without waiting for the wheel to report its centre. With no styles it stays
    // empty, and the next RefreshUI tries again.
    if (first < liveStyleCfg.size()) curStyle = liveStyleCfg[first]->ID;
    autoCenterList->ItemCenterIndex(int32_t(first), true);
}

// ---- the friend

void Pop_LivePrepare::RefreshSelectFriendUI() {
    const bool hasFriends = SystemUnlockHelper::CheckIsUnlock(SysID::ID_Friend);
    _DisplayConnect->Display(hasFriends ? 0 : 1);
    auto* invitation =
        GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs.GetTargetFriendInviteInfo(friendId);
    _InviteFriendTxt->SetActive(hasFriends && !friendId.empty() && invitation && invitation->isInInvite);
    if (!hasFriends) return;

    // The player's choice comes before the friend that the level asks for. With neither, row is
    // null and the text that invites a choice is shown.
    const std::string& shown = friendId.empty() ? waiteChooseFriendId : friendId;
    auto* row = shown.empty() ? nullptr : GameDataMgr::FriendCfgs->GetConfig(shown);
    _SelectFriendText->SetActive(!row);
    SK_CharacterAnchor->GetNode().SetActive(row);
    // Clears what an earlier friend left behind before the early return; FriendCD switches this
    // node on again if it has to wait.
    Tran_ConnectAnchors->SetActive(false);
    KKTxt_AnchorName->SetText("");
    KKTxt_AnchorAffect->SetText("");
    if (!row) return;
    SetFriendUI(*row);
    // A chosen friend shows the bonus and needs no countdown, so the routine below is only for one
    // still waited for.
    if (!friendId.empty())
        return KKTxt_AnchorAffect->SetText(Format(
            _ToLanguage("Friend_UI_1003"), LiveGameCfgs::ConvertToString(row->AffectType), row->AffectValue));
    // It may choose the friend right away, and show that.
    friendRest.Stop();
    // The earlier countdown was stopped first, so that repeated refreshes don't leave two of them
    // writing to the same text.
    friendRest = StartRoutine(FriendCD());
}

void Pop_LivePrepare::SetFriendUI(const FriendCfgsItem& row) {
    SK_CharacterAnchor->Equip(GameDataMgr::RoleCfgs->GetCostumeID(row.RoleID));
    if (auto* noWings = GameDataMgr::CostumeCfgs->GetNoWingData()) SK_CharacterAnchor->Equip(noWings->ID);
    KKTxt_AnchorName->SetText(GameDataMgr::RoleCfgs->GetName(row.RoleID));
}

// Counts down the friend's rest second by second. It ends by choosing that friend, or without
// doing anything more if the player has picked another one meanwhile, since friendId is then no
// longer empty.
Routine Pop_LivePrepare::FriendCD() {
    Tran_ConnectAnchors->SetActive(true);
    while (friendId.empty()) {
        const int64_t left = GameDataMgr::_LivePlatformUserData->GetFriendRemainCD(waiteChooseFriendId);
        // The refresh inside ChooseFriend finds friendId set and returns before it would start
        // another countdown.
        if (left <= 0) co_return ChooseFriend(waiteChooseFriendId);
        KKTxt_AnchorAffect->SetText(
            Format(_ToLanguage("LivePrepare_UI_1018"), Tools::FormatTime1(int32_t(left))));
        co_await Seconds(1);
    }
}

// Serves both FriendCD and Pop_SelectAnchor, which gets it as a callback. An empty id falls back
// to the friend that the level asks for, if there is one.
void Pop_LivePrepare::ChooseFriend(const std::string& id) {
    friendId = id;
    RefreshSelectFriendUI();
}

void Pop_LivePrepare::OnUIBtn_ConnectAnchorClick() {
    PopMgr::Instance()->Open<Pop_SelectAnchor>(
        Pop_SelectAnchorOpenArgs{friendId, {this, &Pop_LivePrepare::ChooseFriend}});
}

void Pop_LivePrepare::Btn_FriendLockTip() {
    UIMgr::ShowMessageCenter("请先解锁好友");
}

// ---- on air

void Pop_LivePrepare::OnUIBtn_StreamingStartClick() {
    // First of the checks, since the later ones read the game's record and level.
    if (!RowOf(curGameId)) return UIMgr::ShowMessageCenter("请先选择直播的游戏");
    if (!MeetsConditions()) return;
    auto* record = RecordOf(curGameId);
    // Past this test the record is known to exist, which GetStyleResult further down relies on.
    if (!record || !record->CheckHaveStyle(curStyle)) {
        auto* style = GameDataMgr::LiveStyleCfgs->GetDataById(curStyle);
        return UIMgr::ShowMessageCenter(
            Format(_ToLanguage("LivePrepare_Tip_1003"), style ? _ToLanguage(style->NameID) : ""));
    }
    auto* level = Level();
    // Only a check. The power is taken in StartLive, so a player who leaves at the result panel
    // has spent none.
    if (!GameDataMgr::_InBagItemUserData->CheckConsum(GoodsID::ID_Power,
                                                      level ? level->StrengthConsume : 0)) {
        FBtn_Power::ShowAddPowerPop();
        return UIMgr::ShowMessageCenter("体力不足");
    }
    // Worked out before the two ways part: StartLive passes it on to the live, and the result
    // panel names its first gift.
    styleAddGiftWeightD =
        LiveHelper::GetStyleAddGiftWeight(LiveHelper::GetCompositStatus(curGameId, curStyle));
    // Only a style not yet tried on this game is worth the panel; for the others the outcome is
    // already recorded.
    if (record->GetStyleResult(curStyle) != LiveGameStyleInfo::Untried) return StartLive();
    isShowCompositeResult = true;
    RefreshCompositeResultUI();
}

bool Pop_LivePrepare::MeetsConditions() {
    auto* level = Level();
    std::vector<const ICondition*> notMeets;
    // Without a level row there are no conditions to fail.
    if (!level || ConditionHelper::IsMeetCondition(level->LiveCond, &notMeets)) return true;
    // A refusal that names no condition still stops the start, only without a message.
    if (notMeets.empty()) return false;
    std::string reason = ConditionHelper::ConvertToString(*notMeets.front(), true);
    if (notMeets.front()->GetConditionType() == WithFriend) {
        if (friendId.empty()) reason = "LivePrepare_Tip_1002";
        // Points at the friend button both when no friend is chosen and when the chosen one
        // doesn't satisfy the condition; only the message differs.
        Neighbours::ShowWeekHand(&UIBtn_ConnectAnchor->GetNode());
    }
    UIMgr::ShowMessageCenter(reason);
    return false;
}

void Pop_LivePrepare::StartLive() {
    // Another live may have begun by itself while this pop was open. Then no power is taken and no
    // second live starts, but the pop still closes.
    if (LiveHelper::GetCurLiveStatus() != ELiveStatus::None) {
        UIMgr::ShowMessageCenter("已自动开始了其他直播");
    } else {
        if (auto* level = Level();
            level && !GameObserverMgr::Instance().livePower->ReleasePower(level->StrengthConsume))
            Log::e("体力扣除失败");
        LiveHelper::StartStreaming(curGameId, curStyle, friendId, styleAddGiftWeightD);
    }
    Close();
}

// ---- how the style suits the game

void Pop_LivePrepare::RefreshCompositeResultUI() {
    Tran_CompositeResult->SetActive(isShowCompositeResult);
    // What follows needs a game row and a record. The start button has checked for both by the
    // time it raises the flag.
    if (!isShowCompositeResult) return;
    const int32_t result = LiveHelper::GetCompositStatus(curGameId, curStyle);
    UIBtn_CompositeResultStartLive->GetNode().SetActive(result == 1);
    UIBtn_Left->GetNode().SetActive(result != 1);
    // The result picks one of three signs: 1 for Suc, 0 for Normal and -1 for Faild.
    Tran_CompositeSuc->SetActive(result == 1);
    Tran_CompositeNormal->SetActive(result == 0);
    Tran_CompositeFaild->SetActive(result == -1);
    // The first perfect style found is stored at once, and AutoCenterStyle goes to it when a style
    // is next picked for the player. A perfect style found later doesn't replace it.
    if (auto* record = RecordOf(curGameId); result == 1 && record->PerfectStyle.empty()) {
        record->PerfectStyle = curStyle;
        GameDataMgr::_LiveGameUserData->SaveData();
    }
    if (auto* style = GameDataMgr::LiveStyleCfgs->GetDataById(curStyle))
        chosenStyle->InitData(*style, *RowOf(curGameId), this);
    // Borrows the sprite that RefreshGameUI loaded for the same game and so needs no load of its
    // own.
    KKImg_CompositeGameIcon->SetSprite(KKImg_SelectGame->GetSprite());

    std::string gifts;
    if (!styleAddGiftWeightD.empty()) {
        // Only the first entry is told to the player. A weight of 5 gives the text
        // Recommend_UI_1004 and one of -5 gives Recommend_UI_1005, while 0, an empty id or an
        // unknown gift gives none.
        auto& [id, weight] = *styleAddGiftWeightD.begin();
        auto* gift = id.empty() || weight == 0 ? nullptr : GameDataMgr::LiveGiftCfgs->GetDataById(id);
        if (gift)
            gifts = Format(_ToLanguage(weight > 0 ? "Recommend_UI_1004" : "Recommend_UI_1005"), gift->Icon);
    }
    // Hidden and emptied when there is no gift to name, so that the text of an earlier style
    // doesn't linger.
    ImgTxt_Center->GetNode().SetActive(!gifts.empty());
    ImgTxt_Center->SetText(gifts);
}

}  // namespace Game
