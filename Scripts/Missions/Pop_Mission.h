#pragma once
#include "Scripts/Missions/GoalCell.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/UITab.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct OnAchievementProgressUpdateArgs;
struct OnDailyMissionResetArgs;
struct OnMissionProgressUpdateArgs;
struct RandomEventCfgsItem;

/// A page of the missions, filled whenever it comes into sight.
class MissionPage : public GroupBase {
public:
    virtual void RefreshUI() = 0;
    DESCRIBE(MissionPage, GroupBase)
};

/// Goals in a list, with one that counts the others above it.
class GoalList : public MissionPage, public Engine::TableViewSource {
public:
    void RefreshUI() override;
    int numberOfCellsInTableView(Engine::TableView&) override { return int(ids.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

protected:
    void Disabled() override;
    /// The goal above the list, "" for none, and those in it.
    virtual std::string AllGoal() const = 0;
    virtual std::vector<std::string> Goals() const = 0;
    virtual void Fill(GoalCell& cell, const std::string& id) = 0;

private:
    Ref<Engine::TableView> table;
    Ref<GoalCell> allCell;
    std::vector<std::string> ids;

    DESCRIBE(GoalList, MissionPage, table, allCell)
};

/// Today's missions.
class Group_Mission : public GoalList {
    void Enabled() override;
    void OnProgress(const OnMissionProgressUpdateArgs&) { RefreshUI(); }
    void OnNewDay(const OnDailyMissionResetArgs&) { RefreshUI(); }
    std::string AllGoal() const override;
    std::vector<std::string> Goals() const override;
    void Fill(GoalCell& cell, const std::string& id) override;
    DESCRIBE(Group_Mission, GoalList)
};

class Sol_MissionCell : public GoalCell {
public:
    void InitData(const std::string& missionId);

private:
    bool Claim() override;
    /// Leads the player to where it is done.
    void OnOther() override;
    DESCRIBE(Sol_MissionCell, GoalCell)
};

/// The achievements.
class Group_Achievement : public GoalList {
    void Enabled() override;
    void OnProgress(const OnAchievementProgressUpdateArgs&) { RefreshUI(); }
    std::string AllGoal() const override;
    std::vector<std::string> Goals() const override;
    void Fill(GoalCell& cell, const std::string& id) override;
    DESCRIBE(Group_Achievement, GoalList)
};

class Sol_AchievementCell : public GoalCell {
public:
    void InitData(const std::string& achievementId);

private:
    bool Claim() override;
    /// Reveals a secret one, for an ad.
    void OnOther() override;
    DESCRIBE(Sol_AchievementCell, GoalCell)
};

/// The special task that a visitor has brought, while it runs and until it is paid.
class Group_SpecialMission : public MissionPage {
public:
    void RefreshUI() override;

private:
    void Created() override;
    void RefreshAwardUI();
    /// Follows the clock.
    Routine RefreshProgressUI(const RandomEventCfgsItem* event);
    void OnUIBtn_GetSpecialMissionClick();

    Ref<Node> Tran_NoSpecialMission, Tran_SpecialMission;
    Ref<KKText> KKTxt_SpecialMissionName, KKTxt_SpecialMissionDes, KKTxt_SpecialProgress;
    Ref<GoodsItemsGroup> Tran_SpecialAwardContent;
    Ref<Engine::Slider> Sld_Templete;
    Ref<Node> UIBtn_InMission;
    Ref<UIButton> UIBtn_GetSpecialMission;

    DESCRIBE(Group_SpecialMission, MissionPage, Tran_NoSpecialMission, Tran_SpecialMission,
             KKTxt_SpecialMissionName, KKTxt_SpecialMissionDes, KKTxt_SpecialProgress,
             Tran_SpecialAwardContent, Sld_Templete, UIBtn_InMission, UIBtn_GetSpecialMission)
};

/// All that pays: today's missions, the achievements and the special task. It opens with today.
class Pop_Mission : public PopBase {
public:
    static void Open();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void OnTab();
    void RefreshGroupUI(size_t page);

    Ref<UIButton> UIBtn_Close;
    /// In the same order.
    std::vector<Ref<UITab>> tabs;
    std::vector<Ref<MissionPage>> pages;
    size_t showTag = 0;

    DESCRIBE(Pop_Mission, PopBase, UIBtn_Close, tabs, pages)
};

}  // namespace Game
