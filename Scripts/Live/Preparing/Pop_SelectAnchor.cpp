/*
 * Lists the friends for the next live and hands the chosen ID back when the list closes. The pop
 * keeps the choice in curSelect and gives each cell a copy of it together with OnSelect. The cell
 * works out its own state from the friendship and cooldown records, and OnSelect reads that state
 * to decide what a tap does. A resting friend counts down in a routine of the cell, which calls
 * ShowState again when the time is up. The choice is reported in OnClosed, so a tap merely stores
 * the ID and closes.
 */
#include "Scripts/Live/Preparing/Pop_SelectAnchor.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

namespace Game {
FOUND_BY_NAME(Sol_SelectAnchorInfo)
FOUND_BY_NAME(Pop_SelectAnchor)

using ExtendMethods::_ToLanguage;

void Pop_SelectAnchor::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_SelectAnchor::Close});
    TV_AnchorContent->SetSource(this);
}

void Pop_SelectAnchor::Open(const OpenData& args) {
    PopBase::Open(args);
    // The pointer form of any_cast gives null instead of throwing when the args hold another type;
    // both fields then keep the values they had.
    if (auto* given = std::any_cast<Pop_SelectAnchorOpenArgs>(&args)) {
        curSelect = given->curSelectAnchorId;
        closeCallBack = given->closeCallBack;
    }
    cfgs = GameDataMgr::FriendCfgs->GetListCopy();
}

void Pop_SelectAnchor::OnClosed() {
    PopBase::OnClosed();
    closeCallBack(curSelect);
}

void Pop_SelectAnchor::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_SelectAnchorInfo&>(cell).InitData(*cfgs.at(size_t(cell.Index())), curSelect,
                                                       {this, &Pop_SelectAnchor::OnSelect});
}

void Pop_SelectAnchor::OnSelect(Sol_SelectAnchorInfo& cell) {
    using enum Sol_SelectAnchorInfo::DisplayState;
    // A tap on a resting friend offers to end the rest and leaves the pop open; a locked one does
    // nothing. CurSelect and CanSelect both go on, so tapping the present choice just closes with
    // the same ID.
    if (cell._displayState == WaitCD) return cell.Btn_ClearCd();
    if (cell._displayState == Missing) return;
    curSelect = cell.cfg->ID;
    Close();
}

// ---- a friend

DESCRIBED(Sol_SelectAnchorInfo, TableViewCell, KKTxt_Name, _BtnSelectText, _CdText, _BtnSelectImg,
          ImgTxt_Specialty, ImgTxt_Affect, _NotMeet, _NotMeet2, selectBtn, clearCdBtn, lockBtns, _DisplayTool,
          changeCharacterSkinCtr)

void Sol_SelectAnchorInfo::InitData(const FriendCfgsItem& row, const std::string& chosen,
                                    Delegate<Sol_SelectAnchorInfo&> onSelected) {
    cfg = &row;
    curSelect = chosen;
    onSelect = std::move(onSelected);
    ExtendMethods::SetOnClick(selectBtn, {this, &Sol_SelectAnchorInfo::Btn_SelectClick});
    ExtendMethods::SetOnClick(clearCdBtn, {this, &Sol_SelectAnchorInfo::Btn_ClearCd});
    for (auto& lock : lockBtns) ExtendMethods::SetOnClick(lock, {this, &Sol_SelectAnchorInfo::Btn_LockGo});
    RefreshUI();
}

void Sol_SelectAnchorInfo::RefreshUI() {
    const std::string kind = LiveGameCfgs::ConvertToString(cfg->AffectType);
    KKTxt_Name->SetText(GameDataMgr::RoleCfgs->GetName(cfg->RoleID));
    ImgTxt_Specialty->SetText(Format(_ToLanguage("擅长:<Color=#4FB4F5>{0}</color>类游戏"), kind));
    ImgTxt_Affect->SetText(Format(_ToLanguage("{0}类游戏直播时长 -{1}%"), kind, cfg->AffectValue));
    DressHead();
    ShowState();
}

