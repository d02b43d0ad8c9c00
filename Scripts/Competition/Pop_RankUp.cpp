/*
 * Fills the two cells of the rank-up window from what PKHelper remembers of the battle, and holds
 * the window open until its clip allows closing. RefreshUI sets both cells anew each time it runs,
 * and OnCloseClick ignores clicks as long as ChangeCanClose has not been called.
 */
#include "Scripts/Competition/Pop_RankUp.h"

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(RankUpCell)
FOUND_BY_NAME(Pop_RankUp)

using ExtendMethods::_ToLanguage;

void RankUpCell::InitData(const LivePlatformAnchorData& anchor, int64_t minCe, int64_t maxCe) {
    KKTxt_Rank->SetText(Format(_ToLanguage("Platform_UI_1003"), anchor.Rank));
    KKTxt_Strength->SetText(Format(_ToLanguage("Platform_UI_1004"), minCe, maxCe));
    KKTxt_Name->SetText(anchor.Name);
    changeCharacterSkinCtr->Equip(anchor.CostumeIDs);
}

Ref<Pop_RankUp> Pop_RankUp::Open(bool isShowPlayInAnim) {
    return PopMgr::Instance()->Open<Pop_RankUp>({}, isShowPlayInAnim);
}

void Pop_RankUp::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_RankUp::OnCloseClick});
}

void Pop_RankUp::RefreshUI(const OpenData&) {
    playerCell->InitData(PKHelper::GetPlayerAnchor(PKHelper::pkLastRank), PKHelper::GetPlayerMinCE(),
                         PKHelper::GetPlayerHighestCE());
    // This is a copy, so the rank raised below changes only what the cell shows and not PKHelper's
    // own data. The strength limits are looked up by the old rank and must be read before it
    // changes: a rival beaten at rank 5 is shown at rank 6 with the limits of rank 5.
    auto beaten = PKHelper::enemyData;
    const int64_t min = PKHelper::GetEnemyMinCE(beaten.Rank), max = PKHelper::GetEnemyHighestCE(beaten.Rank);
    beaten.Rank++;
    enemyCell->InitData(beaten, min, max);
}

void Pop_RankUp::OnCloseClick() {
    if (canClose) Close();
}

}  // namespace Game
