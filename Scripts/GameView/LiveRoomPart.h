#pragma once

namespace Game {

/// Something in the live room that begins anew whenever the room opens. Features bring it with their part of
/// the room's template.
struct LiveRoomPart {
    virtual ~LiveRoomPart() = default;
    virtual void InitData() = 0;
};

}  // namespace Game
