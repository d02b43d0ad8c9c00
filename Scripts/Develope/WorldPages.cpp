/*
 * Fills the developer panel's pages for battles, duels, friend chats, outings, random events and
 * the weather. The buttons change the records in GameDataMgr or the static switches of the
 * features, and then let the feature's own code draw the consequences, through a check, a
 * broadcast or an open window. Where a button needs a running battle, a signed platform or an
 * owned friend, a message tells the tester that it is missing. Records changed directly are saved
 * explicitly, after the last change to them.
 */
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Competition/Battle/Pop_PKChoosePlatform.h"
#include "Scripts/Competition/Battle/Window_PKGame.h"
#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Develope/Pages.h"
#include "Scripts/Develope/Pop_DevNoPersonRandomEvent.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Friends/Pop_FriendChat.h"
#include "Scripts/Live/Door/Slot_LiveRoomDoor.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/DailyUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/RandomEventUserData.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/NoPersonRandomEventObServer.h"
#include "Scripts/Rules/WeatherMgr.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Develope {
namespace {

/// The battle's window knows whether it can end now.
void EndPK(EPKStatus result) {
    // Without a battle the tester gets a message. In a state other than None and InPK the button
    // does nothing, and it does nothing either when the battle's window is not found.
    if (PKHelper::nowPkStatus == EPKStatus::None) return UIMgr::ShowMessageCenter("请先开始Pk");
    if (PKHelper::nowPkStatus != EPKStatus::InPK) return;
    if (auto window = WindowMgr::Instance()->Find<Window_PKGame>(EWindowName::Window_PKGame))
        window->EndNow(result);
}

// Does not end the duel itself but pushes one count past its limit and lets Pop_Solo judge. With a
// totalPower of 100 a win sets nowPower to 101; with an othertapCount of 30 a loss sets
// nowTapCount to 31. If Pop_Solo is not found, the count is changed but not judged here.
void EndSolo(bool isWin) {
    auto& duel = SoloHelper::Instance();
    if (!duel.isStart || duel.isEnd) return UIMgr::ShowMessageCenter("请先开始Solo");
    if (isWin)
        duel.nowPower = duel.totalPower + 1;
    else
        duel.nowTapCount = duel.othertapCount + 1;
    if (auto pop = PopMgr::Instance()->Find<Pop_Solo>()) pop->CheckGameIsEnd();
}

DailyPKUserDataArgs& BattlesToday() {
    return GameDataMgr::_DailyUserData->_DailyPKUserDataArgs;
}

RandomEventUserData& Events() {
    return *GameDataMgr::_RandomEventUserData;
}

/// Only looks: asking the record would start its clock.
std::string WaitUntil(int64_t time) {
    // A time that has passed shows as 0, not as a negative wait: with the server time at 1000,
    // 1060 gives 60 and 940 gives 0. The limit is applied in 64 bits, before the value is
    // narrowed.
    return Tools::FormatTime1(int32_t(std::max<int64_t>(0, time - TimeHelper::GetServerTime())), true);
}

Delegate<> OpenEvents(const char* kind) {
    // The lambda keeps the pointer, not a copy of the text, so kind must outlive the button. The
    // callers pass string literals, which do.
    return [=] { PopMgr::Instance()->Open<Pop_DevNoPersonRandomEvent>(Common_StringArgs{kind}); };
}

void LetAnyVisitorCome() {
    // A visitor event that is still open is not replaced, but the knocking interval is cleared all
    // the same, so the wait for the present one is cut short.
    if (!Events().bodyEventID.empty()) {
        UIMgr::ShowMessageCenter("请先完成当前有人随机事件");
        return Slot_LiveRoomDoor::ClearKnockDoorInterval();
    }
    // Null means that there was nothing to draw; then neither the record nor the interval is
    // touched.
    auto* event = GameDataMgr::RandomEventCfgs->RandomByWeightGetABodyRandomEventCfg();
    if (!event) return UIMgr::ShowMessageCenter("没有可随机的有人随机事件了");
    // The record holds the new event before the broadcast, so listeners that look there find it.
    Events().SetBodyEventID(event->ID);
    Slot_LiveRoomDoor::ClearKnockDoorInterval();
    MEventCentre::Broadcast(MEventType::OnNewBodyRandomEvent_NoArgs);
}

void CompleteSpecialEvent() {
    if (Events().specialEventID.empty() || !Events().isStartSpecialEvent)
        return UIMgr::ShowMessageCenter("当前没有特殊事件");
    Slot_LiveRoomDoor::ClearKnockDoorInterval();
    // The end is moved to the present and saved before the observer checks, so that the check
    // already meets an event whose time is up.
    Events().specialEndTime = TimeHelper::GetServerTime();
    Events().SaveData();
    GameObserverMgr::Instance().noPersonRandomEvent->CheckSpecialRandomEventNeedCD();
}

}  // namespace

