/*
 * Runs every delayed action as a CallAfter routine on one named node, so callers need no routine
 * of their own.
 */
#include "Scripts/Framework/Time/DelayCallAction.h"

#include "Scripts/Framework/Singleton.h"

namespace K_SDK {

Ref<DelayCallAction> DelayCallAction::Instance() {
    return OnOwnNode<DelayCallAction>("[DelayCallAction]");
}

void DelayCallAction::DelayStart(float seconds, Delegate<> action) {
    StartRoutine(CallAfter(seconds, std::move(action)));
}

}  // namespace K_SDK
