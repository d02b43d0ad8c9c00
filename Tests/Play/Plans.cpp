/*
 * Works out from records and tables what the player could do now, and gives it as a Way: steps
 * that name a control and, where several share that name, a text to tell them apart. Nothing is
 * tapped here; the caller walks the route. Functions such as GoLive and ClaimMissions return an
 * empty one when there is nothing to do. To's arrows lead to the right room, and the steps within
 * it are joined on with operator+. Choices draw on the generator handed in, while ShoppingList
 * takes no chances and lists whatever can be paid for.
 */
#include "Tests/Play/Plans.h"

#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Studio/Staff/StaffStep.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/Tables/SystemUnlockCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"

using namespace Game;
using D = Game::GameDataMgr;
using ExtendMethods::_ToLanguage;

namespace Plans {
namespace {

/// The arrows from where the player looks to that room. They lie side by side.
Way To(EGameView room) {
    // The order is that of the rooms from left to right, since the difference of two places is the
    // number of taps: from the studio to the warehouse it is two to the right, and back two to the
    // left.
    static const std::vector rooms = {EGameView::View_Studio, EGameView::View_LiveRoom,
                                      EGameView::View_Warehouse};
    auto here = ScenesNavigation::CurrentFocusNode;
    const auto place = [&](EGameView view) { return std::ranges::find(rooms, view) - rooms.begin(); };
    // Without a focused room no arrow is tapped, just as when the player is already there.
    const auto away = here ? place(room) - place(here->GetViewType()) : 0;
    return Way(size_t(std::abs(away)), {away < 0 ? "Window_Main/FBtn_Left" : "Window_Main/FBtn_Right", ""});
}

// The left part is taken by value, so a common beginning can be used for several routes, as in
// Games and Practice.
Way operator+(Way way, const Way& rest) {
    way.insert(way.end(), rest.begin(), rest.end());
    return way;
}

/// The streamer puts on what the player taps there and owns.
Way ToCostume(const CostumeCfgsItem& row) {
    // The kind of costume picks the inner tab, and what is neither clothes nor hair lies behind
    // the third. The costume itself is found by its name in the language being played.
    return {{"Window_Main/FBtn_Shop"},
            {"Pop_LiveStore/Tog_3rd"},
            {row.Type == "Clothes" ? "Pop_LiveStore/Tog_Dress1st"
             : row.Type == "Hair"  ? "Pop_LiveStore/Tog_Dress2nd"
                                   : "Pop_LiveStore/Tog_Dress3rd"},
            {"Pop_LiveStore/UIBtn_Dress", _ToLanguage(row.NameID)}};
}

/// What a live asks for and the player has, but the streamer does not wear. Null when it is neither.
const CostumeCfgsItem* ToPutOn(const ICondition& missing) {
    // One owned costume is enough, and the first in the condition's list is taken.
    for (auto& id : missing.GetConditionValues())
        if (D::_CharacterDressUserData->CheckCostumeIsHave(id)) return D::CostumeCfgs->GetDataById(id);
    return nullptr;
}

/// Only close friends join a live, and then they rest.
bool CanJoin(const std::string& id) {
    return D::_FriendUserData->GetFriendState(id) == FriendState::AlreadyPass &&
           D::_LivePlatformUserData->GetFriendRemainCD(id) <= 0;
}

/// To the friend who knows that kind of game: the live is shorter then. Empty when none can join.
Way WithFriend(const LiveGameCfgsItem& game) {
    // The first friend in the table who fits both the game's type and CanJoin is taken, without
    // comparing the others.
    for (auto* row : D::FriendCfgs->DesList())
        if (row->AffectType == game.Type && CanJoin(row->ID))
            return {{"Pop_LivePrepare/UIBtn_ConnectAnchor"},
                    {"Pop_SelectAnchor/selectBtn", D::RoleCfgs->GetName(row->RoleID)}};
    return {};
}

/// Some games are played with a friend or in a certain dress only.
bool CanGoLive(const GameLVsItem& level) {
    // A missing condition does not rule a game out if the player can meet it: by putting on an
    // owned costume, or with the one friend whom the condition names, if that friend is free.
    auto* missing = ConditionHelper::GetNotMeetCondition(level.LiveCond);
    if (!missing) return true;
    if (missing->GetConditionType() != "NeedWithFriend") return ToPutOn(*missing);
    return CanJoin(missing->GetMainConditionValue());
}

/// The mission under way: it pays well, so it comes first. Null after the last one.
const TutorialMissionCfgsItem* Mission() {
    return D::TutorialMissionCfgs->GetMissionByOrder(D::_TutorialMissionUserData->CurrentMissionOrder);
}

/// A style to try with that game: it may be the perfect one. Empty when there is none to learn now.
std::string NewStyle(const std::string& game, std::mt19937& random) {
    auto* record = D::_LiveGameUserData->GetGameDataById(game);
    // Nothing is tried once the perfect style is known, nor while the player's proficiency leaves
    // no style to unlock.
    if (!record || !record->PerfectStyle.empty() ||
        D::ProficiencyUnlockStyleCfgs->GetCanUnlockStyleCount(game) <= 0)
        return "";
    std::vector<std::string> unknown;
    for (auto* style : D::LiveStyleCfgs->DesList())
        if (!record->CheckHaveStyle(style->ID)) unknown.push_back(_ToLanguage(style->NameID));
    // Needed before the draw: with an empty list, size() - 1 would wrap round to a huge number.
    if (unknown.empty()) return "";
    return unknown[std::uniform_int_distribution<size_t>(0, unknown.size() - 1)(random)];
}

/// To the next chat with a friend for which all is ready; empty for none.
Way ToFriend() {
    for (auto& one : D::_FriendUserData->_datas) {
        auto* row = D::FriendCfgs->GetConfig(one.ID);
        // The index may stand past the last chat when all are done, so it is compared with the
        // list's size before the list is read.
        if (one.State == FriendState::Chat && row && size_t(one.NowChatIndex) < row->ChatList.size() &&
            ConditionHelper::IsMeetConditions(row->ChatList[size_t(one.NowChatIndex)].Unlock))
            return {{"Window_Main/FBtn_Friend"},
                    {"Pop_Friend/UIBtn_Back"},
                    {"Pop_Friend/_Button", D::RoleCfgs->GetName(row->RoleID)},
                    {"Pop_Friend/chatBtn", "", true}};
    }
    return {};
}

/// Mostly the farthest that the vehicle reaches.
const GoOutActivityCfgsItem& Outing(std::mt19937& random) {
    // The table must not be empty, as its first row is the fallback. Each later row within reach
    // replaces the choice with a chance of 0.7, so the last of them wins in 70 of 100 cases, the
    // one before it in 21 and the one before that in about 6.
    const auto& rows = D::GoOutActivityCfgs->DesList();
    auto* best = rows.front();
    for (auto* row : rows) {
        if (!ConditionHelper::IsMeetConditions(row->Unlock) ||
            row->Mileage >
                D::GoOutTrafficCfgs->GetConfig("Vehicle_" + std::to_string(VehicleLevel()))->Mileage)
            continue;
        // The mission's own outing ends the search at once, but only after the checks above, so it
        // is never one that is locked or too far.
        if (auto* mission = Mission(); mission && mission->Value2 == row->ID) return *row;
        if (std::uniform_real_distribution()(random) < 0.7) best = row;
    }
    return *best;
}

// Goes through all kinds of goods in its constructor and is thrown away once the list is taken. An
// entry is added only if its conditions are met and it can be paid for at that moment, each looked
// at alone: two entries may need the same coins.
class ShoppingList {
public:
    ShoppingList() {
        Furniture();
        Games();
        Costumes();
        Studio();
        Friends();
        Vehicle();
        Skills();
        Practice();
    }
    std::vector<Purchase> list;

private:
    // The number kept is the price times patience: 1000 coins count as 1000 for furniture, 500 for
    // a new game and 1500 for a game's next level. The list is not sorted here.
    void Add(const std::string& id, double coins, double patience, Way way) {
        list.push_back({id, coins * patience, std::move(way)});
    }
    // Other goods than coins add nothing, so what is paid wholly with them counts as 0. A count
    // that does not begin with a number makes stoll throw.
    static int64_t Coins(const ListOf<IGoods>& costs) {
        int64_t coins = 0;
        for (auto* cost : costs)
            if (cost->GetGoodsID() == GoodsID::ID_Coin) coins += std::stoll(cost->GetGoodsCount());
        return coins;
    }
    static bool CanPay(const ListOf<IGoods>& costs) { return ConsumeHelper::CheckConsume(costs); }

