#pragma once
#include <string>

#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// Hears the events of the clips that its node plays, and answers to one name.
class AnimatorReciver : public Component {
public:
    std::string key;
    Delegate<> callBack;

    void SetCallBack(std::string name, Delegate<> action);
    void ReciveEvent(const std::string& msg);

    DESCRIBE(AnimatorReciver, Component, key)
    OFFERED_METHODS(AnimatorReciver, ReciveEvent)
};

/// Calls code back when a clip has come to a moment. Clips are shared: whoever plays one has its events.
class AnimatorHelper : public Singleton<AnimatorHelper> {
public:
    /// Calls back whenever the clip reaches that second, and starts the animator anew. A name that is known
    /// on this node keeps its first callback.
    void AddAnimationEvent(Engine::Animator& animator, const std::string& clipName,
                           const std::string& eventFunctionName, Delegate<> callBack, float time);
    /// Forgets the name, and all events of the clips that had one for any such name.
    void CleanTargetEvent(Engine::Animator& animator, const std::string& eventFunctionName);
    void CleanAllEvent(Engine::Animator& animator);
};

}  // namespace Game
