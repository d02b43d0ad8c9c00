/*
 * Moves values over time: each frame the scene's Tweens system advances the clocks of the running
 * tweens, and each clock becomes a share of the way, bent by a curve, that a way object writes to
 * its target. The handles share their body with that system until a tween becomes a step; from
 * then on its sequence alone drives its time. Time moves in two manners: GoTo goes forward and
 * calls back, JumpTo goes anywhere in silence. Callbacks may make or kill tweens while the loops
 * run.
 */
#include "Engine/Motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Motion/Scatter.h"
#include "Engine/Scene/Drawable.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// One tween, alone or as a step of a sequence. Its time counts from the start of its delay.
struct TweenBody {
    // Below zero, so that even a tween of no length has not ended before its first pass: its
    // Length() is 0, and -1 >= 0 is false.
    static constexpr double NotBegun = -1;

    Identity target;
    const Node* node = nullptr;
    const Component* component = nullptr;
    std::unique_ptr<Detail::TweenWay> way;
    Ease ease = Ease::OutQuad;
    bool yoyo = false, kept = false;
    int loops = 1;
    double seconds = 0, delay = 0, speed = 1;

    double time = NotBegun;
    bool paused = false, killed = false, isStep = false, startTaken = false;

    // Few have these.
    std::function<float(float)> curve;
    Delegate<> onStep, onComplete;

    virtual ~TweenBody() = default;

    double Length() const {
        if (loops == Tween::Endless) return std::numeric_limits<double>::infinity();
        return delay + seconds * loops;
    }
    bool HasEnded() const { return time >= Length(); }
    // Alive() has to be asked first: node and component are plain pointers, followed only while
    // the object is still there. A tween bound to nothing has no target to lose.
    bool HasLostTarget() const {
        if (node) return !target.Alive() || node->IsDestroyed();
        return component && (!target.Alive() || component->IsDestroyed());
    }

    /// Moves on to a later time, calling back on the way.
    void GoTo(double later) {
        if (LetPass(later) && !HasLostTarget()) Act();
    }
    /// Sets the time alone. Returns whether there is something to be done at it.
    bool LetPass(double later) {
        // Cut at the length, so that the last pass is shown exactly at its end. Once there, or
        // killed, the tween refuses further time until JumpTo takes it back.
        const double length = Length();
        if (killed || time >= length) return false;
        time = std::min(later, length);
        return time >= delay;
    }
    /// Shows the time it has come to, and calls back.
    void Act() {
        // Taken before anything is called: onStep may complete or restart the tween, and
        // HasEnded() would then answer for another moment.
        const bool ends = HasEnded();
        Show();
        Tell(onStep);
        // A step that completed the tween has told of its end already.
        if (ends) Tell(onComplete);
    }
    void Complete() { std::isinf(Length()) ? Kill() : GoTo(Length()); }
    /// Shows another time without a word; a negative one is before its beginning.
    void JumpTo(double other) {
        if (killed || time == NotBegun) return;
        time = other < 0 ? NotBegun : std::min(other, Length());
        if (startTaken && !HasLostTarget()) ShowQuietly();
    }
    virtual void Kill() {
        if (std::exchange(killed, true)) return;
        // Only a way that took its start has something to put back, and only a living object can
        // receive it.
        if (way && startTaken && !HasLostTarget()) way->Killed();
    }
    /// Ends it when it moves the object, or those of its steps that do.
    virtual void KillOf(Identity object) {
        if (target == object) Kill();
    }
    /// Stands still, alone or because a step of it does.
    virtual bool IsHeld() const { return paused; }
    /// Lets go of the callbacks: they may hold the tween itself.
    virtual void Forget() { onStep = onComplete = nullptr; }

protected:
    virtual void Show() {
        // With no delay, 2 seconds and 3 loops, time 5 makes 2.5 passes: whole is 2, share 0.5. At
        // the end whole is held at 2, so share is 1 and not 0 of a fourth pass. With Yoyo(2) that
        // 1 turns into 0, back at the start.
        double passes = HasEnded() ? loops : seconds > 0 ? (time - delay) / seconds : 0;
        int whole = int(std::min(passes, double(loops) - 1));
        float share = float(passes - whole);
        Show(yoyo && whole % 2 == 1 ? 1 - share : share);
    }
    virtual void ShowQuietly() { time <= delay ? Show(0) : Show(); }

private:
    void Show(float share) {
        if (!way) return;
        try {
            if (!std::exchange(startTaken, true)) way->TakeStart();
            way->Show(curve ? curve(share) : EaseAt(ease, share));
        } catch (...) {
            LogCurrentException("tween");
            // What fails once is left alone from then on: the time still passes, and the end is still told.
            way = nullptr;
        }
    }
    void Tell(const Delegate<>& callback) {
        if (killed || !callback) return;
        Delegate<> kept = callback;  // it may be replaced while it runs
        Guard("tween callback", [&] { kept(); });
    }
};

