#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

/// A piece that the player has bought.
struct LiveRoomEquipUserDataArgs {
    std::string EquipID;
    EStoreRoomEquipStatus Status = EStoreRoomEquipStatus::AreadyBuyNotHave;
    /// When it arrives.
    int64_t EndTimeStamp = 0;
    /// Whether its parcel has been opened.
    bool isUnwrapping = false;

    DESCRIBE(LiveRoomEquipUserDataArgs, Plain, EquipID, Status, EndTimeStamp, isUnwrapping)
};

/// What the player's live room is furnished with: all pieces bought, on their way, in stock or in use.
class LiveRoomEquipUserData : public BaseUserData<LiveRoomEquipUserData> {
public:
    using Args = LiveRoomEquipUserDataArgs;

    /// In the order of buying. None is ever taken out.
    std::list<Args> liveRoomEquipUserDatas;
    /// The pieces that were announced as new in the store, or bought before.
    std::vector<std::string> unlockLiveRoomEquipUserDatas;

    /// A new player's room gets its first furniture.
    void AfterAllLoaded() override;

    Args* GetEquipDataById(const std::string& equipId);
    bool CheckHaveEquip(const std::string& equipId) { return GetEquipDataById(equipId) != nullptr; }
    std::vector<Args*> GetEquipDataByStatus(const std::vector<EStoreRoomEquipStatus>& statuses);
    /// For pieces that were not bought: whether they could be.
    EStoreRoomEquipStatus GetEquipStatus(const std::string& equipId);
    /// The piece in use in a slot, or none.
    Args* GetInUseEquipUserData(ELiveRoomEquipType type) const;
    bool CheckEquipIsFirstUnlock(const std::string& equipId) const;
    std::vector<Args*> GetAllAreadyHaveNotUnwrapData();

    // What all pieces give together, in use or not.
    int64_t GetPerMinPlaceAward() const { return Total("PlaceAward"); }
    int64_t GetPlaceAwardLimit() const { return Total("PlaceAwardLimit"); }
    int64_t GetPictureScore() const { return Total("IncreasePicture"); }
    int64_t GetSoundScore() const { return Total("IncreaseSound"); }
    int64_t GetHardwareScore() const { return Total("IncreaseHardwareScore"); }
    int64_t GetDecorationScore() const { return Total("IncreaseDecorationScore"); }
    float GetPerMinIncreaseAud() const { return Sum("PerIncreaseAud"); }
    float GetReduceDownLoadGameTime() const { return Sum("ReduceDonwloadGameTime"); }

    /// Buys a piece that arrives at that time. Its effects count from now on. False, with a log line, for an
    /// unknown piece and one that is there.
    bool AddANewEquip(const std::string& equipId, int64_t endTime, bool isDefault);
    bool ForceChangeStatusToAreadyHave(const std::string& equipId);
    /// Puts a piece that has arrived in its slot; the one there goes into stock.
    bool UseEquip(const std::string& equipId);
    /// The same for a piece in any state.
    bool ForceUseEquip(const std::string& equipId);
    /// Lets a piece arrive at the next look.
    bool SetEquipEndTimeStampsAsNow(const std::string& equipId);
    /// Remembers that these were announced, and marks the new ones in the store.
    void AddUnlockLiveRoomEquip(const std::vector<std::string>& equipIds);
    void UnwrapEquipDeliver(const std::vector<Args*>& equips);

private:
    /// Of a piece that has the effect twice only the first counts.
    int64_t Total(std::string_view affectType) const;
    float Sum(std::string_view affectType) const;
    void AddDefaultEquip();
    /// What the player has is neither announced nor marked as new in the store.
    void ForgetNews(const std::string& equipId);
    void SetEquipInUseUserDataD();

    OrderedMap<ELiveRoomEquipType, Args*> m_EquipInUseUserDataD;

    DESCRIBE(LiveRoomEquipUserData, UserDataRecord, liveRoomEquipUserDatas, unlockLiveRoomEquipUserDatas)
};

}  // namespace Game
