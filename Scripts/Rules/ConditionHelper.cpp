/*
 * Decides whether conditions on the player's progress hold, and words them for display. Both jobs
 * go through the table in Kinds, where each condition type has a test and a text that read the
 * same RuleValues. IsMeetCondition lets conditions without a kind pass, sends the others through
 * Test and then informs every listener in regList; ConvertToString follows the same lookup but
 * informs nobody. Tests read the loaded records afresh at each call, so an answer is only good for
 * the moment. A condition may refer to a feature with a condition of its own, which leads back
 * into IsMeetCondition.
 */
#include "Scripts/Rules/ConditionHelper.h"

#include <algorithm>
#include <set>

#include "Scripts/Framework/Log.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Loaded.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/RuleText.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

namespace Game {
namespace {

// ---- what the player has

LiveGameUserData& Games() {
    return Loaded(GameDataMgr::_LiveGameUserData);
}

int64_t Amount(const char* goodsId) {
    return Loaded(GameDataMgr::_InBagItemUserData).GetAmountById(goodsId);
}

bool IsWorn(const std::string& costumeId) {
    auto& dresses = Loaded(GameDataMgr::_CharacterDressUserData);
    // Owning the costume is checked first; the status is asked only for one that the player has.
    return dresses.CheckCostumeIsHave(costumeId) &&
           dresses.GetCostumeStatus(costumeId) == EStoreCostumeStatus::Dressing;
}

/// The costume that is meant for the streamer: the first for her, the second for him.
std::string CostumeBySex(const RuleValues& values) {
    switch (Loaded(GameDataMgr::_CharacterUserData).Sex) {
        case ESex::Male:
            return values[1];
        case ESex::Female:
            return values[0];
        // Any other sex yields an empty ID, which the test of NeedDressBySex counts as met.
        default:
            return "";
    }
}

std::string FriendInLive() {
    // A choice made during preparation goes before the stored FriendID, so NeedWithFriend follows
    // the new choice while the record may still name someone else.
    auto chosen = Neighbours::FriendInPreparation();
    return chosen ? *chosen : Loaded(GameDataMgr::_LiveUserData).FriendID;
}

bool HasAllGames() {
    // Compares numbers, not IDs: it relies on the records holding each game of the table at most
    // once.
    return Games().GetHaveGameCount() >= GameDataMgr::LiveGameCfgs->GetDataCount();
}

bool AreAllGamesMaxed() {
    auto& games = Games().liveGameUserDatas;
    // HasAllGames has to be asked as well, because all_of looks only at the records present: two
    // maxed games out of ten, or an empty list, would otherwise pass. The highest level is looked
    // up for each game.
    return HasAllGames() && std::all_of(games.begin(), games.end(), [](auto& game) {
               return game.Level >= GameDataMgr::LiveGameCfgs->GetMaxLevel(game.GameId);
           });
}
bool AreAllGamesMastered() {
    auto& games = Games().liveGameUserDatas;
    // One ceiling applies to all games, unlike the level, so it is fetched once before the loop.
    int64_t mastery = GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue();
    return HasAllGames() &&
           std::all_of(games.begin(), games.end(), [=](auto& game) { return game.Proficiency >= mastery; });
}

bool HasAllEquipment() {
    auto& owned = Loaded(GameDataMgr::_LiveRoomEquipUserData).liveRoomEquipUserDatas;
    return owned.size() >= GameDataMgr::LiveRoomEquipCfgs->GetAllData().size();
}

bool IsPropLevel(const RuleValues& values) {
    auto property = FromText<ECharacterProperty>(values[0]);
    // A name that is no property is logged and the condition fails. The comma lets a single return
    // do both.
    if (!property) return Log::e("角色属性类型没有为:" + values[0] + "的"), false;
    return Loaded(GameDataMgr::_CharacterUserData).GetTargetPropertyLv(*property) >= values.Number(1);
}

bool IsAudienceReached(const RuleValues& values) {
    auto* game = Games().GetGameDataById(values[0]);
    // A game that the player has no data for fails before the parameters are counted, so the error
    // below appears only once there is data.
    if (!game) return false;
    if (values.Count() < 2) {
        Log::e(Format("条件类型为:NeedGameAudMaxAmount 的参数配置错误 需要至少两个参数但是目前只有{0}个",
                      values.Count()));
        return false;
    }
    return game->MaxAud >= values.Number(1);
}

bool IsStyleStreamed(const RuleValues& values) {
    auto* game = Games().GetGameDataById(values[0]);
    if (!game) return false;
    auto* style = game->GetStyleInfo(values[1]);
    // A style never streamed with this game counts as 0 times. The game's record itself is still
    // required, even if the wanted number is 0.
    return (style ? style->liveCount : 0) >= values.Int(2);
}

// An unknown text is read as Day, and in Weather below as None. The test and the text of
// NeedWeatherStream both use these helpers, so they always speak of the same weather.
EDayAndNight DayPart(const std::string& text) {
    return FromText<EDayAndNight>(text).value_or(EDayAndNight::Day);
}
EWeather Weather(const std::string& text) {
    return FromText<EWeather>(text).value_or(EWeather::None);
}

bool AreAllAttributesMaxed() {
    auto& streamer = Loaded(GameDataMgr::_CharacterUserData);
    // Goes over the members of the enum rather than a written list, so an added property counts
    // here without a change.
    auto members = Engine::EnumMembers<ECharacterProperty>();
    return std::all_of(members.begin(), members.end(), [&](auto& member) {
        return streamer.GetCharacterPropertyStatus(ECharacterProperty(member.value)) ==
               ECharacterPropertyStatus::AreadyMaxLevel;
    });
}

bool AreAllStaffMaxed() {
    auto& table = *GameDataMgr::StudioStaffCfgs;
    auto staff = table.GetAllData();
    // Goes by the staff table, not by whom the player has: each person listed there must have
    // reached their own highest level.
    return std::all_of(staff.begin(), staff.end(), [&](auto* row) {
        return Loaded(GameDataMgr::_StudioUserData).GetStaffLevel(row->ID) >= table.GetStaffMaxLevel(row->ID);
    });
}

/// Whether the condition of that feature holds now, whether or not it was opened long ago.
bool IsSystemOpen(const std::string& systemId) {
    auto* row = GameDataMgr::SystemUnlockCfgs->GetConfig(systemId);
    // A feature without a row has nothing to wait for and counts as open.
    if (!row) return true;
    // A feature that waits for itself never opens.
    static std::set<std::string> asked;
    // The set holds the features now being asked about. If A waits for B and B for A, asking A
    // inserts both, the second question about A fails to insert and returns false, and so both
    // come out closed instead of recursing without end.
    if (!asked.insert(systemId).second) return false;
    // Takes the public way, so listeners hear of this inner condition too, and before the outer
    // one.
    bool isOpen = ConditionHelper::IsMeetCondition(DefaultConditioin(row->Type, row->Value));
    // Has to be undone on the way out; otherwise the next question about the same feature would be
    // taken for a loop and answered with false.
    asked.erase(systemId);
    return isOpen;
}

// ---- what it is called

/// The text of a key with the arguments in their places.
template <class... Args>
std::string Text(const char* key, const Args&... arguments) {
    return Format(ExtendMethods::_ToLanguage(key), arguments...);
}

/// The name of what a row is about; empty without a row.
template <class Row>
std::string NameOf(const Row* row) {
    // Only for rows that keep their text key in NameID. Those that don't, such as the features in
    // SystemText, are translated by hand.
    return row ? ExtendMethods::_ToLanguage(row->NameID) : "";
}

std::string GameName(const std::string& id) {
    return NameOf(GameDataMgr::LiveGameCfgs->GetDataByID(id));
}
std::string PlatformName(const std::string& id) {
    return NameOf(GameDataMgr::LivePlatformCfgs->GetDataByID(id));
}
std::string CostumeName(const std::string& id) {
    return NameOf(GameDataMgr::CostumeCfgs->GetDataById(id));
}

/// The name of a friend or of someone of the staff.
template <class Row>
std::string PersonName(const Row* row) {
    return row ? GameDataMgr::RoleCfgs->GetName(row->RoleID) : "";
}

std::string StaffText(const RuleValues& values) {
    auto name = PersonName(GameDataMgr::StudioStaffCfgs->GetDataById(values[0]));
    // Level 1 or less has a wording of its own that names only the person. A wanted level of 3
    // uses the other text, with name and level.
    if (values.Number(1) < 2) return Text("ConditionText_UI_1015", name);
    return Text("ConditionText_UI_1002", name, values[1]);
}

std::string PropLevelText(const RuleValues& values) {
    std::string name;
    // The name is checked before the conversion, so an unknown property gives an empty text and a
    // log entry instead of a sentence with a gap.
    if (!FromText<ECharacterProperty>(values[0])) return Log::e("角色属性转换为字符串失败:" + values[0]), "";
    CharacterCfgs::ConvertCharacterPropertyToString(values[0], &name);
    return Text("ConditionText_UI_1003", name, values[1]);
}

std::string AudienceText(const RuleValues& values) {
    auto* game = Games().GetGameDataById(values[0]);
    // Shows the best audience so far, 0 without a record, beside the wanted one. The text thus
    // changes with play and shouldn't be kept.
    return Text("ConditionText_UI_1009", GameName(values[0]), game ? game->MaxAud : 0, values[1]);
}

std::string SystemText(const RuleValues& values) {
    auto* row = GameDataMgr::SystemUnlockCfgs->GetConfig(values[0]);
    return Text("ConditionText_UI_1025", row ? ExtendMethods::_ToLanguage(row->Name) : "");
}

/// "Unlock" and the best vehicle that there is.
std::string BestVehicleText() {
    auto vehicles = GameDataMgr::GoOutTrafficCfgs->GetListCopy();
    auto best = std::max_element(vehicles.begin(), vehicles.end(),
                                 [](auto* a, auto* b) { return a->Level < b->Level; });
    // An empty list gives end(), which must not be dereferenced, hence the check. Of several
    // vehicles on the top level the first is named.
    return Text("ConditionText_UI_1025", best == vehicles.end() ? "" : NameOf(*best));
}

// ---- the kinds

struct Kind {
    // std::function rather than a plain function pointer, because the lambdas made by Goal capture
    // what they were given.
    std::function<bool(const RuleValues&)> holds;
    std::function<std::string(const RuleValues&, bool needImg)> text;
};

/// A kind whose text is always the same.
Kind Goal(bool (*holds)(), const char* key) {
    // Captures the key as a bare pointer. The table lives on after Goal returns, so the key must
    // too; string literals do.
    return {[=](auto&) { return holds(); }, [=](auto&, bool) { return Text(key); }};
}

using V = const RuleValues&;

const std::map<EConditionType, Kind>& Kinds() {
    using enum EConditionType;
    // Built on first use and never changed, so pointers to its entries stay valid. The positions
    // in `v` are a contract between the rule's values, the test and the text: whoever moves one
    // must adapt both functions.
    static const std::map<EConditionType, Kind> kinds = {
        {NeedCoins,
         {[](V v) { return Amount(GoodsID::ID_Coin) >= v.Number(0); },
          [](V v, bool) { return Text("需要拥有{0}个金币", v[0]); }}},
        {NeedFans,
         {[](V v) { return Amount(GoodsID::ID_Fans) >= v.Number(0); },
          [](V v, bool needImg) {
              // `needImg` chooses a second wording. Kinds without such a variant ignore the flag.
              return Text(needImg ? "ConditionImage_UI_1001" : "ConditionText_UI_1001", v[0]);
          }}},
        {NeedDress,
         {[](V v) { return IsWorn(v[0]); },
          [](V v, bool) { return Text("ConditionText_UI_1005", CostumeName(v[0])); }}},
        {NeedBuyLiveRoomEquip,
         {[](V v) { return Loaded(GameDataMgr::_LiveRoomEquipUserData).CheckHaveEquip(v[0]); },
          [](V v, bool) {
              return Text("ConditionText_UI_1004", NameOf(GameDataMgr::LiveRoomEquipCfgs->GetDataById(v[0])));
          }}},
        {NeedGameAmount,
         {[](V v) { return Games().GetHaveGameCount() >= v.Int(0); },
          [](V v, bool) { return Text("ConditionText_UI_1008", v[0]); }}},
        {NeedTrophyAmount,
         {[](V v) { return Games().GetTotalGameTrophyCount() >= v.Number(0); },
          [](V v, bool needImg) {
              return Text(needImg ? "ConditionImage_UI_1004" : "ConditionText_UI_1014", v.Number(0));
          }}},
        {NeedStudioStaffLevel,
         {[](V v) { return Loaded(GameDataMgr::_StudioUserData).GetStaffLevel(v[0]) >= v.Number(1); },
          [](V v, bool) { return StaffText(v); }}},
        {NeedCharacterPropLevel, {IsPropLevel, [](V v, bool) { return PropLevelText(v); }}},
        {NeedSignPlatform,
         {[](V v) { return Loaded(GameDataMgr::_LivePlatformUserData).IsSignPlatform(v[0]); },
          [](V v, bool) { return Text("ConditionText_UI_1006", PlatformName(v[0])); }}},
        {NeedWithFriend,
         {[](V v) { return FriendInLive() == v[0]; },
          [](V v, bool) {
              return Text("ConditionText_UI_1007", PersonName(GameDataMgr::FriendCfgs->GetConfig(v[0])));
          }}},
        {NeedLiveGameCount,
         {[](V v) { return Games().GetGameLiveCount(v[0]) >= v.Number(1); },
          [](V v, bool) {
              // Includes the number of streams so far, so this text too has to be made anew after
              // each one.
              return Text("StoreGame_UI_1001", GameName(v[0]), Games().GetGameLiveCount(v[0]), v[1]);
          }}},
        {NeedGameAudMaxAmount, {IsAudienceReached, [](V v, bool) { return AudienceText(v); }}},
        {NeedDressBySex,
         {[](V v) {
              auto costumeId = CostumeBySex(v);
              // No costume named for this sex means nothing to wear, so the condition is met.
              return costumeId.empty() || IsWorn(costumeId);
          },
          [](V v, bool) { return Text("ConditionText_UI_1005", CostumeName(CostumeBySex(v))); }}},
        {NeedWeatherStream,
         {[](V v) { return Games().CheckIsInWeatherLive(v[0], DayPart(v[1]), Weather(v[2])); },
          [](V v, bool) {
              return Text("ConditionText_UI_1010", WeatherMgr::GetWeatherName(DayPart(v[1]), Weather(v[2])),
                          GameName(v[0]));
          }}},
        {NeedPlatformTopX,
         {[](V v) {
              auto* platform = Loaded(GameDataMgr::_LivePlatformUserData).GetPlatformUserDataByID(v[0]);
              // A smaller rank is better: rank 3 meets a limit of 5, rank 6 doesn't. Without a
              // record for the platform it fails.
              return platform && platform->PlatformRank <= v.Number(1);
          },
          [](V v, bool) {
              // First place has its own wording. The value is compared as text, so only exactly
              // "1" selects it.
              return Text(v[1] == "1" ? "ConditionText_UI_1027" : "ConditionText_UI_1012", PlatformName(v[0]),
                          v[1]);
          }}},
        {NeedFansInRange,
         {[](V v) {
              int64_t fans = Amount(GoodsID::ID_Fans);
              // Both ends belong to the range: from 100 to 200, 200 still holds and 201 doesn't.
              // Gaining fans can therefore make a condition that held fail.
              return v.Number(0) <= fans && fans <= v.Number(1);
          },
          [](V v, bool needImg) {
              return Text(needImg ? "ConditionImage_UI_1003" : "ConditionText_UI_1011", v[0], v[1]);
          }}},
        {NeedUpdate, Goal([] { return false; }, "ConditionText_UI_1013")},
        {NeedLiveGameByStyleXRound,
         {IsStyleStreamed,
          [](V v, bool) {
              auto style = NameOf(GameDataMgr::LiveStyleCfgs->GetDataById(v[1]));
              return Text("ConditionText_UI_1018", style, GameName(v[0]), v[2]);
          }}},
        {NeedBuyAllGames, Goal(HasAllGames, "ConditionText_UI_1019")},
        {NeedAllGamesMaxed, Goal(AreAllGamesMaxed, "ConditionText_UI_1020")},
        {NeedBuyAllLiveEquip, Goal(HasAllEquipment, "ConditionText_UI_1021")},
        {NeedAllCharacterAttrMaxed, Goal(AreAllAttributesMaxed, "ConditionText_UI_1022")},
        {NeedAllStaffMaxed, Goal(AreAllStaffMaxed, "ConditionText_UI_1023")},
        {NeedAllGamesProficiencyMaxed, Goal(AreAllGamesMastered, "ConditionText_UI_1024")},
        {NeedVehicleMaxed,
         {[](V) { return GameDataMgr::GoOutTrafficCfgs->CheckIsMaxLevel(VehicleLevel()); },
          [](V, bool) { return BestVehicleText(); }}},
        {NeedSystemUnlock, {[](V v) { return IsSystemOpen(v[0]); }, [](V v, bool) { return SystemText(v); }}},
        {NeedVehicleLevel,
         {[](V v) { return VehicleLevel() >= v.Number(0); },
          [](V v, bool) {
              // A level that the table doesn't know may give no row; NameOf then leaves the name
              // empty.
              auto* vehicle = GameDataMgr::GoOutTrafficCfgs->GetDataByLevel(v.Number(0));
              return Text("ConditionText_UI_1028", v.Number(0), NameOf(vehicle));
          }}},
        {NeedBuyGameAmount,
         {[](V v) {
              auto& games = Games().liveGameUserDatas;
              // Goes through the records one by one because having a game on record isn't enough
              // here; it must have been bought.
              return std::count_if(games.begin(), games.end(),
                                   [](auto& game) { return game.IsPurchased(); }) >= v.Int(0);
          },
          [](V v, bool) { return Text("ConditionText_UI_1008", v[0]); }}},
    };
    return kinds;
}

/// Null, with an error, for a number that is no kind.
const Kind* FindKind(EConditionType type) {
    auto found = Kinds().find(type);
    // The pointer leads into the static table, so callers may keep it and never free it.
    if (found != Kinds().end()) return &found->second;
    Log::e(Format("未查询到条件类型为:{0}的条件判定", type));
    return nullptr;
}

bool Test(const ICondition& condition) {
    auto type = ParseKind<EConditionType>(condition.GetConditionType());
    // A type that can't be read blocks: an error is logged and the condition doesn't hold.
    if (!type) return Log::e("未查询到条件类型为:" + condition.GetConditionType() + "的条件枚举类型"), false;
    auto* kind = FindKind(*type);
    // A type that could be read but has no row lets the player through, the opposite of the case
    // above. FindKind has already logged it.
    if (!kind) return true;
    // Whatever a test stumbles over, the condition then doesn't hold.
    bool holds = false;
    Engine::Guard(condition.GetConditionType(),
                  [&] { holds = kind->holds(RuleValues(condition.GetConditionValues())); });
    return holds;
}

}  // namespace

// Shared by all callers and kept in order of registration, which is also the order of
// notification. The list co-owns its listeners, so they live at least until replaced.
std::vector<std::shared_ptr<IConditionRegister>> ConditionHelper::regList;

bool ConditionHelper::IsConditionNull(const ICondition& condition) {
    auto& type = condition.GetConditionType();
    if (!IsNoKind(type)) return false;
    // Logged only when a kind was written out, since an empty type is simply no condition.
    if (!type.empty()) Log::i("默认满足的条件 " + type);
    return true;
}

bool ConditionHelper::IsMeetCondition(const ICondition& condition) {
    // Returns before the listeners are reached, so they never hear of conditions without a kind.
    if (IsConditionNull(condition)) return true;
    bool holds = Test(condition);
    // Listeners are told after the test, whether it held or not, and what they return is ignored.
    // They must not call Register from here: it changes the list that this loop is walking
    // through.
    for (auto& each : regList) each->IsMeetCondition(condition);
    return holds;
}

bool ConditionHelper::IsMeetCondition(const KeyText<EConditionType>& conditionType,
                                      const std::string& conditionValue) {
    // The condition built here is gone once the call returns, so a listener must not keep its
    // address.
    return IsMeetCondition(DefaultConditioin(conditionType, {conditionValue}));
}

bool ConditionHelper::IsMeetCondition(const ListOf<ICondition>& conditions,
                                      std::vector<const ICondition*>* notMeets) {
    std::vector<const ICondition*> failing;
    // Doesn't stop at the first failure: the caller gets the full list, and listeners hear of each
    // condition that has a kind. An empty list is met.
    for (auto* condition : conditions)
        if (!IsMeetCondition(*condition)) failing.push_back(condition);
    // Read before the move below, which may leave `failing` empty.
    bool isMet = failing.empty();
    // Replaces whatever the caller's list held, so after a success it is empty. The entries point
    // to the conditions passed in and last only as long as those do.
    if (notMeets) *notMeets = std::move(failing);
    return isMet;
}

const ICondition* ConditionHelper::GetNotMeetCondition(const ListOf<ICondition>& conditions) {
    // Stops at the first failure in list order. Conditions after it are neither tested nor
    // reported to listeners.
    for (auto* condition : conditions)
        if (!IsMeetCondition(*condition)) return condition;
    return nullptr;
}

std::string ConditionHelper::ConvertToString(const ICondition& condition, bool needImg) {
    // No condition, no text: the caller gets an empty string, just as for a type that can't be
    // read or has no row.
    if (IsConditionNull(condition)) return "";
    auto type = ParseKind<EConditionType>(condition.GetConditionType());
    if (!type) return Log::e("条件 转换为 文本 失败,condition=" + condition.GetConditionType()), "";
    auto* kind = FindKind(*type);
    return kind ? kind->text(RuleValues(condition.GetConditionValues()), needImg) : "";
}

void ConditionHelper::Register(std::shared_ptr<IConditionRegister> reg) {
    // A listener with the same ID is replaced and the new one goes to the end, so registering
    // twice doesn't notify twice. `reg` must not be null, and it has to be moved only after this
    // comparison has used it.
    std::erase_if(regList, [&](auto& each) { return each->GetID() == reg->GetID(); });
    regList.push_back(std::move(reg));
}

}  // namespace Game
