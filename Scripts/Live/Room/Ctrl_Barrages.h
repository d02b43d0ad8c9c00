#pragma once
#include "Engine/Scene/Template.h"
#include "Scripts/Live/Room/Group_LiveStreamingBarrage.h"

namespace Game {

/// One of the lines on which comments run.
class YBarrageTrackLCountModle : public Component {
public:
    /// Taken in this round.
    bool isSelect = false;
    /// The how manieth choice took it last.
    int32_t lastGetTrackCount = 0;

    DESCRIBE(YBarrageTrackLCountModle, Component)
};

/// Lets comments run through the live room, and counts the bad ones that nobody deals with: they bring bombs.
class Ctrl_Barrages : public Component {
public:
    void InitData();
    /// A live runs or is gone: comments begin or vanish.
    void CheckNeedSpawnBarrage();
    /// None when no track is free.
    Ref<Group_LiveStreamingBarrage> SpawnBarrage(EBarrageType type, float durtion);
    void RecycleBarrage(Group_LiveStreamingBarrage& line);
    void DestroyAllBarrages();
    /// The first bad comment that is well in the picture, or none.
    Ref<Group_LiveStreamingBarrage> GetCanAutoDealBarrages() const;
    void Pause();
    void Continue();

    /// Those on the screen, the oldest first.
    std::vector<Ref<Group_LiveStreamingBarrage>> liveStreamingBarrages;
    bool isSpawnBarrage = false;

private:
    void Enabled() override;
    void Disabled() override;
    void OnEndImmediatelyStatusChange_NoArgs();
    void OnBarrageClick(Group_LiveStreamingBarrage& line);
    void Park(Group_LiveStreamingBarrage& line);
    YBarrageTrackLCountModle* GetATrack();
    Ref<Group_LiveStreamingBarrage> Make();
    Routine BarrageSpawn();
    Routine SpawnEndImmediatelyBarrage();

    Engine::AssetRef<Engine::Template> barrage;
    std::vector<Ref<YBarrageTrackLCountModle>> YTrackModleCount;
    /// The staff deals with a comment while its left end lies between these two.
    Vec2 canAutoDealRange;
    /// As wide as the room.
    float widest = 900;

    std::vector<Ref<Group_LiveStreamingBarrage>> barragesPools;
    int32_t getTrackCount = 0;
    float spawnBarrageInterval = 0;
    bool isPause = false;

    DESCRIBE(Ctrl_Barrages, Component, barrage, YTrackModleCount, canAutoDealRange, widest)
};

}  // namespace Game
