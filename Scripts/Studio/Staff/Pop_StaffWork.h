#pragma once
#include "Scripts/Studio/Staff/StaffDetailGroups.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Sends someone of the staff to work, shift by shift. Opened with their id.
class Pop_StaffWork : public PopBase {
public:
    // ---- for guides
    Ref<UIButton> UIBtn_Work, UIBtn_UpLevel;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void RefreshInfo();
    void RefreshButtons();
    Routine RefreshBtnUI();
    Routine RunTrainCD();
    /// The row of the level that they have; none when the table has forgotten it.
    const StudioStaffLvs* Level() const;

    void OnUIBtn_WorkClick();
    void OnUIBtn_UpLevelClick();
    void Reload() { RefreshUI({}); }

    Ref<UIButton> UIBtn_Close;
    Ref<KKText> KKTxt_Title, KKTxt_UpLevel, KKTxt_Work, KKTxt_Free;
    Ref<Game::Group_BaseStaffInfo> Group_BaseStaffInfo;
    /// The hidden line, and where its copies go.
    Ref<PropertyChangeTemplete> Sol_Change;
    Ref<Node> Tran_ChangeContent;
    Ref<CustomImageText> ImgTxt_Price, ImgTxt_CD;
    Ref<NotEnoughTxt> ImgTxt_NotEnoughTip;
    Ref<Node> Tran_InWork;

    std::string staffId;
    RoutineHandle watch, countdown;

    DESCRIBE(Pop_StaffWork, PopBase, UIBtn_Work, UIBtn_UpLevel, UIBtn_Close, KKTxt_Title, KKTxt_UpLevel,
             KKTxt_Work, KKTxt_Free, Group_BaseStaffInfo, Sol_Change, Tran_ChangeContent, ImgTxt_Price,
             ImgTxt_CD, ImgTxt_NotEnoughTip, Tran_InWork)
};

}  // namespace Game
