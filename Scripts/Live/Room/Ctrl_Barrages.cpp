/*
 * Sends comments across the live room, normal and bad ones each at their own interval, and counts
 * the bad ones that nobody dealt with. Status events start BarrageSpawn, which runs while the live
 * is on; a rush adds a second routine that floods the room. Lines move between
 * liveStreamingBarrages and barragesPools: SpawnBarrage takes one out and puts it on a track, Park
 * brings it back. RecycleBarrage is Park plus the count, and that count may call for a bomb.
 */
#include "Scripts/Live/Room/Ctrl_Barrages.h"

#include <algorithm>

#include "Engine/Scene/Stage.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Live/Room/RoomCanvas.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/GameSettings.h"

namespace Game {
FOUND_BY_NAME(YBarrageTrackLCountModle)
FOUND_BY_NAME(Ctrl_Barrages)

using Line = Group_LiveStreamingBarrage;

void Ctrl_Barrages::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs,
                              &Ctrl_Barrages::CheckNeedSpawnBarrage);
    for (auto rush : {MEventType::OnEndImmediatelyStatusChange_NoArgs,
                      MEventType::OnFriendAddLiveSpeedStatusChange_NoArgs})
        MEventCentre::AddListener(this, rush, &Ctrl_Barrages::OnEndImmediatelyStatusChange_NoArgs);
}

void Ctrl_Barrages::Disabled() {
    MEventCentre::RemoveListener(this);
    // The routine sees the flag at its next step and ends.
    isSpawnBarrage = false;
}

void Ctrl_Barrages::InitData() {
    // Lines on screen are parked, not recycled, so a rebuild does not count bad comments as
    // ignored.
    constexpr size_t MadeInAdvance = 10;
    while (!liveStreamingBarrages.empty()) Park(*liveStreamingBarrages.back());
    while (barragesPools.size() < MadeInAdvance) barragesPools.push_back(Make());
    spawnBarrageInterval =
        EngineExtensions::ToFloat(GameDataMgr::GameSettings->m_BarrageSettings->SpawnBarrageInterval);
    if (auto* camera = Engine::Camera::Main()) {
        // Comments come from the edge of the picture, or of the room where the picture is wider.
        const float width = camera->GetView().Visible().width / GetNode().ToWorld().a;
        // The visible width is turned into the node's own units by its scale. A view 20 wide at a
        // scale of 0.02 gives 1000; if widest is 800, the node gets 800.
        GetNode().SetSize({std::min(width, widest), GetNode().Size().y});
    }
    CheckNeedSpawnBarrage();
}

// ---- they come

void Ctrl_Barrages::CheckNeedSpawnBarrage() {
    const ELiveStatus status = LiveHelper::GetCurLiveStatus();
    if (status == ELiveStatus::None) DestroyAllBarrages();
    // The event can come many times in one live, and isSpawnBarrage keeps a second routine from
    // starting beside the first.
    if (status != ELiveStatus::InLiving || LiveHelper::isFriendAddSpeed || isSpawnBarrage) return;
    // One that was told to end may still wait for its last step.
    StopRoutine("BarrageSpawn");
    StartRoutine(BarrageSpawn(), "BarrageSpawn");
}

Routine Ctrl_Barrages::BarrageSpawn() {
    constexpr float CrossingTime = 10;
    isSpawnBarrage = true;
    int64_t lastNormal = TimeHelper::GetServerTime(), lastBad = lastNormal;
    while (isSpawnBarrage && LiveHelper::GetCurLiveStatus() == ELiveStatus::InLiving) {
        if (isPause) {
            // Both marks move along with the clock, so a pause does not count as waiting. A mark
            // of 100 becomes about 105 after five seconds; at 112 only 7 have passed.
            lastNormal++;
            lastBad++;
            co_await Seconds(1);
            continue;
        }
        const int64_t now = TimeHelper::GetServerTime();
        // The timer adds to the time that has really passed: with an interval of 5, 3 seconds and
        // a timer of 2 are enough. Mark and timer are reset together, or the same boost would
        // count again.
        if (LiveHelper::addSpeedBarragesTimer + float(now - lastNormal) >= spawnBarrageInterval) {
            SpawnBarrage(EBarrageType::Normal, CrossingTime);
            lastNormal = now;
            LiveHelper::ResetaAdSpeedBarragesTimer();
        }
        if (LiveHelper::addSpeedBadBarragesTimer + float(now - lastBad) >=
            LiveHelper::GetBadBarrageSpawnInterval()) {
            SpawnBarrage(EBarrageType::Bad, CrossingTime);
            lastBad = now;
            LiveHelper::ResetaAdSpeedBadBarragesTimer();
        }
        co_await Seconds(0.5f);
    }
    // Cleared when the live ends by itself too, so that CheckNeedSpawnBarrage can start the next
    // run.
    isSpawnBarrage = false;
}