namespace {

struct SequenceBody final : TweenBody {
    struct Step {
        std::shared_ptr<TweenBody> tween;
        double start;
    };
    std::vector<Step> steps;
    double lastStart = 0;
    int64_t pass = 0;

    void Kill() override {
        if (std::exchange(killed, true)) return;
        // Steps that have ended keep their values: killing a shake, for one, would put its node
        // back home.
        for (auto& step : steps)
            if (!step.tween->HasEnded()) step.tween->Kill();
    }
    void KillOf(Identity object) override {
        if (target == object) return Kill();
        for (auto& step : steps) step.tween->KillOf(object);
    }
    bool IsHeld() const override {
        // A step that is running and paused stops the whole sequence; one paused before its turn
        // holds it only once it has begun.
        return paused || std::any_of(steps.begin(), steps.end(), [](auto& step) {
                   auto& tween = *step.tween;
                   return tween.time != NotBegun && !tween.killed && !tween.HasEnded() && tween.IsHeld();
               });
    }

    void Forget() override {
        TweenBody::Forget();
        for (auto& step : steps) step.tween->Forget();
    }

protected:
    void Show() override {
        // A sequence has no way that would set this, and JumpTo shows nothing without it.
        startTaken = true;
        double into = time - delay;
        // After a very long frame, passes that nobody could tell apart are skipped.
        constexpr double MostPasses = 1000;
        // Halved and doubled to skip an even number, so a yoyo keeps its direction: at 1501 passes
        // with pass 0, 501 are too many and 500 are skipped.
        if (seconds > 0 && into / seconds - double(pass) > MostPasses)
            pass += int64_t(into / seconds - double(pass) - MostPasses) / 2 * 2;
        for (;;) {
            bool last = pass + 1 >= loops;
            // At the very end seconds is taken as it is, because the subtraction could round to a
            // little less and the last steps would miss their end.
            double at = last && HasEnded() ? seconds : std::min(into - PassStart(), seconds);
            // The way back only arranges the steps, so their callbacks are told on forward passes
            // alone.
            if (yoyo && pass % 2 == 1)
                Arrange(seconds - at);
            else
                GoOn(at);
            // A callback inside GoOn may have killed the sequence. Otherwise a finished pass hands
            // its left-over time to the next, so a long frame can play several.
            if (killed || at < seconds || last) return;
            pass++;
            // An ended step takes no more time, so all go back to their start. A yoyo has this
            // done already: its way back ends at 0, where Arrange resets them.
            if (!yoyo) Arrange(NotBegun);
            // With Endless and no length every pass is over at once, so it plays one a frame
            // instead of running through all of them here.
            if (seconds <= 0) return;
        }
    }
    void ShowQuietly() override {
        double into = std::max(time - delay, 0.0);
        // Sets pass as well, so that the next Show goes on from the moment jumped to.
        pass = seconds > 0 ? std::min(int64_t(into / seconds), int64_t(loops) - 1) : 0;
        double at = into - PassStart();
        Arrange(time < delay ? NotBegun : yoyo && pass % 2 == 1 ? seconds - at : at);
    }

private:
    // An endless step makes seconds infinite, and 0 times infinity would be no number.
    double PassStart() const { return pass > 0 ? double(pass) * seconds : 0; }
    void GoOn(double at) {
        for (size_t i = 0; i < steps.size() && !killed; i++) {
            // Copied out, because a callback may append steps and move the vector. With two steps
            // of 1 second each, at 1.2 the first is shown at its end and the second gets the 0.2
            // left over.
            auto [tween, start] = steps[i];
            if (at >= start) tween->GoTo((at - start) * tween->speed);
        }
    }
    // Puts every step where it stood at that moment of the pass, later ones first.
    void Arrange(double at) {
        // When two steps move the same property, the earlier one has to write its start value
        // last. The loop after this runs forward, so there the latest step that has begun has the
        // last word.
        for (size_t i = steps.size(); i-- > 0;)
            if (steps[i].start >= at) steps[i].tween->JumpTo(NotBegun);
        for (auto& [tween, start] : steps)
            if (start < at) tween->JumpTo((at - start) * tween->speed);
    }
};

/// Moves all tweens once a frame, in the order in which they were made.
class Tweens : public System {
public:
    static constexpr Phase FramePhase = Phase::Tweens;

