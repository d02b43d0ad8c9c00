#pragma once
#include "Scripts/Studio/Staff/StaffStep.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Someone in the list of the staff: what it takes before they can be hired, or how they are doing.
class Group_StaffIntroduction : public GroupBase {
public:
    void InitData(const StudioStaffCfgsItem& staff);
    /// Comes in from the right, once.
    void PlayInAnim();

private:
    void Disabled() override;
    void Refresh();
    void RefreshRest();
    void OnClick();
    std::string TimerName() const;

    /// What is there until they can be hired, and after that.
    Ref<Node> Tran_Lock, Tran_Unlock;
    Ref<KKText> KKTxt_LockName;
    Ref<KKImage> KKImg_LockIcon;
    /// The hidden line, and where its copies go.
    Ref<ConditionTemplete> Sol_Condition;
    Ref<Node> Tran_ConditionContent;

    Ref<Node> Tran_HaveBg, Tran_NotHaveBg;
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name, KKTxt_Des, KKTxt_Duty, KKTxt_Tip;
    Ref<CustomImageText> ImgTxt_AccumulateExp;
    Ref<UIButton> UIBtn_Detail;

    std::string cfgId;
    bool isUnlock = false, isIn = false, isResting = false;
    Engine::Tween slide;

    DESCRIBE(Group_StaffIntroduction, GroupBase, Tran_Lock, Tran_Unlock, KKTxt_LockName, KKImg_LockIcon,
             Sol_Condition, Tran_ConditionContent, Tran_HaveBg, Tran_NotHaveBg, KKImg_Icon, KKTxt_Name,
             KKTxt_Des, KKTxt_Duty, KKTxt_Tip, ImgTxt_AccumulateExp, UIBtn_Detail)
};

/// The staff of the studio, and who could join it.
class Pop_StaffMgr : public PopBase {
public:
    static Ref<Pop_StaffMgr> Open();

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    Routine PlayInAnims();

    Ref<UIButton> UIBtn_Close;
    /// The hidden entry, and where its copies go.
    Ref<Game::Group_StaffIntroduction> Group_StaffIntroduction;
    Ref<Node> Tran_Content;
    std::vector<Ref<Game::Group_StaffIntroduction>> entries;
    bool isIn = false;

    DESCRIBE(Pop_StaffMgr, PopBase, UIBtn_Close, Group_StaffIntroduction, Tran_Content)
};

}  // namespace Game
