/*
 * Shows one fan in either of two forms: name, description and effect once unlocked, or question
 * marks and the conditions that bring the fan. SetData stores the fan and draws; each later redraw
 * goes through RefreshUI, which reads the records afresh and picks the form. The buttons play an
 * ad that uncovers hidden conditions, lead to the fan's favourite game, or replay the chat of the
 * unlocking.
 */
#include "Scripts/Friends/Pop_FansInfo.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/ReddotMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Pop_FansInfo)

using ExtendMethods::_ToLanguage;

Ref<Pop_FansInfo> Pop_FansInfo::Open() {
    return PopMgr::Instance()->Open<Pop_FansInfo>();
}

void Pop_FansInfo::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FansInfo::Close});
    ExtendMethods::SetOnClick(UIBtn_AD, {this, &Pop_FansInfo::OnUIBtn_ADClick});
    ExtendMethods::SetOnClick(UIBtn_Live, {this, &Pop_FansInfo::OnUIBtn_LiveClick});
    ExtendMethods::SetOnClick(UIBtn_Review, {this, &Pop_FansInfo::OnUIBtn_ReviewClick});
}

void Pop_FansInfo::SetData(const FansCfgsItem& fan, bool isFromLive) {
    cfgItem = &fan;
    isLiveOpen = isFromLive;
    RefreshUI({});
}

void Pop_FansInfo::RefreshUI(const OpenData&) {
    // The window opens without a fan, and a refresh before SetData has nothing to draw.
    if (!cfgItem) return;
    const bool isHere = GameDataMgr::_FansUserData->IsUnlock(cfgItem->ID);
    auto* game = GameDataMgr::LiveGameCfgs->GetConfig(cfgItem->GameID);
    KKTxt_Game->SetText(Format(_ToLanguage("Fans_UI_1001"), game ? _ToLanguage(game->NameID) : ""));
    KKImg_Icon->SetGrey(!isHere);
    LoadAssetAsync<Engine::Sprite>(ABNames::charactericon, GameDataMgr::RoleCfgs->GetIcon(cfgItem->RoleID),
                                   KKImg_Icon->AwaitSprite());
    Tran_Unlock->SetActive(!isHere);
    // Ways::LeadToGame has to be set for the button to show, because the tap calls it without
    // asking again.
    UIBtn_Live->GetNode().SetActive(!isHere && !isLiveOpen && Ways::LeadToGame);
    UIBtn_Review->GetNode().SetActive(isHere && !cfgItem->UnlockChatID.empty());
    Tran_GetTip->SetActive(!isLiveOpen);
    isHere ? ShowWhoItIs() : ShowWhatBringsThem();
}

void Pop_FansInfo::ShowWhoItIs() {
    auto& roles = *GameDataMgr::RoleCfgs;
    KKTxt_Name->SetText(roles.GetName(cfgItem->RoleID));
    KKTxt_Des->SetText(roles.GetDes(cfgItem->RoleID));
    if (!cfgItem->Affects.empty()) Affect->InitData(cfgItem->Affects.front());
    ReddotMgr::Instance().MarkReddot(RedDotTypes::Setting_FansCollection_Item, false, cfgItem->ID);
}

void Pop_FansInfo::ShowWhatBringsThem() {
    KKTxt_Name->SetText("? ? ?");
    KKTxt_Des->SetText("? ? ? ? ? ");
    Affect->SetText("? ? ?", false);
    // The conditions stay covered only while both hold: the fan is marked with IsGatherHide 1 and
    // no ad has been recorded for it.
    const bool isSecret = cfgItem->IsGatherHide == 1 && !GameDataMgr::_FansUserData->IsLockAd(cfgItem->ID);
    UIBtn_AD->GetNode().SetActive(isSecret);
    auto& conditions = cfgItem->Unlocks;
    auto show = [&](ConditionTemplete& row, size_t place, bool isShown) {
        // No condition hides both rows, one fills the first, two fill both. While secret, the rows
        // still show how many there are, but with question marks for their text.
        row.GetNode().SetActive(isShown);
        if (!isShown) return;
        isSecret ? row.SetText("? ? ?", false) : row.InitData(conditions[place]);
    };
    show(*Condition_1, 0, !conditions.empty());
    show(*Condition_2, 1, conditions.size() == 2);
}

void Pop_FansInfo::OnUIBtn_ADClick() {
    // The reward captures a copy of the fan's ID instead of the window, so it needs neither this
    // pop nor cfgItem when it runs. The redraw afterwards finds the ad recorded and uncovers the
    // conditions.
    AdsPlayMgr::Reward().Play([fan = cfgItem->ID] { GameDataMgr::_FansUserData->SetLockAd(fan); },
                              "广告查看铁杆粉丝解锁条件", "", {this, [this] { RefreshUI({}); }});
}

void Pop_FansInfo::OnUIBtn_LiveClick() {
    // Copied before CloseAll, which may close this pop as well, so that nothing of it is read
    // afterwards. The review button does the same with its chat.
    const std::string game = cfgItem->GameID;
    PopMgr::Instance()->CloseAll();
    Ways::LeadToGame(game);
}

void Pop_FansInfo::OnUIBtn_ReviewClick() {
    const std::string chat = cfgItem->UnlockChatID;
    PopMgr::Instance()->CloseAll();
    Neighbours::OpenDialog(chat, {});
}

}  // namespace Game
