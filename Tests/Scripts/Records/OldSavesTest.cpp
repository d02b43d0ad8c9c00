/*
 * Makes sure that saves already on players' devices survive being read and written again. Keeps
 * reads a JSON text into a record, writes it out and demands the same JSON, so a field that is
 * renamed, dropped, added or stored as another type fails the test. It then reads the save once
 * more with nulls in it. When a record gains a field on purpose, its sample here has to gain it
 * too.
 */
#include <nlohmann/json.hpp>

#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GuideUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveCannon.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/LiveRoomUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/NotLiveGiftUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Records/RedDotUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Tests/Scripts/DataTest.h"

namespace Game {
namespace {

using nlohmann::json;

/// What players have on their phones. A field renamed in the code would be lost with their next save.
template <class T>
void Keeps(const char* fields) {
    // Compared as parsed JSON, so the order of fields and the spacing do not matter, but text and
    // number do: "5" is not 5.
    json old = json::parse(fields);
    // Three fields that every record tested here writes. They are added in one place to keep the
    // samples short, each with its own name as value so that a mix-up would show.
    for (const char* stamp : {"deviceId", "unionId", "tkID"}) old[stamp] = stamp;
    T record;
    // A failed ASSERT leaves this function, not the whole test, so the records after it are still
    // checked. It also requires the function to return void.
    ASSERT_TRUE(record.ReadText(old.dump()));
    // Names the save file on failure, since many records share this line.
    EXPECT_EQ(json::parse(record.WriteText()), old) << record.DefaultFileName();

    // Lists that were never filled stand there as null.
    json empty = old;
    // Goes through the top level; lists inside other lists are not touched. Numbers and flags keep
    // their values, while texts, lists and objects become null.
    for (auto& field : empty)
        if (field.is_structured() || field.is_string()) field = nullptr;
    // Reading has to succeed, into a fresh record so that nothing is left from the first pass.
    // What it holds afterwards is not compared.
    EXPECT_TRUE(T().ReadText(empty.dump()));
}

// Plain tests without a fixture: they fill no tables, so reading and writing must not depend on
// the config.
TEST(OldSaves, KeepEveryFieldOfThePlayerAndTheirThings) {
    // Sex is an enum and is stored as its number. The levels all differ, so two swapped fields
    // would be noticed.
    Keeps<CharacterUserData>(R"({"Name": "小明", "Sex": 1, "MobileLevel": 2, "PCLevel": 3, "HandheldLevel": 4,
        "ConsoleLevel": 5})");
    Keeps<CharacterDressUserData>(R"({"UserDresses": ["a", "b"], "DressHair": "a", "DressEyes": "b",
        "DressClothes": "c", "DressWing": "d", "DressMouse": "e"})");
    // The values are numbers written as text and must stay text.
    Keeps<TempUserData>(R"({"datas": {"GameTotalTime": "505", "SoloCD": "0"}})");
    Keeps<RedDotUserData>(R"({"_RedDotDic": {"LiveStore_Dec__Find": ["a", "b"]}})");
    // Amount is text too: 9000000000000 does not fit into 32 bits. BagItemType beside it is a
    // plain number.
    Keeps<InBagItemUserData>(R"({"Capacity": 100, "Items": {
        "goods_coin": {"ID": "goods_coin", "Amount": "9000000000000", "BagItemType": 3}}})");
    Keeps<SystemUnlockUserData>(R"({"unlockSystemIds": ["ButtonCondition_1001"]})");
    Keeps<GuideUserData>(
        R"({"_GuideCompleteDatas": [{"GuideType": "a", "LastGuideStepId": "b", "IsComplete": true}]})");
}