    ~Tweens() override {
        for (auto& tween : tweens) tween->Forget();
    }
    void Add(std::shared_ptr<TweenBody> tween) { tweens.push_back(std::move(tween)); }

    void Step(Scene& scene) override {
        const double delta = scene.Time().delta;
        bool anyGone = false;
        // Those made meanwhile join the next frame.
        for (size_t i = 0, count = tweens.size(); i < count; i++) {
            Move(*tweens[i], delta);
            anyGone |= IsGone(tweens[i]);
        }
        if (anyGone) DropGone();
    }
    /// Those made meanwhile join the next pass.
    template <class F>
    void ForEach(F&& action) {
        for (size_t i = 0, count = tweens.size(); i < count && i < tweens.size(); i++) {
            TweenBody& tween = *tweens[i];
            if (!tween.killed && !tween.isStep) action(tween);
        }
    }

private:
    static void Move(TweenBody& tween, double delta) {
        if (tween.killed || tween.isStep) return;
        if (tween.HasLostTarget()) tween.killed = true;
        if (tween.killed || tween.IsHeld()) return;
        const bool begins = tween.time == TweenBody::NotBegun;
        if (tween.LetPass(begins ? 0 : tween.time + delta * tween.speed)) tween.Act();
    }
    /// A kept one goes when nobody can start it any more.
    static bool IsGone(const std::shared_ptr<TweenBody>& tween) {
        // The list holds one count itself, so more than 1 means that a handle is still around.
        // Steps go at once, because their sequence holds them.
        return tween->killed || tween->isStep ||
               (tween->HasEnded() && !(tween->kept && tween.use_count() > 1));
    }
    void DropGone() {
        auto gone = std::stable_partition(tweens.begin(), tweens.end(), std::not_fn(IsGone));
        // What goes may make new tweens while it goes.
        std::vector over(std::make_move_iterator(gone), std::make_move_iterator(tweens.end()));
        // The list is whole again before the first callback is dropped. Steps keep theirs, as
        // their sequence still has to tell them.
        tweens.erase(gone, tweens.end());
        for (auto& tween : over)
            if (!tween->isStep) tween->Forget();
    }

    std::vector<std::shared_ptr<TweenBody>> tweens;
};

Tweens& All() {
    return Scene::Current().Get<Tweens>();
}

// ---- ways that are more than a value

struct AngleWay final : Detail::TweenWay {
    Node& node;
    float from = 0, to;

    AngleWay(Node& node, float to) : node(node), to(to) {}
    void TakeStart() override { from = node.LocalAngle(); }
    void Show(float share) override {
        // The remainder lies between -180 and 180: from 350 to 10 the difference of -340 becomes
        // 20, so halfway it stands at 360. The end is set as given, 10 and not 370.
        node.SetLocalAngle(share == 1 ? to : from + std::remainder(to - from, 360.f) * share);
    }
};

struct PathWay final : Detail::TweenWay {
    Node& node;
    std::vector<Vec3> points;
    // The curve cut into short straight pieces, and how far along it each begins.
    std::vector<Vec3> corners;
    std::vector<float> distances;

    PathWay(Node& node, std::vector<Vec3> points) : node(node), points(std::move(points)) {}

