/*
 * Passes reports on to AnalyticsGA and logs most of them. Levels are compared with the highest one
 * in the save, so they need it loaded; events, missions and charges are sent as they come, and
 * repeats must be held back by the caller.
 */
#include "Scripts/Services/Analytics/MStatisticsHelper.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/Analytics/AnalyticsGA.h"

namespace Game {
namespace {

constexpr const char* LevelCache = "LevelCache";

int32_t HighestLevel() {
    // A save without a level reads as 0, below the first real level, 1.
    return EngineExtensions::ToInt(GameDataMgr::_TempUserData->Get(LevelCache, "0"));
}

}  // namespace

void MStatisticsHelper::OnEvent(const std::string& id, const std::string& key, const std::string& value) {
    Log::i("数据统计", Format("发送 自定义事件, id={0} key={1} value={2}", id, key, value));
    AnalyticsGA::OnEvent(id, {{key, value}});
}

void MStatisticsHelper::OnEvent(const std::string& id) {
    AnalyticsGA::Event(id);
}

void MStatisticsHelper::OnLevel(int32_t level) {
    // Without the save the highest level is unknown, and a low one might be sent over it.
    if (!GameDataMgr::Instance().IsInitUserData) return;
    int32_t highest = HighestLevel();
    // An equal level is ignored too: with 10 stored, 8 and 10 stop here and 11 goes on.
    if (level <= highest) return Log::i("数据统计", Format("LevelUp , 忽略：{0} , 本地:{1}", level, highest));
    AnalyticsGA::SetLevel(level);
    GameDataMgr::_TempUserData->Set(LevelCache, level);
    Log::i("数据统计", Format("LevelUp ,设置：{0}, 本地:{1}", level, highest));
}

void MStatisticsHelper::OnForceNowLevel() {
    if (GameDataMgr::Instance().IsInitUserData) AnalyticsGA::SetLevel(HighestLevel());
}

void MStatisticsHelper::OnMission_Begin(const std::string& id) {
    Log::i("数据统计发送 任务开始，missionID=" + id);
    AnalyticsGA::OnBegin(id);
}

void MStatisticsHelper::OnMission_Complete(const std::string& id) {
    Log::i("数据统计发送 任务完成，missionID=" + id);
    AnalyticsGA::OnCompleted(id);
}

std::string MStatisticsHelper::OnChargeRequest(const std::string& contentID) {
    // Random text, server time and a random number together keep two orders apart, even within the
    // same moment.
    std::string order = Format("{0}-{1}-{2}", Tools::RandomString(16, true), TimeHelper::GetServerTime(),
                               Random::Range(0, 100000));
    AnalyticsGA::OnChargeRequest(order, contentID, 1, "CNY", 1, "AliPay");
    Log::i("数据统计发送 付费请求，orderID=" + order + " contentID=" + contentID);
    return order;
}

void MStatisticsHelper::OnChargeSuccess(const std::string& orderID, const std::string& contentID) {
    // The order id must be the one from OnChargeRequest; the amount of 1 matches that request.
    AnalyticsGA::purchaseEvent(orderID, "play_ad", "ad", contentID, 1, "IOS", 1);
    Log::i("数据统计发送 付费成功，orderID=" + orderID + " contentID=" + contentID);
}

}  // namespace Game
