#pragma once
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

enum class EBarrageType { Normal, Bad };

/// A comment that runs through the live room. A bad one can be tapped away, for energy.
class Group_LiveStreamingBarrage : public Component {
public:
    using Callback = Delegate<Group_LiveStreamingBarrage&>;

    /// Runs from the right edge of the track to beyond the left one. `onMoveEnd` comes when it is through,
    /// `onClick` when it was dealt with and has faded.
    void InitData(const Ref<Node>& content, EBarrageType type, Callback onMoveEnd, Callback onClick,
                  float durtion);
    /// Does nothing with an ordinary one, or twice.
    void Deal();
    void OnRecycle();
    void Pause() { crossing.Pause(); }
    void Continue() { crossing.Resume(); }

    EBarrageType type = EBarrageType::Normal;
    bool isDeal = false;
    Ref<UIButton> UIBtn_Barrage;

private:
    void Refresh();
    void Cross();
    float EndOfTrack() const;
    Routine FadeAway();

    Ref<KKText> KKTxt_Barrage;
    /// What it is written on. A bad one has another ground, which takes the finger.
    Ref<Node> ground, kkImgClickArea;
    Ref<Engine::Animator> autoCollectEffAnim;
    Ref<Node> content;
    Callback onMoveEnd, onClick;
    float durtion = 0;
    Engine::Tween crossing;

    DESCRIBE(Group_LiveStreamingBarrage, Component, UIBtn_Barrage, KKTxt_Barrage, ground, kkImgClickArea,
             autoCollectEffAnim)
};

}  // namespace Game
