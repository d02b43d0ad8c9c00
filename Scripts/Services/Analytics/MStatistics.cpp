/*
 * Turns what happens in the game into reports for analytics. Events come in through the listeners
 * of Init or by direct calls, and are mapped to steps, levels and plain events. Steps pass through
 * Start and Complete, where flags in the save hold back repeats; levels are filtered in
 * MStatisticsHelper by the highest one stored. As both filters live in the save, OnLoadData has to
 * run after it is loaded. JoinNeighbours fills the slots through which other rooms reach the same
 * methods.
 */
#include "Scripts/Services/Analytics/MStatistics.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Records/Neighbours.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Rules/AnalyticsNeighbours.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/AnalyticsGA.h"
#include "Scripts/Services/Analytics/MStatisticsHelper.h"

namespace Game {

using enum MStatisticsEnum::EFresh;
using enum MStatisticsEnum::EAdditional;
using enum MStatisticsEnum::EOther;

// ---- what it follows by itself

void MStatistics::Init() {
    MEventCentre::AddListener(MEventType::OnPurchaseGameLvUp,
                              CallBack<OnPurchaseGameLvUpArgs>(&OnPurchaseGame));
    MEventCentre::AddListener(MEventType::OnLiveStartArgs, CallBack<OnLiveStartArgs>(&OnLiveStart));
    MEventCentre::AddListener(MEventType::OnAddDecoratSuc, CallBack<OnAddDecoratSucArgs>(&OnAddDecorat));
    MEventCentre::AddListener(MEventType::OnGameLiveComplete, CallBack<OnGeneralArgs>(&OnLiveComplete));
    MEventCentre::AddListener(MEventType::OnBuyDresses, CallBack<OnBuyDressesArgs>(&OnBuyDresses));
}

// The stored level goes out first, then 进入游戏, which is 1 and passes only in a save that has no
// level yet: with 8 stored, 8 is sent and 1 is ignored. The two steps are begun once per save.
void MStatistics::OnLoadData() {
    OnForceNowLevel();
    OnLevel(ELevel::进入游戏);
    OnMission_Other_Start(其他_广告破冰);
    OnMission_Fresh_Start(新手_开始界面);
}

// Each purchase named here closes the step that waited for it and opens the next. If the event
// comes again for the same goods, the flags of the steps and the stored level hold the reports
// back.
void MStatistics::OnPurchaseGame(const OnPurchaseGameLvUpArgs& game) {
    if (game.goodsID == "PC_Game_1001") {
        OnMission_Fresh_Complete(新手_购买游戏1);
        OnMission_Fresh_Start(新手_直播游戏1);
    } else if (game.goodsID == "PC_Game_1003") {
        OnLevel(ELevel::购买游戏3);
        OnMission_Fresh_Complete(新手_购买游戏3);
        OnMission_Fresh_Start(新手_互动引导);
    } else if (game.goodsID == "PC_Game_1004") {
        OnLevel(ELevel::购买游戏4);
        OnMission_Fresh_Complete(新手_购买游戏4);
        OnMission_Fresh_Start(新手_挖潜能);
    } else if (game.goodsID == "PC_Game_1005") {
        OnMission_Fresh_Complete(新手_购买游戏5);
        OnMission_Fresh_Start(新手_平台引导);
    }
}

namespace {

/// The second live with the second game is a step of its own.
bool IsSecondLiveOfSecondGame(const std::string& gameId) {
    // The count must read exactly 2 at the start and again at the end of that live, or half of the
    // step is missing. A first live, at 1, and a third, at 3, don't match.
    return gameId == "PC_Game_1002" && GameDataMgr::_LiveGameUserData->GetGameLiveCount(gameId) == 2;
}

}  // namespace

void MStatistics::OnLiveStart(const OnLiveStartArgs& live) {
    if (live.gameId == "PC_Game_1001") {
        OnMission_Fresh_Complete(新手_直播游戏1);
        OnMission_Additional_Start(附加_处理弹幕);
        OnMission_Fresh_Start(新手_处理弹幕礼物);
    } else if (IsSecondLiveOfSecondGame(live.gameId)) {
        OnMission_Additional_Complete(附加_开始第二次直播游戏2);
        OnMission_Additional_Start(附加_完成第二次直播游戏2);
    } else if (live.gameId == "PC_Game_1003") {
        OnLevel(ELevel::直播游戏3);
    } else if (live.gameId == "PC_Game_1004") {
        OnLevel(ELevel::直播游戏4);
    }
    // Outside the branches: a live of any game is reported, each time, while the steps above go
    // out once per save.
    OnLiveGame(live.gameId);
}

void MStatistics::OnAddDecorat(const OnAddDecoratSucArgs& equip) {
    static const std::map<std::string, ELevel, std::less<>> levels = {
        {"LiveRoom_FillLight_01", ELevel::购买小台灯},    {"LiveRoom_Microphone_01", ELevel::购买古董麦克风},
        {"LiveRoom_Speaker_01", ELevel::购买古董音响},    {"LiveRoom_Chair_01", ELevel::购买破旧木椅},
        {"LiveRoom_Carpet_01", ELevel::购买破旧地毯},     {"LiveRoom_Plants_01", ELevel::购买小型盆栽},
        {"LiveRoom_PhoneCabinet_01", ELevel::购买手机柜},
    };
    OnPlayerBuyEquip(equip.ID);
    // A level passes only above the highest so far: at 16, after the old chair, the small lamp (9)
    // sends its purchase event but no level.
    if (auto level = levels.find(equip.ID); level != levels.end()) OnLevel(level->second);
    // The third completed live begins this step. Who buys the lamp sooner has it begun and
    // completed here, and the later begin is held back by its flag.
    if (equip.ID == "LiveRoom_FillLight_01") OnMission_Additional_Complete(附加_购买小台灯);
    if (equip.ID == "LiveRoom_Camera_01") {
        OnMission_Fresh_Complete(新手_购买古董摄像机);
        OnMission_Fresh_Start(新手_开始直播2);
    }
}

void MStatistics::OnLiveComplete(const OnGeneralArgs& game) {
    if (IsSecondLiveOfSecondGame(game.Text())) OnMission_Additional_Complete(附加_完成第二次直播游戏2);
    int32_t lives = GameDataMgr::_LiveUserData->LiveCompleteCount;
    // Equality, not a minimum: the count must already include the live that has just ended, and
    // each value is met by one block.
    if (lives == 3) {
        OnMission_Fresh_Complete(新手_完成直播3);
        OnMission_Additional_Start(附加_开始第二次直播游戏2);
        OnMission_Additional_Start(附加_购买小台灯);
        OnMission_Fresh_Start(新手_购买游戏3);
        OnLevel(ELevel::完成第三次直播);
    }
    if (lives == 4) OnLevel(ELevel::完成第四次直播);
}

void MStatistics::OnBuyDresses(const OnBuyDressesArgs& dress) {
    if (!dress.isCharacterCreate) OnPlayerBuyDress(dress.id);
}

// ---- steps

void MStatistics::Start(const std::string& step, bool onlySendOnce) {
    // With onlySendOnce false the flag is neither read nor written: the step is sent at each call,
    // even before the saves are loaded. Otherwise the flag is the step's text with a suffix, such
    // as 新手_漫画Start.
    if (!onlySendOnce || SetLocalValueIfEmpty(step + "Start")) MStatisticsHelper::OnMission_Begin(step);
}

void MStatistics::Complete(const std::string& step, bool onlySendOnce) {
    // Gives analytics a begin before the completion. For a step begun earlier the flag keeps this
    // silent; with onlySendOnce false, a begin goes out with each completion.
    Start(step, onlySendOnce);
    if (!onlySendOnce || SetLocalValueIfEmpty(step + "Complete")) MStatisticsHelper::OnMission_Complete(step);
}

bool MStatistics::SetLocalValueIfEmpty(const std::string& key) {
    // Comes before any look at _TempUserData. Nothing is marked on this path, so the step can
    // still be sent after loading.
    if (!GameDataMgr::Instance().IsInitUserData) return false;
    if (MGetHasScend(key)) {
        Log::i("新手引导 统计已经上报过" + key + " 不希望重复上报");
        return false;
    }
    // Marked before the caller sends: the flag tells that the report was handed on, not that it
    // arrived.
    MSetHasScend(key);
    return true;
}

bool MStatistics::MGetHasScend(const std::string& key) {
    return !GameDataMgr::_TempUserData->Get(key, "").empty();
}
void MStatistics::MSetHasScend(const std::string& key) {
    GameDataMgr::_TempUserData->Set(key, 1);
}

// The text of the member is both the id that is sent and the stem of its flags, so a renamed step
// would count as new in old saves.
void MStatistics::OnMission_Fresh_Start(EFresh step, bool onlySendOnce) {
    Start(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Fresh_Complete(EFresh step, bool onlySendOnce) {
    Complete(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Additional_Start(EAdditional step, bool onlySendOnce) {
    Start(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Additional_Complete(EAdditional step, bool onlySendOnce) {
    Complete(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Other_Start(EOther step, bool onlySendOnce) {
    Start(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Other_Complete(EOther step, bool onlySendOnce) {
    Complete(ToText(step), onlySendOnce);
}
void MStatistics::OnMission_Main_Start(EMain step) {
    Start(ToText(step), true);
}
void MStatistics::OnMission_Main_Complete(EMain step) {
    Complete(ToText(step), true);
}

// The id is made of the order raised by 1000, so 7 gives 支线_1007; the mission's own ID is not
// used. No flag is kept here, and each call is sent.
void MStatistics::OnMission_SideQuest_Start(const std::string&, int64_t missionOrder) {
    MStatisticsHelper::OnMission_Begin(Format("支线_{0}", missionOrder + 1000));
}
void MStatistics::OnMission_SideQuest_Complete(const std::string&, int64_t missionOrder) {
    MStatisticsHelper::OnMission_Complete(Format("支线_{0}", missionOrder + 1000));
}

void MStatistics::OnLevel(ELevel level) {
    MStatisticsHelper::OnLevel(int32_t(level));
}
void MStatistics::OnForceNowLevel() {
    MStatisticsHelper::OnForceNowLevel();
}

// ---- what players do

void MStatistics::OnClickNotification(int32_t id) {
    // In this section the arguments are the event, its one parameter and the value, sent on each
    // call without a flag.
    MStatisticsHelper::OnEvent("通过通知进入游戏", "通知归因", std::to_string(id));
}
void MStatistics::OnClaimNotification() {
    MStatisticsHelper::OnEvent("开启通知", "通知", "1");
}
void MStatistics::OnLiveGame(const std::string& gameID) {
    MStatisticsHelper::OnEvent("直播游戏", "游戏ID", gameID);
}
void MStatistics::OnPlayerBuyEquip(const std::string& equipId) {
    MStatisticsHelper::OnEvent("购买设施", "商品id", equipId);
}
void MStatistics::OnPlayerBuyDress(const std::string& dressId) {
    MStatisticsHelper::OnEvent("购买服饰", "商品id", dressId);
}
void MStatistics::OnPlayerFreeCompleteLive(const std::string& gameId) {
    MStatisticsHelper::OnEvent("免费立即完成", "游戏id", gameId);
}
void MStatistics::OnImmediatelyEndLive(const std::string& gameId) {
    MStatisticsHelper::OnEvent("立即完成直播", "游戏ID", gameId);
}
void MStatistics::OnInteractiveGamePlay(const std::string& gameName) {
    MStatisticsHelper::OnEvent("玩互动小游戏", "游戏类型", gameName);
}
void MStatistics::OnSoloResult(const std::string& result) {
    MStatisticsHelper::OnEvent("Solo游戏", "结果", result);
}
void MStatistics::OnPkResult(const std::string& result) {
    MStatisticsHelper::OnEvent("平台PK", "结果", result);
}
void MStatistics::OnFriendChatResult(const std::string& result) {
    MStatisticsHelper::OnEvent("好友聊天", "结果", result);
}
void MStatistics::OnDigPotentialResult(const std::string& result) {
    MStatisticsHelper::OnEvent("挖潜能游戏", "奖励个数", result);
}
void MStatistics::OnTaskAllocAwardResult(const std::string& result) {
    MStatisticsHelper::OnEvent("培训游戏", "奖励个数", result);
}
void MStatistics::OnTaskAllocBoxAwardResult(const std::string& result) {
    MStatisticsHelper::OnEvent("培训游戏", "宝箱个数", result);
}
void MStatistics::OnGoOutAwardResult(const std::string& result) {
    MStatisticsHelper::OnEvent("外出游戏", "奖励个数", result);
}
void MStatistics::OnGoOutBoxAwardResult(const std::string& result) {
    MStatisticsHelper::OnEvent("外出游戏", "宝箱个数", result);
}
void MStatistics::OnBodyEventAD(const std::string& id) {
    MStatisticsHelper::OnEvent("NPC互动广告", "对应NPC的ID", id);
}

// ---- rewarded ads

std::string MStatistics::OnReward_Start(const std::string& adsName) {
    // These texts take the place of an order id. Nothing is requested under them, and while the
    // same condition holds OnReward_Complete reports nothing either.
    if (Neighbours::IsGuiding()) return "新手引导中";
    if (AdsPlayMgr::Instance().AdFree) return "免广告";
    OnFirstADType(adsName);
    MStatisticsHelper::OnEvent("看广告得奖励", "触发方式", adsName);
    std::string order = MStatisticsHelper::OnChargeRequest(adsName);
    // OnLoadData has begun this step, and the first ad of a save completes it; for later ads the
    // flags keep it silent.
    OnMission_Other_Complete(其他_广告破冰);
    return order;
}

void MStatistics::OnReward_Complete(const std::string& orderID, const std::string& adsName) {
    if (Neighbours::IsGuiding() || AdsPlayMgr::Instance().AdFree) return;
    MStatisticsHelper::OnChargeSuccess(orderID, adsName);
}

void MStatistics::OnFirstADType(const std::string& name) {
    // One flag serves all places: after a first ad at A, one at B sends nothing.
    if (SetLocalValueIfEmpty("OnFirstADType")) MStatisticsHelper::OnEvent("首次广告类型", "广告入口ID", name);
}

// ---- for the rooms below

void MStatistics::JoinNeighbours() {
    Neighbours::GetAnalyticsId = &AnalyticsGA::GetDeviceId;
    // Goes straight to AnalyticsGA, since the helper takes one key and value at most and a
    // neighbour may send several.
    Neighbours::OnEvent = [](const std::string& name, const std::map<std::string, std::string>& parameters) {
        AnalyticsGA::OnEvent(name, {parameters.begin(), parameters.end()});
    };
    // Levels and steps arrive as bare numbers and are cast back without a check, so the neighbours
    // must count as MStatisticsEnum does. The steps keep the default of being sent once.
    Neighbours::OnLevel = [](int32_t level) { OnLevel(ELevel(level)); };
    Neighbours::OnMission_Fresh_Start = [](int32_t step) { OnMission_Fresh_Start(EFresh(step)); };
    Neighbours::OnMission_Fresh_Complete = [](int32_t step) { OnMission_Fresh_Complete(EFresh(step)); };
    Neighbours::OnMission_Additional_Start = [](int32_t step) {
        OnMission_Additional_Start(EAdditional(step));
    };
    Neighbours::OnMission_Additional_Complete = [](int32_t step) {
        OnMission_Additional_Complete(EAdditional(step));
    };
    Neighbours::OnMission_SideQuest_Start = &OnMission_SideQuest_Start;
    Neighbours::OnMission_SideQuest_Complete = &OnMission_SideQuest_Complete;
    Neighbours::OnClickNotification = &OnClickNotification;
    Neighbours::OnImmediatelyEndLive = &OnImmediatelyEndLive;
}

}  // namespace Game
