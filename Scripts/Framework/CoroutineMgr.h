#pragma once
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/NamedRoutines.h"

namespace Game {

/// Routines and delayed calls that belong to the running game: a restart ends them. It is a part of the
/// node that started the game and made on first use.
class CoroutineMgr : public NamedRoutines, public IMgr {
public:
    /// None before the game has told its node.
    static Ref<CoroutineMgr> Instance();
    /// The node that starts the game says that it is there.
    static void SetBootstrap(Node& node) { bootstrap = &node; }

    void Init() override {}
    void Clear() override { RemoveAll(); }
    void RemoveAll() { RemoveAllCoroutine(); }

    /// Calls the action after so many seconds of game time, in the next frame at the earliest.
    void DelayStart(float seconds, Delegate<> action);
    /// The same under a key that must be free, so that it can be removed. A taken key throws.
    void DelayStart(const std::string& key, float seconds, Delegate<> action);
    /// Calls the action in the next frame, whatever the number.
    void DelayStartFrame(int32_t frames, Delegate<> action);

    /// Calls back every so many seconds of real time, with that number. Up to the length of a fixed step it
    /// is every fixed step instead.
    void AddUpdate(const std::string& key, Delegate<float> onUpdate, float hopeDeltaTime = 0);

private:
    Routine CallAfterAndForget(std::string key, float seconds, Delegate<> action);
    static Routine CallEvery(float seconds, Delegate<float> onUpdate);

    static Ref<Node> bootstrap;
    static Ref<CoroutineMgr> m_Instance;
};

}  // namespace Game
