/*
 * Fills the pages that move a player's progress: character levels, daily counts, dialogs, studio
 * staff, unlocked systems and tutorial missions. Each Init only registers controls; the work
 * happens later, when a callback changes the records behind GameDataMgr or opens a pop. Steps that
 * several buttons share are in the helpers above, which fetch the record on every call and hold no
 * state. Where something on screen or an observer depends on a changed value, the helper writes
 * the value first and notifies afterwards.
 */
#include <algorithm>

#include "Scripts/Develope/Pages.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Records/TutorialMissionUserData.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/TutorialMissionObservers.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/Studio/Staff/TimeMachine.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/People/ChatCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/Tables/TutorialMissionCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Pop_RateUs.h"
#include "Scripts/UI/StackPop_Dialog.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
namespace {

DailyUserData& Today() {
    return *GameDataMgr::_DailyUserData;
}

void OpenDialog(const std::string& chatId) {
    StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{chatId});
}

void OpenAnyDialog() {
    auto chats = GameDataMgr::ChatCfgs->GetListCopy();
    // An empty list has no valid index, hence the test before it. The index fits only because the
    // upper bound, the size, is not itself drawn.
    if (!chats.empty()) OpenDialog(chats[size_t(Random::Range(0, int32_t(chats.size())))]->ID);
}

// Opens the expiry pop if the version has expired. Otherwise it tells in a message why not: either
// the check is on and its time is shown, or there is no local information or the check is switched
// off.
void CheckExpiration() {
    if (UpdateVersionHelper::CheckLocalVersionIsExpirationTime())
        return UpdateVersionHelper::OpenExpirationTimePop();
    auto& local = UpdateVersionHelper::localVersionInfo;
    UIMgr::ShowMessageCenter(local && local->isEnable
                                 ? Format("本地过期时间为:{0},目前未过期", local->expirationTime)
                                 : "当前版本本地过期检测关闭");
}

void RaiseStaff(EStudioEquipType job) {
    auto& studio = *GameDataMgr::_StudioUserData;
    // A job without a row in the staff table is skipped. Otherwise the level is the present one
    // plus one, so each press lifts the staff by a single level: 4 becomes 5.
    if (auto* staff = GameDataMgr::StudioStaffCfgs->GetDataByType(job))
        studio.SetStaffLevelData(staff->ID, 0, studio.GetStaffLevel(staff->ID) + 1);
}

void ClearTimeMachine() {
    // The value is written before the button refreshes its countdown, which would otherwise start
    // from the old one. The button may not exist at the moment, and then the value alone is
    // enough.
    GameDataMgr::_TempUserData->Set(FBtn_TimeMachine::TimeMachineKey, 0);
    if (auto button = FBtn_TimeMachine::Instance) button->RefrshCoundDownData();
}

/// With so many pairs; every three win a chest.
void EndTraining(int32_t pairs) {
    auto training = PopMgr::Instance()->Find<Pop_SmallGameStudio>();
    // There is nothing to end if the pop is not found or its settlement already runs; a message
    // then asks to start a training first.
    if (!training || training->isRunSettlement) return UIMgr::ShowMessageCenter("请先开始一个培训游戏");
    training->TestPop(pairs);
}

void Unlock(const char* system) {
    GameDataMgr::_SystemUnlockUserData->SetSystemUnlock(system);
}

void UnlockFriends() {
    constexpr int64_t FansNeeded = 2000;
    // Only lifts the fans to the threshold and never lowers them: 500 become 2000, while 3500 stay
    // 3500.
    if (Bag::Fans().Count() < FansNeeded)
        GameDataMgr::_InBagItemUserData->ForceSetItemAmount(GoodsID::ID_Fans, FansNeeded);
    Unlock(SysID::ID_Friend);
}

TutorialMissionUserData& Missions() {
    return *GameDataMgr::_TutorialMissionUserData;
}

std::string CurrentMission() {
    const auto rows = GameDataMgr::TutorialMissionCfgs->GetListCopy();
    // The current mission is matched by its Order and not used as an index, so the rows need no
    // fixed order and may have gaps. Without a match the label stays empty.
    auto row = std::ranges::find(rows, Missions().CurrentMissionOrder, &TutorialMissionCfgsItem::Order);
    return row == rows.end() ? "" : Format("{0}:{1}", (*row)->Order, (*row)->NameID);
}

// Has to follow each change of the current mission, so that the observer looks at the new one and
// not at the one before.
void ObserveMission() {
    GameObserverMgr::Instance().TutorialMission->ObserveCurrentMission();
}

}  // namespace

void DevelopeButtonRegister_Character::Init() {
    for (int64_t amount : {1, 10})
        AddDelegateButton(Format("添加潜能药水{0}", amount),
                          [=] { GameDataMgr::_InBagItemUserData->AddItem(GoodsID::ID_Potential, amount); });
    using enum ECharacterProperty;
    // The captions speak of reaction, logic, strategy and operation, while the enum has Handheld,
    // Console, Mobile and PC. This list is what ties them together, so a changed pair raises the
    // wrong level under a right caption.
    for (auto [caption, property] : {std::pair("反应等级+1", Handheld),
                                     {"逻辑等级+1", Console},
                                     {"策略等级+1", Mobile},
                                     {"操作等级+1", PC}})
        AddDelegateButton(caption, [property = property] {
            GameDataMgr::_CharacterUserData->AddTargetPropertyLevel(property, 1);
        });
}

