#pragma once
#include "Engine/Core/Math.h"
#include "Scripts/MiniGames/InteractGameData.h"

namespace Game {

/// A note drawn on a bar.
struct PerSymbosInfo {
    bool isLight = false;
    Engine::Vec3 pos;
};

/// What one press has filled.
struct PerFillInfoData {
    Engine::Vec3 pos;
    float length = 0;
};

/// A bar of the song, to be held as long as it is.
struct PerProgressData {
    /// Its beginning on the track; the song carries it to the left.
    Engine::Vec3 pos;
    float length = 0;
    /// It was pressed; it has passed the pointer.
    bool isStart = false, isEnd = false;
    bool startIsLight = false, endIsLight = false;
    std::vector<PerFillInfoData> perFillInfoDatas;
    std::vector<PerSymbosInfo> perSymbosInfos;

    float GetNowFillLength() const;
    /// Whether that share of it is filled.
    bool IsFilledTo(const std::string& share) const;
};

/// A song: its bars and all that was sung of it.
struct LiveSingingGameDataArgs : ScoredGameDataArgs {
    bool isStart = false, isEnd = false;
    /// In interface units a second.
    float speed = 0;
    std::vector<PerProgressData> perProgressDatas;

    LiveSingingGameDataArgs();
    void Start() { isStart = true; }
    static PerProgressData SpawnAProgress(Engine::Vec3 startPos);
    float GetWinRate() const;
    float Score() const override { return GetWinRate(); }
};

}  // namespace Game
