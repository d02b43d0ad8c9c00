#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/GoOutActivityCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/Controls/UITab.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// The outings, on a page for each number of stars. The page stays chosen from one time to the next.
class Pop_GoOutSelectActivity : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_GoOutSelectActivity> Open();

    // ---- for guides
    /// Opens the page for so many stars, also one that is closed to the player.
    void TogChange(int64_t stars);
    bool IsUnlocked(int64_t stars) const;
    /// Brings the row of that outing into view.
    void JumpTable(const std::string& activityId);
    /// The button that chooses it, or none while it is out of sight.
    Ref<Node> GetCelHandTran(const std::string& activityId) const;
    Ref<Engine::TableView> TV_ActivityContent;

    int numberOfCellsInTableView(Engine::TableView&) override { return int(nowCfgs.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void RefreshTagUI();
    void OnTab(int64_t stars);
    /// How far the vehicle goes.
    static int64_t Mileage();

    Ref<UIButton> UIBtn_Close;
    Ref<CustomImageText> ImgTxt_NowMileage;
    /// From one star on.
    std::vector<Ref<UITab>> tabs;
    std::vector<Ref<Node>> locks;

    static inline int64_t showTag = 1;
    GoOutActivityCfgs::Activities nowCfgs;

    DESCRIBE(Pop_GoOutSelectActivity, PopBase, TV_ActivityContent, UIBtn_Close, ImgTxt_NowMileage, tabs,
             locks)
};

/// An outing: what it costs, how far it is, and what can be found there.
class Sol_GoOutActivityCell : public Engine::TableViewCell, protected AssetUser {
public:
    const GoOutActivityCfgsItem* cfg = nullptr;
    Ref<UIButton> UIBtn_Select;
    Ref<KKText> KKTxt_Power;
    /// Its stamina.
    int64_t needPower = 0;
    bool isUnlock = false;
    /// This time it takes none.
    void GiveAway();

    void InitData(const GoOutActivityCfgsItem& activity, int64_t mileage);

private:
    void Created() override;
    void OnUIBtn_AwardCheckClick();

    Ref<KKImage> KKImg_ActivityIcon;
    Ref<KKText> KKTxt_ActivityName, KKTxt_Fuel;
    Ref<UIButton> UIBtn_AwardCheck;
    /// Covers the buttons until the outing is open, and says what is missing.
    Ref<Node> Tran_CellLock;
    Ref<CustomImageText> ImgTxt_Condition;

    DESCRIBE(Sol_GoOutActivityCell, TableViewCell, UIBtn_Select, KKTxt_Power, KKImg_ActivityIcon,
             KKTxt_ActivityName, KKTxt_Fuel, UIBtn_AwardCheck, Tran_CellLock, ImgTxt_Condition)
};

}  // namespace Game
