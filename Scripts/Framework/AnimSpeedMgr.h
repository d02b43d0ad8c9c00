#pragma once
#include <string>
#include <vector>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Scripts/Framework/EGameView.h"
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// Lets something animated be sped up together with its room. It tells the manager that it is there as long
/// as it runs.
class BaseSpeed : public Component {
public:
    /// How fast it is made to go now; 1 is its usual speed.
    float speed() const { return m_Speed; }
    void SetSpeed(float value);
    float baseSpeed() const { return m_BaseSpeed; }
    EGameView view() const { return m_View; }
    /// Tells of every change.
    void SetOnSpeedChangeCallBack(Delegate<float> callback) { OnSpeedChange = std::move(callback); }

protected:
    void Enabled() override;
    void Disabled() override;
    virtual void OnSpeedValueChanged() { OnSpeedChange(m_Speed); }

    EGameView m_View = EGameView::View_LiveRoom;
    float m_BaseSpeed = 1, m_Speed = 1;
    Delegate<float> OnSpeedChange;

    DESCRIBE(BaseSpeed, Component, m_View, m_BaseSpeed)
};

/// Speeds up an animator.
class AnimatorSpeed : public BaseSpeed {
    void OnSpeedValueChanged() override;
    Ref<Engine::Animator> anim;

    DESCRIBE(AnimatorSpeed, BaseSpeed, anim)
};

/// Speeds up a figure.
class SkeletonAnimationSpeed : public BaseSpeed {
    void OnSpeedValueChanged() override;
    Ref<Engine::Figure> anim;

    DESCRIBE(SkeletonAnimationSpeed, BaseSpeed, anim)
};

/// Speeds up what the player watches: the features take the things of a room, let them follow, and set the
/// speed; at the end they let go of them again.
class AnimSpeedMgr : public Singleton<AnimSpeedMgr>, public IMgr {
public:
    void Init() override { Clear(); }
    /// Lets all that follow go at their usual speed, and forgets them.
    void Clear() override;

    /// The speed of all that follow, and the feature that set it. Below 0 counts as 0: they stand still.
    void SetSpeedTo(float speed, std::string speedKey);
    float speed() const { return m_speed; }
    const std::string& speedKey() const { return m_speedKey; }

    void AddToSpeedList(const Ref<BaseSpeed>& component);
    /// Back to its usual speed.
    void RemoveFromSpeedList(const Ref<BaseSpeed>& component);
    bool isHaveInSpeedObj() const { return !inSpeedObjL.empty(); }

    void RigisterToMgr(const Ref<BaseSpeed>& component);
    void RemoveFromMgr(const Ref<BaseSpeed>& component);
    /// All of a room, in the order in which they came.
    std::vector<Ref<BaseSpeed>> GetSpeedObjByView(EGameView view) const;

private:
    float m_speed = 1;
    std::string m_speedKey;
    std::vector<Ref<BaseSpeed>> speedObjL, inSpeedObjL;
};

}  // namespace Game