// Mostly runs the step for a new day on one part of the record, without the day having passed. The
// last buttons call narrower resets, which touch a single count or set of invitations.
void DevelopeButtonRegister_Daily::Init() {
    AddDelegateButton("重置每日任务", [] { Today()._DailyMissionUserDataArgs.OnPassDay(); });
    AddDelegateButton("重置每日广告补充体力次数", [] { Today()._PowerDailyUserDataArgs.OnPassDay(); });
    AddDelegateButton("重置每日直播双倍次数", [] { Today()._DoubleGiftDailyUserDataArgs.OnPassDay(); });
    AddDelegateButton("双倍礼物持续时长置0",
                      [] { Today()._DoubleGiftDailyUserDataArgs.ClearDoubleKeepTime(); });
    AddDelegateButton("重置每日PK次数", [] { Today()._DailyPKUserDataArgs.OnPassDay(); });
    AddDelegateButton("重置每日清除SoloCD次数",
                      [] { Today()._DailySoloUserDataArgs.ResetSoloRemoveCDCount(); });
    AddDelegateButton("重置直播立即完成每日次数",
                      [] { Today()._DailyLiveUserDataArgs.ResetRemainImmediatelyEndLiveCount(); });
    AddDelegateButton("重置有偿邀请好友每日次数",
                      [] { Today()._DailyFriendUserDataArgs.ResetInviteInfos(); });
}

void DevelopeButtonRegister_Dialog::Init() {
    AddDelegateButton("随机打开一个对话框", &OpenAnyDialog);
    AddInput("输入指定对话id", [this](auto& text) { _chatID = text; });
    // The label is given a function and not a text, as _chatID is still empty when the page is set
    // up.
    AddLabel("指定对话id", [this] { return "指定对话id[" + _chatID + "]"; });
    AddDelegateButton("打开指定id对话框", [this] {
        // An id that is empty or not in the table opens nothing, so the dialog is never started
        // with an unknown chat.
        if (!_chatID.empty() && GameDataMgr::ChatCfgs->GetConfig(_chatID)) OpenDialog(_chatID);
    });
}

void DevelopeButtonRegister_OpenSomeUI::Init() {
    AddDelegateButton("打开引导评价", [] { PopMgr::Instance()->Open<Pop_RateUs>(); });
    AddDelegateButton("强制调起过期检测", &CheckExpiration);
}

void DevelopeButtonRegister_Studio::Init() {
    AddDelegateButton("清除时光机CD", &ClearTimeMachine);
    // Three pairs win a chest, so the three buttons pass 3, 6 and 9.
    AddDelegateButton("培训游戏获得第一个宝箱并结束", [] { EndTraining(3); });
    AddDelegateButton("培训游戏获得第二个宝箱并结束", [] { EndTraining(6); });
    AddDelegateButton("升级房管", [] { RaiseStaff(EStudioEquipType::RoomManager); });
    AddDelegateButton("升级经纪人", [] { RaiseStaff(EStudioEquipType::Broker); });
    AddDelegateButton("升级运营", [] { RaiseStaff(EStudioEquipType::Publicity); });
    AddDelegateButton("培训游戏获得第三个宝箱并结束", [] { EndTraining(9); });
}

void DevelopeButtonRegister_System::Init() {
    // Raises the staff for the job as well as unlocking the system. Pressing it again lifts the
    // broker by one more level, though the system is already unlocked.
    AddDelegateButton("解锁外出", [] {
        RaiseStaff(EStudioEquipType::Broker);
        Unlock(SysID::ID_GoOut);
    });
    AddDelegateButton("解锁平台", [] {
        RaiseStaff(EStudioEquipType::Publicity);
        Unlock(SysID::ID_Platform);
    });
    AddDelegateButton("解锁好友聊天", &UnlockFriends);
}

void DevelopeButtonRegister_TutorialMission::Init() {
    AddLabel("当前引导ID", CurrentMission);
    // Only the field: nobody hears of it, and nothing is saved.
    AddDelegateButton("完成并要领取", [] { Missions().ActionProgress = 100000; });
    AddDelegateButton("上一个任务", [] {
        // The mission is moved first and observed second; the other way round the observer would
        // still get the old one.
        Missions().PrevMission();
        ObserveMission();
    });
    AddDelegateButton("下一个任务", [] {
        Missions().NextMission();
        ObserveMission();
    });
    // Only stores the number. The mission changes with the confirm button below, which passes on
    // whatever was read last.
    AddInput("指定任务", [this](auto& text) { targetOrder = EngineExtensions::ToInt(text); });
    AddDelegateButton("确定", [this] {
        Missions().SetMiSSion(targetOrder);
        ObserveMission();
    });
}

}  // namespace Develope