TEST(OldSaves, KeepEveryFieldOfTheLiveRoom) {
    // The status is saved as a number, so the values of the enum must not be renumbered, or owned
    // pieces would change their state.
    Keeps<LiveRoomEquipUserData>(R"({"liveRoomEquipUserDatas": [
        {"EquipID": "desk", "Status": 4, "EndTimeStamp": 5, "isUnwrapping": true}],
        "unlockLiveRoomEquipUserDatas": ["desk"]})");
    // LiveInWeather is keyed by the number of EDayAndNight, as text because JSON keys are text,
    // and holds the weathers as a list of numbers.
    Keeps<LiveGameUserData>(R"({"extraTrophyAmount": 1, "unlockGameIds": ["chess"], "liveGameUserDatas": [
        {"GameId": "chess", "hot": 1, "Level": 2, "Proficiency": 3, "LiveScore": 4, "Status": 3,
         "StartTimeStamp": 5, "EndTimeStamp": 6, "LiveCount": 7, "MaxAud": 8, "PerfectStyle": "calm",
         "LiveGameStyleInfos": [{"id": "calm", "liveCount": 9, "compositResult": -1}],
         "LiveInWeather": {"0": [0, 4], "1": [2]}}]})");
    // Ten fields with the values 1 to 10, so any two that are mixed up give a difference.
    Keeps<LiveRoomUserData>(R"({"perMinAward": 1, "storePlaceAward": 2, "storeTimeStamps": 3,
        "lastGetTimeStamps": 4, "placeAwardLimit": 5, "reduceDownLoadGameTime": 6, "pictureScore": 7,
        "soundScore": 8, "hardwareScore": 9, "decorationScore": 10})");
    // 12.5 and 0.5 can be held exactly in binary, so they come back unchanged even from a float;
    // 0.1 might not. The gifts at hand are a list, but the removed ones are an object whose key
    // repeats the InstanceId.
    Keeps<LiveUserData>(R"({"isAutoLive": true, "autoLiveGameId": "chess", "liveDayAndNight": 1,
        "liveWeather": 3, "LiveCount": 1, "LiveCompleteCount": 2, "StartLiveTimeHaveGameCount": 3,
        "playInteractTime": 4, "HighestScore": 5, "PerMinAudInc": 12.5, "GameID": "chess", "Style": "calm",
        "FriendID": "anna", "isTutorialID": "t", "StartTime": 6, "SpeedTime": 7, "interactProgress": 8,
        "LiveTime": 9, "IsRating": true, "IsTipEnd": true, "StartAud": 10, "OtherAud": 11,
        "LastSpawnGiftTime": 12, "LastSpawnBadBarrageTime": 13, "notDealBadBarragesCount": 14,
        "NowEnergy": 15, "IsClickDoubleBubble": true, "LiveGiftPool": {"rose": 16},
        "LiveGiftsUserDataArges": [{"InstanceId": 1, "GiftId": "rose", "Price": 2, "IsGet": true}],
        "PerSecIncAudUserDataArges": [{"TimeStamps": 1, "Value": 0.5}],
        "LiveBombUserDataArgs": [{"InstanceId": 1, "SpawnTime": 2, "BombStatus": 1}],
        "RemoveLiveGiftsUserDataArges": {"7": {"InstanceId": 7, "GiftId": "rose", "Price": 2, "IsGet": false}},
        "GiftAddWeightD": {"rose": 17}})");
    Keeps<NotLiveGiftUserData>(R"({"LastSpawnGiftTime": 1, "GiftsUserDataArges": [
        {"InstanceId": 1, "GiftId": "rose", "Price": 2, "IsGet": false}]})");
    // Small records need their sample as well: a name lost here would set the player's counts back
    // without any error.
    Keeps<LiveCannonUserData>(R"({"playCount": 1, "winCount": 2, "diffLevel": 3})");
}

TEST(OldSaves, KeepEveryFieldOfWorkAndPeople) {
    // Top10 and CurRankEnemy hold entries of the same shape, and both are filled so that each list
    // is checked down to its names and costumes.
    Keeps<LivePlatformUserData>(R"({"CurSignPlatform": "p", "AreadySignPlatforms": [
        {"PlatformId": "p", "PlatformRank": 9000,
         "Top10": [{"isPlayer": false, "Rank": 10, "Name": "n", "CostumeIDs": ["a"]}],
         "CurRankEnemy": [{"isPlayer": false, "Rank": 8000, "Name": "m", "CostumeIDs": ["b"]}]}],
        "FriendCdD": {"anna": 1}})");
    Keeps<StudioUserData>(R"({"lastRecoverSmallGameTime": 1, "mgrSpeedStartTime": 2, "mgrSpeedEndTime": 3,
        "totalNotShowAward": 4, "StudioStaffUserDataArgs": [{"StaffID": "s", "Level": 5, "TrainStartTime": 6,
        "TrainEndTime": 7, "StartUpLevelTime": 8, "NextUpLevelTime": 9, "StudioTrainStatus": 2}]})");
    // ADChatList holds the chats whose photos were revealed. Were it lost, they could be revealed
    // and announced again.
    Keeps<FriendUserData>(
        R"({"_datas": [{"ID": "anna", "State": 2, "NowChatIndex": 1, "ADChatList": ["c"]}]})");
    // These flags are the numbers 0 and 1. Writing them as true and false would fail, since JSON
    // tells the two apart.
    Keeps<FansUserData>(
        R"({"_datas": [{"ID": "f", "IsUnlock": 1, "IsLockAd": 1, "NewTag": 0, "IsChat": 1}]})");
}

