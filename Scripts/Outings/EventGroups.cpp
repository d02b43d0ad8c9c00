/*
 * Fills the three groups of the event pop: moves along the road, chests and random events. The
 * chest and random groups keep the pop that InitData gets, read the square's rule from its
 * openData, and report the outcome through its callbacks. A random event runs in two parts:
 * InitData prepares text and panel, then Spin plays the pictures. InitData also resets the flags
 * that let each showing be answered once, so it must run before every one.
 */
#include "Scripts/Outings/EventGroups.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/Outings/Pop_ActivityEvent.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Group_GoOutStep)
FOUND_BY_NAME(Group_GoOutTrophy)
FOUND_BY_NAME(RandomEventPanel)
FOUND_BY_NAME(Group_GoOutRandomEvent)

using ExtendMethods::_ToLanguage;

// The sign is plain text before the number, so steps has to come without its own: "-" and 3 give
// "-3".
void Group_GoOutStep::InitData(const char* sign, std::string_view languageKey, int32_t steps) {
    KKTxt_Steps->SetText(sign + std::to_string(steps));
    KKTxt_Des->SetText(Format(_ToLanguage(languageKey), steps));
}

// ---- chests

void Group_GoOutTrophy::Bind() {
    ExtendMethods::SetOnClick(UIBtn_ADGet_Trophy, {this, &Group_GoOutTrophy::OnGetClick});
}

void Group_GoOutTrophy::InitData(Ref<Pop_ActivityEvent> pop) {
    pop_ActivityEvent = pop;
    isGet = false;
    // Relies on the chest kinds following EventBox1 in the order of boxes: EventBox1 gives 0 and
    // shows the first. A kind before it wraps round to a huge number and shows none.
    const size_t size = size_t(pop->openData.activityEnum) - size_t(ActivityEnum::EventBox1);
    for (size_t i = 0; i < boxes.size(); i++) boxes[i]->SetActive(i == size);
    RowsOf<GoodsTemplete> cells{Goods_Templete, Tran_TrophyReward_Content};
    cells.Clear();
    for (auto& goods : pop->openData.eventBase->cfgEventsItem->Awards) cells.Add().InitData(goods, true);
}

void Group_GoOutTrophy::OnGetClick() {
    // Reads and sets the flag in one go, so a second tap during the exit animation hands over
    // nothing.
    if (std::exchange(isGet, true)) return;
    std::vector<FoundGoods> found;
    auto cells = Tran_TrophyReward_Content->GetAllBelow<GoodsTemplete>();
    auto& awards = pop_ActivityEvent->openData.eventBase->cfgEventsItem->Awards;
    // Cells and awards are paired by index, which holds because InitData adds the cells in the
    // order of the awards. The shorter list ends the loop.
    for (size_t i = 0; i < cells.size() && i < awards.size(); i++)
        found.push_back({cells[i]->GetNode().WorldPosition(), awards[i]});
    pop_ActivityEvent->showAwardFun(found);
    pop_ActivityEvent->PlayAnim("ActivityEvent_Animation_Trophy_Exit");
}

// ---- random events

void Group_GoOutRandomEvent::Bind() {
    for (auto& panel : panels)
        ExtendMethods::SetOnClick(panel->get, {this, &Group_GoOutRandomEvent::OnGetClick});
    ExtendMethods::SetOnClick(UIBtn_ADGet_Accident, {this, &Group_GoOutRandomEvent::OnReviveClick});
}

void Group_GoOutRandomEvent::InitData(Ref<Pop_ActivityEvent> pop) {
    pop_ActivityEvent = pop;
    isAnswered = false;
    auto& events = pop->openData.cfgItem->RandomEvents;
    auto* square = dynamic_cast<ActivityEventRandom*>(pop->openData.eventBase.Get());
    auto found = std::ranges::find(events, square->randomEventId, &RandomEventsItem::ID);
    // All panels go dark before the search. If the event is unknown, or no panel has its kind,
    // none is active, and RandomShowIllusionImg closes the event by itself.
    for (auto& panel : panels) panel->GetNode().SetActive(false);
    if (found == events.end()) return Log::e("未查询到随机事件:" + square->randomEventId);
    eventsItem = &*found;
    kind = FromText<ActivityEnum>(eventsItem->EventType).value_or(ActivityEnum::EventRandom);
    KKTxt_Des->SetText(_ToLanguage(eventsItem->DesID));
    // Going on after an accident is offered only while curVim is above 0.
    UIBtn_ADGet_Accident->GetNode().SetActive(pop->openData.curVim > 0);
    for (auto& panel : panels) {
        if (panel->kind != kind) continue;
        panel->GetNode().SetActive(true);
        FillPanel(*panel);
    }
}

