#pragma once
#include <optional>

#include "Engine/Scene/Stage.h"
#include "Engine/System/SystemClock.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/GuideCfgs.h"
#include "Tests/Player/Player.h"

namespace Test {

/// Makes the player one who has been through the guides long ago. The records are there, the rooms not yet.
inline void FinishGuides() {
    for (auto& guide : Engine::EnumMembers<Game::GuideGroupType>())
        Game::GameDataMgr::_GuideUserData->_GuideCompleteDatas.push_back({std::string(guide.name), "", true});
}

/// Someone new, who does what the guides say: taps through the words, and where the hand taps.
class GuidedPlayer {
public:
    /// `arrived` hears of each step as soon as all of it shows.
    explicit GuidedPlayer(Player& player, std::function<void(const std::string& step)> arrived = {})
        : player(player), arrived(std::move(arrived)) {}

    /// What the player does when the guide leaves him alone with a game. Nothing, and he waits.
    std::function<void()> playAlone = [] {};

    /// Reads on when somebody speaks, or taps where the hand taps. False when there is neither.
    bool Obey() {
        const auto place = WhereToTap();
        if (place) player.TapAt(*place);
        return bool(place);
    }

    std::optional<Engine::Vec2> WhereToTap() const {
        if (player.Sees("GuideAnimCharacter")) return Engine::Vec2{0, -200};
        if (auto* hand = player.Find("HandTips/Hand")) return PlaceOf(*hand->Parent());
        return {};
    }

    /// Until there is something to do.
    void ReadOn() {
        while (player.Sees("GuideAnimCharacter")) {
            Obey();
            player.Wait(0.15f);
        }
    }

    /// Until that step, or until no guide runs any more. Throws when a step leads nowhere.
    void Follow(const std::string& lastStep = "") {
        constexpr float Patience = 90, BetweenGuides = 0.5f;
        float stuck = 0, idle = 0;
        while (idle < BetweenGuides) {
            auto guides = Game::GuideManager::Instance();
            auto* row = guides->IsGuiding() ? guides->CurrentGuideCfg() : nullptr;
            idle = guides->IsGuiding() ? 0 : idle + 0.1f;
            const bool isTold = player.Sees("GuideAnimCharacter");
            auto* hand = player.Find("HandTips/Hand");
            if (row && row->ID != step && (isTold || hand)) {
                step = row->ID;
                stuck = 0;
                player.Wait(0.8f);
                if (arrived) arrived(step);
                if (step == lastStep) return;
                continue;
            }
            if (!Obey() && row && !player.Sees("GuideManager/Mask")) playAlone();
            player.Wait(0.15f);
            if ((stuck += 0.2f) > Patience)
                throw std::runtime_error("the guide stands still at " + step + ". On the screen:\n" +
                                         player.Tree());
        }
    }

private:
    static Engine::Vec2 PlaceOf(const Engine::Node& node) {
        const auto view = Engine::Camera::Main()->GetView();
        return (node.WorldPosition().XY() - view.center) / view.interfaceUnit;
    }

    Player& player;
    std::function<void(const std::string&)> arrived;
    std::string step;
};

}  // namespace Test
