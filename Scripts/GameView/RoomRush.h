#pragma once
#include "Scripts/Framework/EGameView.h"
#include "Scripts/Game.h"

namespace Game {

/// As long as one lives, time flies in a room: all that moves there goes five times as fast, and the picture
/// flashes and ripples. Its end brings the usual speed and look back, however it comes.
class RoomRush {
public:
    /// `why` names the feature, as the speed's key.
    RoomRush(EGameView room, std::string why);
    ~RoomRush();
    RoomRush(const RoomRush&) = delete;

private:
    static void ShowInPicture(bool on);

    EGameView room;
    std::string why;
};

}  // namespace Game
