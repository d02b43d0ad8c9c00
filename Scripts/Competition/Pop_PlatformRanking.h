#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/RuleFields.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct LivePlatformCfgsItem;

/// Something that the battles on a platform can bring.
class Sol_PlatformAwardCell : public Component, AssetUser {
public:
    void InitPKAwardData(const std::string& goodsId);

private:
    Ref<KKImage> KKImg_Icon;
    DESCRIBE(Sol_PlatformAwardCell, Component, KKImg_Icon)
};

/// A platform: its contract, or what it asks for one.
class Sol_Platform : public Engine::TableViewCell, AssetUser {
public:
    void InitData(const LivePlatformCfgsItem& platform, Delegate<> onSigned);

    bool isMeetUnlockCond = false, isMeetSignCond = false;
    Ref<UIButton> UIBtn_Sign;

private:
    void ReadState();
    void RefreshUI();
    void RefreshConditions();
    void RefreshAwards();
    void OnUIBtn_SignClick();

    const LivePlatformCfgsItem* cfg = nullptr;
    bool isSign = false, isCurSign = false;
    /// What is still missing.
    std::vector<const ICondition*> notMeets;
    Delegate<> onSign;

    /// Over the upper and the lower half while the platform is locked.
    Ref<Node> Tran_BaseMask, Tran_AwardMask;
    Ref<Node> Tran_Lock, Tran_CurSign, Tran_OldSign, Tran_Award, Tran_AwardContent;
    Ref<KKImage> KKImg_PlatformIcon, KKImg_ConditionDot;
    Ref<KKText> KKTxt_PlatformName, KKTxt_ConditionTitle, KKTxt_Condition;
    /// The hidden one that all are copied from.
    Ref<Game::Sol_PlatformAwardCell> Sol_PlatformAwardCell;
    Ref<RedDot> redDot;
    std::string red, blue;
    std::vector<Ref<Game::Sol_PlatformAwardCell>> pkAwardCells;

    DESCRIBE_LATER(Sol_Platform, TableViewCell)
};

/// All platforms, the best on top. Here the player signs.
class Pop_PlatformRanking : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_PlatformRanking> Open();

    int numberOfCellsInTableView(Engine::TableView&) override { return int(cfgs.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

    Delegate<> onClose;
    Ref<Engine::TableView> loopListView2;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { loopListView2->Reload(); }
    void OnClosed() override;

    Ref<UIButton> UIBtn_Close;
    std::vector<const LivePlatformCfgsItem*> cfgs;

    DESCRIBE(Pop_PlatformRanking, PopBase, loopListView2, UIBtn_Close)
};

/// Celebrates a new contract. It is opened with Common_StringArgs: the platform.
class Pop_JoinPlatform : public PopBase {
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;

    Ref<KKImage> KKImg_PlatformIcon;
    Ref<KKText> KKTxt_PlatformName;
    Ref<UIButton> UIBtn_Close;
    const LivePlatformCfgsItem* cfg = nullptr;

    DESCRIBE(Pop_JoinPlatform, PopBase, KKImg_PlatformIcon, KKTxt_PlatformName, UIBtn_Close)
};

}  // namespace Game
