#pragma once
#include "Scripts/Guide/BeginnerGuide.h"

namespace Game {

/// The first piece for the live room: buy the antique camera, unpack it and see it in its place.
class SecondGuide : public BeginnerGuide {
public:
    void OnLeaveForNextGuide() override;
    Routine OnStartGuide_Loop() override;

private:
    /// Into the store and to the pop that sells the camera.
    Routine ClickToStoreBuyPop();

    DESCRIBE(SecondGuide, BeginnerGuide)
};

}  // namespace Game
