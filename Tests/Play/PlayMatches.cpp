#include <cmath>

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/Start/GameMgr.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

bool PlayMatches::Act() {
    /// What gets on in each of them, the best first.
    static const std::map<std::string, std::vector<const char*>> moves = {
        {"Pop_Interact", {"/UIBtn_Confirm"}},
        {"Window_PKGame", {"/UIBtn_AutoBattle"}},
        {"Pop_PKChoosePlatform", {}},
        {"Pop_PKdeal", {"/UIBtn_FreeGet", "/UIBtn_Continue"}},
        {"Pop_PKroundResult", {"/UIBtn_Close_Win", "/UIBtn_Close_Lose"}},
        {"Pop_SmallGameGetPotency", {}},
        {"Pop_Solo", {"/UIBtn_StartSolo", "/UIBtn_Get", "/UIBtn_Abandon"}},
        {"Pop_Solo_QTEgame_Sniper", {"/UIBtn_Shoot"}},
        {"Window_ActivityGame", {"/MoveBtn"}},
        {"Pop_ActivityEvent", {"/UIBtn_ADGet_Trophy", "/Get"}}};
    if (!Game::GameMgr::IsInRooms) return false;
    const std::string screen = Eyes::TopScreen();
    const auto known = moves.find(screen);
    // Some guides leave the player alone with a game, and wait for its end.
    const bool isLed = Game::GuideManager::Instance()->IsGuiding() && player.Sees("GuideManager/Mask");
    if (known == moves.end() || isLed) return waited = 0, false;
    const auto things = Eyes::Things();
    if (screen == "Pop_SmallGameGetPotency" && Dig(things)) return waited = 0, true;
    if (auto power = Eyes::Find(things, "Pop_Solo/UIBtn_TapAddPower", ""); !power.empty()) {
        // As fast as a finger can, until there is something to aim at or the duel ends.
        constexpr float Rest = 0.14f;
        for (int taps = 0; taps < 60 && Eyes::TopScreen() == screen && player.Sees("UIBtn_TapAddPower");
             taps++) {
            player.TapAt(power.front().place);
            player.Wait(Rest);
        }
        return waited = 0, true;
    }
    // The computer plays the cards.
    const bool isWatching = screen == "Window_PKGame" && Game::PKHelper::isAuto;
    for (auto* move : known->second) {
        const auto found = Eyes::Find(things, screen + move, "");
        if (isWatching || found.empty() || !found.front().isReady) continue;
        if (screen == "Pop_Solo_QTEgame_Sniper") Aim();
        return waited = 0, watch.Tap(found.front()), true;
    }
    // Cards are dealt, wheels roll. Whatever takes longer needs another idea.
    constexpr int Moments = 20;
    return ++waited < Moments;
}

bool PlayMatches::Dig(std::vector<Eyes::Thing> things) {
    std::erase_if(things, [](auto& thing) {
        auto* tile = thing.node->template Get<Game::TileItem>();
        return !tile || tile->TouchNum() <= 0;
    });
    if (things.empty()) return false;
    watch.Tap(things[std::uniform_int_distribution<size_t>(0, things.size() - 1)(random)]);
    return true;
}

void PlayMatches::Aim() {
    const bool hits = std::uniform_real_distribution()(random) < skill;
    auto isThere = [&] {
        auto* target = player.Find("Pop_Solo_QTEgame_Sniper/target");
        return !target || (std::abs(target->LocalPosition().x) < 30) == hits;
    };
    for (int frames = 0; frames < 300 && !isThere(); frames++) player.Wait(Test::Player::Frame);
}
