/*
 * Fills the board's event squares from their EventGridInfo and answers taps on them. Each override
 * of SetData calls the base first, which stores the rule that Kind() and the tap read. A tap hands
 * the window the goods of a find, or for other squares the rule's whole list of awards.
 */
#include "Scripts/Outings/ActivityEventBase.h"

#include "Engine/Room/TouchSelection.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(ActivityEventBase)
FOUND_BY_NAME(ActivityEventAward)
FOUND_BY_NAME(ActivityEventStep)
FOUND_BY_NAME(ActivityEventRandom)
FOUND_BY_NAME(ClickToShowAwardInfo)

DESCRIBED(ClickToShowAwardInfo, Component, leanSelectable, activityEventBase)

ActivityEnum ActivityEventBase::Kind() const {
    // A Type that names no ActivityEnum counts as a find.
    return FromText<ActivityEnum>(cfgEventsItem->Type).value_or(ActivityEnum::EventAward);
}

void ActivityEventAward::SetData(const EventGridInfo& info) {
    ActivityEventBase::SetData(info);
    goodsItems = info.goodsItems;
    // A find without goods hides its picture and stops here, since front() needs at least one.
    sp->GetNode().SetActive(!goodsItems.empty());
    if (goodsItems.empty()) return;
    std::string icon = GameDataMgr::InBagItemCfgs->GetItemIconRes(goodsItems.front().GoodsID);
    sp->SetSprite(AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, icon));
}

void ActivityEventStep::SetData(const EventGridInfo& info) {
    ActivityEventBase::SetData(info);
    value = info.steps;
    // Three steps read "+3" on a forward square and "-3" on any other.
    TMPText->SetText((Kind() == ActivityEnum::EventForward ? "+" : "-") + std::to_string(value));
}

void ActivityEventRandom::SetData(const EventGridInfo& info) {
    ActivityEventBase::SetData(info);
    randomEventId = info.randomEventId;
}

void ClickToShowAwardInfo::Created() {
    leanSelectable->onTapped.Set({this, &ClickToShowAwardInfo::OnClick});
}

void ClickToShowAwardInfo::OnClick() {
    auto window = Window_ActivityGame::Get();
    if (!window) return;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Click");
    // A find shows its own goods, not the rule's awards that they were drawn from.
    if (auto* find = dynamic_cast<ActivityEventAward*>(activityEventBase.Get()))
        window->ShowAwardInfo(GetNode(), find->goodsItems);
    else
        window->ShowAwardInfo(GetNode(), activityEventBase->cfgEventsItem->Awards);
}

}  // namespace Game