void Sol_SelectAnchorInfo::ShowState() {
    // The values are child positions in _DisplayTool, so this order must match the order of its
    // children.
    enum Child { Friend, Resting, Stranger, StillTalking };
    // The countdown of an earlier state has to end first, or it would go on writing _CdText and
    // calling ShowState beside the new one.
    rest.Stop();
    _displayState = DisplayState::Missing;
    auto& friends = *GameDataMgr::_FriendUserData;
    switch (friends.GetFriendState(cfg->ID)) {
        case FriendState::AlreadyPass:
            if (GameDataMgr::_LivePlatformUserData->GetFriendRemainCD(cfg->ID) > 0) {
                _displayState = DisplayState::WaitCD;
                _DisplayTool->Display(Resting);
                rest = StartRoutine(Rest());
            } else {
                _DisplayTool->Display(Friend);
                ShowChoice();
            }
            break;
        case FriendState::Chat: {
            auto* record = friends.GetFriendUserDataByID(cfg->ID);
            _DisplayTool->Display(StillTalking);
            // With 5 talks in ChatList and NowChatIndex at 2, the text asks for 3 more; without a
            // record it asks for all 5.
            _NotMeet2->SetText(Format(_ToLanguage("<sprite=Lock_icon/>还需{0}次聊天可连麦"),
                                      int64_t(cfg->ChatList.size()) - (record ? record->NowChatIndex : 0)));
            break;
        }
        default:
            _DisplayTool->Display(Stranger);
            _NotMeet->SetText(_ToLanguage("<sprite=Lock_icon/>还未添加好友"));
    }
}

void Sol_SelectAnchorInfo::ShowChoice() {
    const bool isChosen = cfg->ID == curSelect;
    _displayState = isChosen ? DisplayState::CurSelect : DisplayState::CanSelect;
    const Color color = ExtendMethods::_ToColor(isChosen ? "#8E8E8E" : "#FFFFFF");
    _BtnSelectText->SetText(_ToLanguage(isChosen ? "当前选择" : "选择"));
    _BtnSelectImg->SetColor(color);
    _BtnSelectText->SetColor(Color{});
}

void Sol_SelectAnchorInfo::DressHead() {
    // Stores the new row and compares the old one in a single step, so a cell refreshed for the
    // same friend does not equip the costume again.
    if (std::exchange(dressed, cfg) == cfg) return;
    changeCharacterSkinCtr->Equip(GameDataMgr::RoleCfgs->GetCostumeID(cfg->RoleID));
    if (auto* noWings = GameDataMgr::CostumeCfgs->GetNoWingData()) changeCharacterSkinCtr->Equip(noWings->ID);
}

Routine Sol_SelectAnchorInfo::Rest() {
    for (;;) {
        const int64_t left = GameDataMgr::_LivePlatformUserData->GetFriendRemainCD(cfg->ID);
        if (left <= 0) co_return ShowState();
        _CdText->SetText(Tools::FormatTime1(int32_t(left)));
        co_await Seconds(1);
    }
}

void Sol_SelectAnchorInfo::Btn_ClearCd() {
    // The rest may have run out since the last tick, which comes once a second; then the cell is
    // only redrawn and no ad is played.
    if (GameDataMgr::_LivePlatformUserData->GetFriendRemainCD(cfg->ID) <= 0) return ShowState();
    // The reward captures the ID by value rather than the cell, so it goes to the friend who was
    // tapped even if the cell has been given another row meanwhile.
    AdsPlayMgr::Reward().Play([id = cfg->ID] { GameDataMgr::_LivePlatformUserData->SetFriendCD(id, 0); },
                              "清除直播好友CD", "", {this, &Sol_SelectAnchorInfo::ShowState});
}

void Sol_SelectAnchorInfo::Btn_LockGo() {
    PopMgr::Instance()->CloseAll();
    Ways::OpenFriends();
}

}  // namespace Game