void DevelopeButtonRegister_PK::Init() {
    AddDelegateButton("Pk立即胜利", [] { EndPK(EPKStatus::Win); });
    AddDelegateButton("Pk立即失败", [] { EndPK(EPKStatus::Lose); });
    AddDelegateButton("重置每日PK次数", [] { BattlesToday().OnPassDay(); });
    // Hands in exactly the number that remains, so the whole rest of the day's battles is released
    // at once.
    AddDelegateButton("清除每日PK次数", [] { BattlesToday().ReleasePKTimes(BattlesToday().remainPKTime); });
    AddDelegateButton("快捷打开选择平台界面", [] { Pop_PKChoosePlatform::Open(); });
    AddDelegateButtonWithLabel(
        "PK必胜", [] { return Format("PK必胜开关 ({0})", TrueOrFalse(PKHelper::mustWin)); },
        [] { PKHelper::mustWin = !PKHelper::mustWin; });
    AddLabel("目标名次", [] { return "请勿在Pk游戏中改变名次"; });
    // Typing only stores the number. It reaches the platform's record when the last button calls
    // SetTargetRank, which checks the range.
    AddInput("输入目标名次", [this](auto& text) { targetPkRange = EngineExtensions::ToLong(text); });
    AddLabel("目标名次", [this] { return Format("目标名次[{0}]", targetPkRange); });
    AddDelegateButton("设置目标名次", [this] { SetTargetRank(); });
}

// Takes ranks from 1 up to the current maximum of the signed platform. With a maximum of 500, both
// 0 and 501 are refused with a message and 500 is accepted. Every refusal returns before anything
// is changed.
void DevelopeButtonRegister_PK::SetTargetRank() const {
    if (targetPkRange < 1) return UIMgr::ShowMessageCenter("目标名次不能小于等于0");
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    auto* platform = platforms.GetCurSignPlatformCfg();
    auto* place = platforms.GetCurSignPlatformUserData();
    if (!platform || !place) return UIMgr::ShowMessageCenter("还未签约平台");
    const int64_t worst = platform->GetNowPlatformMaxRank();
    if (targetPkRange > worst) return UIMgr::ShowMessageCenter(Format("当前平台最大名次为:{0}", worst));
    // The rank is set before the broadcast and before MeetRivals, so both can work with the new
    // value. Saving comes last and so also covers what MeetRivals changes in the record.
    place->PlatformRank = targetPkRange;
    MEventCentre::Broadcast(MEventType::OnPlatformRankChange_NoArgs);
    place->MeetRivals();
    platforms.SaveData();
}

void DevelopeButtonRegister_Solo::Init() {
    AddDelegateButton("清除SOLOCD", &SoloHelper::EndRest);
    AddDelegateButton("重置每日清除SoloCD次数",
                      [] { GameDataMgr::_DailyUserData->_DailySoloUserDataArgs.ResetSoloRemoveCDCount(); });
    AddDelegateButton("Solo立即胜利", [] { EndSolo(true); });
    AddDelegateButton("Solo立即失败", [] { EndSolo(false); });
}

void DevelopeButtonRegister_FriendChat::Init() {
    using Chat = Pop_FriendChat;
    // Every chat begins in its normal state.
    AddLabel("状态", [] {
        // Here the sign decides: 0 is the normal state, above 0 the chat succeeds, below 0 it
        // fails. The buttons set 1, -1 and 0.
        return Chat::_DebugState == 0 ? "正常状态" : Chat::_DebugState > 0 ? "聊天必成功" : "聊天必失败";
    });
    AddDelegateButton("聊天必成功", [] { Chat::_DebugState = 1; });
    AddDelegateButton("聊天必失败", [] { Chat::_DebugState = -1; });
    AddDelegateButton("正常状态", [] { Chat::_DebugState = 0; });
    AddDelegateButton("聊天立即胜利", [] {
        // Without an active chat the tap does nothing.
        if (auto chat = PopMgr::Instance()->FindActive<Chat>()) chat->Win();
    });
    AddDelegateButton("聊天立即失败", [] {
        if (auto chat = PopMgr::Instance()->FindActive<Chat>()) chat->Defat();
    });
    int32_t index = 0;
    for (auto* which : {"第一个", "第二个", "第三个", "第四个"}) {
        // index is copied into the lambda, so the first button keeps 0 and the fourth keeps 3
        // while the loop counts on.
        AddDelegateButton(Format("{0}好友通关", which), [index] { SetFriendPassLevel(index); });
        index++;
    }
}

