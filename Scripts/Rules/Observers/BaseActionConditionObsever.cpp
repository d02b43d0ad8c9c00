/*
 * Ties each kind of action to the event that moves it and to the way it counts. Init finds the
 * rule for the goal's kind and runs it, which adds a listener owned by the goal; from then on
 * events lead to AdProgress or SetProgress. Rules made by Each add up what happens after Init,
 * while those made by State read the whole figure from the player's records, at once and again at
 * each event. All goals share one set of rules, so a rule keeps nothing of a single goal and gets
 * the goal's row as an Action.
 */
#include "Scripts/Rules/Observers/BaseActionConditionObsever.h"

#include <algorithm>
#include <map>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/People/CostumeCfgs.h"

namespace Game {
namespace {

using Goal = BaseActionConditionObsever;
using Action = ActionCondition;
using SetUp = std::function<void(Goal&)>;

/// Counts events: each as much as the rule says, or else once.
template <class... Payload>
SetUp Each(MEventType event,
           std::type_identity_t<std::function<int64_t(const Payload&..., const Action&)>> amount = {}) {
    return [=](Goal& goal) {
        auto count = [&goal, amount](const Payload&... payload) {
            // A filter that returns bool fits here as well: true becomes 1 and false 0. So
            // IsWithFriend counts one for each matching live, while CoinsWon gives the whole sum
            // of one change.
            int64_t more = amount ? amount(payload..., *goal.config) : 1;
            // Only gains get through: coins going from 500 to 300 give -200 and leave the progress
            // alone, so spending never undoes income.
            if (more > 0) goal.AdProgress(more);
        };
        MEventCentre::AddListener(&goal, event, CallBack<Payload...>(&goal, count));
    };
}

/// Something that the player may have already: then it counts at once.
SetUp Also(std::function<bool(const Action&)> has, SetUp each) {
    return [=](Goal& goal) {
        // Adds one, not the whole target, so a goal of 1 is reached at once. When a later start
        // finds the same piece again, the cap in the goal's SetProgress keeps it at 1.
        if (has(*goal.config)) goal.AdProgress();
        each(goal);
    };
}

/// What the player has come to: none leaves the progress as it is.
using Reached = std::function<std::optional<int64_t>(const Action&)>;

/// Looks at once, and again at each event that may have changed it.
template <class... Payload>
SetUp State(MEventType event, Reached reached,
            std::type_identity_t<std::function<bool(const Payload&..., const Action&)>> concerns = {}) {
    return [=](Goal& goal) {
        auto look = [&goal, reached] {
            // The figure replaces the old progress instead of adding to it, so a lower one lowers
            // the progress. Rules that must not do so return none.
            if (auto now = reached(*goal.config)) goal.SetProgress(*now);
        };
        // Catches up with what the player reached before this goal was listening.
        look();
        auto hear = [&goal, concerns, look](const Payload&... payload) {
            // The payload only decides whether to look. The figure comes from the records, so they
            // must be up to date before the event is sent, or the goal lags behind by one event.
            if (!concerns || concerns(payload..., *goal.config)) look();
        };
        MEventCentre::AddListener(&goal, event, CallBack<Payload...>(&goal, hear));
    };
}

/// What can only be reached, never lost: 1 when it is.
Reached Once(std::function<bool(const Action&)> isReached) {
    // Gives none, not 0, while the goal is not reached, because a 0 would wipe out an earlier
    // success. For a top 10 goal, rank 8 sets 1; a later fall to rank 12 gives none and the 1
    // stays.
    return [=](const Action& action) { return isReached(action) ? std::optional<int64_t>(1) : std::nullopt; };
}

// What events bring.
using Bag = OnBagGoodsItemCountChangedArgs;
using Text = OnCommonStringArgs;
using General = OnGeneralArgs;
using Live = OnLiveStartArgs;
using LiveGame = OnPurchaseGameLvUpArgs;
using Piece = OnAddDecoratSucArgs;
using Costume = OnBuyDressesArgs;
using Staff = OnStaffLevelUpArgs;
using Shift = OnStaffTrainArgs;
using Battle = OnPKStartArgs;

// ---- how much an event counts

int64_t CoinsWon(const Bag& change, const Action&) {
    return change.id == GoodsID::ID_Coin ? change.now - change.pre : 0;
}
int64_t FansWon(const Bag& change, const Action&) {
    return change.id == GoodsID::ID_Fans ? change.now - change.pre : 0;
}
int64_t CoinsTaken(const Text& coins, const Action&) {
    return ExtendMethods::_ToLong(coins.msg);
}

// ---- which events count

bool IsWithFriend(const Live& live, const Action&) {
    return !live.friendId.empty();
}
bool IsLiveOfGame(const Live& live, const Action& action) {
    return live.gameId == action.Value2;
}
bool IsGame(const LiveGame& game, const Action& action) {
    return game.goodsID == action.Value2;
}
bool IsBought(const LiveGame& game, const Action&) {
    // One event tells of purchases and upgrades alike. Level 1 is taken as the purchase and higher
    // levels as upgrades, so no event counts for both.
    return game.level == 1;
}
bool IsUpgrade(const LiveGame& game, const Action&) {
    return game.level > 1;
}
bool IsUpgradeOfGame(const LiveGame& game, const Action& action) {
    return game.level > 1 && game.goodsID == action.Value2;
}
bool IsAnyPiece(const Piece& piece, const Action&) {
    return !piece.ID.empty();
}
bool IsPiece(const Piece& piece, const Action& action) {
    return piece.ID == action.Value2;
}
bool IsCostume(const Costume& costume, const Action& action) {
    return costume.id == action.Value2;
}
bool IsCostumeBySex(const Costume& costume, const Action& action) {
    return costume.id == action.CostumeBySex();
}
bool IsStaff(const Staff& staff, const Action& action) {
    return staff.id == action.Value2;
}
bool IsRaise(const Staff& staff, const Action&) {
    return staff.level > 1;
}
bool IsOuting(const General& outing, const Action& action) {
    return outing.Text() == action.Value2;
}

/// Whether the streamer is of one sex and wears clothes and hair of the other.
bool IsDressedAs(ESex other, ESex sex) {
    auto& dress = Loaded(GameDataMgr::_CharacterDressUserData);
    auto isForOther = [&](const std::string& costumeId) {
        auto* costume = Loaded(GameDataMgr::CostumeCfgs).GetConfig(costumeId);
        return costume && costume->Sex == ToText(other);
    };
    // Clothes and hair must both belong to the other sex. One of them alone, or a costume without
    // a row, is not enough.
    return Loaded(GameDataMgr::_CharacterUserData).Sex == sex && isForOther(dress.DressClothes) &&
           isForOther(dress.DressHair);
}
// Asked at each change of dress, an event without payload, so the records must hold the new dress
// by then. Every change that leaves him dressed this way counts again.
bool IsManAsWoman(const Action&) {
    return IsDressedAs(ESex::Female, ESex::Male);
}
bool IsWomanAsMan(const Action&) {
    return IsDressedAs(ESex::Male, ESex::Female);
}

// ---- what the player has

bool HasGame(const Action& action) {
    auto* game = Loaded(GameDataMgr::_LiveGameUserData).GetGameDataById(action.Value2);
    return game && game->IsPurchased();
}
bool HasPiece(const Action& action) {
    return Loaded(GameDataMgr::_LiveRoomEquipUserData).CheckHaveEquip(action.Value2);
}
bool HasCostume(const Action& action) {
    return Loaded(GameDataMgr::_CharacterDressUserData).CheckCostumeIsHave(action.Value2);
}
bool HasCostumeBySex(const Action& action) {
    return Loaded(GameDataMgr::_CharacterDressUserData).CheckCostumeIsHave(action.CostumeBySex());
}
bool HasPlatform(const Action& action) {
    return Loaded(GameDataMgr::_LivePlatformUserData).IsSignPlatform(action.Value2);
}
bool HasRank(const Action& action) {
    auto* platform = Loaded(GameDataMgr::_LivePlatformUserData).GetPlatformUserDataByID(action.Value2);
    return platform && platform->PlatformRank <= ExtendMethods::_ToInt(action.Value3);
}
bool HasSystem(const Action& action) {
    return Loaded(GameDataMgr::_SystemUnlockUserData).CheckSystemIsUnlock(action.Value2);
}

// ---- how far the player has come

using Number = std::optional<int64_t>;

// Status is deduced from the values in the braces, so they must all be of one enum. A record
// counts once, when its own Status is among them.
template <class Records, class Status>
int64_t CountWith(const Records& records, std::initializer_list<Status> wanted) {
    return std::count_if(records.begin(), records.end(), [&](auto& record) {
        return std::find(wanted.begin(), wanted.end(), record.Status) != wanted.end();
    });
}
Number Games(const Action&) {
    using enum EStoreGameStatus;
    // Three statuses count, so the number stays the same when a game passes from one of them to
    // another, for example from AreadyHave to InUpLevel.
    return CountWith(Loaded(GameDataMgr::_LiveGameUserData).liveGameUserDatas,
                     {AreadyBuyNotHave, AreadyHave, InUpLevel});
}
Number Pieces(const Action&) {
    using enum EStoreRoomEquipStatus;
    return CountWith(Loaded(GameDataMgr::_LiveRoomEquipUserData).liveRoomEquipUserDatas,
                     {AreadyBuyNotHave, AreadyHave, InUse});
}
Number LevelOfGame(const Action& action) {
    auto* game = Loaded(GameDataMgr::_LiveGameUserData).GetGameDataById(action.Value2);
    // Number is spelled out because a bare level and nullopt have no common type. A game without a
    // record gives none and leaves the progress as it is.
    return game ? Number(game->Level) : std::nullopt;
}
Number LivesOfGame(const Action& action) {
    return Loaded(GameDataMgr::_LiveGameUserData).GetGameLiveCount(action.Value2);
}
Number BestScore(const Action&) {
    return Loaded(GameDataMgr::_LiveUserData).HighestScore;
}
Number GamesWithViewers(const Action&) {
    return Loaded(GameDataMgr::_LiveUserData).GetPlayInteractTime();
}
Number LevelOfProperty(const Action& action) {
    // A Value2 that names no property is taken as Mobile.
    auto property = FromText<ECharacterProperty>(action.Value2).value_or(ECharacterProperty::Mobile);
    return Loaded(GameDataMgr::_CharacterUserData).GetTargetPropertyLv(property);
}
// Level 3 sets a progress of 3, which the goal caps at its target, so a goal of 1 is met at any
// level from 1 up.
Number LevelOfHired(const Action& action) {
    auto* staff = Loaded(GameDataMgr::_StudioUserData).GetStaffUserDataById(action.Value2);
    return staff ? Number(staff->Level) : std::nullopt;
}
// Gives a number in every case, whereas LevelOfHired leaves the progress alone when there is no
// record.
Number LevelOfStaff(const Action& action) {
    return Loaded(GameDataMgr::_StudioUserData).GetStaffLevel(action.Value2);
}
Number Friends(const Action&) {
    // Both states count, so a friend who goes from AlreadyPass to Chat is not lost from the
    // number.
    return Loaded(GameDataMgr::_FriendUserData).GetFriendCount({FriendState::AlreadyPass, FriendState::Chat});
}
Number FriendPhotos(const Action&) {
    return Loaded(GameDataMgr::_FriendUserData).GetFriendPhotoCount();
}
Number HardcoreFans(const Action&) {
    return Loaded(GameDataMgr::_FansUserData).UnlockCount();
}
Number LevelOfVehicle(const Action&) {
    return VehicleLevel();
}

// ---- the rules

std::map<EActionConditionType, SetUp> MakeRules() {
    using enum EActionConditionType;
    using enum MEventType;
    // A kind needs exactly one line here: without one Init logs an error and counts nothing, and
    // of two lines for the same kind the map keeps the first. The payload types in angle brackets
    // are written out because type_identity_t keeps them from being deduced from the filter.
    return {
        {CompleteDailyMission, Each<Text>(OnMissionClaimAwardArgs)},
        {CompleteAchievement, Each<Text>(OnAchievementClaimAwardArgs)},
        {GetMoney, Each<Bag>(OnBagGoodsItemCountChangedArgs, CoinsWon)},
        {GetFans, Each<Bag>(OnBagGoodsItemCountChangedArgs, FansWon)},
        {GetLiveRoomPlaceAward, Each<Text>(OnClaimLiveRoomPlaceAwardArgs, CoinsTaken)},
        {SystemUnlock, State<Text>(OnSystemUnlockArgs, Once(HasSystem))},

        {LiveTimes, Each<Live>(OnLiveStartArgs)},
        {LiveWithFriendTimes, Each<Live>(OnLiveStartArgs, IsWithFriend)},
        {LiveGameComplete, Each<Live>(OnLiveStartArgs, IsLiveOfGame)},
        {TotalLiveGameTimes, State<Live>(OnLiveStartArgs, LivesOfGame, IsLiveOfGame)},
        {CompleteLiveTimes, Each<General>(OnGameLiveComplete)},
        {LiveScore, State<General>(OnGameLiveComplete, BestScore)},
        {LiveInteractTimes, Each<Text>(OnStartLiveInteractArgs)},
        {TotalLiveInteractTimes, State<Text>(OnStartLiveInteractArgs, GamesWithViewers)},
        {UseDoubleIncome, Each<>(OnViewDoubleGiftAD_NoArgs)},

        {PurchaseGameTimes, Each<LiveGame>(OnPurchaseGameLvUp, IsBought)},
        {UpdateGameTimes, Each<LiveGame>(OnPurchaseGameLvUp, IsUpgrade)},
        {UpdateTargetGameTimes, Each<LiveGame>(OnPurchaseGameLvUp, IsUpgradeOfGame)},
        {PurchaseGame, State<LiveGame>(OnPurchaseGameLvUp, Once(HasGame), IsGame)},
        {UpdateTargetGame, State<LiveGame>(OnPurchaseGameLvUp, LevelOfGame, IsGame)},
        {OwnGamesCount, State<LiveGame>(OnPurchaseGameLvUp, Games)},
        {UseProficiencyPropTimes, Each<>(OnUseProficiencyProp_NoArgs)},

        {PurchaseDec, Also(HasPiece, Each<Piece>(OnAddDecoratSuc, IsPiece))},
        {PurchaseDecTimes, Each<Piece>(OnAddDecoratSuc, IsAnyPiece)},
        {OwnDecCount, State<Piece>(OnAddDecoratSuc, Pieces)},

        {MenAsWomen, Each<>(OnChangeCharacterDress_NoArgs, IsManAsWoman)},
        {WomenAsMen, Each<>(OnChangeCharacterDress_NoArgs, IsWomanAsMan)},
        {BuyCharacterSkin, State<Costume>(OnBuyDresses, Once(HasCostume), IsCostume)},
        {BuyCharacterSkinBySex, Also(HasCostumeBySex, Each<Costume>(OnBuyDresses, IsCostumeBySex))},
        {CharacterAttrUpTimes, Each<General>(OnCharacterAttrUp)},
        {CharacterAttrUp, State<General>(OnCharacterAttrUp, LevelOfProperty)},
        {SmallGamePotency, Each<General>(SmallGamePotencyComplete)},

        {PurchaseStaff, State<Staff>(OnStaffLevelUp, LevelOfHired, IsStaff)},
        {UpStaffToXLv, State<Staff>(OnStaffLevelUp, LevelOfStaff)},
        {UpdateStaffTimes, Each<Staff>(OnStaffLevelUp, IsRaise)},
        {StaffWorkTimes, Each<Shift>(OnStaffTrainArgs)},
        {SmallGameStudio, Each<General>(SmallGameStudioComplete)},

        {SoloComplete, Each<General>(OnSoloComplete)},
        {PlatformPKTimes, Each<Battle>(OnPKStartArgs)},
        {SignPlatform, State<Text>(OnSignNewPlatformArgs, Once(HasPlatform))},
        {PlatformTopX, State<>(OnPlatformRankChange_NoArgs, Once(HasRank))},
        {TalkWithFriendTimes, Each<General>(ChatWithFriendArgs)},
        {OwnFriendCount, State<Text>(OnFriendStatusChangeArgs, Friends)},
        {OwnFriendPhotoCount, State<>(OnGetNewFriendPhoto_NoArgs, FriendPhotos)},
        {OwnHardcoreFanCount, State<>(OnFansCountChange_NoArgs, HardcoreFans)},

        {GoOutActivity, Each<General>(GoOutActivityComplete, IsOuting)},
        {GoOutActivityTimes, Each<General>(GoOutActivityComplete)},
        {UpdateVehicle, Each<Text>(OnUpLevelTrafficArgs)},
        {UpTrafficToXLv, State<Text>(OnUpLevelTrafficArgs, LevelOfVehicle)},
    };
}

}  // namespace

void BaseActionConditionObsever::Init() {
    // The mark is set before the other checks, so a goal that finds no row or no record now will
    // not start at a second call either. It takes a new observer to try again.
    if (std::exchange(_Inited, true) || !config || !HasLocalData()) return;
    static const auto rules = MakeRules();
    auto kind = config->Kind();
    if (!kind) return;
    auto rule = rules.find(*kind);
    // Nil ends here: it is a valid name for Kind but has no rule.
    if (rule == rules.end()) return Log::e("没有对应的行为条件" + config->ActionType);
    // What can't be counted must not keep other goals from being counted.
    Engine::Guard(ObserveID, [&] { rule->second(*this); });
}

void BaseActionConditionObsever::DisInit() {
    // Takes off all listeners of this goal by their owner. _Inited stays true, so Init cannot
    // start it again.
    MEventCentre::RemoveListener(this);
}

}  // namespace Game
