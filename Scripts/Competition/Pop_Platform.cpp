/*
 * Shows the ranking of the platform with which the player is signed and leads from it into battle.
 * ReadRanking copies the rivals and the top list from the records and sets the player among them;
 * RefreshUI only draws these copies, so a new contract needs ReadRanking first. A tapped battle
 * button passes through the table to tableCellTouched, which checks and charges today's count
 * before the fight. That count lives in the daily records and is shared with the player's own row
 * and the ad offer.
 */
#include "Scripts/Competition/Pop_Platform.h"

#include <algorithm>

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Pop_MyPKCard.h"
#include "Scripts/Competition/Pop_PlatformRanking.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Services/Ads/AdOffer.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/PKSettingCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_LivePlatformAnchors)
FOUND_BY_NAME(Pop_Platform)

DESCRIBED(Sol_LivePlatformAnchors, TableViewCell, UIBtn_PK, UIBtn_AddPKCount, Tran_PKCount, KKImg_SelfBg,
          KKImg_OtherBg, KKTxt_PKCount, KKTxt_Rank, KKTxt_Name, KKTxt_Strength, medals,
          changeCharacterSkinCtr)

using ExtendMethods::_ToLanguage;

namespace {

DailyPKUserDataArgs& Today() {
    return GameDataMgr::_DailyUserData->_DailyPKUserDataArgs;
}

std::string StrengthText(int64_t min, int64_t max) {
    return Format(_ToLanguage("Platform_UI_1004"), min, max);
}

}  // namespace

// ---- someone in the ranking

void Sol_LivePlatformAnchors::InitData(const LivePlatformAnchorData& anchor, int64_t playersRank,
                                       bool isOwnRow, bool isInTop10) {
    livePlatformAnchorData = anchor;
    characterRank = playersRank;
    isSelf = isOwnRow;
    isTop10 = isInTop10;
    // Stored ranks leave the player out, so those at or behind the player's place show one more.
    // With the player at 5, stored 4 shows as 4 and stored 5 as 6; an entry marked isPlayer keeps
    // its rank.
    rank = anchor.Rank + (!anchor.isPlayer && anchor.Rank >= characterRank ? 1 : 0);
    ExtendMethods::SetOnClick(UIBtn_PK, {this, &Sol_LivePlatformAnchors::Touch});
    ExtendMethods::SetOnClick(UIBtn_AddPKCount, {this, &Sol_LivePlatformAnchors::OnAddTapped});
    RefreshUI();
}

void Sol_LivePlatformAnchors::RefreshUI() {
    // Among the first there are not enough above the player: those behind can be challenged, too.
    UIBtn_PK->SetActive(!isSelf && !isTop10 && rank != characterRank &&
                        (characterRank <= LivePlatformUserDataArgs::RivalCount || rank < characterRank));
    for (size_t i = 0; i < medals.size(); i++) medals[i]->SetActive(rank == int64_t(i) + 1);
    KKTxt_Rank->SetActive(rank > 3);
    KKTxt_Rank->SetText(Format(_ToLanguage("Platform_UI_1003"), rank));
    KKTxt_Name->SetText(livePlatformAnchorData.Name);
    // Strength goes by the stored rank, not the shown one, just as tableCellTouched passes the
    // stored rank on to the battle.
    const int64_t own = livePlatformAnchorData.Rank;
    KKTxt_Strength->SetText(
        rank == characterRank ? StrengthText(PKHelper::GetPlayerMinCE(), PKHelper::GetPlayerHighestCE())
                              : StrengthText(PKHelper::GetEnemyMinCE(own), PKHelper::GetEnemyHighestCE(own)));
    changeCharacterSkinCtr->Equip(livePlatformAnchorData.CostumeIDs);
    RefreshSelf();
}

