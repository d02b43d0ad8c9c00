#pragma once
#include <map>

#include "Scripts/Live/Room/Group_LiveBomb.h"
#include "Scripts/Live/Room/LivePoolHelper.h"

namespace Game {

/// Turns bad comments that nobody dealt with into bombs.
class Ctrl_Bomb : public Component {
public:
    /// Catches up with what happened meanwhile, and shows the bombs that still tick.
    void InitData();
    /// One more bad comment was left alone.
    void CheckNeedSpawnBomb();
    /// One at once, whatever the rules say.
    Ref<Group_LiveBomb> ForceSpawnBomb();
    void ClearAllScreenBomb();

    std::vector<Ref<Group_LiveBomb>> liveBombs;

private:
    void Enabled() override;
    void Disabled() override;
    void OnComeBack();
    void OnLiveChanged();
    void OnEndImmediately();

    void StartOfflineBomb();
    void DealOfflineBombSpawn();
    void DealSaveDataBomb();
    Ref<Group_LiveBomb> SpawnBomb(int32_t instanceID, int64_t spawnTime);
    void Park(Group_LiveBomb& bomb);

    Engine::AssetRef<Engine::Template> liveBomb;
    int32_t GetBombInstanceId() { return ++bombInstanceId; }
    int32_t bombInstanceId = 0;
    std::unique_ptr<LivePoolHelper<Group_LiveBomb>> liveBombPoolHelper;
    SimpleObjectPool<Ref<Group_LiveBomb>> liveBombPool;

    DESCRIBE(Ctrl_Bomb, Component, liveBomb)
};

}  // namespace Game
