#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// A style that the player has for a game.
struct LiveGameStyleInfo {
    /// It was never tried with that game.
    static constexpr int32_t Untried = -2;

    std::string id;
    int32_t liveCount = 0;
    /// How it suits the game: 1 perfectly, 0, -1 not at all.
    int32_t compositResult = Untried;

    void AddLiveCount(int32_t count);
    DESCRIBE(LiveGameStyleInfo, Plain, id, liveCount, compositResult)
};

/// A game that the player has bought.
struct LiveGameUserDataArgs {
    std::string GameId;
    /// Its popularity; at 0 a live brings fewer fans.
    int64_t hot = 0;
    int64_t Level = 1, Proficiency = 0, LiveScore = 0;
    EStoreGameStatus Status = EStoreGameStatus::AreadyBuyNotHave;
    /// The running download or upgrade.
    int64_t StartTimeStamp = 0, EndTimeStamp = 0;
    int64_t LiveCount = 0, MaxAud = 0;
    /// The perfect style, once the player has found it.
    std::string PerfectStyle;
    std::list<LiveGameStyleInfo> LiveGameStyleInfos;
    /// The skies under which it was played live.
    OrderedMap<EDayAndNight, std::vector<EWeather>> LiveInWeather;

    /// Whether the game can be played.
    bool IsHave() const;
    bool IsPurchased() const { return IsHave() || Status == EStoreGameStatus::AreadyBuyNotHave; }
    void AddStyle(const std::string& styleId);
    LiveGameStyleInfo* GetStyleInfo(const std::string& styleId);
    bool CheckHaveStyle(const std::string& styleId) { return GetStyleInfo(styleId) != nullptr; }
    /// 0 for a style that it does not have.
    int32_t GetStyleResult(const std::string& styleId);
    void SetStyleResult(const std::string& styleId, int32_t result);

    DESCRIBE(LiveGameUserDataArgs, Plain, GameId, hot, Level, Proficiency, LiveScore, Status, StartTimeStamp,
             EndTimeStamp, LiveCount, MaxAud, PerfectStyle, LiveGameStyleInfos, LiveInWeather)
};

/// The player's games: what they can do, and how the player does in them. Where nothing else is said, a
/// change of a game that was not bought changes nothing and gives false.
class LiveGameUserData : public BaseUserData<LiveGameUserData> {
public:
    using Args = LiveGameUserDataArgs;

    /// Trophies beside those of the games.
    int32_t extraTrophyAmount = 0;
    /// The games that were announced as new in the store, or bought before.
    std::vector<std::string> unlockGameIds;
    /// In the order of buying. None is ever taken out.
    std::list<Args> liveGameUserDatas;

    void AfterAllLoaded() override;

    // ---- questions
    Args* GetGameDataById(const std::string& gameId);
    bool FindGame(const std::string& gameId, Args** record = nullptr);
    std::vector<Args*> GetGameDataByStatus(const std::vector<EStoreGameStatus>& statuses);
    /// For games that were not bought: whether they could be.
    EStoreGameStatus GetGameStatus(const std::string& gameId);
    bool CheckGameIsHave(const std::string& gameId);
    int32_t GetHaveGameCount() const;
    int64_t GetGameLevel(const std::string& gameId);
    int64_t GetGameLiveCount(const std::string& gameId);
    int64_t GetGameLiveScore(const std::string& gameId);
    /// The level, the points within it and its width; all 0 for a game that was not bought.
    int64_t GetProficiencyLevel(const std::string& gameId, int64_t* overflowValue = nullptr,
                                int64_t* range = nullptr);
    /// The steps of score that it has reached, one after the other.
    int32_t GetGameTrophyCount(const std::string& gameId);
    int32_t GetTotalGameTrophyCount();
    /// Empty when there is no game; of equals the latest.
    std::string GetMaxProficiencyGameId() const;
    std::string RandomGetAHaveGame() const;
    bool CheckIsInWeatherLive(const std::string& gameId, EDayAndNight dayAndNight, EWeather weather);
    bool CheckGameIsFirstUnlock(const std::string& gameId) const;

    /// Whether the game can be bought or raised a level. If not, the message says why: in the words of `msgD`
    /// for that kind of condition, or else in those of the condition.
    bool CheckGameCanUpLevel(const std::string& gameId, std::string* notUplevelMsg = nullptr,
                             const std::map<std::string, std::string>& msgD = {});
    /// Whether it stands at the end of a level that must be paid for to go on.
    bool CheckGameCanUpStage(const std::string& gameId);

    // ---- downloads, in seconds
    /// Percent that the room's equipment saves.
    int64_t GetReduceDownLoadTime() const;
    int64_t GetGameDownLoadTime(const std::string& gameId, int64_t level) const;
    int64_t GetTotalDownLoadTime(const std::string& gameId, int64_t level);
    /// Only for show: the player's routers double it.
    int64_t GetDownLoadSpeed() const;

    // ---- changes
    /// Buys a game and begins its download.
    bool AddANewGame(const std::string& gameId, int64_t now);
    /// Raises a game to that level and begins its download.
    bool SetAGameLevel(const std::string& gameId, int64_t level, int64_t now);
    /// Lets a download end at the next look.
    bool SetGameEndTimeStampsAsNow(const std::string& gameId);
    /// Remembers that these were announced, and marks the new ones in the store.
    void AddUnlockLiveGame(const std::vector<std::string>& gameIds);
    /// Adds points, at most up to the end of the next level that must be paid for.
    bool AddProficiency(const std::string& gameId, int64_t value);
    /// Takes the live score anew from the streamer's skill and the room.
    bool SetScore(const std::string& gameId);
    bool AddLiveGameCount(const std::string& gameId, int64_t count);
    void SetLiveInWeather(const std::string& gameId, EDayAndNight dayAndNight, EWeather weather);
    void SetMaxAud(const std::string& gameId, int64_t maxAud);
    void AddExtraTrophyAmount(int32_t amount) { ChangeTrophies(amount); }
    void ReleaseTrophyAmount(int32_t amount) { ChangeTrophies(-int64_t(amount)); }

private:
    void ChangeTrophies(int64_t change);
    /// What the player has is neither announced nor marked as new in the store.
    void ForgetNews(const std::string& gameId);

    DESCRIBE(LiveGameUserData, UserDataRecord, extraTrophyAmount, unlockGameIds, liveGameUserDatas)
};

}  // namespace Game
