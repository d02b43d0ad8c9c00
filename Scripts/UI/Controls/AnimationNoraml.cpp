/*
 * Empties each field before calling its action, so an action may set its successor.
 */
#include "Scripts/UI/Controls/AnimationNoraml.h"

namespace Game {
FOUND_BY_NAME(AnimationNoraml)

void AnimationNoraml::AnimStart() {
    std::exchange(OnStartAction, {})();
}

void AnimationNoraml::AnimEnd() {
    std::exchange(OnEndAction, {})();
}

}  // namespace Game