// Kept apart from RefreshUI so that the count can be drawn again after an ad without dressing the
// character anew.
void Sol_LivePlatformAnchors::RefreshSelf() {
    KKImg_SelfBg->SetActive(isSelf);
    KKImg_OtherBg->SetActive(!isSelf);
    Tran_PKCount->SetActive(isSelf);
    UIBtn_AddPKCount->SetActive(isSelf);
    KKTxt_PKCount->SetText(ToText(Today().remainPKTime));
}

void Sol_LivePlatformAnchors::OnAddTapped() {
    OnUIBtn_AddPKCountClick({this, &Sol_LivePlatformAnchors::RefreshSelf});
}

// Static, because the own row's button and a battle tapped with none left both lead here; only the
// callback differs.
void Sol_LivePlatformAnchors::OnUIBtn_AddPKCountClick(Delegate<> onADPopClose) {
    const auto& rules = *GameDataMgr::PKSettingCfgs->pkSetting;
    // Read once when the offer is made. The lambdas copy the numbers they need, since they may run
    // after this function has returned.
    const int64_t amount = rules.AdAddPKTimes, left = Today().remainAdAddPKTimes;
    OfferAd({.label = "补充平台PK次数",
             .title = "Platform_UI_1016",
             .tip = Format(_ToLanguage("Platform_UI_1017"), amount),
             .button = "Platform_Button_1007",
             .line = Format(_ToLanguage("Platform_UI_1018"), left, rules.AdAddPKTimesLimit),
             .illustration = "AddChallenge_Illustration",
             .mayWatch =
                 [left] {
                     if (left <= 0) UIMgr::ShowMessageCenter("Platform_Tip_1001");
                     return left > 0;
                 },
             .pay =
                 [amount] {
                     // One ad brings the whole amount but counts as one against today's ads.
                     Today().AddPKTimes(amount);
                     Today().ReleaseADAddPKTimes(1);
                     UIMgr::ShowMessageCenter(Format(_ToLanguage("Platform_Tip_1002"), amount));
                 },
             .onClose = std::move(onADPopClose)});
}

// ---- the ranking

Ref<Pop_Platform> Pop_Platform::Open() {
    return PopMgr::Instance()->Open<Pop_Platform>();
}

void Pop_Platform::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Platform::Close});
    ExtendMethods::SetOnClick(UIBtn_Top10, {this, &Pop_Platform::OnToggleClick});
    ExtendMethods::SetOnClick(UIBtn_MyCard, {this, &Pop_Platform::OnMyCardClick});
    ExtendMethods::SetOnClick(UIBtn_SignPlatform, {this, &Pop_Platform::OnSignClick});
    TV_AnchoresRanking->SetSource(this);
}

void Pop_Platform::Open(const OpenData& data) {
    PopBase::Open(data);
    ReadRanking();
}

void Pop_Platform::ReadRanking() {
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    isPlatformCanSign = platforms.CheckHavePlatformCanSign();
    curPlatformUserData = platforms.GetCurSignPlatformUserData();
    // Without a contract there is nothing to read; while the lists are empty the table has no
    // rows, so setCellData does not meet the null pointer.
    if (!curPlatformUserData) return;
    const auto player = PKHelper::GetPlayerAnchor(curPlatformUserData->PlatformRank);
    // The player takes the place of whoever was there; the last of the list makes room.
    auto withPlayer = [&](Anchors anchors, size_t room) {
        // The list is passed by value, so sorting and inserting leave the records as they are.
        std::ranges::stable_sort(anchors, {}, &LivePlatformAnchorData::Rank);
        // The player goes in front of the entry with the same stored rank. With the player at 5
        // and room for 4, the ranks 3, 4, 5, 6 become 3, 4, player, 5, which show as 3, 4, 5, 6.
        // If no entry has that rank, the player is not put into this list.
        auto place = std::ranges::find(anchors, player.Rank, &LivePlatformAnchorData::Rank);
        if (place != anchors.end()) anchors.insert(place, player);
        if (anchors.size() > room) anchors.pop_back();
        return anchors;
    };
    curRankEnemy = withPlayer(curPlatformUserData->CurRankEnemy, LivePlatformUserDataArgs::RivalCount);
    curTop10 = withPlayer(curPlatformUserData->Top10, LivePlatformUserDataArgs::TopCount);
}