    void TakeStart() override {
        // The node's own place becomes the first point, so 3 given points make 3 stretches of 10
        // pieces, 31 corners in all. This must run once only, or another first point would be
        // added.
        points.insert(points.begin(), node.LocalPosition());
        constexpr int PiecesPerPoint = 10;
        corners = {points[0]};
        distances = {0};
        for (size_t i = 0; i + 1 < points.size(); i++)
            for (int piece = 1; piece <= PiecesPerPoint; piece++) {
                Vec3 corner = Curve(i, float(piece) / PiecesPerPoint);
                distances.push_back(distances.back() + Length(corner - corners.back()));
                corners.push_back(corner);
            }
    }
    void Show(float share) override {
        if (share == 1) return node.SetLocalPosition(points.back());
        // Looked up by distance and not by point, which makes the speed even. With distances 0, 3
        // and 10 a share of 0.5 wants 5: end is 2, and the node stands 2/7 along that piece.
        float wanted = share * distances.back();
        auto after = std::upper_bound(distances.begin() + 1, distances.end() - 1, wanted);
        size_t end = size_t(after - distances.begin());
        if (end >= corners.size()) return node.SetLocalPosition(corners[0]);  // a path without points
        float length = distances[end] - distances[end - 1];
        node.SetLocalPosition(
            Lerp(corners[end - 1], corners[end], length > 0 ? (wanted - distances[end - 1]) / length : 0));
    }
    // Between point i and the next, through both and in the direction of their neighbours.
    Vec3 Curve(size_t i, float t) const {
        Vec3 b = points[i], c = points[i + 1];
        // At the ends of the path the missing neighbour is mirrored: with b at 0 and c at 10, a is
        // -10. The formula gives b at t 0 and c at t 1, so the stretches meet.
        Vec3 a = i > 0 ? points[i - 1] : b + b - c;
        Vec3 d = i + 2 < points.size() ? points[i + 2] : c + c - b;
        return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                (b * 3 - a - c * 3 + d) * (t * t * t)) *
               0.5f;
    }
};

struct ShakeWay final : Detail::TweenWay {
    Node& node;
    float strength;
    int swings;
    Vec3 home;
    std::vector<Vec2> offsets;

    ShakeWay(Node& node, float strength, int swings)
        : node(node), strength(strength), swings(std::max(swings, 1)) {}

    void TakeStart() override {
        home = node.LocalPosition();
        offsets = {{0, 0}};
        float angle = Scatter(0, 360);
        for (int i = 0; i < swings; i++) {
            // With strength 20 and 10 swings the throws are 20, 18 and so on down to 2. Each next
            // angle lies 90 to 270 degrees further, so it swings to the other side.
            offsets.push_back(Toward(angle, strength * float(swings - i) / float(swings)));
            angle += 180 + Scatter(-90, 90);
        }
        offsets.push_back({0, 0});
    }
    void Show(float share) override {
        // Curves may overshoot, so share is clamped. The cap on i keeps i + 1 inside offsets: at
        // share 1 with 10 swings place is 11, i is 10, and the closing zero is reached.
        float place = std::clamp(share, 0.f, 1.f) * float(swings + 1);
        size_t i = std::min(size_t(place), size_t(swings));
        Vec2 offset = Lerp(offsets[i], offsets[i + 1], place - float(i));
        node.SetLocalPosition(home + Vec3(offset));
    }
    void Killed() override { node.SetLocalPosition(home); }
};

std::vector<Vec3> ToLocal(const Node& node, std::vector<Vec3> points) {
    if (const Node* parent = node.Parent())
        for (Vec3& point : points) point = parent->FromWorld(point);
    return points;
}

}  // namespace

// ---- making

Tween Tween::Start(std::nullptr_t, float seconds, std::unique_ptr<Detail::TweenWay> way) {
    auto body = std::make_shared<TweenBody>();
    body->seconds = std::max(seconds, 0.f);
    body->way = std::move(way);
    All().Add(body);
    return Tween(std::move(body));
}
Tween Tween::Start(Node* target, float seconds, std::unique_ptr<Detail::TweenWay> way) {
    return Start(nullptr, seconds, std::move(way)).BoundTo(*target);
}
Tween Tween::Start(Component* target, float seconds, std::unique_ptr<Detail::TweenWay> way) {
    return Start(nullptr, seconds, std::move(way)).BoundTo(*target);
}

