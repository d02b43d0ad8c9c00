/*
 * Offers to invite a friend in return for an ad. The caller chains Open, SetFriendId and
 * SetAdsCallBack and ends with RefreshUI, because the setters only store what they get. The ad
 * button asks the day's record first and then gives the ad player two steps: one books the
 * invitation, the other, OnInvited, tells the caller and closes.
 */
#include "Scripts/Friends/Pop_FriendWarning.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_FriendWarning)

DESCRIBED(Pop_FriendWarning, PopBase, UIBtn_Close, UIBtn_Cancel, UIBtn_AD, KKTxt_Name, KKTxt_Count,
          SK_Character)

using Self = Ref<Pop_FriendWarning>;

Self Pop_FriendWarning::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_FriendWarning>();
}

Self Pop_FriendWarning::SetFriendId(const std::string& id) {
    friendId = id;
    return this;
}

Self Pop_FriendWarning::SetAdsCallBack(Delegate<> action) {
    onAdSucCall = std::move(action);
    return this;
}

void Pop_FriendWarning::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FriendWarning::Close});
    ExtendMethods::SetOnClick(UIBtn_Cancel, {this, &Pop_FriendWarning::Close});
    ExtendMethods::SetOnClick(UIBtn_AD, {this, &Pop_FriendWarning::OnUIBtn_ADClick});
}

void Pop_FriendWarning::RefreshUI(const OpenData&) {
    // Without an id there is no row to look for, so a refresh before SetFriendId changes nothing.
    auto* cfg = friendId.empty() ? nullptr : GameDataMgr::FriendCfgs->GetConfig(friendId);
    if (!cfg) return;
    auto& today = GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs;
    KKTxt_Name->SetText(GameDataMgr::RoleCfgs->GetName(cfg->RoleID));
    KKTxt_Count->SetText(Format("{0}/{1}", today.InvitationsLeft(friendId), today.MostInvitations));
    SK_Character->Equip(GameDataMgr::RoleCfgs->GetCostumeID(cfg->RoleID));
}

void Pop_FriendWarning::OnUIBtn_ADClick() {
    // Asked at each tap, because the count on show dates from the last refresh.
    if (!GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs.CheckCanInvate(friendId))
        return UIMgr::ShowMessageCenter("有偿邀请次数每日0点刷新。");
    // The booking holds its own copy of the id and does not need the popup, while OnInvited is
    // bound to the popup itself.
    AdsPlayMgr::Reward().Play(
        [id = friendId] { GameDataMgr::_DailyUserData->_DailyFriendUserDataArgs.InviteFriend(id); },
        "有偿邀请好友直播", "", {this, &Pop_FriendWarning::OnInvited});
}

void Pop_FriendWarning::OnInvited() {
    onAdSucCall();
    Close();
}

}  // namespace Game
