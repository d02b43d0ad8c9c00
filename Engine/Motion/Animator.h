#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Motion/Clip.h"
#include "Engine/Motion/ClipTargets.h"
#include "Engine/Motion/Clips.h"
#include "Engine/Scene/Component.h"

namespace Engine {

/// Moves its node and what hangs below it from state to state. It starts with the first state whenever it
/// becomes active; the clips' events call METHODS of the components beside it.
///
/// Which state it is in counts at once. Its pose and its events follow in the clip pass, only for the state
/// that is current then. What the names don't fit is logged as a warning and changes nothing.
class Animator : public Component, public ClipMover {
public:
    /// Goes to the state. When it is in that state already, a loop runs on, and so does a pass that has not
    /// told anyone anything yet. Without a layer, the first that has such a state takes it. Waits while
    /// hidden or switched off.
    void Play(std::string_view state, std::string_view layer = {});
    /// Begins a new pass at this share of the clip: 0 is its start, 1 its end, whose events then still come.
    void Play(std::string_view state, float from, std::string_view layer = {});

    /// A switch or number that the transitions ask for; it acts in the next clip pass.
    void Set(std::string_view parameter, int value);
    int Get(std::string_view parameter) const;

    /// The state that it is in, in the first layer if none is named; none while hidden.
    std::string_view State(std::string_view layer = {}) const;
    bool IsIn(std::string_view state, std::string_view layer = {}) const { return State(layer) == state; }
    /// How far it has come: 1 at the end; a loop counts on with every pass.
    float Progress(std::string_view layer = {}) const;
    const Clip* CurrentClip(std::string_view layer = {}) const;
    /// The clip of that name, or null. It is shared with all animators that have the same states.
    Clip* FindClip(std::string_view name) const;
    std::vector<std::shared_ptr<Clip>> AllClips() const;

    void SetStates(AssetRef<AnimatorStates> wanted);
    /// Starts anew with the first state, as when it became active.
    void Rebind();

    float speed = 1;

protected:
    void Ready() override;
    void Enabled() override;
    void Disabled() override;
    void MoveClips(float seconds) override;
    AssetRef<AnimatorStates> states;

private:
    friend class FirstPoses;
    /// Where one layer stands.
    struct Stand {
        int state = -1;
        /// Names this pass among all that the animator ever began.
        uint32_t pass = 0;
        Playhead head;
        /// An event of this pass was told.
        bool hasTold = false;
        const Clip* posed = nullptr;
    };
    struct Request {
        size_t layer;
        int state;
        std::optional<float> from;
    };

    void Prepare();
    void Ask(std::string_view state, std::optional<float> from, std::string_view layer);
    void Follow(const Request& request);
    void Enter(size_t layer, int state, float from = 0);
    int NextState(size_t layer, bool atEnd) const;
    void MoveLayer(size_t layer, float seconds);
    void Pose(size_t layer);
    bool Tell(size_t layer, const std::vector<ClipEvent>& events);
    void Tell(const ClipEvent& event);
    const Stand* Find(std::string_view layer, const AnimatorStates::Layer** found = nullptr) const;

    std::vector<Stand> stands;
    std::vector<Request> waiting;
    OrderedMap<std::string, int> parameters;
    ClipTargets targets;
    uint32_t passes = 0;

    DESCRIBE(Animator, Component, states, speed)
};

/// Plays one clip when asked, for things that have nothing else to do.
class ClipPlayer : public Animator {
public:
    void Play() { Animator::Play(Name(), 0.f); }
    /// Holds the clip's last picture.
    void ShowEnd() { Animator::Play(Name(), 1.f); }

private:
    void Enabled() override;
    std::string_view Name() const;
    /// The first clip when none is named.
    std::string clip;
    bool playsWhenShown = false;

    DESCRIBE(ClipPlayer, Animator, clip, playsWhenShown)
};

}  // namespace Engine
