/*
 * Connects the store's pops to the hooks through which other screens open them, so that those
 * screens need not include the store. JoinLive() fills the function slots of Neighbours and Ways;
 * each opens its pop and then hands over the data, if a pop came back.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Store/Pop_AutoLiveGameDetail.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_LiveStoreBuyEquip.h"
#include "Scripts/Store/Pop_StoreDress.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

void JoinLive() {
    Neighbours::OpenGameDetail = [](const Pop_StoreGameDetailOpenArgs& args) {
        if (auto pop = Pop_StoreGameDetail::Open()) pop->SetData(args);
    };
    Neighbours::OpenAutoLiveGameDetail = [](const Pop_StoreGameDetailOpenArgs& args) {
        if (auto pop = Pop_AutoLiveGameDetail::Open()) pop->SetData(args);
    };
    Neighbours::OpenGameStore = [](ELiveGameType type) {
        // Tag and type are static and are set before Open(), so they are in place when the store
        // is first drawn.
        Pop_LiveStore::showTag = Pop_LiveStore::Games;
        Group_StoreGame::currentType = type;
        Pop_LiveStore::Open();
    };
    Neighbours::OpenEquipStore = [] {
        Pop_LiveStore::showTag = Pop_LiveStore::Equipment;
        Pop_LiveStore::Open();
    };
    Ways::OpenWardrobe = [](Delegate<> onClose) {
        if (auto pop = Pop_StoreDress::Open()) pop->SetOnCloseCallBack(std::move(onClose));
    };
    Ways::OpenBuyEquip = [](const std::string& equipId) {
        auto pop = Pop_LiveStoreBuyEquip::Open();
        if (!pop) return;
        pop->SetData({equipId});
        auto& fillUp = pop->UIBtn_ADFillCoin;
        // The hand points at the ad button only if it can be seen and pressed, and otherwise at
        // the buy button.
        bool canFillUp = fillUp->GetNode().IsActiveInTree() && fillUp->IsInteractable();
        Neighbours::ShowWeekHand(&(canFillUp ? fillUp : pop->UIBtn_Buy)->GetNode());
    };
}

// Initialising this constant is what registers the step, during static initialisation; its value
// is not read here.
const bool joined = StartRoad::Join("Store.Init", JoinLive);

}  // namespace
}  // namespace Game
