#pragma once
#include "Scripts/Tables/RuleFields.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct ProficiencyCfgsItem;

struct Pop_ProficiencyUpStageOpenArgs {
    std::string gameId;
    Delegate<> onClose;
};

/// Being at home in a game comes to stages now and then that must be paid for. Behind one, the goods for it
/// help again.
class Pop_ProficiencyUpStage : public PopBase {
public:
    static Ref<Pop_ProficiencyUpStage> Open();

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& args) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void OnUIBtn_UpStageClick();
    /// Reads what the stage costs.
    void SetData();

    Ref<UIButton> UIBtn_Close, UIBtn_UpStage;
    Ref<PropertyChangeTemplete> ChangeInfo_Templete;
    /// The hidden one that all are copied from, and what they stand in.
    Ref<GoodsTemplete> Goods_Templete;
    Ref<Node> Tran_ConsumeContent;

    std::string gameId;
    Delegate<> onClose;
    std::vector<DefaultGoods> consums;
    std::vector<Ref<GoodsTemplete>> goods;

    DESCRIBE(Pop_ProficiencyUpStage, PopBase, UIBtn_Close, UIBtn_UpStage, ChangeInfo_Templete, Goods_Templete,
             Tran_ConsumeContent)
};

}  // namespace Game
