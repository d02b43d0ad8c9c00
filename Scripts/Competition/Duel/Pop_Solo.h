#pragma once
#include "Engine/Motion/Particles.h"
#include "Scripts/Competition/Duel/CustomerProgress.h"
#include "Scripts/Competition/Duel/Group_SoloResult.h"
#include "Scripts/GameView/Streamer/CharacterStates.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct LiveRoomEquipCfgsItem;

/// One of the two in a duel, with the desk and the bar.
class SoloSide : public GroupBase {
public:
    void Show(const std::string& name, const std::string& level,
              const std::vector<const LiveRoomEquipCfgsItem*>& equip);
    void SwitchState(EBaseCharacterState state) { fsm->playerStateMachine.SwitchState(uint32_t(state)); }
    /// Says it, or falls silent.
    void Say(const std::string& words);
    /// "+2" rises above the head.
    void ShowAddPower(const std::string& text);
    void ShowResult(bool isShown, bool isWinner);

    Ref<ChangeCharacterSkinCtr> changeSkin;
    Ref<CustomerProgress> progress;
    /// Burns while a shot moves the bar; and what a winner gets.
    Ref<Node> buffFire, winFx;

private:
    void Created() override;

    Ref<LiveCharacterFSM> fsm;
    Ref<KKText> KKTxt_Name, KKTxt_Talk, KKTxt_Result;
    Ref<CustomImageText> ImgTxt_Level;
    Ref<Node> Tran_Talk;
    Ref<KKImage> Desk, PC, Microphone, Router;
    /// The hidden one that all are copied from.
    Ref<KKText> addPowerTxt;
    std::vector<Ref<KKText>> addPowerTxtPools;
    Color winColor, loseColor;

    DESCRIBE(SoloSide, GroupBase, changeSkin, progress, buffFire, winFx, fsm, KKTxt_Name, KKTxt_Talk,
             KKTxt_Result, ImgTxt_Level, Tran_Talk, Desk, PC, Microphone, Router, addPowerTxt, winColor,
             loseColor)
};

/// A duel: the player taps as fast as he can, the rival steadily. Twice a shot at a target comes in between.
class Pop_Solo : public PopBase {
public:
    static Ref<Pop_Solo> Open();
    /// Looks whether someone has won; after every tap.
    void CheckGameIsEnd();
    /// No taps count: a shot is taken, a bar moves by itself, or the player is asked something.
    bool Is_Solo_QTEgame() const { return isSniping || isBarMoving || isAsked; }

    // ---- for guides
    Ref<UIButton> UIBtn_StartSolo, UIBtn_Close, UIBtn_TapAddPower;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;

    void DressSides();
    void RefreshGameUI();
    void RefreshBars();
    void RefreshResultUI();

    void OnStartClick();
    void OnTapClick();
    void OnRivalTap();
    void FlyEnergyPoint();

    void OpenSniper();
    void OnSniperResult(bool isHit);
    Routine MoveBar(Ref<SoloSide> side, float target);

    Routine ShowEnd();
    void OnCloseClick();
    void OnAnswered() { isAsked = false; }
    void OnGetClick();
    /// The awards fly to their counters.
    void Celebrate();
    void OnDoubleClick();
    void OnTryAgainClick();
    void OnTryAgain();

    Ref<SoloSide> own, other;
    Ref<Game::Group_SoloResult> Group_SoloResult;
    Ref<KKImage> KKImg_GameIcon;
    Ref<KKText> KKTxt_GameName;
    Ref<Node> Tran_Win, Tran_Lose;
    /// Where on the bars the two shots come.
    std::vector<Ref<Node>> firstMarks, secondMarks;
    /// The hidden one that all are copied from.
    Ref<Node> energyPoint;
    std::vector<Ref<Node>> energyPointPool;

    float lastTapTime = -1;
    bool isSniping = false, isBarMoving = false, isAsked = false;

    DESCRIBE(Pop_Solo, PopBase, UIBtn_StartSolo, UIBtn_Close, UIBtn_TapAddPower, own, other, Group_SoloResult,
             KKImg_GameIcon, KKTxt_GameName, Tran_Win, Tran_Lose, firstMarks, secondMarks, energyPoint)
};

}  // namespace Game
