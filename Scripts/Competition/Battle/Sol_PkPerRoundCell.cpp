/*
 * Draws one round from its own copy of a PerRoundInfo, together with the status and the current
 * round in PKHelper. Because it is a copy, a new result shows only after another InitData;
 * RefreshUI alone repeats the old one.
 */
#include "Scripts/Competition/Battle/Sol_PkPerRoundCell.h"

#include "Scripts/Tables/Live/LiveGameCfgs.h"

namespace Game {
FOUND_BY_NAME(Sol_PkPerRoundCell)

void Sol_PkPerRoundCell::InitData(const PerRoundInfo& round) {
    perRoundInfo = round;
    RefreshUI();
}

void Sol_PkPerRoundCell::RefreshUI() {
    const auto status = PKHelper::nowPkStatus;
    // Relies on the order of EPKStatus: until the draw is over, the cell stays blank.
    const bool isDrawn = status > EPKStatus::ChoosePlatform;
    Tran_Platform_icon->SetActive(isDrawn);
    Tran_WinLose_icon->SetActive(isDrawn);
    if (!isDrawn) {
        KKImg_CurrentRound_FX->SetActive(false);
        return anim->Play("Platformicon_Animation_Void");
    }

    auto* current = PKHelper::curRoundInfo;
    const bool isCurrent = current && current->round == perRoundInfo.round,
               isFighting = status == EPKStatus::InPK;
    // With round 1 current, a hidden round 2 stays covered, round 1 is uncovered once the status
    // is InPK, and round 0 is open.
    const bool isStillHidden =
        perRoundInfo.isHide && current && (perRoundInfo.round > current->round || (isCurrent && !isFighting));
    KKImg_Platform_icon->SetSprite(
        LoadAsset<Engine::Sprite>(ABNames::ui, LiveGameCfgs::GetPlatformIcon(perRoundInfo.liveGameType)));
    KKImg_UnknownPlatform_icon->SetActive(isStillHidden);
    KKImg_CurrentRound_FX->SetActive(isFighting && isCurrent);
    const int32_t result = perRoundInfo.result;
    Tran_Win->SetActive(result == 1);
    Tran_Lose->SetActive(result == -1);
    Tran_Draw->SetActive(result == 0);
    // A result plays once, when its round has just been settled.
    if (result == PerRoundInfo::NotPlayed)
        anim->Play("Platformicon_Animation_Idle");
    else if (isCurrent)
        anim->Play(result == 1    ? "Platformicon_Animation_Win"
                   : result == -1 ? "Platformicon_Animation_Lose"
                                  : "Platformicon_Animation_Draw");
}

}  // namespace Game
