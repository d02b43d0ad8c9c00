#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Studio/Staff/StaffStep.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"

namespace Game {

/// Who someone of the staff is: portrait, name, job, story.
class Group_BaseStaffInfo : public GroupBase {
public:
    /// `name` is the whole line, with the level.
    void InitData(const StudioStaffCfgsItem& staff, const std::string& name);
    void PlayUpLevelFX();

private:
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name, KKTxt_Duty, KKTxt_Des;
    Ref<Engine::Animator> anim;

    DESCRIBE(Group_BaseStaffInfo, GroupBase, KKImg_Icon, KKTxt_Name, KKTxt_Duty, KKTxt_Des, anim)
};

/// What the next level of someone changes, asks for and costs.
class Group_StaffPropertyAndCond : public GroupBase {
public:
    void InitData(const StaffStep& step);

private:
    // The hidden rows, and where their copies go.
    Ref<PropertyChangeTemplete> Sol_Change;
    Ref<ConditionTemplete> Sol_Condition;
    Ref<GoodsTemplete> Goods_Templete;
    Ref<Node> Tran_ChangeContent, Tran_ConditionContent, Tran_ConsumeContent;
    Ref<KKText> KKTxt_ConditionTitle;
    Ref<Node> KKTxt_ConsumeTitle;
    /// Holds both; there is none when the level asks for nothing but its price.
    Ref<Node> Tran_Asks;

    DESCRIBE(Group_StaffPropertyAndCond, GroupBase, Sol_Change, Sol_Condition, Goods_Templete,
             Tran_ChangeContent, Tran_ConditionContent, Tran_ConsumeContent, KKTxt_ConditionTitle,
             KKTxt_ConsumeTitle, Tran_Asks)
};

}  // namespace Game
