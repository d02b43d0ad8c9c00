#pragma once
#include <deque>
#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace Game {

/// A question that a folder asks of those built upon it. Whoever answers says so when it starts:
///
///     Neighbours::IsMeetCondition = &ConditionHelper::IsMeetCondition;
///
/// Until then the answer is a neutral one, so that each folder works without those upon it. They stand in
/// headers that all include: the compiler makes them whole, and no file has to do anything for them.
class NeighbourBase {
public:
    /// Those in the game's `Neighbours.h` that nobody has joined, each with who is to join it:
    /// "IsMeetCondition (ConditionHelper)".
    static std::vector<std::string> Unjoined();

    bool IsJoined() const { return isJoined; }

protected:
    constexpr NeighbourBase(const char* name, const char* whoJoins, bool isJoined)
        : name(name), whoJoins(whoJoins), isJoined(isJoined) {}

    const char *name, *whoJoins;
    bool isJoined;

private:
    /// Listed by the build.
    static const std::vector<const NeighbourBase*>& All();
};

/// For those who answer only as long as they are there, such as a window.
struct AtTimes {};

/// `neutral` is the answer until someone joins; without it that is nothing, no, 0 or "".
template <class Signature>
class Neighbour;

template <class R, class... Args>
class Neighbour<R(Args...)> : public NeighbourBase {
public:
    constexpr Neighbour(const char* name, const char* whoJoins, R (*neutral)(Args...) = &Nothing)
        : NeighbourBase(name, whoJoins, false), neutral(neutral) {}
    constexpr Neighbour(const char* name, const char* whoJoins, AtTimes)
        : NeighbourBase(name, whoJoins, true), neutral(&Nothing) {}
    /// An answer on its own, to be put in a neighbour's place.
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Neighbour> && std::is_invocable_r_v<R, F&, Args...>)
        Neighbour(F answer)
        : NeighbourBase("", "", true), neutral(&Nothing), answer(Keep(std::move(answer))) {}
    Neighbour(const Neighbour&) = default;
    Neighbour& operator=(const Neighbour& other) {
        answer = other.answer;
        isJoined = other.isJoined;
        return *this;
    }

    R operator()(Args... args) const {
        return answer ? (*answer)(std::forward<Args>(args)...) : neutral(std::forward<Args>(args)...);
    }

private:
    using Answer = std::function<R(Args...)>;

    static R Nothing(Args...) { return R(); }
    /// Answers stay as long as the program, also those that others have replaced.
    static const Answer* Keep(Answer answer) {
        static std::deque<Answer> answers;
        return &answers.emplace_back(std::move(answer));
    }

    R (*neutral)(Args...);
    const Answer* answer = nullptr;
};

}  // namespace Game
