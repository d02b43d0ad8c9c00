#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/GameView/Navigation/ScenesNavigation.h"

namespace Game {

/// The world below which all views hang. The player slides between them; a full-screen game that covers the
/// world sends the camera away meanwhile.
class GameRootMgr : public Component, public IMgr {
public:
    static inline Ref<GameRootMgr> Instance;

    void Init() override {}
    void Clear() override {}

    void MoveCameraOutside();
    /// Back to where it was before it went outside.
    void ResetCamera();

private:
    void Created() override { Instance = this; }
    void Enabled() override { _Navigation.AddListener(); }
    void Disabled() override { _Navigation.RemoveListener(); }

    ScenesNavigation _Navigation;
    float mainCameraX = 0;

    DESCRIBE(GameRootMgr, Component)
};

}  // namespace Game
