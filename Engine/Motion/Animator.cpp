/*
 * Runs a small state machine for each layer and poses nodes with the clip of its current state.
 * Play and the transitions choose a state and Enter begins a pass in it; the clip pass then moves
 * the playhead, poses, and tells the events that fell due. An event calls into other components,
 * which may change the state, hide the node or swap all states in the middle of this. So each pass
 * has its own number, and the code compares it after such calls before it goes on.
 */
#include "Engine/Motion/Animator.h"

#include <algorithm>
#include <cmath>

#include "Engine/Core/AssetRef.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Methods.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Animator)
FOUND_BY_NAME(ClipPlayer)

/// Gives what appeared after the clip pass its first pose, so that no frame shows it unposed.
class FirstPoses : public System {
public:
    static constexpr Phase FramePhase = Phase::EndOfFrame;

    std::vector<Ref<Animator>> appeared;

    void Step(Scene&) override {
        // The list is emptied before the loop, so an animator that appears meanwhile waits for the
        // next step. Layers that the clip pass has moved already are no longer fresh and are
        // skipped; a destroyed animator ends its loop at once.
        for (auto& animator : std::exchange(appeared, {}))
            for (size_t layer = 0; animator && layer < animator->stands.size(); layer++)
                if (animator->stands[layer].head.fresh) animator->Pose(layer);
    }
};

// ---- life

void Animator::Ready() {
    GetScene().Get<Clips>().Add(*this);
    Prepare();
}

// Orders may come before it was ever shown.
void Animator::Prepare() {
    if (states && stands.empty()) SetStates(states);
}

// Parameters return to the values in the new states. While the animator is not running, the layers
// stay at state -1, and Enabled enters their first states later.
void Animator::SetStates(AssetRef<AnimatorStates> wanted) {
    states = std::move(wanted);
    parameters.clear();
    stands.clear();
    if (!states) return;
    for (auto& [name, value] : states->parameters) parameters[name] = value;
    targets.Find(GetNode(), states->clips);
    for (auto& clip : states->clips) {
        std::string missing;
        for (auto& curve : targets.Missing(*clip)) missing += (missing.empty() ? "" : ", ") + curve;
        // The mark lies on the clip, which animators with the same states share, so the warning
        // comes once and not for each of them.
        if (!missing.empty() && !std::exchange(clip->hasComplained, true))
            WriteLog(LogKind::Warning, "the clip " + clip->name + " finds nothing to move in " +
                                           GetNode().name + ": " + missing);
    }
    stands.resize(states->layers.size());
    if (IsRunning()) Rebind();
}

// Parameters keep their values here, unlike in SetStates.
void Animator::Rebind() {
    if (!IsRunning()) return;
    for (size_t layer = 0; layer < stands.size(); layer++) Enter(layer, states->layers[layer].first);
}

void Animator::Enabled() {
    // A layer that was merely switched off still has its state and goes on; one that was hidden
    // has -1 and begins anew.
    for (size_t layer = 0; layer < stands.size(); layer++)
        if (stands[layer].state < 0) Enter(layer, states->layers[layer].first);
    // Orders come after the first states, so that they replace them.
    for (auto& request : std::exchange(waiting, {})) Follow(request);
    GetScene().Get<FirstPoses>().appeared.push_back(this);
}

void Animator::Disabled() {
    if (GetNode().IsActiveInTree()) return;  // only switched off: it goes on where it stands
    for (Stand& stand : stands) {
        stand.state = -1;
        // The new number tells a MoveLayer or Tell that is still under way that its pass is over.
        // The posed clip is kept, for the next Pose has to restore what it moved.
        stand.pass = ++passes;
    }
}

// ---- orders

void Animator::Play(std::string_view state, std::string_view layer) {
    Ask(state, {}, layer);
}
void Animator::Play(std::string_view state, float from, std::string_view layer) {
    Ask(state, from, layer);
}

void Animator::Ask(std::string_view state, std::optional<float> from, std::string_view layerName) {
    Prepare();
    for (size_t layer = 0; layer < stands.size(); layer++) {
        if (!layerName.empty() && states->layers[layer].name != layerName) continue;
        int place = states->layers[layer].Find(state);
        if (place < 0) continue;
        Request request{layer, place, from};
        if (IsRunning()) return Follow(request);
        // One order waits for each layer, and the latest wins: Play("a") and then Play("b") while
        // hidden leaves just "b".
        std::erase_if(waiting, [&](auto& earlier) { return earlier.layer == layer; });
        waiting.push_back(request);
        return;
    }
    WriteLog(LogKind::Warning, "the animator of " + GetNode().name + " has no state " + std::string(state));
}