Tween Tween::Position(Node& node, Vec3 worldEnd, float seconds) {
    return LocalPosition(node, node.Parent() ? node.Parent()->FromWorld(worldEnd) : worldEnd, seconds);
}
Tween Tween::LocalPosition(Node& node, Vec3 end, float seconds) {
    // Most tweens are of this kind: calls written out are quicker than member pointers.
    auto get = [](Node& node) { return node.LocalPosition(); };
    auto set = [](Node& node, Vec3 place) { node.SetLocalPosition(place); };
    return Property(node, get, set, end, seconds);
}
Tween Tween::LocalX(Node& node, float end, float seconds) {
    auto get = [](Node& node) { return node.LocalPosition().x; };
    auto set = [](Node& node, float x) {
        // Read anew at every step, so that another tween may move y or z meanwhile.
        Vec3 place = node.LocalPosition();
        node.SetLocalPosition({x, place.y, place.z});
    };
    return Property(node, get, set, end, seconds);
}
Tween Tween::LocalY(Node& node, float end, float seconds) {
    auto get = [](Node& node) { return node.LocalPosition().y; };
    auto set = [](Node& node, float y) {
        Vec3 place = node.LocalPosition();
        node.SetLocalPosition({place.x, y, place.z});
    };
    return Property(node, get, set, end, seconds);
}
Tween Tween::Anchored(Node& node, Vec2 end, float seconds) {
    return Property(node, &Node::Anchored, &Node::SetAnchored, end, seconds);
}
Tween Tween::AnchoredX(Node& node, float end, float seconds) {
    auto get = [](Node& node) { return node.Anchored().x; };
    auto set = [](Node& node, float x) { node.SetAnchored({x, node.Anchored().y}); };
    return Property(node, get, set, end, seconds);
}
Tween Tween::AnchoredY(Node& node, float end, float seconds) {
    auto get = [](Node& node) { return node.Anchored().y; };
    auto set = [](Node& node, float y) { node.SetAnchored({node.Anchored().x, y}); };
    return Property(node, get, set, end, seconds);
}
Tween Tween::Path(Node& node, std::vector<Vec3> worldPoints, float seconds) {
    auto way = std::make_unique<PathWay>(node, ToLocal(node, std::move(worldPoints)));
    return Start(&node, seconds, std::move(way));
}
Tween Tween::Shake(Node& node, float seconds, float strength, int swings) {
    // Out-quad would crowd the swings at the start; linear time spaces them evenly.
    return Start(&node, seconds, std::make_unique<ShakeWay>(node, strength, swings)).Eased(Ease::Linear);
}

Tween Tween::Scale(Node& node, Vec2 end, float seconds) {
    auto set = [](Node& node, Vec2 scale) { node.SetLocalScale(scale); };
    return Property(node, &Node::LocalScale, set, end, seconds);
}
Tween Tween::Angle(Node& node, float degrees, float seconds) {
    return Start(&node, seconds, std::make_unique<AngleWay>(node, degrees));
}
Tween Tween::Width(Node& node, float end, float seconds) {
    auto get = [](Node& node) { return node.Size().x; };
    auto set = [](Node& node, float width) { node.SetSize({width, node.Size().y}); };
    return Property(node, get, set, end, seconds);
}
Tween Tween::Alpha(Drawable& drawable, float end, float seconds) {
    auto get = [](Drawable& drawable) { return drawable.GetColor().a; };
    return Property(drawable, get, &Drawable::SetAlpha, end, seconds);
}
Tween Tween::Alpha(CanvasGroup& group, float end, float seconds) {
    return Property(group, &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, end, seconds);
}
Tween Tween::Wait(float seconds) {
    return Start(nullptr, seconds, nullptr);
}

// ---- how

