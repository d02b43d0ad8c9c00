/*
 * Walks the player through errands, each a way of things to tap, by at most one step an act. An
 * act first goes on with the errand at hand. When that is finished or stuck it is dropped; then
 * the player buys more if a shop is open, or else taps the way home, and only there is a new
 * errand chosen. What is in `tried` is passed over; a live that waits for its rating empties it.
 */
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
    const auto status = Game::LiveHelper::GetCurLiveStatus();
    if (status == Game::ELiveStatus::WaiteRate) {
        errand = FromTheLiveRoom(Collect);
        tried.clear();
        return;
    }
    // Each list of them once.
    const auto claims = Plans::ClaimMissions();
    // The first that sets an errand ends the search. Claims are remembered by the thing of their
    // second step, so their way needs at least two.
    if ((!claims.empty() && Try(claims[1].thing, claims)) || Try("the door", Plans::SeeWhoWaits()) ||
        Try("a contract", Plans::SignWithPlatform()) || Buy())
        return;
    if (status != Game::ELiveStatus::None) {
        errand = Plans::GoToTheLiveRoom();
        return;
    }
    // The errand stays empty here, so this act and the next twelve return false.
    if (chance(random) < curiosity) {
        constexpr int Taps = 12;
        tapsAround = Taps;
        return;
    }
    if (adsLeft > 0 && Try("more income", Plans::DoubleTheIncome())) return;
    // Once in a while something else than streaming.
    if (chance(random) < 0.35) errand = Plans::DoSomethingElse(random);
    if (errand.empty()) errand = Plans::GoLive(random);
}

// An empty way leaves no mark in `tried`, so the same thing can still be set out for once it
// becomes possible.
bool RunErrands::Try(const std::string& what, const Plans::Way& way) {
    if (way.empty() || !tried.insert(what).second) return false;
    errand = way;
    return true;
}

// Sets out for the untried offer of the lowest weight. With a shop given, only ways that begin
// with its button count; the player is already inside, and GoOn passes over steps that are not on
// the screen.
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

// Drags the list by one stroke: sideways at the thing's height on a rail, otherwise along the
// middle between -330 and 120. GoOn counts the stroke beforehand, so strokes 1 to 12 go onward and
// later ones back.
void RunErrands::LeafFrom(const Eyes::Thing& thing) {
    const bool isRail = thing.name.ends_with("UIBtn_Dress") || thing.name.ends_with("StyleItem(Clone)");
    const Engine::Vec2 near = isRail ? Engine::Vec2{-200, thing.place.y} : Engine::Vec2{0, 120},
                       far = isRail ? Engine::Vec2{200, thing.place.y} : Engine::Vec2{0, -330};
    const bool isOnward = leafed <= Pages;
    player.PressAt(isOnward ? far : near);
    player.MoveTo(isOnward ? near : far, 0.3f);
    player.Wait(0.1f);
    player.Release();
}

bool RunErrands::GoOn() {
    const auto things = Eyes::Things();
    // A step that the game leaves out is left out here, too.
    for (size_t next = step; next < errand.size(); next++) {
        const auto& [name, mark, isLowest] = errand[next];
        auto meant = Eyes::Find(things, name, mark);
        if (meant.empty() && !mark.empty())
            if (auto others = Eyes::Find(things, name, ""); !others.empty()) {
                if (leafed > 2 * Pages) return watch.Tell("finds no " + mark), false;
                // Nobody pauses between two strokes.
                for (int strokes = 3; strokes > 0 && meant.empty(); strokes--) {
                    leafed++;
                    LeafFrom(others[others.size() / 2]);
                    meant = Eyes::Find(Eyes::Things(), name, mark);
                }
                // Even if a stroke has brought it up, the tap is left to the next call, which
                // reads the screen anew.
                return true;
            }
        if (meant.empty()) continue;
        // What glows and what is not grey comes first.
        std::ranges::shuffle(meant, random);
        // For sale (4) outweighs glowing and ready together (2 + 1 = 3). Among equals the first is
        // taken, which the shuffle makes a random one.
        auto best = *std::ranges::max_element(
            meant, {}, [](auto& thing) { return thing.isForSale * 4 + thing.glows * 2 + thing.isReady; });
        if (isLowest) best = *std::ranges::min_element(meant, {}, [](auto& thing) { return thing.place.y; });
        // Steps passed over are done with: if step 0 is missing and step 1 is tapped, the errand
        // goes on at 2.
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
    if (Eyes::IsGame(screen)) return tapsHome = 0, false;
    if (++tapsHome > Patience) return false;
    const auto things = Eyes::Things();
    // The order decides: where a screen has both ready, Get is tapped before Close.
    for (auto* way : {"/UIBtn_Get", "/UIBtn_Close", "/UIBtn_Confirm", "/UIBtn_Cancel"})
        for (auto& thing : things)
            if (thing.name == screen + way && thing.isReady) return waited = 0, watch.Tap(thing), true;
    // What was just bought or won may still be shown.
    constexpr int Moments = 3;
    return ++waited <= Moments;
}

bool RunErrands::Act() {
    const bool isHome = Eyes::IsHome(Eyes::Things());
    if (tapsAround > 0) return tapsAround--, false;
    // Who speaks is heard out.
    if (auto words = Eyes::Find(Eyes::Things(), "StackPop_Dialog/UIBtn_Next", ""); !words.empty())
        return watch.Tap(words.front()), true;
    if (!errand.empty() && GoOn()) return true;
    // The buttons were gone: that is no reason to give it up.
    if (!errand.empty() && step == 0 && isHome) tried.erase(wanted);
    errand.clear();
    // Whoever is there looks for more.
    const std::string screen = Eyes::TopScreen();
    if (screen == "Pop_LiveStore" && Buy("Window_Main/FBtn_Shop")) return true;
    if (screen == "Pop_CharacterInfo" && Buy("Window_Main/FBtn_Character")) return true;
    if (!isHome) return GoHome();
    Choose();
    return !errand.empty();
}
