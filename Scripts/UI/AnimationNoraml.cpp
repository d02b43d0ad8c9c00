/*
 * Runs a stored callback once: the field is emptied before the call, so the callback may set a new
 * one.
 */
#include "Scripts/UI/AnimationNoraml.h"

namespace Game {

void AnimationNoraml::AnimStart() {
    std::exchange(OnStartAction, {})();
}

void AnimationNoraml::AnimEnd() {
    std::exchange(OnEndAction, {})();
}

}  // namespace Game
