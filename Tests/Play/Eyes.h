#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "Engine/Core/Math.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Node.h"

/// What someone sees who looks at the screen: what answers to a touch there, and nothing else.
namespace Eyes {

/// A button, a field, a thing in a room.
struct Thing {
    Engine::Ref<Engine::Node> node;
    /// Its name, after that of the screen that it belongs to: "Pop_LiveStore/UIBtn_Buy".
    std::string name;
    /// Interface units from the middle of the screen.
    Engine::Vec2 place;
    /// Something waits there: it has a badge, or a finger points at it.
    bool glows = false;
    /// It is neither greyed out nor locked.
    bool isReady = true;
    /// It shows a price.
    bool isForSale = false;
    bool isField = false;
    /// It is more than an area that hears of touches.
    bool isSeen = true;
};

/// All that a finger reaches now, from the top.
std::vector<Thing> Things();

/// Those of that name. With a text, only the one that it stands on or beside; none while it can't be read.
std::vector<Thing> Find(const std::vector<Thing>& things, const std::string& name, const std::string& mark);

/// Whether the player looks into a room, with nothing open over it.
bool IsHome(const std::vector<Thing>& things);

/// The pop or window on top, by its name.
std::string TopScreen();

/// Whoever plays there stays until it is over.
bool IsGame(const std::string& screen);

/// How each kind of thing on the screen looks. Different when one of it comes, goes, moves or reads
/// differently.
using Impression = std::map<std::string, size_t>;
Impression Look();
/// The kinds of things that look different.
std::set<std::string> Changes(const Impression& before, const Impression& after);

}  // namespace Eyes