void Group_GoOutRandomEvent::FillPanel(RandomEventPanel& panel) {
    using enum ActivityEnum;
    auto& awards = eventsItem->Awards;
    if (kind == EventAddAction || kind == EventReduceAction)
        panel.number->SetText(
            Format(_ToLanguage(kind == EventAddAction ? "ActivityGame_UI_1015" : "ActivityGame_UI_1016"),
                   eventsItem->Value));
    // The rest needs at least one award, for front() and for the draw.
    if (awards.empty()) return;
    if (kind == EventFans) {
        find = awards.front();
        findPlace = &panel.number->GetNode();
        panel.number->SetText("+" + std::to_string(find.GoodsCount));
    }
    if (kind == EventAward) {
        // Draws one of the awards and keeps it in find, so what the cell shows is what OnGetClick
        // hands over.
        find = *ExtendMethods::_GetRandElement(ListOf<GoodsItem>(awards));
        findPlace = &Goods_Templete->GetNode();
        Goods_Templete->InitData(find, true);
    }
}

Routine Group_GoOutRandomEvent::RandomShowIllusionImg() {
    MAudioMgr::Instance()->PlaySound("SoundEffect_PKRandomPlatform");
    // At 0.2 seconds a picture, 8 of them take 1.6 seconds. Without sprites the count is 0, which
    // also keeps the remainder below from dividing by zero.
    const int32_t count = sprites.empty() ? 0 : Random::Range(8, 16);
    for (int32_t i = 0; i < count; i++) {
        co_await Seconds(0.2f);
        KKImg_Illustration->SetSprite(sprites[size_t(i) % sprites.size()]);
    }
    // The ticking stops at whatever picture the count leads to; the event's own, found by name,
    // then replaces it. Without a match the last one stays.
    for (auto& sprite : sprites)
        if (eventsItem && sprite->name == eventsItem->Illustration) KKImg_Illustration->SetSprite(sprite);
    pop_ActivityEvent->PlayAnim("ActivityEvent_Animation_RandomEvent_Update");
    // Something that it can't show has no button either.
    if (std::ranges::none_of(panels, [](auto& panel) { return panel->GetNode().IsActive(); })) Answer();
}

bool Group_GoOutRandomEvent::Answer() {
    if (std::exchange(isAnswered, true)) return false;
    pop_ActivityEvent->PlayAnim("ActivityEvent_Animation_RandomEvent_Exit");
    return true;
}

// IsPaying is asked before Answer, so a tap that it holds back doesn't use up the only answer.
void Group_GoOutRandomEvent::OnGetClick() {
    using enum ActivityEnum;
    // One who has watched the ad goes on, whatever is tapped before that pays.
    if (AdsPlayMgr::Reward().IsPaying() || !Answer()) return;
    if (kind == EventAward || kind == EventFans)
        pop_ActivityEvent->showAwardFun({{findPlace->WorldPosition(), find}});
    if (kind == EventAddAction) pop_ActivityEvent->onVimChanged(int32_t(eventsItem->Value));
    // Value holds the size of the loss, without a sign: 2 is reported as -2.
    if (kind == EventReduceAction) pop_ActivityEvent->onVimChanged(-int32_t(eventsItem->Value));
    if (kind == EventAccident) pop_ActivityEvent->onAccident(true);
}

// Looks at isAnswered before the ad, so that none starts for an event already settled. The
// callback goes through Answer again, because the event may have been answered since then. Here
// onAccident gets false, while the plain button gives true.
void Group_GoOutRandomEvent::OnReviveClick() {
    if (isAnswered) return;
    AdsPlayMgr::Reward().Play([] {}, "外出原地复活", "", {this, [this] {
                                                              if (Answer())
                                                                  pop_ActivityEvent->onAccident(false);
                                                          }});
}

}  // namespace Game