TweenBody& Tween::Use() const {
    // Setting up an empty handle throws, whereas Kill, Pause and the others below just ignore it.
    if (!body) throw std::logic_error("there is no tween yet to be set up");
    return *body;
}
Tween Tween::Eased(Ease ease) const {
    Use().ease = ease;
    // Show prefers a curve to the ease, so an old one has to go.
    Use().curve = nullptr;
    return *this;
}
Tween Tween::Eased(std::function<float(float)> curve) const {
    Use().curve = std::move(curve);
    return *this;
}
Tween Tween::Delayed(float seconds) const {
    Use().delay = std::max(seconds, 0.f);
    return *this;
}
Tween Tween::Looped(int times) const {
    Use().loops = std::max(times, 1);
    Use().yoyo = false;
    return *this;
}
Tween Tween::Yoyo(int times) const {
    Use().loops = std::max(times, 1);
    Use().yoyo = true;
    return *this;
}
Tween Tween::Kept() const {
    Use().kept = true;
    return *this;
}
Tween Tween::BoundTo(Node& target) const {
    Use().target = target.Id();
    Use().node = &target;
    Use().component = nullptr;
    return *this;
}
Tween Tween::BoundTo(Component& target) const {
    Use().target = target.Id();
    Use().node = nullptr;
    Use().component = &target;
    return *this;
}
Tween Tween::OnStep(Delegate<> callback) const {
    Use().onStep = std::move(callback);
    return *this;
}
Tween Tween::OnComplete(Delegate<> callback) const {
    Use().onComplete = std::move(callback);
    return *this;
}

// ---- while it lives

void Tween::Kill() const {
    if (body) body->Kill();
}
void Tween::Complete() const {
    // A step has its time from its sequence, so it can't be completed alone.
    if (body && !body->isStep) body->Complete();
}
void Tween::Pause() const {
    if (body) body->paused = true;
}
void Tween::Resume() const {
    if (body) body->paused = false;
}
void Tween::Restart() const {
    if (!IsActive() || body->isStep) return;
    // Shows the start value now if it was taken; the system's next pass begins the tween again,
    // delay included.
    body->JumpTo(TweenBody::NotBegun);
    body->paused = false;
}
bool Tween::IsPlaying() const {
    return IsActive() && !body->paused && !body->HasEnded();
}
bool Tween::IsActive() const {
    return body && !body->killed && !body->HasLostTarget() && (body->kept || !body->HasEnded());
}

void Tween::KillOf(Ref<Object> target) {
    // All() asks the current scene for its system, so there has to be one.
    if (target && Scene::Exists()) All().ForEach([&](TweenBody& tween) { tween.KillOf(target.Id()); });
}
void Tween::KillAll() {
    if (Scene::Exists()) All().ForEach([](TweenBody& tween) { tween.Kill(); });
}

// ---- sequences

Sequence::Sequence() : Tween(std::make_shared<SequenceBody>()) {
    All().Add(body);
}
Sequence& Sequence::Append(const Tween& tween) {
    return Add(tween, body->seconds);
}
Sequence& Sequence::Join(const Tween& tween) {
    return Add(tween, static_cast<SequenceBody&>(*body).lastStart);
}
Sequence& Sequence::Wait(float seconds) {
    return Append(Tween::Wait(seconds));
}
Sequence& Sequence::Call(Delegate<> callback) {
    // A wait of no length ends in the pass that reaches it, so the callback comes in its turn and
    // takes no time.
    return Append(Tween::Wait(0).OnComplete(std::move(callback)));
}
Sequence& Sequence::Add(const Tween& tween, double start) {
    auto& sequence = static_cast<SequenceBody&>(*body);
    auto& step = tween.body;
    // An empty handle, the sequence itself, a tween that is already a step and a killed one are
    // passed over without a word.
    if (!step || step == body || step->isStep || step->killed) return *this;
    step->isStep = true;
    sequence.steps.push_back({step, start});
    sequence.lastStart = start;
    // Read now, so a delay or loops set later don't move the steps behind it. Append 0.4 and 0.5
    // seconds, then Join 1 second: it starts at 0.4, seconds becomes 1.4, and the next Append
    // starts there. After an endless step that start is infinite, and its turn doesn't come.
    double length = step->speed > 0 ? step->Length() / step->speed : std::numeric_limits<double>::infinity();
    body->seconds = std::max(body->seconds, start + length);
    return *this;
}

}  // namespace Engine
