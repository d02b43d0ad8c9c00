#pragma once
#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/Services/Analytics/MStatisticsEnum.h"

namespace Game {

/// All that the game tells analytics, each by what has happened:
///
///     MStatistics::OnSoloResult("胜利");
///     MStatistics::OnMission_Fresh_Complete(MStatisticsEnum::EFresh::新手_漫画);
///
/// What counts once is remembered in the save: over restarts, and in one that came from the cloud. Before the
/// saves are loaded, none of it is sent. Rooms below the services ask the neighbours of the same names.
class MStatistics : public MStatisticsEnum {
public:
    /// Follows what is bought and streamed. A restart has forgotten all listeners, and calls it again.
    static void Init();
    /// Answers the rooms below.
    static void JoinNeighbours();
    /// The saves are there: the player stands before the game.
    static void OnLoadData();

    // ---- steps. Who completes one that never began begins it first.
    static void OnMission_Fresh_Start(EFresh step, bool onlySendOnce = true);
    static void OnMission_Fresh_Complete(EFresh step, bool onlySendOnce = true);
    static void OnMission_Additional_Start(EAdditional step, bool onlySendOnce = true);
    static void OnMission_Additional_Complete(EAdditional step, bool onlySendOnce = true);
    static void OnMission_Other_Start(EOther step, bool onlySendOnce = true);
    static void OnMission_Other_Complete(EOther step, bool onlySendOnce = true);
    static void OnMission_Main_Start(EMain step);
    static void OnMission_Main_Complete(EMain step);
    static void OnMission_SideQuest_Start(const std::string& missionID, int64_t missionOrder);
    static void OnMission_SideQuest_Complete(const std::string& missionID, int64_t missionOrder);

    /// Only a higher one than ever before counts.
    static void OnLevel(ELevel level);
    static void OnForceNowLevel();

    // ---- what players do. Results are "胜利", "失败" and "退出", or how much was won.
    static void OnClickNotification(int32_t id);
    static void OnClaimNotification();
    static void OnLiveGame(const std::string& gameID);
    static void OnPlayerBuyEquip(const std::string& equipId);
    static void OnPlayerBuyDress(const std::string& dressId);
    static void OnPlayerFreeCompleteLive(const std::string& gameId);
    static void OnImmediatelyEndLive(const std::string& gameId);
    /// "答题", "举报弹幕", "海上对战" or "唱歌".
    static void OnInteractiveGamePlay(const std::string& gameName);
    static void OnSoloResult(const std::string& result);
    static void OnPkResult(const std::string& result);
    static void OnFriendChatResult(const std::string& result);
    static void OnDigPotentialResult(const std::string& result);
    static void OnTaskAllocAwardResult(const std::string& result);
    static void OnTaskAllocBoxAwardResult(const std::string& result);
    static void OnGoOutAwardResult(const std::string& result);
    static void OnGoOutBoxAwardResult(const std::string& result);
    static void OnBodyEventAD(const std::string& id);

    // ---- rewarded ads. Those of a guide, and those that are skipped, don't count.
    /// The player has asked for one at that place. Returns the order under which it is paid.
    static std::string OnReward_Start(const std::string& adsName);
    static void OnReward_Complete(const std::string& orderID, const std::string& adsName);
    static void OnFirstADType(const std::string& name);

    /// Sets a flag in the save; false when it was set already, or when there is no save yet.
    static bool SetLocalValueIfEmpty(const std::string& key);

private:
    static void Start(const std::string& step, bool onlySendOnce);
    static void Complete(const std::string& step, bool onlySendOnce);
    static bool MGetHasScend(const std::string& key);
    static void MSetHasScend(const std::string& key);

    static void OnPurchaseGame(const OnPurchaseGameLvUpArgs& game);
    static void OnLiveStart(const OnLiveStartArgs& live);
    static void OnAddDecorat(const OnAddDecoratSucArgs& equip);
    static void OnLiveComplete(const OnGeneralArgs& game);
    static void OnBuyDresses(const OnBuyDressesArgs& dress);
};

}  // namespace Game
