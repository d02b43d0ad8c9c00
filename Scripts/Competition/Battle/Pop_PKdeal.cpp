/*
 * Leads a hand of cards through the values of Step. Open draws the cards and makes their views,
 * and when the clips report that the cards lie on the table, TurnUp shows their faces. From there
 * TakeHand hands the cards to PKHelper and plays the exit, or ReplaceHand draws others and waits
 * for the clips again. Clicks, ads, clips and the automatic wait can arrive in any order, so step
 * decides which of them still counts.
 */
#include "Scripts/Competition/Battle/Pop_PKdeal.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Time/TimerMgr.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_PKdeal)

Ref<Pop_PKdeal> Pop_PKdeal::SetCloseCallBack(Delegate<> closeCallBack) {
    onCloseCallBack = std::move(closeCallBack);
    return this;
}

void Pop_PKdeal::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_FreeGet, {this, &Pop_PKdeal::ReplaceHand});
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_PKdeal::OnADGetClick});
    ExtendMethods::SetOnClick(UIBtn_Continue, {this, &Pop_PKdeal::TakeHand});
}

void Pop_PKdeal::Open(const OpenData& data) {
    PopBase::Open(data);
    SpawnHand();
    SpawnCardViews();
    PlayAll("PK_Card_Back_Idle");
}

void Pop_PKdeal::SpawnHand() {
    // A player who is being led wins the first battle.
    const bool isLed = Neighbours::IsGuiding() && PKHelper::changeCardCount > 0;
    // ReplaceHand calls PKHelper::ChangeCard before it comes here, so the count tested is the one
    // after that change.
    pkCardInfos = isLed ? PKHelper::SpawnHighCEPkCardInfo() : PKHelper::SpawnPkCardInfo();
}

void Pop_PKdeal::SpawnCardViews() {
    dealCard->SetActive(false);
    // The places that are not needed make room.
    for (size_t i = 0; i < slots.size(); i++)
        slots[i]->Parent()->SetActive(int64_t(i) < PKHelper::totalPkRound);
    // Starts at the number of views that exist, so calling it again adds only the missing ones. A
    // card without a slot of its own goes directly under the pop.
    for (auto i = solPkDealCards.size(); i < size_t(PKHelper::totalPkRound); i++) {
        Node& card = dealCard->GetNode().Clone(i < slots.size() ? *slots[i] : GetNode());
        card.SetLocalPosition({});
        card.SetLocalScale(1);
        card.SetActive(true);
        solPkDealCards.push_back(card.Get<Sol_PKDealCard>());
    }
}

void Pop_PKdeal::RefreshUI(const OpenData&) {
    for (size_t i = 0; i < solPkDealCards.size() && i < pkCardInfos.size(); i++)
        solPkDealCards[i]->InitData(pkCardInfos[i]);
    // Relies on the order of Step: Dealing and Offered come before Replacing. With a count of 0
    // the free button shows, from 1 on the one for the ad, never both.
    const bool isFree = PKHelper::changeCardCount <= 0, canReplace = step < Step::Replacing;
    UIBtn_FreeGet->SetActive(canReplace && isFree);
    UIBtn_ADGet->SetActive(canReplace && !isFree);
}

void Pop_PKdeal::OnClosed() {
    PopBase::OnClosed();
    onCloseCallBack();
}

void Pop_PKdeal::PlayAll(std::string_view animation) {
    for (auto& card : solPkDealCards) card->Play(animation);
}

void Pop_PKdeal::TurnUp() {
    // Set before RefreshUI, which brings the buttons back only for a step below Replacing.
    step = Step::Offered;
    PlayAll("PK_Card_FlipToFront");
    MAudioMgr::Instance()->PlaySound("SoundEffect_CardFlip");
    RefreshUI({});
    // Who lets the game play by itself need not take the hand either.
    if (PKHelper::isAuto) Engine::Tween::Wait(1).BoundTo(*this).OnComplete({this, &Pop_PKdeal::TakeHand});
}

void Pop_PKdeal::OnPatchOver() {
    if (step == Step::Dealing) TurnUp();
}

void Pop_PKdeal::OnRePatchOver() {
    if (step == Step::Replacing) TurnUp();
}

// ---- another hand, or this one

void Pop_PKdeal::OnADGetClick() {
    if (step >= Step::Replacing) return;
    AdsPlayMgr::Reward().Play([] {}, "PK广告重新发牌", "", {this, &Pop_PKdeal::ReplaceHand});
}

// Also after an ad that pays late: what has begun first holds.
void Pop_PKdeal::ReplaceHand() {
    if (step >= Step::Replacing) return;
    step = Step::Replacing;
    PKHelper::ChangeCard();
    PlayAll("PK_Card_FlipToBack");
    MAudioMgr::Instance()->PlaySound("SoundEffect_CardFlip");
    // Only the data changes here. The views keep the old faces until TurnUp calls RefreshUI.
    SpawnHand();
    UIBtn_FreeGet->SetActive(false);
    UIBtn_ADGet->SetActive(false);
    TimerMgr::Instance().AddTimer("PKChangeCardDelay", 0.5f,
                                  {this, [this] { pkDealAnimator->Play("PK_Deal_Replace", 0.f); }});
}

void Pop_PKdeal::TakeHand() {
    // A click and the automatic wait of TurnUp may both come; the second finds Taken and does
    // nothing.
    if (step >= Step::Replacing) return;
    step = Step::Taken;
    // Stored before the exit begins, because the window builds its hand from PKHelper when this
    // pop has closed.
    PKHelper::SetPlayerPKCards(pkCardInfos);
    pkDealAnimator->Play("PK_Deal_Exit");
}

}  // namespace Game