    void Furniture() {
        for (auto* row : D::LiveRoomEquipCfgs->DesList())
            if (D::_LiveRoomEquipUserData->GetEquipStatus(row->ID) == EStoreRoomEquipStatus::NotBuy &&
                ConditionHelper::IsMeetConditions(row->BuyConds) && CanPay(row->BuyConsums))
                Add(row->ID, Coins(row->BuyConsums), 1,
                    {{"Window_Main/FBtn_Shop"},
                     {"Pop_LiveStore/Tog_1st"},
                     {"Pop_LiveStore/UIBtn_Equip", _ToLanguage(row->NameID)},
                     {"Pop_LiveStoreBuyEquip/UIBtn_Buy"}});
    }
    void Games() {
        auto& games = *D::_LiveGameUserData;
        // Indexed with the number of the game's type, so the order must be that of
        // ConvertGameType.
        const char* tabs[] = {"Pop_LiveStore/Tog_Game1st", "Pop_LiveStore/Tog_Game2nd",
                              "Pop_LiveStore/Tog_Game3rd", "Pop_LiveStore/Tog_Game4th"};
        for (auto* row : D::LiveGameCfgs->DesList()) {
            const auto status = games.GetGameStatus(row->ID);
            // Levels count from 1 and the table from 0: a game at level 2 reads row 2, which is
            // level 3, and at the last level it is left out. A new game reads row 0. One that is
            // bought but not there yet is neither, and is passed over.
            const int64_t next = games.GetGameLevel(row->ID) + 1;
            const bool isNew = status == EStoreGameStatus::NotBuy;
            if ((!isNew && status != EStoreGameStatus::AreadyHave) || size_t(next) > row->GameLVs.size())
                continue;
            const auto& level = row->GameLVs[size_t(isNew ? 0 : next - 1)];
            // The game that the live record names is not raised, but a new one is not held back by
            // this.
            if (!games.CheckGameCanUpLevel(row->ID) ||
                !ConditionHelper::IsMeetConditions(level.LiveLvUpUnlock) ||
                !D::_InBagItemUserData->CheckConsum(GoodsID::ID_Coin, level.Price) ||
                (!isNew && D::_LiveUserData->GameID == row->ID))
                continue;
            // Both routes share the way to the game's entry. A new game is bought on the page that
            // opens, while a new level needs one more window.
            const Way way = {{"Window_Main/FBtn_Shop"},
                             {"Pop_LiveStore/Tog_2nd"},
                             {tabs[size_t(LiveGameCfgs::ConvertGameType(row->Type))]},
                             {"Pop_LiveStore/UIBtn_GameItem", _ToLanguage(row->NameID)}};
            if (isNew)
                Add(row->ID, double(level.Price), 0.5, way + Way{{"Pop_StoreGameDetail/UIBtn_Buy"}});
            else
                Add(row->ID, double(level.Price), 1.5,
                    way + Way{{"Pop_StoreGameDetail/UIBtn_UpLevel"}, {"Pop_StoreGameUpdate/UIBtn_Buy"}});
        }
    }
    // A costume can cost goods and coins at once, so both are checked, but only the coins count in
    // the weight.
    void Costumes() {
        for (auto* row : D::CostumeCfgs->DesList())
            if (row->IsShowStore && (row->Type == "Clothes" || row->Type == "Hair" || row->Type == "Wing") &&
                D::_CharacterDressUserData->GetCostumeStatus(row->ID) == EStoreCostumeStatus::NotBuy &&
                CanPay(row->CostumeConsumes) &&
                D::_InBagItemUserData->CheckConsum(GoodsID::ID_Coin, row->Price))
                Add(row->ID, double(row->Price), 2,
                    ToCostume(*row) + Way{{"Pop_LiveStore/UIBtn_BuyOrDress"}});
    }
    void Studio() {
        // While the studio is locked, its unlocking is the only thing listed here, as the staff
        // can be reached only afterwards.
        if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio)) {
            auto* row = D::SystemUnlockCfgs->GetConfig(SysID::ID_Studio);
            if (ConditionHelper::IsMeetCondition(DefaultConditioin(row->Type, row->Value)) &&
                CanPay(std::vector{DefaultGoods(row->GoodsID, std::to_string(row->GoodsValue))}))
                Add(row->ID, double(row->GoodsValue), 0.3,
                    To(EGameView::View_Studio) + Way{{"Room/_LockButton"}});
            return;
        }
        for (auto* row : D::StudioStaffCfgs->DesList()) {
            const StaffStep step(row->ID);
            // A step paid with something other than coins gets the weight 0. A member who rests,
            // is at the top or gives a reason for refusal is left out.
            if (step && ConditionHelper::IsMeetConditions(row->Unlock) && !step.IsAtTop() &&
                !step.IsResting() && step.Refusal().empty())
                Add(row->ID, step.next->GoodsID == GoodsID::ID_Coin ? double(step.next->Price) : 0, 0.3,
                    To(EGameView::View_Studio) +
                        Way{{"Window_Main/FBtn_StaffMgr"},
                            {"Pop_StaffMgr/UIBtn_Detail", D::RoleCfgs->GetName(row->RoleID)},
                            {"Pop_StaffDetail/UIBtn_Uplevel"}});
            auto* level = D::StudioStaffCfgs->GetTargetIDLevelData(row->ID, step.level);
            // Work is listed apart from the next level, under an id of its own, so one member may
            // be there twice. It needs a level above 0 and more than four times its cost: for 100
            // the player must have at least 401.
            if (step.level > 0 && level && Bag::Gold().Count() > 4 * level->TrainConsum &&
                D::_StudioUserData->GetStudioStaffStatus(row->ID) != EStudioTrainStatus::Training)
                Add(row->ID + " works", double(level->TrainConsum), 1,
                    To(EGameView::View_Studio) +
                        Way{{"Room/UIBtn_Award"}, {"Room/UIBtn_Train"}, {"Pop_StaffWork/UIBtn_Work"}});
        }
    }
    void Friends() {
        if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Friend)) return;
        // Two sets of conditions must hold, one to unlock the friend and one to add them. The
        // route ends with a tap on the friend's button.
        for (auto* row : D::FriendCfgs->DesList())
            if (auto state = D::_FriendUserData->GetFriendState(row->ID);
                (state == FriendState::Unlock || state == FriendState::NeedBuy) &&
                ConditionHelper::IsMeetConditions(row->Unlock) &&
                ConditionHelper::IsMeetConditions(row->AddFriend) && CanPay(row->BuyConsumes))
                Add(row->ID, Coins(row->BuyConsumes), 0.5,
                    {{"Window_Main/FBtn_Friend"}, {"Pop_Friend/_Button", D::RoleCfgs->GetName(row->RoleID)}});
    }
    void Vehicle() {
        if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_GoOut)) return;
        // Only the row just above the present level fits: at level 2 that is level 3, and at the
        // top there is none.
        for (auto* row : D::GoOutTrafficCfgs->DesList())
            if (row->Level == VehicleLevel() + 1 && CanPay(row->TraffLvConsum))
                Add(row->ID, Coins(row->TraffLvConsum), 0.5,
                    To(EGameView::View_LiveRoom) + Way{{"Window_Main/FBtn_Interact"},
                                                       {"Pop_GoOutActivity/_BtnUpBtn"},
                                                       {"Pop_CarUp/UIBtn_Uplevel"}});
    }
    void Skills() {
        if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Character)) return;
        // The weight is the level of the skill instead of its price, so one at level 3 counts 3
        // and one at level 8 counts 8, whatever they cost.
        for (auto& member : Engine::EnumMembers<ECharacterProperty>()) {
            const auto property = ECharacterProperty(member.value);
            const int64_t level = D::_CharacterUserData->GetTargetPropertyLv(property);
            if (level >= D::CharacterCfgs->GetCharacterPropertyMaxLevel(property)) continue;
            auto* row = D::CharacterCfgs->GetDataByLevel(level, property);
            std::string name;
            CharacterCfgs::ConvertCharacterPropertyToString(property, &name);
            // Where a new stage is due, another button opens the window; the last tap is the same
            // for both.
            const bool isStage = D::_CharacterUserData->GetCharacterPropertyStatus(property) ==
                                 ECharacterPropertyStatus::CanUpStage;
            if (row && ConditionHelper::IsMeetConditions(row->UpLevelCond) && CanPay(row->UpLevelConsum))
                Add(std::string(member.name), double(level), 1,
                    To(EGameView::View_LiveRoom) +
                        Way{{"Window_Main/FBtn_Character"},
                            {isStage ? "Pop_CharacterInfo/UIBtn_UpStage" : "Pop_CharacterInfo/UIBtn_UpLevel",
                             name},
                            {"Pop_CharacterUpPropLevel/UIBtn_UpLevel"}});
        }
    }
    /// Books for the game that the player knows least: battles are won with them. Some are kept for its
    /// stages.
    void Practice() {
        // With fewer than 10 books of a kind none is used. 10 leave 6 and give 4 taps; 30 would
        // give 24, but no more than 15 are used at once.
        constexpr int64_t Kept = 6, Fewest = 4, Most = 15;
        if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Platform)) return;
        const LiveGameUserDataArgs* game = nullptr;
        // Of equals the first stays. If even the lowest has reached the greatest value, there is
        // nothing left to practise in any game.
        for (auto& one : D::_LiveGameUserData->liveGameUserDatas)
            if (one.IsHave() && (!game || one.Proficiency < game->Proficiency)) game = &one;
        if (!game || game->Proficiency >= D::ProficiencyCfgs->GetMaxProficiencyValue()) return;
        const Way way = {{"Window_Main/FBtn_Platform"},
                         {"Pop_Platform/UIBtn_MyCard"},
                         {"Pop_MyPKCard/Sol_PKGameCardCell(Clone)",
                          _ToLanguage(D::LiveGameCfgs->GetDataByID(game->GameId)->NameID)},
                         {"Pop_MyPKCardDetail/UIButtonGoUpProficiency"}};
        // When a stage is due, books must wait: the function ends here even if the stage cannot be
        // paid yet.
        if (D::_LiveGameUserData->CheckGameCanUpStage(game->GameId)) {
            std::vector<DefaultGoods> costs;
            auto& levels = *D::ProficiencyCfgs;
            // Each cost is a text with an id, a colon and a count, cut at the first colon:
            // "book:6" becomes "book" and "6".
            for (auto& price : levels.GetDataByLevel(levels.GetLevel(game->Proficiency))->ConsumeInfo)
                costs.emplace_back(price.substr(0, price.find(':')), price.substr(price.find(':') + 1));
            if (ConsumeHelper::CheckConsume(costs))
                Add("a stage", 0, 1, way + Way{{"Pop_ProficiencyUpStage/UIBtn_UpStage"}});
            return;
        }
        // The first kind with enough books is used and the others are left for another time. Its
        // button is found by the count written on it, which is why the count goes into the route.
        for (auto* book : D::InBagItemCfgs->GetDataByIDPreFix("gameprop_")) {
            const int64_t count = D::_InBagItemUserData->GetAmountById(book->ID);
            if (count < Kept + Fewest) continue;
            Way use(size_t(std::min(count - Kept, Most)), {"Pop_ProficiencyPropAdd/UIBtn_Use"});
            return Add("practice", 0, 1,
                       way + Way{{"Pop_ProficiencyPropAdd/UIBtn_Prop", std::to_string(count)}} + use);
        }
    }
};

}  // namespace