TEST(OldSaves, KeepEveryFieldOfDaysAndGoals) {
    // Each part has a nextDayStamp of its own, because each passes the day for itself. Some names
    // begin with an underscore and some do not; they have to stay exactly so.
    Keeps<DailyUserData>(R"({
        "_PowerDailyUserDataArgs": {"nextDayStamp": 1, "remainADPowerTime": 2},
        "_DoubleGiftDailyUserDataArgs": {"nextDayStamp": 1, "remainADDoubleGiftTime": 2, "adDoubleGiftEndTime": 3},
        "_DailyMissionUserDataArgs": {"nextDayStamp": 1, "_ExcuteMissions": {
            "m": {"ID": "m", "ProgressValue": 2, "HasClaimAward": true, "HasMeetCondition": true}}},
        "_DailySoloUserDataArgs": {"nextDayStamp": 1, "_SoloRemoveCDCount": 2, "totalSoloWinCount": 3,
            "curLevelSoloWinCount": 4, "curLevel": 5},
        "_DailyRandomEventUserDataArgs": {"nextDayStamp": 1, "_RandomEventDailyCount": {"e": 2},
            "specialEventCount": 3},
        "_DailyPKUserDataArgs": {"nextDayStamp": 1, "remainPKTime": 2, "remainAdAddPKTimes": 3},
        "_DailyLiveUserDataArgs": {"nextDayStamp": 1, "remainImmediatelyEndLiveCount": 2},
        "_DailyFriendUserDataArgs": {"nextDayStamp": 1, "friendCompensationInfos": [
            {"friendId": "anna", "inviteCount": 2, "isInInvite": true}]}})");
    // Shared by the two events below, which store their awards in the same shape. The amount is
    // text here too.
    const char* award = R"([{"id": "goods_coin", "resName": "r", "abName": "ui", "amount": "5",
        "awardOrPunishment": {"awardOrPunishmentType": "t", "awardOrPunishmentValue": ["v"], "canDouble": true}}])";
    // The first piece must be joined to a std::string, as two C strings cannot be added. The
    // joined text is a temporary that lives until Keeps returns, so the pointer from c_str stays
    // valid for the call.
    Keeps<RandomEventUserData>((R"({"noBodyEventID": "a", "nextNoBodyEventTime": 1, "bodyEventID": "b",
        "bodyEventAwardOrPunishment": )" +
                                std::string(award) + R"(, "nextBodyEventTime": 2, "specialEventID": "c",
        "specialEventAwardOrPunishment": )" +
                                award + R"(, "isStartSpecialEvent": true, "specialEndTime": 3,
        "lastNoBodyEventId": "d", "lastBodyEventId": "e", "lastSpecialBodyEventId": "f",
        "firstTimesEvent": ["g"]})")
                                   .c_str());
    // The key repeats the ID inside. HasMeetCondition is what keeps a goal reached after its
    // progress falls, so it has to be saved beside the number.
    Keeps<AchievementUserData>(R"({"_AchievementDatasD": {"a": {"ID": "a", "ProgressValue": 1,
        "HasClaimAward": true, "IsAdShowDes": true, "HasMeetCondition": true}}})");
    Keeps<TutorialMissionUserData>(R"({"CurrentMissionOrder": 2, "ActionProgress": 3})");
}

}  // namespace
}  // namespace Game