void Ctrl_Barrages::OnEndImmediatelyStatusChange_NoArgs() {
    // Two events lead here, so a running flood is stopped first; otherwise two could run at once.
    // If neither rush is on any more, it just ends.
    StopRoutine("Flood");
    if (LiveHelper::isStartEndImmediately || LiveHelper::isFriendAddSpeed)
        StartRoutine(SpawnEndImmediatelyBarrage(), "Flood");
}

Routine Ctrl_Barrages::SpawnEndImmediatelyBarrage() {
    // A copy is walked, because dealing with a line may take it out of the live list.
    const auto shown = liveStreamingBarrages;
    for (auto& line : shown) line->Deal();
    while (true) {
        SpawnBarrage(EBarrageType::Normal, 2);
        co_await Seconds(0.1f);
    }
}

Ref<Line> Ctrl_Barrages::Make() {
    Node& line = barrage->Instantiate(GetNode());
    line.SetActive(false);
    return line.Get<Line>();
}

Ref<Line> Ctrl_Barrages::SpawnBarrage(EBarrageType type, float durtion) {
    // Without a track nothing is taken from the pool, and the caller gets null.
    auto* track = GetATrack();
    if (!track) return nullptr;
    Ref<Line> line;
    if (barragesPools.empty()) {
        line = Make();
    } else {
        // Park adds at the back, so the line that has rested longest is used first.
        line = barragesPools.front();
        barragesPools.erase(barragesPools.begin());
    }
    liveStreamingBarrages.push_back(line);
    line->GetNode().SetParent(track->GetNode(), false);
    line->GetNode().SetActive(true);
    line->InitData(&track->GetNode(), type, {this, &Ctrl_Barrages::RecycleBarrage},
                   {this, &Ctrl_Barrages::OnBarrageClick}, durtion);
    if (type == EBarrageType::Bad)
        GameDataMgr::_LiveUserData->LastSpawnBadBarrageTime = TimeHelper::GetServerTime();
    return line;
}

/// Any track, but each once in a round, and never the same one twice in a row.
YBarrageTrackLCountModle* Ctrl_Barrages::GetATrack() {
    auto findFree = [this] {
        std::vector<YBarrageTrackLCountModle*> free;
        // Before the first pick every track is free. Later the one whose number equals
        // getTrackCount was picked last, and is passed over.
        for (auto& track : YTrackModleCount)
            if (!track->isSelect && (getTrackCount == 0 || track->lastGetTrackCount != getTrackCount))
                free.push_back(track.Get());
        return free;
    };
    auto free = findFree();
    if (free.empty()) {
        // A new round begins. If A, B and C were picked in that order, C carries 3 and
        // getTrackCount is 3, so after the marks are cleared only A and B can be drawn.
        for (auto& track : YTrackModleCount) track->isSelect = false;
        free = findFree();
    }
    auto* track = ExtendMethods::_GetRandElement(free);
    if (!track) return nullptr;
    track->isSelect = true;
    track->lastGetTrackCount = ++getTrackCount;
    return track;
}

// ---- they go

void Ctrl_Barrages::OnBarrageClick(Line& line) {
    if (line.type == EBarrageType::Bad) RecycleBarrage(line);
}

void Ctrl_Barrages::RecycleBarrage(Line& line) {
    // Read before Park, since OnRecycle may reset the line.
    const bool wasIgnored = line.type == EBarrageType::Bad && !line.isDeal;
    Park(line);
    // During a rush to the end, or once the live is over, an ignored comment costs nothing.
    if (!wasIgnored || LiveHelper::isStartEndImmediately ||
        LiveHelper::GetCurLiveStatus() != ELiveStatus::InLiving)
        return;
    GameDataMgr::_LiveUserData->notDealBadBarragesCount++;
    if (RoomCanvas::Instance) RoomCanvas::Instance->Bomb->CheckNeedSpawnBomb();
}

void Ctrl_Barrages::Park(Line& line) {
    std::erase(liveStreamingBarrages, &line);
    barragesPools.push_back(&line);
    line.OnRecycle();
    line.GetNode().SetActive(false);
    line.GetNode().SetParent(GetNode(), false);
}

void Ctrl_Barrages::DestroyAllBarrages() {
    while (!liveStreamingBarrages.empty()) RecycleBarrage(*liveStreamingBarrages.back());
}

// ---- what others ask

Ref<Line> Ctrl_Barrages::GetCanAutoDealBarrages() const {
    for (auto& line : liveStreamingBarrages) {
        // The range is in the line's local coordinates, x as its lower and y as its upper bound,
        // both included. The list is in order of spawning, so the oldest match is returned.
        const float x = line->GetNode().LocalPosition().x;
        if (line->type == EBarrageType::Bad && !line->isDeal && x >= canAutoDealRange.x &&
            x <= canAutoDealRange.y)
            return line;
    }
    return nullptr;
}

void Ctrl_Barrages::Pause() {
    // The flag holds back new lines in BarrageSpawn; those already on screen have to be stopped
    // one by one.
    isPause = true;
    for (auto& line : liveStreamingBarrages) line->Pause();
}

void Ctrl_Barrages::Continue() {
    isPause = false;
    for (auto& line : liveStreamingBarrages) line->Continue();
}

}  // namespace Game
