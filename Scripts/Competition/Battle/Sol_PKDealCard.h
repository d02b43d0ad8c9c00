#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// The face of a card in a battle: its game, its kind, and its strength in the round that is played.
class Sol_PKDealCard : public GroupBase {
public:
    void InitData(const PKCardInfo& card);
    void RefreshBaseInfo();
    void RefreshCE();
    void Play(std::string_view animation) { pkDealCardAnimator->Play(animation); }

    /// None before the first InitData.
    std::optional<PKCardInfo> pkCardInfo;
    ELiveGameType m_liveGameType{};
    Ref<KKImage> KKImg_CardBackDoubleBattlePointLight;

private:
    Ref<Engine::Animator> pkDealCardAnimator;
    Ref<KKText> KKTxt_Title, KKTxt_PlatformText, KKTxt_PlatformBonus, KKTxt_BattlePoint_Number;
    Ref<KKImage> KKImg_Gameicon, KKImg_Platform_icon;

    DESCRIBE(Sol_PKDealCard, GroupBase, KKImg_CardBackDoubleBattlePointLight, pkDealCardAnimator, KKTxt_Title,
             KKTxt_PlatformText, KKTxt_PlatformBonus, KKTxt_BattlePoint_Number, KKImg_Gameicon,
             KKImg_Platform_icon)
};

}  // namespace Game
