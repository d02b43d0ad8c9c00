#pragma once
#include "Engine/Scene/Node.h"

namespace Phone {

/// Moves a part of an ad as long as it plays, in real time: the game's stands still.
///
///     <Image sprite="Phone_Paw" is="AdMotion" at="-200 0" move="60 300" way="Pass" fade="true" seconds="4"/>
class AdMotion : public Engine::Component {
public:
    enum class Way {
        Swing,   ///< to both sides of its place
        Hop,     ///< away and back with a bump
        Pass,    ///< away, and again from the start
        Arrive,  ///< once, from there to its place
    };

private:
    void Started() override;
    void Update() override;
    void Pose(float share);

    Way way = Way::Swing;
    /// How long one round takes, and how much later than the others it begins.
    float seconds = 2, after = 0;
    /// How far it goes at most: its place, its angle, its size.
    Engine::Vec2 move;
    float turn = 0, grow = 0;
    /// Passing, it comes and goes softly; arriving, it comes out of nothing.
    bool fade = false;

    Engine::Vec2 place;
    float angle = 0, alpha = 1;
    double age = 0;

    DESCRIBE_LATER(AdMotion, Component)
};
DESCRIBE_ENUM(AdMotion::Way, Swing, Hop, Pass, Arrive)

}  // namespace Phone
