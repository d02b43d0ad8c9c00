#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/OrderedMap.h"
#include "Engine/Motion/Curve.h"

namespace Engine {

/// At this moment of a clip, the method of that name is called on the components beside the animator.
struct ClipEvent {
    float time;
    std::string method, text;
};
/// Those of a list such as [[1, "OnOpened", "text"]], by their time.
std::vector<ClipEvent> ReadClipEvents(const nlohmann::ordered_json& list);

/// Where the play of a clip stands. It goes from pass to pass, however long the frames are.
struct Playhead {
    float time = 0;
    /// Passes that are over.
    int loops = 0;
    /// Nothing of it was shown yet: the first move is by nothing.
    bool fresh = true;
    /// The events at the very moment where the pass begins are still to come.
    bool atStart = true;
    bool atEnd = false, finished = false;

    /// Moves on, to the end of the pass at most, and leaves in `seconds` what it did not need. Returns the
    /// events on the way; those at the end or later come when the end is reached.
    std::vector<ClipEvent> Move(float& seconds, float speed, float length, bool loop,
                                const std::vector<ClipEvent>& events);
    /// Goes back to the moment of an event that stopped everything.
    void HoldAt(float moment);
};

/// A short piece of motion: how properties of a node and of what hangs below it change over time. It is
/// shared: an event added to it is there for all who play it.
///
/// At its end it holds its last picture. When another clip follows, what that one does not move goes back to
/// what the template says: a clip that hides a panel need not show it again, and one that is to keep it
/// hidden says so itself.
struct Clip {
    /// One property of one node below: a number, or the name of a drawing.
    struct Track {
        std::string path, property;
        Curve curve;
        Steps<std::string> names;
    };

    std::string name;
    float length = 0;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<ClipEvent> events;
    /// Someone was told that it moves what does not exist. Once is enough.
    bool hasComplained = false;

    /// Keeps the events in order; those at one moment in the order they came.
    void AddEvent(ClipEvent event);
};

/// The states that an animated object can be in, and what leads from one to the next.
///
///     { "parameters": {"Click": false},
///       "layers": [{ "name": "Base", "default": "Idle",
///         "states": {"Idle": {}, "Open": {"clip": "Open", "speed": 1.5}},
///         "transitions": [{"from": "Idle", "to": "Open", "when": {"Click": true}},
///                         {"from": "Open", "to": "Idle", "atEnd": true}] }],
///       "clips": { "Open": { "length": 1, "loop": false, "events": [[1, "OnOpened", "text"]],
///         "curves": {"Leaf:scale.x": [[0, 1], [1, 0.2, "linear"]], ":alpha": [[0, 1]],
///                    "Lamp:sprite": [[0, "Lamp_On"]]} } } }
///
/// A curve moves "path below the node:property": position, anchored, scale or size with .x or .y, scale,
/// angle, alpha, color, active, or any number, switch or drawing that a component there describes, such as
/// "Stars:playing" of particles or "Door:UIButton.enabled". What is true or false changes at its keys:
/// [[0, false], [0.3, true]]. Without layers every clip is a state of its name, and nothing plays until
/// asked.
struct AnimatorStates {
    static constexpr std::string_view AssetKind = "animator";
    /// Throws std::runtime_error saying what does not fit.
    static AnimatorStates FromJson(std::string_view text);

    struct State {
        std::string name;
        /// None for a state in which nothing moves.
        std::shared_ptr<Clip> clip;
        float speed = 1;
    };
    struct Transition {
        /// Places in the layer's states; from -1 leads from anywhere.
        int from, to;
        /// Only when the clip has come to its end.
        bool atEnd = false;
        std::vector<std::pair<std::string, int>> when;
    };
    struct Layer {
        std::string name;
        std::vector<State> states;
        int first = 0;
        std::vector<Transition> transitions;

        /// -1 when there is none of that name.
        int Find(std::string_view state) const;
    };

    std::vector<Layer> layers;
    std::vector<std::shared_ptr<Clip>> clips;
    /// With what they begin. A switch is 0 or 1.
    OrderedMap<std::string, int> parameters;

    /// The clip of that name, or null.
    Clip* FindClip(std::string_view name) const;
};

}  // namespace Engine
