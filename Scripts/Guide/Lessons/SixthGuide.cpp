/*
 * Takes the player to the list of friends, lets them win the first one if there is none yet, and
 * opens a first chat. The check before the start asks records and tables, while the steps look at
 * the cells on screen through FirstFriend and FirstChat, and ask again once a wait is over.
 * IMeetFriend may stop early; level and missions move on all the same.
 */
#include "Scripts/Guide/Lessons/SixthGuide.h"

#include <algorithm>

#include "Scripts/Friends/FriendCell.h"
#include "Scripts/Friends/Pop_Friend.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/People/FriendCfgs.h"

namespace Game {
FOUND_BY_NAME(SixthGuide)

namespace {

bool IsFriend(const FriendCfgsItem* who) {
    // Someone without a record is no friend, and a record in another state than these two does not
    // count either.
    auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(who->ID);
    return record && (record->State == FriendState::Chat || record->State == FriendState::AlreadyPass);
}

bool CanBecomeFriend(const FriendCfgsItem* who) {
    return ConditionHelper::IsMeetConditions(who->Unlock) &&
           ConditionHelper::IsMeetConditions(who->AddFriend) && ConsumeHelper::CheckConsume(who->BuyConsumes);
}

/// The first friend in the list, or else the first who could become one.
Ref<FriendCell> FirstFriend() {
    auto pop = PopMgr::Instance()->FindActive<Pop_Friend>();
    Ref<FriendCell> first;
    if (!pop) return first;
    for (auto* each : pop->_TableView->Cells()) {
        auto* cell = dynamic_cast<FriendCell*>(each);
        if (!cell || !cell->IsRunning()) continue;
        // A friend is returned at once, while a cell for sale is merely kept in case no friend
        // follows. From the cells sale, sale, chat the third is taken; without the third it is the
        // first.
        if (cell->_CellChat->IsRunning()) return cell;
        if (!first && cell->_CellNeedBuy->IsRunning()) first = cell;
    }
    return first;
}

Ref<UIButton> FirstChat() {
    auto pop = PopMgr::Instance()->FindActive<Pop_Friend>();
    if (!pop || !pop->_ChatList->IsRunning()) return nullptr;
    for (auto* each : pop->_ChatList->_TableView->Cells()) {
        auto* cell = dynamic_cast<FriendChatListCell*>(each);
        if (cell && cell->IsRunning() && cell->chatBtn->IsRunning()) return cell->chatBtn;
    }
    return nullptr;
}

}  // namespace

// The first friend costs coins: without them the guide would lead nowhere.
bool SixthGuide::CheckNeedStartGuide() {
    if (!IsUsable(OnMain<FBtn_Friend>()) || !SystemUnlockHelper::CheckIsUnlock(SysID::ID_Friend))
        return false;
    const auto people = GameDataMgr::FriendCfgs->GetListCopy();
    // Someone who already is a friend is enough, whatever the player can pay.
    return std::ranges::any_of(people, IsFriend) || std::ranges::any_of(people, CanBecomeFriend);
}

Routine SixthGuide::OnStartGuide_Loop() {
    PopMgr::Instance()->CloseAll();
    co_await IShowCharacterIfNeed("cguide_1501");
    co_await IClick(OnMain<FBtn_Friend>, "cguide_1502");
    co_await IShowCharacterIfNeed("cguide_1503");
    co_await IMeetFriend();
    Neighbours::OnLevel(24);
    Neighbours::OnMission_Fresh_Complete(ChatWithFriend);
    Neighbours::OnMission_Fresh_Start(FightDuel);
    SetNext();
}

Routine SixthGuide::IMeetFriend() {
    auto isThere = [] { return bool(FirstFriend()); };
    co_await IWaitFor(isThere);
    auto cell = FirstFriend();
    if (!cell) co_return;
    if (cell->_CellNeedBuy->IsRunning()) {
        co_await IWaitUntilClickButton(cell->_CellNeedBuy->_Button, "cguide_1504");
        co_await IShowCharacterIfNeed("cguide_1505");
    }
    // By now the same cell has to show its chat side, whether or not it was for sale before. It
    // may also have gone during the waits, so the reference is tested before it is used.
    if (!cell || !cell->_CellChat->IsRunning()) co_return;
    co_await IWaitUntilClickButton(cell->_CellChat->_Button, "cguide_1506");
    co_await Seconds(0.3f);
    auto canChat = [] { return bool(FirstChat()); };
    co_await IWaitFor(canChat);
    // The wait can end without a chat to click, so the condition is asked once more.
    if (canChat()) co_await IWaitUntilClickButton(FirstChat(), "cguide_1507");
}

}  // namespace Game