void Pop_Platform::RefreshUI(const OpenData&) {
    RefreshPlatform();
    TV_AnchoresRanking->Reload();
    myRankInfo->SetActive(curPlatformUserData);
    UIBtn_Top10->SetActive(curPlatformUserData);
    if (!curPlatformUserData) return;
    const char* otherList = isTop10 ? "Platform_Button_1004" : "Platform_Button_1003";
    KKTxt_Top10->SetText(_ToLanguage(otherList));
    UIBtn_Top10->SetMeaning(otherList);
    const int64_t rank = curPlatformUserData->PlatformRank;
    myRankInfo->InitData(PKHelper::GetPlayerAnchor(rank), rank, true, isTop10);
}

void Pop_Platform::RefreshPlatform() {
    auto* platform = GameDataMgr::_LivePlatformUserData->GetCurSignPlatformCfg();
    KKImg_PlatformIcon->SetActive(platform);
    if (platform)
        LoadAssetAsync<Engine::Sprite>(ABNames::platformicon, platform->IconRes,
                                       KKImg_PlatformIcon->AwaitSprite());
    KKTxt_PlatformName->SetText(_ToLanguage(platform ? platform->NameID : "Platform_UI_1007"));
    KKTxt_PlatformName->SetColor(ExtendMethods::_ToColor(platform ? "#46D7FA" : "#FF66A2"));
    Tran_NoPlatform->SetActive(!platform);
    Tran_CanSign->SetActive(isPlatformCanSign);
}

void Pop_Platform::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    auto& row = dynamic_cast<Sol_LivePlatformAnchors&>(cell);
    const auto& anchor = Shown().at(size_t(cell.Index()));
    // Even the player's own entry in the list is drawn like a rival's, without the count; its
    // battle button stays hidden because its rank equals the player's.
    row.InitData(anchor, curPlatformUserData->PlatformRank, false, isTop10);
    // Keyed by name; holding the pointer keeps the outfit alive after the row is reused for
    // someone else.
    seenOutfits[anchor.Name] = row.changeCharacterSkinCtr->Worn();
}

void Pop_Platform::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    const LivePlatformAnchorData rival = Shown().at(size_t(cell.Index()));
    if (Today().remainPKTime <= 0) {
        UIMgr::ShowMessageCenter("Platform_Tip_1001");
        return Sol_LivePlatformAnchors::OnUIBtn_AddPKCountClick({this, &Pop_Platform::Refresh});
    }
    // Nothing is charged until both checks are passed: with 2 games where 3 are needed, only a
    // message comes and the battle is kept.
    const int64_t needed = PKHelper::GetRoundCount(rival.Rank);
    if (GameDataMgr::_LiveGameUserData->GetHaveGameCount() < needed)
        return UIMgr::ShowMessageCenter(Format(_ToLanguage("PK需要至少拥有{0}个游戏"), needed));
    Today().ReleasePKTimes(1);
    Window_PKGame::Fight(rival);
}

// ---- buttons

void Pop_Platform::OnToggleClick() {
    isTop10 = !isTop10;
    // The other list starts at its top instead of at the old list's offset.
    TV_AnchoresRanking->SetScroll(0);
    Refresh();
}

void Pop_Platform::OnMyCardClick() {
    if (auto pop = Pop_MyPKCard::Open()) pop->onClose = {this, &Pop_Platform::Refresh};
}

void Pop_Platform::OnSignClick() {
    if (auto pop = Pop_PlatformRanking::Open()) pop->onClose = {this, &Pop_Platform::OnPlatformsClosed};
}

void Pop_Platform::OnPlatformsClosed() {
    // Another platform may have been signed, so the lists must be read before they are drawn.
    ReadRanking();
    Refresh();
}

}  // namespace Game
