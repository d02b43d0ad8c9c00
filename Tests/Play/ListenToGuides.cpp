#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Play/Habits.h"

bool ListenToGuides::Act() {
    if (!Game::GameMgr::IsInRooms) return false;
    if (!Game::GuideManager::Instance()->IsGuiding()) return random() % 20 == 0 && guided.Obey();
    const auto place = guided.WhereToTap();
    if (!place) return false;
    constexpr int Carefully = 4;
    random() % Carefully == 0 ? Fumble(*place) : player.TapAt(*place);
    return true;
}

void ListenToGuides::Fumble(Engine::Vec2 place) {
    if (random() % 2 == 0) {
        std::uniform_real_distribution<float> length(60, 460);
        const float way = random() % 2 ? length(random) : -length(random);
        player.PressAt(place);
        player.MoveTo(place + (random() % 4 ? Engine::Vec2{0, way} : Engine::Vec2{way, 0}), 0.2f);
        player.Release();
        return;
    }
    // At once, or while what the first tap has called is still on its way.
    player.TapAt(place);
    if (random() % 2) player.Wait(std::uniform_real_distribution<float>(0, 0.6f)(random));
    player.TapAt(place);
}
