#include <algorithm>

#include "Scripts/Rules/Live/LiveHelper.h"
#include "Tests/Play/Habits.h"
#include "Tests/Play/Watch.h"

namespace {

const Plans::Way Collect = {
    {"Window_Main/FBtn_Streaming"}, {"Pop_LiveRate/UIBtn_Get"}, {"Room/FBtn_LRPlaceAward"}};

/// The longest list has as many.
constexpr int Pages = 12;

/// The store and the live have their buttons only there.
Plans::Way FromTheLiveRoom(const Plans::Way& way) {
    const std::string& first = way.front().thing;
    if (first != "Window_Main/FBtn_Shop" && first != "Window_Main/FBtn_Streaming") return way;
    auto whole = Plans::GoToTheLiveRoom();
    whole.insert(whole.end(), way.begin(), way.end());
    return whole;
}

}  // namespace

void RunErrands::Choose() {
    step = 0;
    waited = leafed = tapsHome = 0;
    errand.clear();
    std::uniform_real_distribution<double> chance;
    if (chance(random) < curiosity) {
        constexpr int Taps = 12;
        tapsAround = Taps;
        return;
    }
    const auto status = Game::LiveHelper::GetCurLiveStatus();
    if (status == Game::ELiveStatus::WaiteRate) {
        errand = FromTheLiveRoom(Collect);
        tried.clear();
        return;
    }
    if (!tried.contains("missions") && !(errand = Plans::ClaimMissions()).empty()) {
        tried.insert("missions");
        return;
    }
    if (Buy()) return;
    if (status != Game::ELiveStatus::None) {
        errand = Plans::GoToTheLiveRoom();
        return;
    }
    // Once in a while something else than streaming.
    errand = chance(random) < 0.35 ? Plans::DoSomethingElse(random) : Plans::GoLive(random);
}

bool RunErrands::Buy(const std::string& shop) {
    auto offers = Plans::Purchases();
    std::erase_if(offers, [&](auto& offer) {
        return tried.contains(offer.id) || (!shop.empty() && offer.way.front().thing != shop);
    });
    if (offers.empty()) return false;
    auto& best = *std::ranges::min_element(offers, {}, &Plans::Purchase::weight);
    wanted = best.id;
    tried.insert(wanted);
    step = 0;
    waited = leafed = tapsHome = 0;
    errand = FromTheLiveRoom(best.way);
    watch.Tell("wants " + best.id);
    return true;
}

void RunErrands::LeafFrom(const Eyes::Thing& thing) {
    const bool isRail = thing.name.ends_with("UIBtn_Dress");
    const Engine::Vec2 near = isRail ? Engine::Vec2{-200, thing.place.y} : Engine::Vec2{0, 120},
                       far = isRail ? Engine::Vec2{200, thing.place.y} : Engine::Vec2{0, -330};
    const bool isOnward = (leafed <= Pages) != isRail;
    player.PressAt(isOnward ? far : near);
    player.MoveTo(isOnward ? near : far, 0.3f);
    player.Wait(0.1f);
    player.Release();
}

bool RunErrands::GoOn() {
    const auto things = Eyes::Things();
    // A step that the game leaves out is left out here, too.
    for (size_t next = step; next < errand.size(); next++) {
        const auto& [name, mark] = errand[next];
        auto meant = Eyes::Find(things, name, mark);
        if (meant.empty() && !mark.empty())
            if (auto others = Eyes::Find(things, name, ""); !others.empty()) {
                if (++leafed > 2 * Pages) return watch.Tell("finds no " + mark), false;
                return LeafFrom(others[others.size() / 2]), true;
            }
        if (meant.empty()) continue;
        // What glows and what is not grey comes first.
        std::ranges::shuffle(meant, random);
        auto best = *std::ranges::max_element(
            meant, {}, [](auto& thing) { return thing.isForSale * 4 + thing.glows * 2 + thing.isReady; });
        step = next + 1;
        waited = 0;
        watch.Tap(best);
        return true;
    }
    // The next screen may still be on its way.
    const int patience = step == 0 ? 5 : 3;
    return step < errand.size() && ++waited <= patience;
}

bool RunErrands::GoHome() {
    constexpr int Patience = 12;
    const std::string screen = Eyes::TopScreen();
    if (Eyes::IsGame(screen) || ++tapsHome > Patience) return false;
    const auto things = Eyes::Things();
    for (auto* way : {"/UIBtn_Get", "/UIBtn_Close", "/UIBtn_Confirm", "/UIBtn_Cancel"})
        for (auto& thing : things)
            if (thing.name == screen + way && thing.isReady) return watch.Tap(thing), true;
    return false;
}

bool RunErrands::Act() {
    const bool isHome = Eyes::IsHome(Eyes::Things());
    if (tapsAround > 0) return tapsAround--, false;
    if (!errand.empty() && GoOn()) return true;
    // The buttons were gone: that is no reason to give it up.
    if (!errand.empty() && step == 0) tried.erase(wanted);
    errand.clear();
    // Whoever is in the store looks for more.
    if (Eyes::TopScreen() == "Pop_LiveStore" && Buy("Window_Main/FBtn_Shop")) return true;
    if (!isHome) return GoHome();
    Choose();
    return !errand.empty();
}
