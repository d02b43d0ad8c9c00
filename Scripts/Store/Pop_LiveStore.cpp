/*
 * Hosts the three store groups and shows the one that showTag names. RefreshUI sets the tab from
 * showTag and a tap sets showTag from the tab; both then go through RefreshTab. As showTag is
 * static, an opener can set it before Open, and otherwise the last tab returns.
 */
#include "Scripts/Store/Pop_LiveStore.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveStore)
FOUND_BY_NAME(FBtn_Shop)

Ref<Pop_LiveStore> Pop_LiveStore::Open() {
    return OpenData({}, true);
}

Ref<Pop_LiveStore> Pop_LiveStore::OpenData(const Game::OpenData& data, bool isPlayInAnim) {
    return PopMgr::Instance()->Open<Pop_LiveStore>(data, isPlayInAnim);
}

void Pop_LiveStore::Init(const Game::OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_LiveStore::OnUIBtn_CloseClick});
    for (auto& tab : {Tog_1st, Tog_2nd, Tog_3rd})
        ExtendMethods::SetOnValueChanged(tab, {this, &Pop_LiveStore::OnTabChanged});
}

void Pop_LiveStore::Open(const Game::OpenData& data) {
    PopBase::Open(data);
    // Paired with RecoverTopGroupOrder in OnClosed. Both test the window, as Get may find none.
    if (auto window = Window_Main::Get()) window->ChangeTopGroupOrder();
}

void Pop_LiveStore::OnClosed() {
    PopBase::OnClosed();
    if (auto window = Window_Main::Get()) window->RecoverTopGroupOrder();
}

void Pop_LiveStore::RefreshUI(const Game::OpenData&) {
    isSettingTab = true;
    Ref<UITab> tabs[] = {Tog_1st, Tog_2nd, Tog_3rd};
    // showTag is used as an index, so it must stay within 0 to 2, in the order of Tag.
    tabs[showTag]->SetOn(true);
    isSettingTab = false;
    RefreshTab();
}

void Pop_LiveStore::OnTabChanged(bool isOn) {
    if (!isOn || isSettingTab) return;
    Ref<UITab> tabs[] = {Tog_1st, Tog_2nd, Tog_3rd};
    for (int32_t i = Equipment; i <= Costumes; i++)
        if (tabs[i]->IsOn()) showTag = i;
    RefreshTab();
}

void Pop_LiveStore::RefreshTab() {
    Group_StoreEquipment->GetNode().SetActive(showTag == Equipment);
    Group_StoreGame->GetNode().SetActive(showTag == Games);
    Group_StoreDress->GetNode().SetActive(showTag == Costumes);
    auto show = [](auto& group) {
        // InitData sets the table's source and data that RefreshUI relies on, so it goes first.
        // Both run at each change of tab.
        group->InitData();
        group->RefreshUI();
    };
    if (showTag == Equipment) show(Group_StoreEquipment);
    if (showTag == Games) show(Group_StoreGame);
    if (showTag == Costumes) show(Group_StoreDress);
}

void FBtn_Shop::OnClickButton() {
    // Overrides the remembered tab, so this button leads to the equipment each time.
    Pop_LiveStore::showTag = Pop_LiveStore::Equipment;
    Pop_LiveStore::Open();
}

}  // namespace Game