void Animator::Follow(const Request& request) {
    const Stand& stand = stands[request.layer];
    const Clip* clip = states->layers[request.layer].states[size_t(request.state)].clip.get();
    // A clip that runs once with an event at 0.2 ignores a second Play before that event and
    // starts over after it. A finished one starts over in any case.
    bool goesOn =
        stand.state == request.state && !stand.head.finished && ((clip && clip->loop) || !stand.hasTold);
    // A given share begins a new pass even if it is 0, which is why it is optional and not 0 by
    // default.
    if (request.from || !goesOn) Enter(request.layer, request.state, request.from.value_or(0));
}

void Animator::Enter(size_t layer, int state, float from) {
    const Clip* clip = states->layers[layer].states[size_t(state)].clip.get();
    // A loop that had gone on for 3.4 passes is 0.4 into one.
    float share = clip && clip->loop && from > 1 ? from - std::floor(from) : std::clamp(from, 0.f, 1.f);
    // A share of 0.5 in a clip of 2 seconds starts at 1 second; without a loop, 3.4 is cut to 1.
    // Everything else begins afresh except the posed clip, which the next Pose compares with the
    // new one.
    Stand& stand = stands[layer];
    stand = {.state = state,
             .pass = ++passes,
             .head = {.time = clip ? share * clip->length : 0},
             .posed = stand.posed};
}

void Animator::Set(std::string_view parameter, int value) {
    // Before this the parameters may still be empty, and a known name would be refused.
    Prepare();
    if (int* known = parameters.Find(std::string(parameter)))
        *known = value;
    else
        WriteLog(LogKind::Warning,
                 "the animator of " + GetNode().name + " has no parameter " + std::string(parameter));
}

int Animator::Get(std::string_view parameter) const {
    const int* known = parameters.Find(std::string(parameter));
    return known ? *known : 0;
}

// ---- questions

const Animator::Stand* Animator::Find(std::string_view name, const AnimatorStates::Layer** found) const {
    // This asks whether the node is active, not whether the animator runs: one that is only
    // switched off still tells its state.
    if (!states || !GetNode().IsActiveInTree()) return nullptr;
    for (size_t layer = 0; layer < stands.size(); layer++) {
        if (!name.empty() && states->layers[layer].name != name) continue;
        if (found) *found = &states->layers[layer];
        return stands[layer].state < 0 ? nullptr : &stands[layer];
    }
    return nullptr;
}

std::string_view Animator::State(std::string_view layerName) const {
    const AnimatorStates::Layer* layer;
    const Stand* stand = Find(layerName, &layer);
    return stand ? layer->states[size_t(stand->state)].name : std::string_view();
}

const Clip* Animator::CurrentClip(std::string_view layerName) const {
    const AnimatorStates::Layer* layer;
    const Stand* stand = Find(layerName, &layer);
    return stand ? layer->states[size_t(stand->state)].clip.get() : nullptr;
}

float Animator::Progress(std::string_view layerName) const {
    const Stand* stand = Find(layerName);
    if (!stand) return 0;
    const Clip* clip = CurrentClip(layerName);
    if (stand->head.finished || !clip || clip->length <= 0) return 1;
    // Two full rounds and half of the third give 2.5.
    return float(stand->head.loops) + stand->head.time / clip->length;
}

Clip* Animator::FindClip(std::string_view name) const {
    return states ? states->FindClip(name) : nullptr;
}

std::vector<std::shared_ptr<Clip>> Animator::AllClips() const {
    return states ? states->clips : std::vector<std::shared_ptr<Clip>>();
}

// ---- the clip pass

void Animator::MoveClips(float seconds) {
    // Both conditions are checked again for each layer, since an event of the one before may have
    // switched the animator off or changed its layers.
    for (size_t layer = 0; layer < stands.size() && IsRunning(); layer++) {
        if (stands[layer].state < 0) continue;
        // One such transition is taken per layer and pass, so a chain of two needs two passes.
        if (int next = NextState(layer, false); next >= 0) Enter(layer, next);
        MoveLayer(layer, seconds * std::max(speed, 0.f));
    }
}

