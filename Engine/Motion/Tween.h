#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "Engine/Core/Delegate.h"
#include "Engine/Core/Math.h"
#include "Engine/Motion/Ease.h"

namespace Engine {

class CanvasGroup;
class Component;
class Drawable;
class Node;
struct TweenBody;

namespace Detail {

/// What a tween moves: it remembers where that starts and shows any share of the way to its end.
struct TweenWay {
    virtual ~TweenWay() = default;
    virtual void TakeStart() {}
    virtual void Show(float share) = 0;
    virtual void Killed() {}
};

template <class V>
V Between(const V& from, const V& to, float share) {
    if (share == 1) return to;
    if constexpr (std::is_integral_v<V>) {
        // In whole numbers all the way: amounts are larger than a float can tell apart.
        return V(from + ((__int128(to) - from) * int64_t(double(share) * (1 << 30)) >> 30));
    } else if constexpr (std::is_floating_point_v<V>) {
        return from + (to - from) * share;
    } else {
        return Lerp(from, to, share);
    }
}

template <class V, class Get, class Set>
struct ValueWay final : TweenWay {
    Get get;
    Set set;
    V from{}, to;

    ValueWay(Get get, Set set, V to) : get(std::move(get)), set(std::move(set)), to(std::move(to)) {}
    void TakeStart() override { from = get(); }
    void Show(float share) override { set(Between(from, to, share)); }
};

}  // namespace Detail

/// A property on its way to an end value, written in one line where it is used:
///
///     Tween::Position(coin, counter, 0.6f).Eased(Ease::InBack).OnComplete({this, &Bar::Add});
///
/// It starts by itself: its first pass, later in the frame, takes the start value and moves by nothing. It
/// ends when its object is destroyed. Copies name the same tween, also after it has ended; then they do
/// nothing.
class Tween {
public:
    Tween() = default;

    // ---- places. An end in the world is seen from the node's parent at once, so the flight stays on course
    // when the camera moves.
    static Tween Position(Node& node, Vec3 worldEnd, float seconds);
    static Tween LocalPosition(Node& node, Vec3 end, float seconds);
    static Tween LocalX(Node& node, float end, float seconds);
    static Tween LocalY(Node& node, float end, float seconds);
    static Tween Anchored(Node& node, Vec2 end, float seconds);
    static Tween AnchoredX(Node& node, float end, float seconds);
    static Tween AnchoredY(Node& node, float end, float seconds);
    /// A smooth curve from where the node is through all the points, at an even speed.
    static Tween Path(Node& node, std::vector<Vec3> worldPoints, float seconds);
    /// Shakes it around its place, less and less, and leaves it there; also when killed.
    static Tween Shake(Node& node, float seconds, float strength, int swings = 10);

    // ---- looks
    static Tween Scale(Node& node, Vec2 end, float seconds);
    static Tween Scale(Node& node, float end, float seconds) { return Scale(node, Vec2{end, end}, seconds); }
    /// Turns the shorter way.
    static Tween Angle(Node& node, float degrees, float seconds);
    static Tween Width(Node& node, float end, float seconds);
    static Tween Alpha(Drawable& drawable, float end, float seconds);
    static Tween Alpha(CanvasGroup& group, float end, float seconds);

    // ---- anything else
    /// Any property of a node or component: Property(slider, &UISlider::Value, &UISlider::SetValue, 1, 0.5f).
    template <class T, class Get, class Set>
    static Tween Property(T& target, Get get, Set set,
                          std::type_identity_t<std::remove_cvref_t<std::invoke_result_t<Get, T&>>> end,
                          float seconds) {
        using Value = decltype(end);
        auto read = [&target, get] { return Value(std::invoke(get, target)); };
        auto write = [&target, set](const Value& value) { std::invoke(set, target, value); };
        return Start(
            &target, seconds,
            std::make_unique<Detail::ValueWay<Value, decltype(read), decltype(write)>>(read, write, end));
    }
    /// A plain number that tells its every step. Whole ones stay whole.
    template <class V>
    static Tween Number(V from, std::type_identity_t<V> to, float seconds,
                        std::type_identity_t<Delegate<V>> step) {
        auto read = [from] { return from; };
        return Start(
            nullptr, seconds,
            std::make_unique<Detail::ValueWay<V, decltype(read), Delegate<V>>>(read, std::move(step), to));
    }
    /// Shows a text letter by letter, its markup whole.
    template <class Label>
    static Tween Typing(Label& label, float secondsPerLetter = 0.1f) {
        int letters = label.CharacterCount();
        return Property(
                   label, [](Label&) { return 0; }, &Label::ShowCharacters, letters,
                   secondsPerLetter * letters)
            .Eased(Ease::Linear);
    }
    /// Nothing but time.
    static Tween Wait(float seconds);

    // ---- how. Each returns the same tween.
    /// Out-quad when none is named.
    Tween Eased(Ease ease) const;
    /// With a curve of one's own: from the share of the time to the share of the way.
    Tween Eased(std::function<float(float)> curve) const;
    /// The start value is taken when the delay is over.
    Tween Delayed(float seconds) const;
    static constexpr int Endless = INT32_MAX;
    /// Each loop begins at the start value again.
    Tween Looped(int times = Endless) const;
    /// Every other loop goes back: two go there and back.
    Tween Yoyo(int times = Endless) const;
    /// Stays after its end, to be restarted, until it is killed or its object destroyed.
    Tween Kept() const;
    /// Ends when that object is destroyed, and is found by it.
    Tween BoundTo(Node& target) const;
    Tween BoundTo(Component& target) const;
    /// After each step, and once at the end, each in place of the callback set before.
    Tween OnStep(Delegate<> callback) const;
    Tween OnComplete(Delegate<> callback) const;

    // ---- while it lives
    /// Leaves the value where it is and calls nothing.
    void Kill() const;
    /// Jumps to the end and calls back, all inside this call. An endless one is killed.
    void Complete() const;
    void Pause() const;
    void Resume() const;
    /// From the start value of its first play. A tween that has ended starts again only when it is kept.
    void Restart() const;
    /// On its way, and not paused.
    bool IsPlaying() const;
    /// Neither ended nor killed; a kept one also after its end.
    bool IsActive() const;

    /// Ends all that move exactly this node or component or are bound to it, also as steps of a sequence.
    static void KillOf(Ref<Object> target);
    static void KillAll();

protected:
    explicit Tween(std::shared_ptr<TweenBody> body) : body(std::move(body)) {}
    static Tween Start(Node* target, float seconds, std::unique_ptr<Detail::TweenWay> way);
    static Tween Start(Component* target, float seconds, std::unique_ptr<Detail::TweenWay> way);
    static Tween Start(std::nullptr_t, float seconds, std::unique_ptr<Detail::TweenWay> way);

    friend class Sequence;
    TweenBody& Use() const;

    std::shared_ptr<TweenBody> body;
};

/// Tweens one after another, as one tween:
///
///     Sequence().Append(Tween::Position(box, floor, 0.4f)).Wait(0.5f).Call({this, &Door::Close});
///
/// Each step takes its start value when its turn comes and hands left-over time on. A step whose object is
/// destroyed or whose tween is killed only passes its time.
class Sequence : public Tween {
public:
    Sequence();
    /// Starts when all before it have ended. A tween is set up first and appended then.
    Sequence& Append(const Tween& tween);
    /// Starts together with the step appended last.
    Sequence& Join(const Tween& tween);
    Sequence& Wait(float seconds);
    Sequence& Call(Delegate<> callback);

private:
    Sequence& Add(const Tween& tween, double start);
};

}  // namespace Engine
