#pragma once
#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// What the live room as a whole yields: coins while nobody looks, quicker downloads, and its scores. The
/// totals follow from the equipment and are taken from it anew at each load.
class LiveRoomUserData : public BaseUserData<LiveRoomUserData> {
public:
    /// Idle coins a minute.
    int64_t perMinAward = 0;
    /// Those earned before the rate last changed, and when that was.
    int64_t storePlaceAward = 0, storeTimeStamps = 0;
    /// When the player last took them; 0 before they first ran.
    int64_t lastGetTimeStamps = 0;
    int64_t placeAwardLimit = 0;
    /// Percent.
    int64_t reduceDownLoadGameTime = 0;
    int64_t pictureScore = 0, soundScore = 0, hardwareScore = 0, decorationScore = 0;

    void AfterLoaded() override;

    /// Take a total from the equipment again.
    void VerifyPlaceAward();
    void SetPlaceAward();
    void SetPlaceAwardLimit();
    void SetReduceDownLoadGameTime();
    void VerifyPictureScore();
    void VerifySoundScore();
    void VerifyHardwareScore();
    void VerifyDecorationScore();
    void AddPictureScore(int64_t score) {
        pictureScore += score;
        VerifyPictureScore();
    }
    void AddSoundScore(int64_t score) {
        soundScore += score;
        VerifySoundScore();
    }
    void AddHardwareScore(int64_t score) {
        hardwareScore += score;
        VerifyHardwareScore();
    }
    void AddDecorationScore(int64_t score) {
        decorationScore += score;
        VerifyDecorationScore();
    }

    /// When the idle coins began to run. The first look at a room that earns starts them.
    int64_t GetLastGetTimeStamps();
    int64_t GetPlaceAwardPassTime();
    /// The idle coins that wait now, and whether there is no room for more.
    int64_t CalculateNowPlaceAwardAmount(bool* isFull = nullptr);
    /// Puts by what was earned so far; before the rate changes.
    void AwardToStore();
    /// Takes the idle coins into the bag. False when that has no room: then they stay.
    bool GetNowPlaceAward(bool isDouble);

private:
    void Verify(int64_t& score, int64_t total, const char* complaint);

    DESCRIBE(LiveRoomUserData, UserDataRecord, perMinAward, storePlaceAward, storeTimeStamps,
             lastGetTimeStamps, placeAwardLimit, reduceDownLoadGameTime, pictureScore, soundScore,
             hardwareScore, decorationScore)
};

}  // namespace Game
