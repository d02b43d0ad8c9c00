/*
 * Runs the mission window, where tabs and pages share one index and a single page is active at a
 * time. Opening goes back to the first page, and a tab change activates and refills the chosen
 * one. GoalList is the common base for pages that list goals: subclasses name the goals and fill
 * the cells, and it feeds the table.
 */
#include "Scripts/Missions/Pop_Mission.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(MissionPage)
FOUND_BY_NAME(GoalList)
FOUND_BY_NAME(Group_Mission)
FOUND_BY_NAME(Sol_MissionCell)
FOUND_BY_NAME(Group_Achievement)
FOUND_BY_NAME(Sol_AchievementCell)
FOUND_BY_NAME(Group_SpecialMission)
FOUND_BY_NAME(Pop_Mission)

void Pop_Mission::Open() {
    PopMgr::Instance()->Open<Pop_Mission>();
}

void Pop_Mission::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Mission::Close});
    for (auto& tab : tabs) ExtendMethods::SetOnValueChanged(tab, {this, &Pop_Mission::OnTab});
}

void Pop_Mission::Open(const OpenData& data) {
    PopBase::Open(data);
    showTag = 0;
    // OnClosed undoes this with RecoverTopGroupOrder, so the two calls must stay paired.
    if (auto window = Window_Main::Get()) window->ChangeTopGroupOrder();
}

void Pop_Mission::RefreshUI(const OpenData&) {
    tabs[showTag]->SetOn(true);
    RefreshGroupUI(showTag);
}

void Pop_Mission::OnTab() {
    for (size_t i = 0; i < tabs.size(); i++)
        if (tabs[i]->IsOn() && i != showTag) RefreshGroupUI(i);
}

void Pop_Mission::RefreshGroupUI(size_t page) {
    // Every page change passes through here, which keeps showTag equal to the active page.
    showTag = page;
    for (size_t i = 0; i < pages.size(); i++) pages[i]->GetNode().SetActive(i == page);
    pages[page]->RefreshUI();
}

void Pop_Mission::OnClosed() {
    PopBase::OnClosed();
    if (auto window = Window_Main::Get()) window->RecoverTopGroupOrder();
}

// ---- goals in a list

void GoalList::RefreshUI() {
    // The ids are replaced before the table reloads, since it takes both its row count and its
    // cells from them.
    ids = Goals();
    std::string all = AllGoal();
    allCell->GetNode().SetActive(!all.empty());
    if (!all.empty()) Fill(*allCell, all);
    table->SetSource(this);
    table->Reload();
}

void GoalList::Disabled() {
    MEventCentre::RemoveListener(this);
}

void GoalList::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    Fill(dynamic_cast<GoalCell&>(cell), ids.at(size_t(cell.Index())));
}

}  // namespace Game
