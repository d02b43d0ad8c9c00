#pragma once
#include <type_traits>
#include <utility>

namespace Game {

/// Puts another answer in place until the test ends.
template <class F>
struct Instead {
    Instead(F& place, std::type_identity_t<F> answer) : place(place), before(std::exchange(place, answer)) {}
    ~Instead() { place = before; }
    Instead(const Instead&) = delete;

private:
    F& place;
    F before;
};

/// A part of a table's row, for a test to change: the game itself never does.
template <class T>
T& Writable(const T& part) {
    return const_cast<T&>(part);
}

}  // namespace Game
