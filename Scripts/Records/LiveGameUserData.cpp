/*
 * Keeps one record for each bought game and answers from it, together with the config tables, what
 * the player may do next. Most questions go through GetGameDataById, and a missing record there
 * means that the game was not bought. AddANewGame makes the record and SetAGameLevel later renews
 * its times; both save and then hand the game to the download list. unlockGameIds is shared by the
 * announcing of new games and by ForgetNews, and keeps a game from being announced twice. Changes
 * of the nested records are saved through the one global LiveGameUserData, since those records
 * don't know their owner.
 */
#include "Scripts/Records/LiveGameUserData.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/Live/LiveStyleCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"

namespace Game {

RECORD(LiveGameUserData)

using Status = EStoreGameStatus;

// Brings the list of announced games in line with the loaded ones: afterwards every bought game is
// in unlockGameIds, even if the save lacked it, and its red dot is off where the table knows the
// game.
void LiveGameUserData::AfterAllLoaded() {
    SavedOnce marks;
    for (auto& game : liveGameUserDatas) ForgetNews(game.GameId);
}

// ---- styles

void LiveGameStyleInfo::AddLiveCount(int32_t count) {
    liveCount += count;
    GameDataMgr::_LiveGameUserData->SaveData();
}

bool LiveGameUserDataArgs::IsHave() const {
    // A game stays playable while it is being upgraded, but not during its first download
    // (AreadyBuyNotHave).
    return Status == EStoreGameStatus::AreadyHave || Status == EStoreGameStatus::InUpLevel;
}

void LiveGameUserDataArgs::AddStyle(const std::string& styleId) {
    // Nothing here looks for duplicates, and GetStyleInfo finds only the first of an id, so ask
    // CheckHaveStyle before. The new entry starts as Untried.
    LiveGameStyleInfos.push_back({styleId});
    GameDataMgr::_LiveGameUserData->SaveData();
}

LiveGameStyleInfo* LiveGameUserDataArgs::GetStyleInfo(const std::string& styleId) {
    for (auto& style : LiveGameStyleInfos)
        if (style.id == styleId) return &style;
    return nullptr;
}

int32_t LiveGameUserDataArgs::GetStyleResult(const std::string& styleId) {
    auto* style = GetStyleInfo(styleId);
    // A style that is missing gives 0, while one that is there but was never tried gives Untried
    // (-2). Callers who must tell these apart need both values.
    return style ? style->compositResult : 0;
}

void LiveGameUserDataArgs::SetStyleResult(const std::string& styleId, int32_t result) {
    auto* style = GetStyleInfo(styleId);
    if (!style) return;
    style->compositResult = result;
    GameDataMgr::_LiveGameUserData->SaveData();
}

// ---- questions

LiveGameUserDataArgs* LiveGameUserData::GetGameDataById(const std::string& gameId) {
    // The pointer leads into a std::list, so it stays good when more games are bought. The record
    // may belong to a game that is still downloading; use CheckGameIsHave to ask whether it can be
    // played.
    if (!gameId.empty())
        for (auto& game : liveGameUserDatas)
            if (game.GameId == gameId) return &game;
    return nullptr;
}

bool LiveGameUserData::FindGame(const std::string& gameId, Args** record) {
    auto* game = GetGameDataById(gameId);
    // Written in both cases, so a pointer left over from an earlier search becomes null when
    // nothing is found.
    if (record) *record = game;
    return game != nullptr;
}

std::vector<LiveGameUserDataArgs*> LiveGameUserData::GetGameDataByStatus(
    const std::vector<Status>& statuses) {
    // The result keeps the order of buying, whatever the order of the statuses asked for.
    std::vector<Args*> found;
    for (auto& game : liveGameUserDatas)
        if (std::find(statuses.begin(), statuses.end(), game.Status) != statuses.end())
            found.push_back(&game);
    return found;
}

Status LiveGameUserData::GetGameStatus(const std::string& gameId) {
    // The record decides first. Only without one do the unlock conditions count, and a game that
    // the table doesn't know is locked.
    if (auto* game = GetGameDataById(gameId)) return game->Status;
    auto* row = GameDataMgr::LiveGameCfgs->GetConfig(gameId);
    return row && !Neighbours::FirstUnmet(row->Unlock) ? Status::NotBuy : Status::Lock;
}

bool LiveGameUserData::CheckGameIsHave(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    return game && game->IsHave();
}

int32_t LiveGameUserData::GetHaveGameCount() const {
    return int32_t(std::count_if(liveGameUserDatas.begin(), liveGameUserDatas.end(),
                                 [](auto& game) { return game.IsHave(); }));
}

int64_t LiveGameUserData::GetGameLevel(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    // No record means level 0, while a bought game starts at 1. CheckGameCanUpLevel builds on
    // this: for a game not yet bought, the next level is 1.
    return game ? std::max<int64_t>(0, game->Level) : 0;
}
int64_t LiveGameUserData::GetGameLiveCount(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    return game ? game->LiveCount : 0;
}
int64_t LiveGameUserData::GetGameLiveScore(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    return game ? game->LiveScore : 0;
}

int64_t LiveGameUserData::GetProficiencyLevel(const std::string& gameId, int64_t* overflowValue,
                                              int64_t* range) {
    // Cleared before the search, so that callers never read leftovers when there is no record and
    // the table isn't asked.
    if (overflowValue) *overflowValue = 0;
    if (range) *range = 0;
    auto* game = GetGameDataById(gameId);
    return game ? GameDataMgr::ProficiencyCfgs->GetLevel(game->Proficiency, overflowValue, range) : 0;
}

int32_t LiveGameUserData::GetGameTrophyCount(const std::string& gameId) {
    auto* row = GameDataMgr::LiveGameCfgs->GetConfig(gameId);
    if (!row) return 0;
    // Stops at the first threshold above the score; its index is the count. With 100, 200, 300 and
    // a score of 250 that is 2, and a score of exactly 200 also gives 2. Thresholds must rise, as
    // nothing after the first miss is counted.
    auto missed = std::find_if(row->Score.begin(), row->Score.end(),
                               [score = GetGameLiveScore(gameId)](auto& threshold) {
                                   return score < EngineExtensions::ToLong(threshold);
                               });
    return int32_t(missed - row->Score.begin());
}

int32_t LiveGameUserData::GetTotalGameTrophyCount() {
    int32_t total = extraTrophyAmount;
    for (auto& game : liveGameUserDatas) total += GetGameTrophyCount(game.GameId);
    return total;
}

std::string LiveGameUserData::GetMaxProficiencyGameId() const {
    std::string id;
    // Together with >= this lets a game without any points win too, so the id stays empty only
    // when no record qualifies. With 50, 80, 80 the third game is returned.
    int64_t highest = 0;
    for (auto& game : liveGameUserDatas)
        if (game.Proficiency >= highest) {
            highest = game.Proficiency;
            id = game.GameId;
        }
    return id;
}

std::string LiveGameUserData::RandomGetAHaveGame() const {
    // Must come first: in an empty list there is no element to step to.
    if (liveGameUserDatas.empty()) return "";
    return std::next(liveGameUserDatas.begin(), Random::Range(0, int32_t(liveGameUserDatas.size())))->GameId;
}

bool LiveGameUserData::CheckIsInWeatherLive(const std::string& gameId, EDayAndNight dayAndNight,
                                            EWeather weather) {
    auto* game = GetGameDataById(gameId);
    auto* weathers = game ? game->LiveInWeather.Find(dayAndNight) : nullptr;
    return weathers && std::find(weathers->begin(), weathers->end(), weather) != weathers->end();
}

bool LiveGameUserData::CheckGameIsFirstUnlock(const std::string& gameId) const {
    // True as long as the id is not in the list. AddUnlockLiveGame and ForgetNews ask this before
    // they add, which keeps the ids unique.
    return std::find(unlockGameIds.begin(), unlockGameIds.end(), gameId) == unlockGameIds.end();
}

bool LiveGameUserData::CheckGameCanUpLevel(const std::string& gameId, std::string* notUplevelMsg,
                                           const std::map<std::string, std::string>& msgD) {
    // Without a string from the caller the text goes to a local one, so the code below can write
    // it unconditionally. It is cleared first and therefore stays empty on success.
    std::string ignored, &message = notUplevelMsg ? *notUplevelMsg : ignored;
    message.clear();
    auto* game = GetGameDataById(gameId);
    // A missing record passes here, because buying is treated as the rise from level 0 to 1. A
    // game that is downloading or upgrading is refused.
    if (game && game->Status != Status::AreadyHave) return message = "当前状态不可升级", false;
    int64_t level = GetGameLevel(gameId);
    auto* row = GameDataMgr::LiveGameCfgs->GetDataByID(gameId);
    if (!row || level >= GameDataMgr::LiveGameCfgs->GetMaxLevel(gameId)) return message = "已满级", false;

    auto toReachIt = GameDataMgr::LiveGameCfgs->GetTargetLevelCondition(gameId, level + 1);
    // The game's own conditions come before those of the target level, and only the first unmet
    // one is explained. For a game at level 3 the second set is that of level 4.
    auto* unmet = Neighbours::FirstUnmet(row->Unlock);
    if (!unmet) unmet = Neighbours::FirstUnmet(toReachIt);
    if (!unmet) return true;
    auto words = msgD.find(unmet->GetConditionType());
    message = words == msgD.end() ? Neighbours::ConditionText(*unmet) : words->second;
    return false;
}

bool LiveGameUserData::CheckGameCanUpStage(const std::string& gameId) {
    auto& levels = *GameDataMgr::ProficiencyCfgs;
    auto* game = GetGameDataById(gameId);
    int64_t points = game ? game->Proficiency : 0, progress, width;
    auto* row = levels.GetDataByLevel(levels.GetLevel(points, &progress, &width));
    // True only when the current level is full, costs something and is not the end of all levels.
    // With a width of 100, a progress of 99 is too little and 100 is enough.
    return progress >= width && row && !row->ConsumeInfo.empty() && points < levels.GetMaxProficiencyValue();
}

// ---- downloads

int64_t LiveGameUserData::GetReduceDownLoadTime() const {
    return GameDataMgr::_LiveRoomUserData->reduceDownLoadGameTime;
}

int64_t LiveGameUserData::GetGameDownLoadTime(const std::string& gameId, int64_t level) const {
    auto* row = GameDataMgr::LiveGameCfgs->GetTargetLevelData(gameId, level);
    if (!row) return 0;
    // The saving is rounded up in the player's favour: 10 percent of 95 seconds is 9.5, so 10 are
    // saved and 85 remain. Above 100 percent the difference would turn negative, hence the floor
    // of 0 below.
    float saved = float(row->UpgradeTime * GetReduceDownLoadTime()) / 100;
    return std::max<int64_t>(0, row->UpgradeTime - int64_t(std::ceil(saved)));
}

int64_t LiveGameUserData::GetTotalDownLoadTime(const std::string& gameId, int64_t level) {
    auto* game = GetGameDataById(gameId);
    if (!game) return GetGameDownLoadTime(gameId, level);
    // For a bought game the stored times count and the level is ignored. Equipment that is bought
    // later therefore doesn't change the length of a download already begun.
    return std::max<int64_t>(0, game->EndTimeStamp - game->StartTimeStamp);
}

int64_t LiveGameUserData::GetDownLoadSpeed() const {
    // Starts at 4 and doubles with each router owned: two routers give 16.
    int64_t speed = 4;
    for (auto* router : GameDataMgr::LiveRoomEquipCfgs->GetDataByType(ELiveRoomEquipType::Router))
        if (GameDataMgr::_LiveRoomEquipUserData->CheckHaveEquip(router->ID)) speed *= 2;
    return speed;
}

// ---- changes

bool LiveGameUserData::AddANewGame(const std::string& gameId, int64_t now) {
    if (GetGameDataById(gameId)) return Log::e("已拥有该游戏：" + gameId + " 不可重复购买"), false;
    // Looked up before the record is made, so an unknown game leaves no half-filled entry behind.
    auto* row = GameDataMgr::LiveGameCfgs->GetBuyData(gameId);
    if (!row) return false;
    // The defaults matter here: level 1 and AreadyBuyNotHave, so the game is in the list at once
    // but CheckGameIsHave still says no.
    auto& game = liveGameUserDatas.emplace_back();
    game.GameId = gameId;
    game.hot = row->HotRecovery;
    game.StartTimeStamp = now;
    game.EndTimeStamp = now + GetGameDownLoadTime(gameId, row->Level);
    if (auto* style = GameDataMgr::LiveStyleCfgs->GetDefaultStyle()) game.AddStyle(style->ID);
    // Has to come before SaveData, because ForgetNews changes unlockGameIds without saving.
    ForgetNews(gameId);
    SaveData();
    Neighbours::AddAGameToDownLoadList(gameId);
    return true;
}

bool LiveGameUserData::SetAGameLevel(const std::string& gameId, int64_t level, int64_t now) {
    // Stricter than a search for the record: a game in its first download is refused as well. Once
    // this has passed, the record is known to exist and can be dereferenced below.
    if (!CheckGameIsHave(gameId)) return Log::e("未拥有该游戏：" + gameId + " 不可升级"), false;
    auto* row = GameDataMgr::LiveGameCfgs->GetTargetLevelData(gameId, level);
    if (!row) return false;
    auto& game = *GetGameDataById(gameId);
    // The new level counts from now on, not from the end of the download. Popularity is added to
    // what is left, so 30 and a recovery of 20 make 50.
    game.Level = level;
    game.hot += row->HotRecovery;
    game.StartTimeStamp = now;
    game.EndTimeStamp = now + GetGameDownLoadTime(gameId, level);
    SaveData();
    Neighbours::AddAGameToDownLoadList(gameId);
    return true;
}

bool LiveGameUserData::SetGameEndTimeStampsAsNow(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    if (!game) return Log::e("未拥有该游戏：" + gameId + " 不能设置当前游戏的下载结束时间"), false;
    // Only the end moves. The start stays, so GetTotalDownLoadTime afterwards gives the time that
    // really passed, and the status is not touched here.
    game->EndTimeStamp = TimeHelper::GetServerTime();
    SaveData();
    return true;
}

void LiveGameUserData::AddUnlockLiveGame(const std::vector<std::string>& gameIds) {
    for (auto& id : gameIds) {
        auto* row = GameDataMgr::LiveGameCfgs->GetConfig(id);
        // Unknown ids and those already listed are passed over. An id that comes twice in one call
        // is marked once, since the first round has put it in the list.
        if (!row || !CheckGameIsFirstUnlock(id)) continue;
        unlockGameIds.push_back(id);
        Neighbours::MarkReddot(row->GetRedDotTypeByType(), true, id);
    }
    SaveData();
}

void LiveGameUserData::ForgetNews(const std::string& gameId) {
    // Listing a game that was never announced keeps AddUnlockLiveGame from marking it later.
    // Saving is left to the caller.
    if (CheckGameIsFirstUnlock(gameId)) unlockGameIds.push_back(gameId);
    if (auto* row = GameDataMgr::LiveGameCfgs->GetConfig(gameId))
        Neighbours::MarkReddot(row->GetRedDotTypeByType(), false, gameId);
}

bool LiveGameUserData::AddProficiency(const std::string& gameId, int64_t value) {
    auto* game = GetGameDataById(gameId);
    if (!game) return false;
    int64_t progress, width;
    // Room is what may still be added: first the rest of the current level, then the width of each
    // further level up to and including the first that costs something. With 30 of 100 points,
    // then a free level of 100 and a paid one of 150, it is 70 + 100 + 150 = 320. Adding 500 then
    // gives 320, adding 50 gives 50. Without a paid level ahead, the last row of the table ends
    // the loop.
    int64_t level = GetProficiencyLevel(gameId, &progress, &width), room = width - progress;
    while (auto* row = GameDataMgr::ProficiencyCfgs->GetDataByLevel(++level)) {
        room += row->EndValue - row->StartValue;
        if (!row->ConsumeInfo.empty()) break;
    }
    game->Proficiency += std::min(room, value);
    SaveData();
    return true;
}

bool LiveGameUserData::SetScore(const std::string& gameId) {
    auto* game = GetGameDataById(gameId);
    auto* row = GameDataMgr::LiveGameCfgs->GetConfig(gameId);
    if (!game || !row) return false;
    auto property = FromText<ECharacterProperty>(row->CharacterProp);
    auto& room = *GameDataMgr::_LiveRoomUserData;
    // Replaces the old score instead of adding to it: 40 for decoration, 60 for hardware and 25
    // for the property give 125. It can also fall, and the game's trophies with it. A property
    // text that can't be read leaves just the room's share.
    game->LiveScore = room.decorationScore + room.hardwareScore;
    if (property) game->LiveScore += GameDataMgr::_CharacterUserData->GetTargetPropertyScore(*property);
    SaveData();
    Neighbours::CheckGameIsFirstUnlock();
    return true;
}

bool LiveGameUserData::AddLiveGameCount(const std::string& gameId, int64_t count) {
    auto* game = GetGameDataById(gameId);
    if (!game) return false;
    game->LiveCount += count;
    SaveData();
    return true;
}

void LiveGameUserData::SetLiveInWeather(const std::string& gameId, EDayAndNight dayAndNight,
                                        EWeather weather) {
    auto* game = GetGameDataById(gameId);
    if (!game) return;
    // Each weather is kept once per time of day, however often the game is played under it.
    if (!CheckIsInWeatherLive(gameId, dayAndNight, weather))
        game->LiveInWeather[dayAndNight].push_back(weather);
    SaveData();
}

void LiveGameUserData::SetMaxAud(const std::string& gameId, int64_t maxAud) {
    auto* game = GetGameDataById(gameId);
    // A record high only rises; an equal or lower number is dropped without saving.
    if (!game || maxAud <= game->MaxAud) return;
    game->MaxAud = maxAud;
    SaveData();
}

void LiveGameUserData::ChangeTrophies(int64_t change) {
    // Added in 64 bits, because the sum may leave the range of the stored 32-bit field: 2147483647
    // + 1 is seen as too large here and held at INT32_MAX.
    int64_t amount = extraTrophyAmount + change;
    if (amount > INT32_MAX || amount < INT32_MIN) {
        Log::e("数据 溢出");
        amount = amount > 0 ? INT32_MAX : 0;
    }
    extraTrophyAmount = int32_t(amount);
    SaveData();
    Neighbours::CheckGameIsFirstUnlock();
}

}  // namespace Game
