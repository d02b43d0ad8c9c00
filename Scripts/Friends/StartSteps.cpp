/*
 * Fills the hooks in Ways and Neighbours with functions that open the friend and fan popups, so
 * callers of the hooks need not know the popup classes.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Friends/Pop_FansInfo.h"
#include "Scripts/Friends/Pop_FansUnlock.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Friends/Pop_FriendWarning.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

void OpenWays() {
    Ways::OpenFriends = [] { FBtn_Friend::OpenFriend(); };
    Ways::InviteFriend = [](const std::string& friendId, std::function<void()> goOn) {
        // RefreshUI comes last because it reads the id that SetFriendId stores.
        Pop_FriendWarning::Open()->SetFriendId(friendId)->SetAdsCallBack(goOn)->RefreshUI();
    };
    Ways::OpenFansInfo = [](const std::string& fansId) {
        auto* fan = GameDataMgr::FansCfgs->GetConfig(fansId);
        // An unknown fan id opens no popup at all.
        if (auto info = fan ? Pop_FansInfo::Open() : nullptr) info->SetData(*fan, true);
    };
    Neighbours::OpenFansUnlock = [](const FansCfgsItem& fan) {
        if (auto news = Pop_FansUnlock::Open()) news->SetData(fan);
    };
}

// The constant matters for its initialiser, which hands OpenWays to the start sequence.
const bool joined = StartRoad::Join("Friends.Init", OpenWays);

}  // namespace
}  // namespace Game