// Reckoned afresh at each call, so a list is true only until the next purchase or reward changes
// the records.
std::vector<Purchase> Purchases() {
    return ShoppingList().list;
}

Way GoToTheLiveRoom() {
    return To(EGameView::View_LiveRoom);
}

// Every game that can be played gets a wish, and the highest one wins. If the streamer must change
// first, the route leads only to the costume, and the live has to come with a later call.
Way GoLive(std::mt19937& random) {
    const auto& rules = *D::GameSettings->m_CommonSettings;
    std::uniform_real_distribution<double> mood(0.6, 1.4);
    const LiveGameCfgsItem* best = nullptr;
    auto* mission = Mission();
    double most = 0;
    // Now and then any game, to win its greatest fan.
    const bool isForFans = std::uniform_real_distribution()(random) < 0.3;
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) {
        auto* level = D::LiveGameCfgs->GetTargetLevelData(game.GameId, game.Level);
        if (!level || game.Status != EStoreGameStatus::AreadyHave || !CanGoLive(*level)) continue;
        // For 100 fans, a game played fewer than four times counts 200. Mood can turn a close
        // choice: 100 times 1.4 beats 200 times 0.6. The mission's factor of 10 outweighs this,
        // but a game without a fan, when fans are wanted, gets 100 and comes before the mission's.
        const double wish =
            double(level->LiveGetFans) * (game.LiveCount < 4 ? 2 : 1) * mood(random) *
            (game.hot > 0 ? 1 : EngineExtensions::ToFloat(rules.NoHotGetFansRate)) *
            (isForFans && D::_FansUserData->GetUnlockFansIdByGameID(game.GameId).empty() ? 100 : 1) *
            (mission && mission->Value2 == game.GameId ? 10 : 1);
        // As the highest wish starts at 0, a game that would bring no fans is not chosen at all.
        if (wish > most) best = D::LiveGameCfgs->GetDataByID(game.GameId), most = wish;
    }
    if (!best) return {};
    auto* level = D::LiveGameCfgs->GetTargetLevelData(best->ID, D::_LiveGameUserData->GetGameLevel(best->ID));
    auto* missing = ConditionHelper::GetNotMeetCondition(level->LiveCond);
    if (missing)
        if (auto* dress = ToPutOn(*missing)) return To(EGameView::View_LiveRoom) + ToCostume(*dress);
    Way style;
    if (const auto name = NewStyle(best->ID, random); !name.empty())
        style = {{"Pop_LivePrepare/Sol_LiveGameStyleItem(Clone)", name}};
    // Style and friend are optional pieces: an empty one adds no steps, and the route goes
    // straight on to the start. A friend is asked only if no condition is missing.
    return To(EGameView::View_LiveRoom) +
           Way{{"Window_Main/FBtn_Streaming"},
               {"Pop_SelectGame/Tab_" + best->Type},
               {"Pop_SelectGame/Sol_SelectGameInfo(Clone)", _ToLanguage(best->NameID)},
               {"Pop_StoreGameDetail/UIBtn_Live"}} +
           style + (missing ? Way{} : WithFriend(*best)) +
           Way{{"Pop_LivePrepare/UIBtn_StreamingStart"},
               {"Pop_LivePrepare/UIBtn_Left"},
               {"Pop_LivePrepare/UIBtn_CompositeResultStartLive"}};
}

