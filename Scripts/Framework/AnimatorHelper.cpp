/*
 * Lets code hang a callback on a moment of an animation clip. The clip's event names one common
 * method and carries a key as its message; an AnimatorReciver on the animator's node compares the
 * key with its own and runs its callback. The cleaning methods take away events and receivers
 * again.
 */
#include "Scripts/Framework/AnimatorHelper.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(AnimatorReciver)

namespace {

// Must match the name under which AnimatorReciver offers ReciveEvent, since events refer to the
// method by this text.
constexpr const char* Method = "ReciveEvent";

std::vector<AnimatorReciver*> ReciversOf(const Engine::Animator& animator) {
    std::vector<AnimatorReciver*> recivers;
    for (auto& component : animator.GetNode().Components())
        if (auto* reciver = dynamic_cast<AnimatorReciver*>(component.get())) recivers.push_back(reciver);
    return recivers;
}

AnimatorReciver* FindReciver(const Engine::Animator& animator, const std::string& key) {
    for (AnimatorReciver* reciver : ReciversOf(animator))
        if (reciver->key == key) return reciver;
    return nullptr;
}

}  // namespace

void AnimatorReciver::SetCallBack(std::string name, Delegate<> action) {
    key = std::move(name);
    callBack = std::move(action);
}

void AnimatorReciver::ReciveEvent(const std::string& msg) {
    if (msg == key) callBack();
}

void AnimatorHelper::AddAnimationEvent(Engine::Animator& animator, const std::string& clipName,
                                       const std::string& eventFunctionName, Delegate<> callBack,
                                       float time) {
    // There is one receiver for each key. If one exists, it keeps its first callback and the new
    // one is not used.
    if (!FindReciver(animator, eventFunctionName))
        animator.GetNode().Add<AnimatorReciver>().SetCallBack(eventFunctionName, std::move(callBack));
    if (Engine::Clip* clip = animator.FindClip(clipName)) clip->AddEvent({time, Method, eventFunctionName});
    animator.Rebind();
}

void AnimatorHelper::CleanTargetEvent(Engine::Animator& animator, const std::string& eventFunctionName) {
    for (auto& clip : animator.AllClips())
        if (std::any_of(clip->events.begin(), clip->events.end(),
                        [](auto& event) { return event.method == Method; }))
            clip->events.clear();
    if (AnimatorReciver* reciver = FindReciver(animator, eventFunctionName)) reciver->Destroy();
}

void AnimatorHelper::CleanAllEvent(Engine::Animator& animator) {
    for (auto& clip : animator.AllClips()) clip->events.clear();
    // ReciversOf has gathered the receivers in a list of its own, so destroying them does not
    // disturb a walk over the node's components.
    for (AnimatorReciver* reciver : ReciversOf(animator)) reciver->Destroy();
}

}  // namespace Game
