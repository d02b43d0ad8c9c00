/*
 * Picks one of the things within reach at random, weighted by how much each attracts the player.
 * Every tap makes its thing and its screen more boring, which lowers the wish for that thing and
 * raises the wish for ways out.
 */
#include <algorithm>
#include <cmath>
#include <numeric>

#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

namespace {

bool Contains(const std::string& name, std::initializer_list<const char*> parts) {
    return std::ranges::any_of(parts, [&](auto* part) { return name.find(part) != name.npos; });
}

}  // namespace

double FollowCuriosity::Wish(const Eyes::Thing& thing) const {
    auto boredBy = [&](const std::string& name) {
        auto found = boredom.find(name);
        return found == boredom.end() ? 0 : found->second;
    };
    // Ways out depend on the screen alone: at boredom 5 the wish is 5.1, but in a game 0.6.
    if (Contains(thing.name, {"Close", "Return", "Cancel"}))
        return (Eyes::IsGame(screen) ? 0.02 : 0.2) * std::pow(boredBy(screen), 2) + 0.1;
    const auto known = taps.find(thing.name);
    // Never tapped gives 12.3, tapped once 3.3, three times 1.3.
    double wish = 0.3 + (known == taps.end() ? 12 : 3. / known->second);
    if (thing.glows || thing.isForSale) wish += 15;
    // What is won is taken, what can be paid is bought, and a mission leads on.
    if (Contains(thing.name, {"_Get", "_Buy", "Claim", "Confirm", "MakeSure", "_Button", "StreamingStart"}))
        wish += 8;
    if (!thing.isReady) wish *= 0.1;
    return wish / (1 + boredBy(thing.name));
}

bool FollowCuriosity::Act() {
    auto things = Eyes::Things();
    if (things.empty()) return false;
    screen = Eyes::TopScreen();
    std::vector<double> wishes;
    for (auto& thing : things) wishes.push_back(Wish(thing));
    // In a game the next move may still be to come.
    if (Eyes::IsGame(screen) && std::accumulate(wishes.begin(), wishes.end(), 0.) < 0.5) {
        // Waiting tires too. With only a close button there, 15 waits bring boredom to 4.5 and the
        // wish past 0.5, so the player gets moving again.
        boredom[screen] += 0.3;
        return true;
    }
    auto& chosen = things[std::discrete_distribution<size_t>(wishes.begin(), wishes.end())(random)];
    for (auto& [name, felt] : boredom) felt *= 0.95;
    taps[chosen.name]++;
    boredom[chosen.name]++;
    boredom[screen]++;
    watch.Tap(chosen);
    return true;
}
