#pragma once
#include <memory>

#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/IMgr.h"

namespace Game {

/// Tells the player at the top of the screen what has come. A banner waits for its icon; a restart forgets
/// those that still do.
class BaseTopNotification : public Object {
protected:
    /// The texts are language keys; {0} and {1} in the second stand for the name and the amount.
    void Show(ABNames icons, const std::string& icon, const char* titleKey, const char* textKey,
              const std::string& nameId, int32_t amount = 1);
};

/// Of live games.
class TopNotificationLiveGame : public BaseTopNotification {
public:
    void OnLiveGameIsDone(const std::string& gameId);
    void OnGameIsUnlock(const std::string& gameId);
    /// That one and others; `amount` counts it as well.
    void OnMoreGameIsUnlock(const std::string& gameId, int32_t amount);

    /// Records the games that the store offers for the first time, and tells of them.
    void CheckGameIsFirstUnlock();

private:
    void Tell(const std::string& gameId, const char* titleKey, const char* textKey, int32_t amount = 1);
};

/// Of pieces for the live room.
class TopNotificationLiveRoomEquip : public BaseTopNotification {
public:
    /// Says nothing of a piece that comes at once.
    void OnEquipIsDone(const std::string& roomEquipId);
    void OnEquipIsUnlock(const std::string& roomEquipId);
    void OnMoreEquipIsUnlock(const std::string& roomEquipId, int32_t amount);

    /// Records what the store offers for the first time, and tells of it, except when that came with
    /// something that everyone starts with.
    void CheckEquipIsFirstUnlock(bool isAddDefault);
    /// Only records it.
    std::vector<std::string> CheckHaveFirstUnlock();

private:
    void Tell(const std::string& equipId, const char* titleKey, const char* textKey, int32_t amount = 1);
};

/// Holds the two from the moment when the player's records are read until a restart.
class TopNotificationMgr : public Singleton<TopNotificationMgr>, public IMgr {
public:
    std::unique_ptr<TopNotificationLiveRoomEquip> liveRoomEquip;
    std::unique_ptr<TopNotificationLiveGame> liveGame;

    void Init() override;
    void Clear() override;
};

}  // namespace Game
