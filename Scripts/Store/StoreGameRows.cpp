#include "Scripts/Store/StoreGameRows.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Store/Pop_LiveStore.h"
#include "Scripts/Store/Pop_StoreDress.h"
#include "Scripts/Store/Pop_StoreGameDetail.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Neighbours.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Sol_StoreGameCondition)
FOUND_BY_NAME(Sol_StoreGamePropertyChange)

namespace {

using ExtendMethods::_ToLanguage;

const Color Met = ExtendMethods::_ToColor("#1FB3A3"), NotMet = ExtendMethods::_ToColor("#D94A78");

bool IsInvited(const std::string& friendId) {
    auto* invitation =
        GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs.GetTargetFriendInviteInfo(friendId);
    return invitation && invitation->isInInvite;
}

bool HasCostume(const std::string& costumeId) {
    return GameDataMgr::_CharacterDressUserData->CheckCostumeIsHave(costumeId);
}

}  // namespace

void Sol_StoreGameCondition::InitData(const ICondition& wanted) {
    // Its own may be handed in again.
    condition = DefaultConditioin(wanted.GetConditionType(), wanted.GetConditionValues());
    type = FromText<EConditionType>(condition->ConditionType);
    ExtendMethods::SetOnClick(UIBtn_GameCondJumpTo,
                              {this, &Sol_StoreGameCondition::OnUIBtn_GameCondJumpToClick});

    bool isMeet = ConditionHelper::IsMeetCondition(*condition);
    std::string text = ConditionHelper::ConvertToString(*condition, true);
    if (type == EConditionType::NeedWithFriend) {
        const std::string who = condition->GetMainConditionValue();
        isMeet = GameDataMgr::_FriendUserData->GetFriendState(who) == FriendState::AlreadyPass;
        if (IsInvited(who)) {
            isMeet = true;
            text += "(" + _ToLanguage("Friend_Button_1005") + ")";
        }
    }
    const Way way = isMeet ? Way::None : WayToMeet();
    if (way == Way::GoThere) text += "<sprite=Forward_Button/>";
    if (way == Way::Dress) text += "<sprite=Wear_Button/>";
    KKImg_Dot->SetColor(isMeet ? Met : NotMet);
    ImgTxt_Des->SetText(text, isMeet ? Met : NotMet);
    UIBtn_GameCondJumpTo->GetNode().SetActive(way != Way::None);
}

std::string Sol_StoreGameCondition::Costume() const {
    if (type == EConditionType::NeedDress) return condition->GetMainConditionValue();
    if (type != EConditionType::NeedDressBySex) return "";
    // Hers stands first.
    const size_t place = GameDataMgr::_CharacterUserData->Sex == ESex::Male ? 1 : 0;
    const auto& costumes = condition->ConditionValue;
    return place < costumes.size() ? costumes[place] : "";
}

Sol_StoreGameCondition::Way Sol_StoreGameCondition::WayToMeet() const {
    if (!type) return Way::None;
    switch (*type) {
        case EConditionType::NeedDress:
        case EConditionType::NeedDressBySex:
            return HasCostume(Costume()) ? Way::Dress : Way::GoThere;
        case EConditionType::NeedBuyLiveRoomEquip:
            return Way::GoThere;
        case EConditionType::NeedCharacterPropLevel:
            return Ways::OpenCharacterSkill ? Way::GoThere : Way::None;
        case EConditionType::NeedWithFriend:
            return Ways::OpenFriends ? Way::GoThere : Way::None;
        default:
            return Way::None;
    }
}

void Sol_StoreGameCondition::OnUIBtn_GameCondJumpToClick() {
    const std::string value = condition->GetMainConditionValue();
    switch (*type) {
        case EConditionType::NeedDressBySex:
            if (condition->ConditionValue.size() < 2)
                return Log::e("数据配置错误NeedDressBySex类型的条件至少需要配置两个参数");
            [[fallthrough]];
        case EConditionType::NeedDress:
            return JumpToDress(Costume());
        case EConditionType::NeedBuyLiveRoomEquip:
            return JumpToEquip(value);
        case EConditionType::NeedCharacterPropLevel:
            PopMgr::Instance()->CloseAll();
            if (auto property = FromText<ECharacterProperty>(value)) Ways::OpenCharacterSkill(*property);
            return;
        case EConditionType::NeedWithFriend:
            PopMgr::Instance()->CloseAll();
            return Ways::OpenFriends();
        default:
            return;
    }
}

void Sol_StoreGameCondition::JumpToEquip(const std::string& equipId) {
    // Closing the pop ends this row.
    const std::string id = equipId;
    PopMgr::Instance()->CloseAndRecycle<Pop_StoreGameDetail>();
    Pop_LiveStore::showTag = Pop_LiveStore::Equipment;
    if (auto store = Pop_LiveStore::Open()) store->EquipmentTab()->JumpTable(id);
}

void Sol_StoreGameCondition::JumpToDress(const std::string& costumeId) {
    auto* row = GameDataMgr::CostumeCfgs->GetDataById(costumeId);
    if (!row) return;
    if (HasCostume(costumeId)) {
        GameDataMgr::_CharacterDressUserData->DressCostume(costumeId);
        UIMgr::ShowMessageCenter(Format(_ToLanguage("已穿戴 {0}"), _ToLanguage(row->NameID)));
        return InitData(*condition);
    }
    auto pop =
        PopMgr::Instance()->Open<Pop_StoreDress>(Pop_StoreDressOpenArgs{Group_StoreDress::TagOf(*row)});
    if (!pop) return;
    pop->FocusTo(costumeId)->SetOnCloseCallBack({this, [this] { InitData(*condition); }});
    Neighbours::ShowWeekHand(&pop->DressGroup()->UIBtn_BuyOrDress->GetNode());
}

void Sol_StoreGamePropertyChange::InitData(const LiveGameVerChangeInfo& info) {
    Tran_Dot->SetActive(true);
    ImgTxt_CurBuff->SetText(_ToLanguage(info.title) + " <color=#1FB3A3>" +
                            _ToLanguage(info.pre.empty() ? info.last : info.pre) + "</color>");
}

}  // namespace Game