// friendIndex counts the rows of the friend table from 0, not the friends that the player owns. An
// index past the table is ignored silently; a friend without a record gives a message.
void DevelopeButtonRegister_FriendChat::SetFriendPassLevel(int32_t friendIndex) {
    const auto rows = GameDataMgr::FriendCfgs->GetListCopy();
    if (friendIndex >= int32_t(rows.size())) return;
    auto* row = rows[size_t(friendIndex)];
    auto* record = GameDataMgr::_FriendUserData->GetFriendUserDataByID(row->ID);
    if (!record) return UIMgr::ShowMessageCenter("还未拥有改好友");
    record->State = FriendState::AlreadyPass;
    // One past the last chat: with 5 entries in ChatList the indexes run from 0 to 4, so 5 leaves
    // none to play.
    record->NowChatIndex = int32_t(row->ChatList.size());
    GameDataMgr::_FriendUserData->SaveData();
}

void DevelopeButtonRegister_GoOut::Init() {
    using Board = Window_ActivityGame;
    // Each value has its own switch. Typing a number does not turn the switch on, and turning the
    // switch leaves the number as it is.
    AddLabel("外出行动点:", [] { return ToText(Board::_DevMoveCount); });
    AddInput("输入外出行动点", [](auto& text) { Board::_DevMoveCount = EngineExtensions::ToInt(text); });
    AddLabel("外出行动点开关:", [] { return TrueOrFalse(Board::_IsDevMoveCount); });
    AddDelegateButton("外出行动点开关", [] { Board::_IsDevMoveCount = !Board::_IsDevMoveCount; });
    AddLabel("外出指针速度:", [] { return ToText(Board::_DevPointerMoveSpeed); });
    AddInput("输入外出指针速度",
             [](auto& text) { Board::_DevPointerMoveSpeed = EngineExtensions::ToFloat(text); });
    AddLabel("外出指针速度开关:", [] { return TrueOrFalse(Board::_IsDevPointerMoveSpeed); });
    AddDelegateButton("外出指针速度开关",
                      [] { Board::_IsDevPointerMoveSpeed = !Board::_IsDevPointerMoveSpeed; });
}

void DevelopeButtonRegister_RandomEvent::Init() {
    AddLabel("无人事件:", [] { return "无人事件:" + WaitUntil(Events().nextNoBodyEventTime); });
    AddDelegateButton("打开无人随机事件窗口", OpenEvents("NoBodyEvent"));
    AddLabel("有人事件:", [] { return "有人事件:" + WaitUntil(Events().nextBodyEventTime); });
    AddDelegateButton("打开有人随机事件窗口", OpenEvents("BodyEvent"));
    AddDelegateButton("随机一个有人随机事件", &LetAnyVisitorCome);
    AddDelegateButton("打开特殊事件窗口", OpenEvents("SpecialEvent"));
    AddDelegateButton("立即完成当前特殊事件", &CompleteSpecialEvent);
}

void DevelopeButtonRegister_Weather::Init() {
    // Asks for the manager at each call instead of keeping a reference in the buttons.
    auto weather = []() -> WeatherMgr& { return WeatherMgr::Instance(); };
    AddDelegateButton("昼夜交替", [=] { weather().ChangeWeather(); });
    AddDelegateButtonWithLabel(
        "昼夜天气交替开关",
        [=] { return Format("昼夜天气交替状态 ({0})", TrueOrFalse(weather().canChangeWeather)); },
        [=] { weather().SetWeatherChangeSwitch(!weather().canChangeWeather); });
    struct Sky {
        const char* caption;
        EDayAndNight part;
        EWeather weather;
    };
    using enum EDayAndNight;
    using enum EWeather;
    // The list is gone after the loop, but [=] copies the whole row that sky refers to, so each
    // button keeps its own part of the day and weather.
    for (auto& sky : {Sky{"夜晚", Night, None}, Sky{"夜晚下雪", Night, Snow}, Sky{"夜晚下雨", Night, Rain},
                      Sky{"夜晚打雷", Night, Thunder}, Sky{"夜晚雷雨", Night, ThunderRain},
                      Sky{"白昼", Day, None}, Sky{"白昼下雪", Day, Snow}, Sky{"白昼下雨", Day, Rain}})
        AddDelegateButton(sky.caption, [=] { weather().ChangeToTargetWeather(sky.part, sky.weather); });
}

}  // namespace Develope