int Animator::NextState(size_t layer, bool atEnd) const {
    for (auto& way : states->layers[layer].transitions) {
        int now = stands[layer].state;
        // A transition from any state (-1) is passed over when its target is already current;
        // otherwise it would restart that state in every pass. Among those that fit, the first in
        // the list wins.
        if (way.atEnd != atEnd || (way.from < 0 ? way.to == now : way.from != now)) continue;
        if (std::all_of(way.when.begin(), way.when.end(),
                        [&](auto& wish) { return Get(wish.first) == wish.second; }))
            return way.to;
    }
    return -1;
}

void Animator::MoveLayer(size_t layer, float seconds) {
    AssetRef<AnimatorStates> held = states;  // an event may give it others
    // States that hand over without taking time must not go round for ever.
    constexpr int MostPasses = 1000;
    // Each turn spends time until the clip ends and hands on the rest: with 0.1 seconds to go and
    // 0.04 left in the clip, 0.06 goes into the next round or state.
    for (int i = 0; i < MostPasses; i++) {
        Stand& stand = stands[layer];
        auto& state = held->layers[layer].states[size_t(stand.state)];
        static const Clip nothing;
        const Clip& clip = state.clip ? *state.clip : nothing;
        if (!stand.head.finished) {
            // The playhead is about to begin another round of a loop, and hasTold counts for one
            // round.
            if (stand.head.atEnd) stand.hasTold = false;
            auto due = stand.head.Move(seconds, state.speed, clip.length, clip.loop, clip.events);
            // Taken before posing, so that a change brought about by the pose itself also ends the
            // pass. Posing comes before telling, so listeners find the nodes as they are at that
            // time.
            uint32_t pass = stand.pass;
            Pose(layer);
            if (stands.size() <= layer || stands[layer].pass != pass || !Tell(layer, due)) return;
        }
        if (!stands[layer].head.atEnd) return;
        // A finished pass gets here in each clip pass, so a transition at its end can still be
        // taken later, once the parameters fit.
        int next = NextState(layer, true);
        if (next >= 0) {
            Enter(layer, next);
            // A fresh playhead would throw away the time left over from the state before.
            stands[layer].head.fresh = false;
        }
        if (stands[layer].head.finished || seconds <= 0) return;
    }
}

void Animator::Pose(size_t layer) {
    Stand& stand = stands[layer];
    if (stand.state < 0) return;
    const Clip* clip = states->layers[layer].states[size_t(stand.state)].clip.get();
    // State, clip and time are read before the targets are touched. When the new state has no
    // clip, the old one is still restored.
    const Clip* old = std::exchange(stand.posed, clip);
    float time = stand.head.time;
    if (old != clip) targets.Restore(old, clip);
    if (clip) targets.Pose(*clip, time);
}

// False when one of them ended the pass.
bool Animator::Tell(size_t layer, const std::vector<ClipEvent>& events) {
    uint32_t pass = stands[layer].pass;
    for (auto& event : events) {
        // Set before the call, so that a listener that plays the same state again gets a new pass.
        stands[layer].hasTold = true;
        Tell(event);
        if (layer >= stands.size() || stands[layer].pass != pass) return false;
        if (IsRunning()) continue;
        // Switched off by the event: the rest comes when it is switched on again.
        stands[layer].head.HoldAt(event.time);
        return false;
    }
    return true;
}

void Animator::Tell(const ClipEvent& event) {
    // References are gathered first, because a method may add or destroy components; those
    // destroyed become null and are skipped.
    std::vector<Ref<Component>> beside;
    for (auto& component : GetNode().Components()) beside.push_back(component.get());
    bool heard = false;
    for (auto& component : beside)
        Guard(GetNode().name,
              [&] { heard |= component && CallMethod(*component, event.method, event.text); });
    if (!heard)
        WriteLog(LogKind::Warning, "nobody on " + GetNode().name + " hears the clip event " + event.method);
}

// ---- one clip

std::string_view ClipPlayer::Name() const {
    // States read without layers are named after their clips, so a clip's name can be played as a
    // state.
    return clip.empty() && states && !states->clips.empty() ? states->clips[0]->name : clip;
}

void ClipPlayer::Enabled() {
    Animator::Enabled();
    // Comes after the first state and the waiting orders, so it has the last word over them.
    if (playsWhenShown) Play();
}

}  // namespace Engine
