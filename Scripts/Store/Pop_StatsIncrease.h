#pragma once
#include "Engine/Core/Methods.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
}

namespace Game {

struct Pop_StatsIncreaseOpenArgs {
    int64_t beforeHardwareScore, nowHardwareScore, beforeDecorationScore, nowDecorationScore;
};

/// Counts up what a new piece has added to the room's scores, and goes by itself.
class Pop_StatsIncrease : public PopBase {
public:
    static Ref<Pop_StatsIncrease> Open();

private:
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void ScrollScoreTextNumber();
    void OnCounted() { Close(); }

    Ref<Node> Tran_HardWare, Tran_Decoration;
    Ref<KKText> KKTxt_HardWareValue, KKTxt_DecorationValue;
    Pop_StatsIncreaseOpenArgs scores{};

    DESCRIBE(Pop_StatsIncrease, PopBase, Tran_HardWare, Tran_Decoration, KKTxt_HardWareValue,
             KKTxt_DecorationValue)
    METHODS(Pop_StatsIncrease, ScrollScoreTextNumber, OnCounted)
};

/// Tells how trophies are earned, which a locked game asks for.
class Pop_TrophyWarning : public PopBase {
public:
    static Ref<Pop_TrophyWarning> Open();

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnUIBtn_TipsClick();
    void OnUIBtn_CloseClick() { Close(); }

    Ref<UIButton> UIBtn_Close, UIBtn_Tips;
    Ref<Engine::Animator> anim;

    DESCRIBE_LATER(Pop_TrophyWarning, PopBase)
};

}  // namespace Game
