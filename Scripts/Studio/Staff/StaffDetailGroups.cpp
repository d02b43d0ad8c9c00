/*
 * Fills the panels that tell who someone of the staff is and what their next step changes, asks
 * for and costs. The second panel draws everything from a ready StaffStep and makes no decision
 * about the step itself.
 */
#include "Scripts/Studio/Staff/StaffDetailGroups.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Cells/RowsOf.h"

namespace Game {
FOUND_BY_NAME(Group_BaseStaffInfo)
FOUND_BY_NAME(Group_StaffPropertyAndCond)

using ExtendMethods::_ToLanguage;

void Group_BaseStaffInfo::InitData(const StudioStaffCfgsItem& staff, const std::string& name) {
    auto& roles = *GameDataMgr::RoleCfgs;
    KKImg_Icon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::charactericon, roles.GetIcon(staff.RoleID)));
    KKTxt_Name->SetText(name);
    KKTxt_Duty->SetText(Format(_ToLanguage("StaffWork_UI_1002"), staff.ConvertJobDutyToString()));
    KKTxt_Des->SetText(roles.GetDes(staff.RoleID));
}

void Group_BaseStaffInfo::PlayUpLevelFX() {
    anim->Play("StarLevelUP_Animation", 0.f);
}

void Group_StaffPropertyAndCond::InitData(const StaffStep& step) {
    // Each list is emptied before it is filled, so a panel shown again after a level up holds the
    // new step's rows alone.
    RowsOf<PropertyChangeTemplete> changes{Sol_Change, Tran_ChangeContent};
    changes.Clear();
    for (auto& line : step.Changes()) changes.Add().InitData(line);

    // A step at the top has neither conditions nor costs, which hides the whole box. With two
    // conditions and no costs, the box and the condition title show, while the title of the costs
    // stays hidden.
    Tran_Asks->SetActive(!step.conditions.empty() || !step.costs.empty());
    KKTxt_ConditionTitle->GetNode().SetActive(!step.conditions.empty());
    // Being hired is asked first, so a first level that also earns a star still gets the title for
    // hiring.
    KKTxt_ConditionTitle->SetText(_ToLanguage(step.IsRecruit() ? "Staff_UI_1006"
                                              : step.IsStage() ? "Staff_UI_1012"
                                                               : "Staff_UI_1007"));
    RowsOf<ConditionTemplete> conditions{Sol_Condition, Tran_ConditionContent};
    conditions.Clear();
    for (auto* condition : step.conditions) conditions.Add().InitData(*condition);

    KKTxt_ConsumeTitle->SetActive(!step.costs.empty());
    RowsOf<GoodsTemplete> costs{Goods_Templete, Tran_ConsumeContent};
    costs.Clear();
    for (auto* cost : step.costs) costs.Add().InitData(*cost, true);
}

}  // namespace Game
