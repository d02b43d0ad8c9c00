/*
 * Sends the player to the store for the camera and has him put it to use. If he owns it already he
 * only equips it; otherwise he buys it and opens the parcel. ClickToStoreBuyPop is the half that
 * both ways share. With the camera in use there is nothing to teach and the guide ends at once.
 * Leaving it starts the third guide.
 */
#include "Scripts/Guide/Lessons/SecondGuide.h"

#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"

namespace Game {
FOUND_BY_NAME(SecondGuide)

constexpr const char* Camera = "LiveRoom_Camera_01";

void SecondGuide::OnLeaveForNextGuide() {
    BeginnerGuide::OnLeaveForNextGuide();
    GuideManager::Instance()->StartGuide(GuideGroupType::ThirdGuide);
}

Routine SecondGuide::OnStartGuide_Loop() {
    auto& equipment = *GameDataMgr::_LiveRoomEquipUserData;
    // Read once, before the store opens, so the branch below goes by what the player owned when
    // the lesson began.
    const bool isBought = equipment.CheckHaveEquip(Camera);
    if (!GuideManager::Instance()->IsGuideComplete(GuideGroupType::FirstGuide) ||
        (isBought && equipment.GetEquipStatus(Camera) == EStoreRoomEquipStatus::InUse))
        co_return SetNext();

    co_await ClickToStoreBuyPop();
    if (isBought) {
        co_await Seconds(1);
        co_await IClick(InPop<&Pop_LiveStoreBuyEquip::UIBtn_UseOrSign>, "cguide_1104");
    } else {
        co_await Seconds(0.3f);
        co_await IClick(InPop<&Pop_LiveStoreBuyEquip::UIBtn_Buy>, "cguide_1103");
        // The parcel comes in and opens.
        {
            // Covers the three seconds and ends with this block, before the next click is asked
            // for.
            const Spectacle parcel;
            co_await Seconds(3);
        }
        co_await IClick(InPop<&Pop_DeliveryOpenBox::UIBtn_Use>, "cguide_1104");
    }
    Neighbours::OnLevel(6);
    co_await IClick(InPop<&Pop_LiveStore::UIBtn_Close>, "cguide_1105");
    SetNext();
}

Routine SecondGuide::ClickToStoreBuyPop() {
    co_await IShowCharacterIfNeed("cguide_1100");
    co_await IClick(OnMain<FBtn_Shop>, "cguide_1101");
    Neighbours::OnMission_Additional_Complete(TapStore);
    Neighbours::OnMission_Additional_Start(TapCamera);
    co_await Seconds(0.3f);

    auto store = PopMgr::Instance()->FindActive<Pop_LiveStore>();
    if (!store) co_return;
    co_await store->EquipmentTab()->IJumpTable(Camera, false);
    // The store may have been closed during the jump, so it is tested again.
    auto row = store ? store->EquipmentTab()->getEquipLayout("Camera") : nullptr;
    // Comes before the hand points at the camera, because the purchase takes each of these goods.
    if (auto* camera = GameDataMgr::LiveRoomEquipCfgs->GetConfig(Camera))
        for (auto& cost : camera->BuyConsums) MakeUpFor(cost.GoodsID, cost.GoodsCount);
    const Ref<Node> cell = row ? row->GetHandTransform(Camera) : nullptr;
    const Ref<UIButton> button = cell ? cell->GetBelow<UIButton>() : nullptr;
    SetHighlight(cell, true, true);
    co_await IWaitUntilClickButton(button, "cguide_1102");
    // The same cell that was lit above, as the reference was kept and not looked up again after
    // the click.
    SetHighlight(cell, false, true);
    Neighbours::OnMission_Additional_Complete(TapCamera);
}

}  // namespace Game
