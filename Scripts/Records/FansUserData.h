#pragma once
#include <list>

#include "Scripts/Records/BaseUserData.h"

namespace Game {

/// What the player and a fan have had to do with each other. 1 is yes.
struct FansUserDataItem {
    std::string ID;
    int32_t IsUnlock = 0;
    /// An ad has revealed what brings them.
    int32_t IsLockAd = 0;
    /// Not yet looked at in the collection.
    int32_t NewTag = 1;
    /// They have said hello.
    int32_t IsChat = 0;

    DESCRIBE(FansUserDataItem, Plain, ID, IsUnlock, IsLockAd, NewTag, IsChat)
};

/// The collection of hard-core fans. Who has come stays.
class FansUserData : public BaseUserData<FansUserData> {
public:
    std::list<FansUserDataItem> _datas;

    /// Null for a fan that was never dealt with.
    FansUserDataItem* Find(const std::string& ID);
    FansUserDataItem& getOrNewItem(const std::string& ID);
    bool IsUnlock(const std::string& ID);
    bool IsLockAd(const std::string& ID);
    int32_t UnlockCount() const;
    /// The fan of that game if they have come, else empty.
    std::string GetUnlockFansIdByGameID(const std::string& gameID);

    /// Lets in all whose conditions hold. With `showChat` the first of them says hello.
    void Check(bool showChat);
    void UnlockFans(const std::string& ID);
    void SetLockAd(const std::string& ID);

    DESCRIBE(FansUserData, UserDataRecord, _datas)
};

}  // namespace Game
