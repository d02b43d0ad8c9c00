/*
 * Supplies the list of achievements: which goal stands above it, the order of the others, and what
 * a cell shows. The group passes on only row ids; a cell looks up the table row and the player's
 * record each time it is filled. A claim ends in onCellClick, which refreshes the group and so
 * sorts the goals anew.
 */
#include <algorithm>

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Missions/Pop_Mission.h"
#include "Scripts/Records/AchievementUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Observers/ActionCondition.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/AchievementCfgs.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Game {

void Group_Achievement::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnAchievementProgressUpdateArgs,
                              &Group_Achievement::OnProgress);
}

std::string Group_Achievement::AllGoal() const {
    auto* row = GameDataMgr::AchievementCfgs->GetCompleteCfg();
    return row ? row->ID : "";
}

// What can be claimed comes first, what is claimed last.
std::vector<std::string> Group_Achievement::Goals() const {
    auto rows = GameDataMgr::AchievementCfgs->GetAllNormalAchievementCfgsItem();
    // The ranks are 0 for claimable, 1 for unfinished or without a record, 2 for claimed. Ranks of
    // 1, 2, 0, 1 become 0, 1, 1, 2, and the stable sort keeps equal ones in the table's order.
    std::ranges::stable_sort(rows, std::less(), [](auto* row) {
        auto* stored = GameDataMgr::_AchievementUserData->Find(row->ID);
        return !stored || !stored->CheckProgress() ? 1 : stored->HasClaimAward ? 2 : 0;
    });
    return ExtendMethods::_Select(rows, [](auto* row) { return row->ID; });
}

void Group_Achievement::Fill(GoalCell& cell, const std::string& id) {
    cell.onCellClick = {this, &Group_Achievement::RefreshUI};
    // The cast is to a reference, so a cell of another type throws instead of giving null.
    dynamic_cast<Sol_AchievementCell&>(cell).InitData(id);
}

// ---- one of them

void Sol_AchievementCell::InitData(const std::string& achievementId) {
    id = achievementId;
    auto* row = GameDataMgr::AchievementCfgs->GetConfig(id);
    auto* stored = GameDataMgr::_AchievementUserData->Find(id);
    // Without a row or a record the cell is cleared, so it does not go on showing the goal it had
    // before.
    if (!row || !stored) return Show({});
    ActionCondition action(*row);
    std::string description = action.ConvertToString();
    // The text made from the condition goes first; the row's own description only fills in when
    // that is empty.
    if (description.empty()) description = ExtendMethods::_ToLanguage(row->DescriptionID);
    bool isComplete = stored->CheckProgress(), isSecret = row->IsSecretAchievement == 1;
    bool isHidden = isSecret && !stored->IsAdShowDes && !isComplete;
    Look look{.title = ExtendMethods::_ToLanguage(row->NameID),
              .description = isHidden ? "???" : description,
              .progress = isHidden ? 0 : float(stored->ProgressValue),
              .target = float(action.Target()),
              .isComplete = isComplete,
              .isClaimed = stored->HasClaimAward,
              .isGoingOn = !isComplete && !isHidden,
              .hasOther = isHidden};
    for (auto& award : row->Awards)
        look.awards.push_back({award.GoodsID, GameDataMgr::InBagItemCfgs->GetItemIconRes(award.GoodsID),
                               ToText(award.GoodsCount)});
    Show(look);
}

bool Sol_AchievementCell::Claim() {
    return AchievementUserDataArgs{.ID = id}.ClaimAwards();
}

void Sol_AchievementCell::OnOther() {
    auto* stored = GameDataMgr::_AchievementUserData->Find(id);
    // Once revealed, a further click from a cell not yet redrawn starts no second advert.
    if (!stored || stored->IsAdShowDes) return;
    // Holds a copy of the id and not the cell, which may show another goal or be gone when the
    // advert ends.
    auto reveal = [id = id] { AchievementUserDataArgs{.ID = id}.SetIsAdShowDes(true); };
    AdsPlayMgr::Reward().Play(reveal, "查看隐藏成就条件", "", onCellClick);
}

}  // namespace Game
