/*
 * Shows the friend and fan screens with friends and fans at different stages. The openers change
 * the player's records first and then open a pop, which in several cases is filled from a row of
 * the config tables. The chat openers go on to play the returned pop to a win or a loss.
 */
#include "Scripts/Friends/Pop_Fans.h"
#include "Scripts/Friends/Pop_FansInfo.h"
#include "Scripts/Friends/Pop_FansUnlock.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Friends/Pop_FriendChat.h"
#include "Scripts/Friends/Pop_FriendPhoto.h"
#include "Scripts/Friends/Pop_FriendUnlock.h"
#include "Scripts/Friends/Pop_FriendWarning.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// Friends at all stages.
static void MeetFriends() {
    // One friend is in the middle of chatting and one has been passed. Others keep the state of
    // the save, so a new player sees further stages too.
    auto& friends = *GameDataMgr::_FriendUserData;
    friends.SaveState("Friend_1001", FriendState::Chat).NowChatIndex = 1;
    friends.SaveState("Friend_1002", FriendState::AlreadyPass).NowChatIndex = 3;
}

// `place` is an index into the ChatList of Friend_1001 and is not checked, so it must be in range;
// 0 and 1 are used here. The pop is returned so that the caller can end the chat with Win or
// Defat.
static Ref<Pop_FriendChat> Chat(size_t place, bool isPass = false) {
    MeetFriends();
    auto* row = GameDataMgr::FriendCfgs->GetConfig("Friend_1001");
    auto pop = Pop_FriendChat::Open();
    pop->SetData({row, &row->ChatList[place], isPass});
    return pop;
}

static void ShowFan(bool isHere) {
    // Without the unlock the fan is shown as the save has it: secret for someone new, but known to
    // a player who has already unlocked it.
    if (isHere) GameDataMgr::_FansUserData->UnlockFans("Fan_3003");
    Pop_FansInfo::Open()->SetData(*GameDataMgr::FansCfgs->GetConfig("Fan_3003"), false);
}

static const bool joined = Screens::Join({
    {"Pop_Friend.all",
     [] {
         MeetFriends();
         Pop_Friend::Open();
     }},
    {"Pop_Friend.chats",
     [] {
         MeetFriends();
         Pop_Friend::Open()->ShowChatList("Friend_1001");
     }},
    {"Pop_FriendChat", [] { Chat(0); }},
    {"Pop_FriendChat.photo", [] { Chat(1); }},
    {"Pop_FriendChat.won", [] { Chat(1)->Win(); }},
    {"Pop_FriendChat.repeated", [] { Chat(0, true)->Win(); }},
    {"Pop_FriendChat.lost", [] { Chat(0)->Defat(); }},
    {"Pop_FriendPhoto",
     [] { PopMgr::Instance()->Open<Pop_FriendPhoto>(Common_StringArgs{"Friend_Photo_1001"}); }},
    {"Pop_FriendUnlock",
     [] { PopMgr::Instance()->Open<Pop_FriendUnlock>(Common_StringArgs{"Friend_1003"}); }},
    {"Pop_FriendWarning", [] { Pop_FriendWarning::Open()->SetFriendId("Friend_1002")->RefreshUI(); }},
    {"Pop_Fans.some",
     [] {
         // Leaves gaps at 3003 and 3004, so a new player's list mixes unlocked fans with locked
         // ones.
         for (auto* fan : {"Fan_3001", "Fan_3002", "Fan_3005"}) GameDataMgr::_FansUserData->UnlockFans(fan);
         Pop_Fans::Open();
     }},
    {"Pop_FansInfo", [] { ShowFan(true); }},
    {"Pop_FansInfo.secret", [] { ShowFan(false); }},
    {"Pop_FansUnlock",
     [] { Pop_FansUnlock::Open()->SetData(*GameDataMgr::FansCfgs->GetConfig("Fan_3003")); }},
});
