#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// A round in the row above a battle: for which kind of games it is, and who won it.
class Sol_PkPerRoundCell : public GroupBase {
public:
    void InitData(const PerRoundInfo& round);
    void RefreshUI();
    /// A hidden round shows its kind.
    void PlayKonwAnim() { anim->Play("Platformicon_Animation_UnknownTransfer"); }

    PerRoundInfo perRoundInfo;

private:
    Ref<Engine::Animator> anim;
    Ref<Node> Tran_Platform_icon, KKImg_UnknownPlatform_icon, KKImg_CurrentRound_FX, Tran_WinLose_icon,
        Tran_Win, Tran_Lose, Tran_Draw;
    Ref<KKImage> KKImg_Platform_icon;

    DESCRIBE(Sol_PkPerRoundCell, GroupBase, anim, Tran_Platform_icon, KKImg_UnknownPlatform_icon,
             KKImg_CurrentRound_FX, Tran_WinLose_icon, Tran_Win, Tran_Lose, Tran_Draw, KKImg_Platform_icon)
};

}  // namespace Game
