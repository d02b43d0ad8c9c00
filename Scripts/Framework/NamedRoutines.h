#pragma once
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// A component that runs routines under names: a new one takes the place of the old one of its name.
/// One that has ended keeps its name taken until it is removed or replaced.
class NamedRoutines : public Component {
public:
    void AddCoroutine(const std::string& name, Routine routine);
    void RemoveCoroutine(const std::string& name);
    void RemoveAllCoroutine();

protected:
    /// Waits so many seconds of game time, one frame at least, then calls the action.
    static Routine CallAfter(float seconds, Delegate<> action);

    OrderedMap<std::string, RoutineHandle> m_Coroutines;
};

}  // namespace Game
