#include "Scripts/GameView/Plaything.h"

namespace Game {
FOUND_BY_NAME(Plaything)

// A finger that leaves it drags the room along.
void Plaything::Created() {
    auto* touch = Get<Engine::TouchSelectable>();
    touch->onTapped.Add({this, [this, touch = Ref(touch)](Vec2 place) {
                             if (touch->Covers(place)) move->Play();
                         }});
}

}  // namespace Game