Way SignWithPlatform() {
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Platform) ||
        !D::_LivePlatformUserData->CheckHavePlatformCanSign())
        return {};
    return {{"Window_Main/FBtn_Platform"},
            {"Pop_Platform/UIBtn_SignPlatform"},
            {"Pop_PlatformRanking/UIBtn_Sign"}};
}

// Chooses among six activities beside the live. The mission's own comes first if it is open and
// possible; otherwise all that are have the same chance.
Way DoSomethingElse(std::mt19937& random) {
    // Hides the namespace of the same name within this function, so names from there must stand
    // without Game:: in front.
    struct Game {
        const char *feature, *action;
        EGameView room;
        Way way;
        bool isPossible = true;
    };
    // Asked once, as it gives both the route and the answer whether there is a chat at all.
    const Way toFriend = ToFriend();
    // One tab for each number of stars: an outing with two lies behind the second. StarLevel must
    // therefore be 1 to 3.
    const char* tabs[] = {"Pop_GoOutSelectActivity/Tog_1st", "Pop_GoOutSelectActivity/Tog_2nd",
                          "Pop_GoOutSelectActivity/Tog_3rd"};
    const auto& outing = Outing(random);
    const Game games[] = {
        {SysID::ID_Character,
         "SmallGamePotency",
         EGameView::View_LiveRoom,
         {{"Window_Main/FBtn_Character"}, {"Pop_CharacterInfo/UIBtn_MakeSure"}}},
        {SysID::ID_Platform,
         "PlatformPKTimes",
         EGameView::View_LiveRoom,
         {{"Window_Main/FBtn_Platform"}, {"Pop_Platform/UIBtn_PK"}, {"Window_PKGame/UIBtn_AutoBattle"}},
         D::_DailyUserData->_DailyPKUserDataArgs.remainPKTime > 0},
        {SysID::ID_Solo,
         "SoloComplete",
         EGameView::View_LiveRoom,
         {{"Window_Main/FBtn_Solo"}, {"Pop_SoloMakeSure/UIBtn_MakeSure"}, {"Pop_Solo/UIBtn_StartSolo"}},
         SoloHelper::GetRemainCD() <= 0},
        {SysID::ID_GoOut,
         "GoOutActivity",
         EGameView::View_LiveRoom,
         {{"Window_Main/FBtn_Interact"},
          {"Pop_GoOutActivity/_BtnGoOut"},
          {tabs[outing.StarLevel - 1]},
          {"Pop_GoOutSelectActivity/UIBtn_Select", _ToLanguage(outing.NameID)}}},
        {SysID::ID_Friend, "TalkWithFriendTimes", EGameView::View_LiveRoom, toFriend, !toFriend.empty()},
        {SysID::ID_Studio,
         "SmallGameStudio",
         EGameView::View_Studio,
         {{"Window_Main/FBtn_TaskAlloc"}, {"Pop_StaffTrain/_Btn"}}}};
    std::vector<const Game*> open;
    // The mission is compared only after the checks, so one that asks for something locked or used
    // up falls through to the draw among the others.
    for (auto* mission = Mission(); auto& game : games) {
        if (!game.isPossible || !SystemUnlockHelper::CheckIsUnlock(game.feature)) continue;
        if (mission && mission->ActionType == game.action) return To(game.room) + game.way;
        open.push_back(&game);
    }
    if (open.empty()) return {};
    const Game& wanted = *open[std::uniform_int_distribution<size_t>(0, open.size() - 1)(random)];
    return To(wanted.room) + wanted.way;
}

