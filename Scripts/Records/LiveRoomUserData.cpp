/*
 * Reckons the coins that a live room earns while idle and keeps copies of the totals its equipment
 * gives. Coins are not counted up by a timer: the amount follows from the rate, the time since the
 * last stamp and what was put by before. AwardToStore must therefore run before the rate changes,
 * and taking the coins starts the reckoning anew.
 */
#include "Scripts/Records/LiveRoomUserData.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/DefineRecord.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Tables/GoodsID.h"

namespace Game {

RECORD(LiveRoomUserData)

void LiveRoomUserData::AfterLoaded() {
    VerifyPlaceAward();
    VerifyPictureScore();
    VerifySoundScore();
    VerifyHardwareScore();
    VerifyDecorationScore();
}

void LiveRoomUserData::VerifyPlaceAward() {
    SetPlaceAward();
    SetPlaceAwardLimit();
    // Needs the limit refreshed just above: 500 stored coins under a limit of 300 become 300.
    storePlaceAward = std::min(storePlaceAward, placeAwardLimit);
}

void LiveRoomUserData::SetPlaceAward() {
    int64_t total = GameDataMgr::_LiveRoomEquipUserData->GetPerMinPlaceAward();
    // std::exchange stores the new total and returns the old one, so an unchanged rate causes no
    // save.
    if (std::exchange(perMinAward, total) != total) SaveData();
}

void LiveRoomUserData::SetPlaceAwardLimit() {
    int64_t total = GameDataMgr::_LiveRoomEquipUserData->GetPlaceAwardLimit();
    if (std::exchange(placeAwardLimit, total) != total) SaveData();
}

void LiveRoomUserData::SetReduceDownLoadGameTime() {
    // The fraction is cut off: 12.9 becomes 12.
    reduceDownLoadGameTime = int64_t(GameDataMgr::_LiveRoomEquipUserData->GetReduceDownLoadGameTime());
    SaveData();
}

// ---- scores

void LiveRoomUserData::Verify(int64_t& score, int64_t total, const char* complaint) {
    // The total replaces the score in any case; the complaint appears only if they differed. An
    // added score thus passes quietly when the equipment already includes it: 10 plus 5 against a
    // total of 15.
    if (std::exchange(score, total) != total && *complaint) Log::e(complaint);
    SaveData();
}

void LiveRoomUserData::VerifyPictureScore() {
    Verify(pictureScore, GameDataMgr::_LiveRoomEquipUserData->GetPictureScore(),
           pictureScore == 0 ? "" : "画质评分数据异常.得到校验");
}
void LiveRoomUserData::VerifySoundScore() {
    Verify(soundScore, GameDataMgr::_LiveRoomEquipUserData->GetSoundScore(), "音效评分数据异常.得到校验");
}
void LiveRoomUserData::VerifyHardwareScore() {
    Verify(hardwareScore, GameDataMgr::_LiveRoomEquipUserData->GetHardwareScore(),
           "硬件评分数据异常.得到校验");
}
void LiveRoomUserData::VerifyDecorationScore() {
    Verify(decorationScore, GameDataMgr::_LiveRoomEquipUserData->GetDecorationScore(),
           "装饰评分数据异常.得到校验");
}

// ---- idle coins

int64_t LiveRoomUserData::GetLastGetTimeStamps() {
    // A room that earns nothing keeps 0 here, so its time does not start before it has a rate.
    if (lastGetTimeStamps == 0 && perMinAward != 0) {
        lastGetTimeStamps = TimeHelper::GetServerTime();
        SaveData();
    }
    return lastGetTimeStamps;
}

int64_t LiveRoomUserData::GetPlaceAwardPassTime() {
    return std::max<int64_t>(0, TimeHelper::GetServerTime() - GetLastGetTimeStamps());
}

int64_t LiveRoomUserData::CalculateNowPlaceAwardAmount(bool* isFull) {
    // The later stamp counts, because coins earned before it were either taken or are in
    // storePlaceAward.
    int64_t from = std::max(GetLastGetTimeStamps(), storeTimeStamps);
    // The trusted clock may lie a little behind the run that left the stamp.
    int64_t elapsed = std::max<int64_t>(0, TimeHelper::GetServerTime() - from);
    // Dividing as float matters: in whole numbers a rate below 60 would give 0. With 30 a minute,
    // 90 seconds and 10 stored, the amount is 55; a limit of 50 cuts it to 50 and reports full.
    // Exactly 50 would not count as full.
    float amount = float(perMinAward) / 60 * float(elapsed) + float(storePlaceAward);
    bool full = amount > float(placeAwardLimit);
    if (isFull) *isFull = full;
    return full ? placeAwardLimit : int64_t(std::floor(amount));
}

void LiveRoomUserData::AwardToStore() {
    // The amount has to be taken before the stamp is renewed, or the elapsed time would be 0 and
    // the coins since the last stamp lost.
    storePlaceAward = CalculateNowPlaceAwardAmount();
    storeTimeStamps = TimeHelper::GetServerTime();
    SaveData();
}

bool LiveRoomUserData::GetNowPlaceAward(bool isDouble) {
    // Doubling comes after the limit, so a full store of 50 pays 100.
    int64_t amount = CalculateNowPlaceAwardAmount() * (isDouble ? 2 : 1);
    bool taken = GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Coin, amount);
    if (taken) {
        storePlaceAward = storeTimeStamps = 0;
        lastGetTimeStamps = TimeHelper::GetServerTime();
        SaveData();
        Neighbours::ShowMessage(Format("<sprite=Cash_icon/>+{0}", amount));
    }
    // Sent even if the bag refused the coins, so listeners cannot take it as proof of payment.
    MEventCentre::Broadcast(MEventType::OnClaimLiveRoomPlaceAwardArgs,
                            OnCommonStringArgs{std::to_string(amount)});
    return taken;
}

}  // namespace Game
