/*
 * Two lessons show that a wait can be cut short with an ad, one for a game's download and one for
 * a parcel. An event stores the id of the last purchase, the start check asks whether it is still
 * on its way and its ad button usable, and the script then points at that button until the wait is
 * over. The mark set after this step keeps a restart from repeating it.
 */
#include "Scripts/Guide/Lessons/AdGuides.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Store/Pop_StatsIncrease.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"

namespace Game {
FOUND_BY_NAME(TwelfthGuide)
FOUND_BY_NAME(ThirteenthGuide)

// Without the picture of an ad the caption moves into the middle.
Routine AdGuide::ISkipWait(Ref<UIButton> button, std::string_view row, std::function<bool()> isWaiting) {
    // Both live in the coroutine's frame, so the ad switch and the icon come back when it ends,
    // also when it is stopped halfway.
    const FreeAds gift;
    const Hidden icon(button->GetNode().FindBelow("KKImage"));
    // Captures nothing and takes both by value, so the inner coroutine's frame holds its own
    // copies while it sleeps.
    auto wait = [](Ref<UIButton> target, std::function<bool()> goesOn) -> Routine {
        while (target && goesOn()) co_await NextFrame();
    };
    co_await IWaitUntilDone(&button->GetNode(), row, 0, false, wait(button, std::move(isWaiting)));
}

// ---- a download

void TwelfthGuide::Enabled() {
    AdGuide::Enabled();
    MEventCentre::AddListener(this, MEventType::OnPurchaseGameLvUp, &TwelfthGuide::OnPurchaseGameLvUp);
}

void TwelfthGuide::Disabled() {
    AdGuide::Disabled();
    MEventCentre::RemoveListener(this);
}

bool TwelfthGuide::IsDownloading() const {
    return GameDataMgr::_LiveGameUserData->GetGameStatus(gameId) == EStoreGameStatus::AreadyBuyNotHave;
}

bool TwelfthGuide::CheckNeedStartGuide() {
    // The stored id may come from an improvement as well; asking for level 1 keeps those out.
    return !gameId.empty() && GameDataMgr::_LiveGameUserData->GetGameLevel(gameId) == 1 && IsDownloading() &&
           IsUsable(InPop<&Pop_StoreGameDetail::UIBtn_ADDown>());
}

Routine TwelfthGuide::OnStartGuide_Loop() {
    if (Mark().empty()) {
        if (auto button = InPop<&Pop_StoreGameDetail::UIBtn_ADDown>(); IsUsable(button)) {
            co_await IShowCharacterIfNeed("cguide_2101");
            const std::function<bool()> isWaiting = [this] { return IsDownloading(); };
            // The button was checked before the talk and may have gone during it, so it is tested
            // again.
            if (button) co_await ISkipWait(button, "cguide_2102", isWaiting);
            Remember("cguide_2102");
        }
        co_await IShowCharacterIfNeed("cguide_2103");
    }
    // Stands outside the check of the mark, so that a run resumed after the step gets here too.
    Neighbours::OnLevel(21);
    SetNext();
}

// ---- a parcel

void ThirteenthGuide::Enabled() {
    AdGuide::Enabled();
    MEventCentre::AddListener(this, MEventType::OnAddDecoratSuc, &ThirteenthGuide::OnAddDecoratSuc);
}

void ThirteenthGuide::Disabled() {
    AdGuide::Disabled();
    MEventCentre::RemoveListener(this);
}

bool ThirteenthGuide::IsOnItsWay() const {
    return GameDataMgr::_LiveRoomEquipUserData->GetEquipStatus(decId) ==
           EStoreRoomEquipStatus::AreadyBuyNotHave;
}

bool ThirteenthGuide::CheckNeedStartGuide() {
    return !decId.empty() && IsOnItsWay() && IsUsable(InPop<&Pop_LiveStoreBuyEquip::UIBtn_AD>());
}

Routine ThirteenthGuide::OnStartGuide_Loop() {
    // With a mark set, the closing talk and the parcel are passed over as well.
    if (!Mark().empty()) co_return SetNext();
    // The room's new scores count up over the purchase, and go by themselves.
    auto isCounted = [] { return !PopMgr::Instance()->FindActive<Pop_StatsIncrease>(); };
    {
        // The block ends the bright view once the scores are gone; without it nothing would be
        // darkened for the rest of the lesson.
        const Spectacle scores;
        co_await Until(isCounted);
    }
    if (auto button = InPop<&Pop_LiveStoreBuyEquip::UIBtn_AD>(); IsUsable(button)) {
        co_await IShowCharacterIfNeed("cguide_2201");
        const std::function<bool()> isWaiting = [this] { return IsOnItsWay(); };
        if (button) co_await ISkipWait(button, "cguide_2202", isWaiting);
        Remember("cguide_2202");
    }
    co_await IShowCharacterIfNeed("cguide_2203");
    if (PopMgr::Instance()->FindActive<Pop_DeliveryOpenBox>()) co_await IOpenParcel();
    SetNext();
}

Routine ThirteenthGuide::IOpenParcel() {
    auto isOpen = [] {
        auto parcel = PopMgr::Instance()->FindActive<Pop_DeliveryOpenBox>();
        // A parcel that has closed counts as open, otherwise this wait would never end.
        return !parcel || parcel->Tran_DeliveryPrefab->Get<Engine::Animator>()->Progress() >= 1;
    };
    {
        const Spectacle unpacking;
        co_await Until(isOpen);
    }
    co_await IClick(InPop<&Pop_DeliveryOpenBox::UIBtn_Use>, "cguide_2204");
}

}  // namespace Game
