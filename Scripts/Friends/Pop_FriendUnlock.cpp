/*
 * Presents one friend by name and costume. Open stores the friend's id and plays the victory
 * sound; RefreshUI finds the friend's row by that id and, through its RoleID, the name and the
 * costume.
 */
#include "Scripts/Friends/Pop_FriendUnlock.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_FriendUnlock)

DESCRIBED(Pop_FriendUnlock, PopBase, KKTxt_Name, SK_Character, UIBtn_Close)

void Pop_FriendUnlock::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FriendUnlock::Close});
}

void Pop_FriendUnlock::Open(const OpenData& data) {
    PopBase::Open(data);
    // Data of another type leaves friendId as it was.
    if (auto* args = std::any_cast<Common_StringArgs>(&data)) friendId = args->msg;
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
}

void Pop_FriendUnlock::RefreshUI(const OpenData&) {
    auto* cfg = GameDataMgr::FriendCfgs->GetConfig(friendId);
    // An id without a row leaves the texts and the character untouched.
    if (!cfg) return;
    KKTxt_Name->SetText(GameDataMgr::RoleCfgs->GetName(cfg->RoleID));
    SK_Character->Equip(GameDataMgr::RoleCfgs->GetCostumeID(cfg->RoleID));
}

}  // namespace Game
