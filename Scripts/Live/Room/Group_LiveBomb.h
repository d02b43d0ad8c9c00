#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Live/Room/Wanderer.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// A bomb that wanders through the live room and ticks. Tapped in time it gives energy; else it takes coins
/// from the gifts around it.
class Group_LiveBomb : public Component {
public:
    using Callback = Delegate<Group_LiveBomb&>;

    Group_LiveBomb& SetContent(const Ref<Node>& area);
    /// When it was tapped away, and when it has gone off: the end of each clip.
    Group_LiveBomb& SetOnClick(Callback callback);
    Group_LiveBomb& SetOnBombComplete(Callback callback);
    void InitData(int32_t instanceID, int64_t spawnTime);
    void Reset();

    void DealBomb();
    void Bomb();

    int32_t instanceID = 0;
    /// Tapped away or gone off.
    bool isDeal = false;
    Ref<UIButton> uiBtnBomb;

private:
    void OnRemoveEnd() { onClick(*this); }
    void OnBombEnd() { onBombComplete(*this); }
    Routine CountDown();
    void TakeFromGifts();
    void SetStatus(ELiveBombStatus status);

    int64_t spawnTime = 0;
    Ref<Engine::Animator> anim;
    Ref<Wanderer> wanderer;
    Ref<KKText> KKTxt_CountDown;
    Ref<Node> content;
    Callback onClick, onBombComplete;

    DESCRIBE(Group_LiveBomb, Component, uiBtnBomb, anim, wanderer, KKTxt_CountDown)
    METHODS(Group_LiveBomb, OnRemoveEnd, OnBombEnd)
};

}  // namespace Game
