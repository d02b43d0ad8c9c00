#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct FriendCfgsItem;

struct Pop_SelectAnchorOpenArgs {
    /// The friend chosen so far; empty for none.
    std::string curSelectAnchorId;
    /// Is told the choice when the pop closes.
    Delegate<const std::string&> closeCallBack;
};

/// A friend who could come along.
class Sol_SelectAnchorInfo : public Engine::TableViewCell {
public:
    enum class DisplayState { CurSelect, CanSelect, WaitCD, Missing };

    void InitData(const FriendCfgsItem& row, const std::string& chosen,
                  Delegate<Sol_SelectAnchorInfo&> onSelected);
    void RefreshUI();
    void Btn_SelectClick() { onSelect(*this); }
    void Btn_ClearCd();
    void Btn_LockGo();

    const FriendCfgsItem* cfg = nullptr;
    DisplayState _displayState = DisplayState::Missing;

private:
    void ShowState();
    void ShowChoice();
    void DressHead();
    Routine Rest();

    Ref<KKText> KKTxt_Name, _BtnSelectText, _CdText;
    Ref<KKImage> _BtnSelectImg;
    Ref<CustomImageText> ImgTxt_Specialty, ImgTxt_Affect, _NotMeet, _NotMeet2;
    Ref<UIButton> selectBtn, clearCdBtn;
    std::vector<Ref<UIButton>> lockBtns;
    /// Friend, resting friend, nobody yet, a friendship with talks to come.
    Ref<DisplayChildSwitchTool> _DisplayTool;
    Ref<ChangeCharacterSkinCtr> changeCharacterSkinCtr;

    std::string curSelect;
    Delegate<Sol_SelectAnchorInfo&> onSelect;
    /// Whose clothes the head wears.
    const FriendCfgsItem* dressed = nullptr;
    RoutineHandle rest;

    DESCRIBE_LATER(Sol_SelectAnchorInfo, TableViewCell)
};

/// Lets the player choose the friend who comes along to the next live.
class Pop_SelectAnchor : public PopBase, public Engine::TableViewSource {
public:
    int numberOfCellsInTableView(Engine::TableView&) override { return int(cfgs.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& args) override;
    void RefreshUI(const OpenData&) override { TV_AnchorContent->Reload(); }
    void OnClosed() override;
    void OnSelect(Sol_SelectAnchorInfo& cell);

    Ref<UIButton> UIBtn_Close;
    Ref<Engine::TableView> TV_AnchorContent;
    std::string curSelect;
    std::vector<const FriendCfgsItem*> cfgs;
    Delegate<const std::string&> closeCallBack;

    DESCRIBE(Pop_SelectAnchor, PopBase, UIBtn_Close, TV_AnchorContent)
};

}  // namespace Game
