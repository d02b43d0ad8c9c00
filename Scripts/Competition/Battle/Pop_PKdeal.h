#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Competition/Battle/Sol_PKDealCard.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Deals the player's hand for a battle. Another one is free once, and then costs an ad each time.
class Pop_PKdeal : public PopBase {
public:
    Ref<Pop_PKdeal> SetCloseCallBack(Delegate<> closeCallBack);

    // ---- the cards lie on the table, called by the clips
    void OnPatchOver();
    void OnRePatchOver();

    // ---- for guides
    Ref<UIButton> UIBtn_FreeGet, UIBtn_ADGet, UIBtn_Continue;

private:
    enum class Step {
        /// The first hand is on its way.
        Dealing,
        /// The player looks at it.
        Offered,
        /// Another one takes its place.
        Replacing,
        /// The player has taken it.
        Taken
    };

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void SpawnHand();
    void SpawnCardViews();
    void PlayAll(std::string_view animation);
    void TurnUp();
    void OnADGetClick();
    void ReplaceHand();
    void TakeHand();

    Ref<Engine::Animator> pkDealAnimator;
    std::vector<Ref<Node>> slots;
    /// The hidden one that all are copied from.
    Ref<Sol_PKDealCard> dealCard;

    PKHelper::Cards pkCardInfos;
    std::vector<Ref<Sol_PKDealCard>> solPkDealCards;
    Step step = Step::Dealing;
    Delegate<> onCloseCallBack;

    DESCRIBE(Pop_PKdeal, PopBase, UIBtn_FreeGet, UIBtn_ADGet, UIBtn_Continue, pkDealAnimator, slots, dealCard)
    METHODS(Pop_PKdeal, OnPatchOver, OnRePatchOver, Close)
};

}  // namespace Game
