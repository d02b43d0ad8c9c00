#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Game {

/// A question that a room asks of rooms built upon it. Whoever answers says so when it starts:
///
///     Neighbours::IsMeetCondition = &ConditionHelper::IsMeetCondition;
///
/// Until then the answer is a neutral one, so that each room works without those above it.
class NeighbourBase {
public:
    /// Those that nobody has joined, each with who is to join it: "IsMeetCondition (ConditionHelper)".
    static std::vector<std::string> Unjoined();

protected:
    NeighbourBase() = default;
    NeighbourBase(std::string_view name, std::string_view whoJoins);

    bool isJoined = false;

private:
    std::string_view name, whoJoins;
};

/// For those who answer only as long as they are there, such as a window.
struct AtTimes {};

/// `answer` is the neutral one; without it that is nothing, no, 0 or "".
template <class Signature>
class Neighbour;

template <class R, class... Args>
class Neighbour<R(Args...)> : public NeighbourBase {
public:
    Neighbour(std::string_view name, std::string_view whoJoins, std::function<R(Args...)> answer = &Nothing)
        : NeighbourBase(name, whoJoins), answer(std::move(answer)) {}
    Neighbour(std::string_view name, std::string_view whoJoins, AtTimes) : Neighbour(name, whoJoins) {
        isJoined = true;
    }
    /// An answer on its own, to be put in a neighbour's place.
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Neighbour> && std::is_invocable_r_v<R, F&, Args...>)
        Neighbour(F answer)
        : answer(std::move(answer)) {
        isJoined = true;
    }
    Neighbour(const Neighbour& other) : NeighbourBase(), answer(other.answer) { isJoined = other.isJoined; }
    Neighbour& operator=(const Neighbour& other) {
        answer = other.answer;
        isJoined = other.isJoined;
        return *this;
    }

    R operator()(Args... args) const { return answer(std::forward<Args>(args)...); }

private:
    static R Nothing(Args...) { return R(); }

    std::function<R(Args...)> answer;
};

}  // namespace Game
