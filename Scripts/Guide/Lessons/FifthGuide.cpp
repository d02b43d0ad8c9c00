/*
 * Starts when the phone shelf is added to the room, then goes from its parcel to the store and up
 * to buying a mobile game. Tabs of the store that already show are passed over, and the lesson
 * ends early if the game's page does not open.
 */
#include "Scripts/Guide/Lessons/FifthGuide.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Guide/GuideManager.h"
#include "Scripts/Missions/Pop_DeliveryOpenBox.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"

namespace Game {
FOUND_BY_NAME(FifthGuide)

constexpr const char *PhoneShelf = "LiveRoom_PhoneCabinet_01", *FirstMobileGame = "Mobile_Game_1001";

void FifthGuide::Enabled() {
    GuideScript::Enabled();
    MEventCentre::AddListener(this, MEventType::OnAddDecoratSuc, &FifthGuide::OnAddDecoratSuc);
}

void FifthGuide::Disabled() {
    GuideScript::Disabled();
    MEventCentre::RemoveListener(this);
}

void FifthGuide::OnAddDecoratSuc(const OnAddDecoratSucArgs& args) {
    // All additions to the room raise this event, so the id has to be compared.
    if (args.ID == PhoneShelf) GuideManager::Instance()->StartGuide(_GuideGroupType());
}

Routine FifthGuide::OnStartGuide_Loop() {
    // The parcel comes in and opens.
    {
        const Spectacle parcel;
        co_await Seconds(3);
    }
    co_await IClick(InPop<&Pop_DeliveryOpenBox::UIBtn_Use>, "cguide_1401");
    co_await Seconds(0.3f);
    co_await IShowCharacterIfNeed("cguide_1402");
    co_await IFindGame();
    auto detail = PopMgr::Instance()->FindActive<Pop_StoreGameDetail>();
    if (!detail || !detail->UIBtn_Buy->IsRunning()) co_return SetNext();
    // Asked before the click: after paying, the same question could get another answer, and the
    // wrong talk would follow.
    const bool canPay = detail->CheckConsum(true);
    co_await IWaitUntilClickButton(detail->UIBtn_Buy, "cguide_1407");
    co_await IShowCharacterIfNeed(canPay ? "cguide_1408" : "cguide_1409");
    SetNext();
}

Routine FifthGuide::IFindGame() {
    auto store = PopMgr::Instance()->FindActive<Pop_LiveStore>();
    // The player may still have the store open from buying the shelf; then it is used as it
    // stands.
    if (!store) {
        store = Pop_LiveStore::Open();
        co_await Seconds(0.3f);
    }
    if (store && Pop_LiveStore::showTag != Pop_LiveStore::Games)
        co_await IWaitUntilClickToggle(store->Tog_2nd, "cguide_1403");
    co_await IShowCharacterIfNeed("cguide_1404");
    if (store && Group_StoreGame::currentType != ELiveGameType::Mobile)
        co_await IWaitUntilClickToggle(store->GameTab()->Tog_Game2nd, "cguide_1405");
    // Brings the game's cell into the list before the search below asks for it.
    if (store) store->GameTab()->JumpTable(FirstMobileGame);
    // Captures nothing, so that it converts to the plain function pointer IClick takes. It fetches
    // the store anew at each call and gives null until the cell is there.
    auto onShelf = []() -> Ref<UIButton> {
        auto shop = PopMgr::Instance()->FindActive<Pop_LiveStore>();
        auto game = shop ? shop->GameTab()->GetCellItemTransform(FirstMobileGame) : nullptr;
        return game ? game->GetBelow<UIButton>() : nullptr;
    };
    co_await IClick(onShelf, "cguide_1406");
    co_await Seconds(0.1f);
}

}  // namespace Game
