/*
 * Does what the game's guides ask for, half of the time with a neat tap and otherwise with clumsy
 * swipes or a flurry of taps around the place.
 */
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Play/Habits.h"

bool ListenToGuides::Act() {
    if (!Game::GameMgr::IsInRooms) return false;
    // With no guide under way, Obey is tried in about one turn of 20.
    if (!Game::GuideManager::Instance()->IsGuiding()) return random() % 20 == 0 && guided.Obey();
    const auto place = guided.WhereToTap();
    if (!place) return false;
    random() % 2 ? Fumble(*place) : player.TapAt(*place);
    return true;
}

void ListenToGuides::Fumble(Engine::Vec2 place) {
    if (random() % 2 == 0) {
        std::uniform_real_distribution<float> length(60, 460);
        const float way = random() % 2 ? length(random) : -length(random);
        player.PressAt(place);
        // Three swipes in four go up or down, the rest sideways, 60 to 460 either way.
        player.MoveTo(place + (random() % 4 ? Engine::Vec2{0, way} : Engine::Vec2{way, 0}), 0.2f);
        player.Release();
        return;
    }
    // All around, while what the first tap has called is still on its way.
    std::uniform_real_distribution<float> pause(0, 0.15f), aside(-60, 60);
    player.TapAt(place);
    for (int taps = 0; taps < 3; taps++) {
        player.PressAt(place + Engine::Vec2{aside(random), aside(random)});
        player.Release();
        player.Wait(pause(random));
    }
}