// A waiting event goes before the visitor at the door. With neither, the route is empty.
Way SeeWhoWaits() {
    auto& events = *D::_RandomEventUserData;
    if (!events.noBodyEventID.empty())
        return To(EGameView::View_LiveRoom) + Way{{"Window_Main/FBtn_RandomEvent"},
                                                  {"Window_Main/UIBtn_Option1"},
                                                  {"Window_Main/UIBtn_Close"}};
    // Some visitors pay for an ad only. Those who bring a task pay for patience.
    auto door = Slot_LiveRoomDoor::Find();
    // A door that is not found counts as one with nobody there.
    const auto visitor = door ? door->m_CurStatus() : EDoorStatus::Nobody;
    if (visitor != EDoorStatus::Visitor && visitor != EDoorStatus::SpecialVisitor) return {};
    // The ordinary visitor is sent away and the special one accepted; both windows are reached
    // through the same door.
    return To(EGameView::View_LiveRoom) +
           Way{{"Room/doorClickArea"},
               {visitor == EDoorStatus::Visitor ? "Pop_SpecialTask/UIBtn_Cancel"
                                                : "Pop_SpecialTask/UIBtn_Confirm"}};
}

// Asks for an ad only if no doubling is running and at least one is left for today, so none is
// spent on time already doubled.
Way DoubleTheIncome() {
    auto& today = D::_DailyUserData->_DoubleGiftDailyUserDataArgs;
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Live_Doubler) || today.CheckIsInDoubleTime() ||
        today.remainADDoubleGiftTime < 1)
        return {};
    return To(EGameView::View_LiveRoom) +
           Way{{"Window_Main/FBtn_Double"}, {"Pop_DoubleLiveGift/UIBtn_ADGet"}};
}

// One source at a time: the mission first, then the daily goals, then the achievements. What is
// left over waits for another call.
Way ClaimMissions() {
    if (D::_TutorialMissionUserData->HasMission() && D::_TutorialMissionUserData->HasDone())
        return {{"Window_Main/FBtn_Guide"}, {"Pop_TutorialMission/_Button"}};
    const auto count = [](const auto& goals) {
        return std::ranges::count_if(
            goals, [](auto* goal) { return !goal->HasClaimAward && goal->CheckProgress(); });
    };
    // Adds one tap on the same button for each goal that is done: three goals give a route of five
    // steps. The count is taken before the first tap and not renewed on the way.
    const auto claim = [](const char* tab, auto goals) {
        Way way = {{"Window_Main/FBtn_Task"}, {tab}};
        way.resize(way.size() + size_t(goals), {"Pop_Mission/UIBtn_Get"});
        return way;
    };
    if (const auto done = count(D::_DailyUserData->_DailyMissionUserDataArgs.GetMissions()))
        return claim("Pop_Mission/Tog_1st", done);
    if (const auto done = count(D::_AchievementUserData->GetList()))
        return claim("Pop_Mission/Tog_2nd", done);
    return {};
}

}  // namespace Plans
