#pragma once
#include "Engine/Motion/Animator.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct OnBagGoodsItemCountChangedArgs;

/// One of the streamer's four skills, with the button that raises it.
class Sol_CharacterProperty : public GroupBase {
public:
    /// `onCellClick` hears of every tap on a button of this row.
    void InitData(ECharacterProperty property, Delegate<Sol_CharacterProperty&> onCellClick);

    ECharacterProperty characterProperty = ECharacterProperty::Mobile;
    /// Of these three the one shows that fits. A stage asks for more than potential.
    Ref<UIButton> UIBtn_UpLevel, UIBtn_UpStage;
    Ref<Node> Tran_FullLevel;

private:
    void RefreshUI();
    void OnUIBtn_UpLevelClick() { OnUpClick(ECharacterPropertyStatus::CanUpLevel); }
    void OnUIBtn_UpStageClick() { OnUpClick(ECharacterPropertyStatus::CanUpStage); }
    void OnUpClick(ECharacterPropertyStatus fitting);

    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_NameAndLevel;
    Delegate<Sol_CharacterProperty&> onCellClick;

    DESCRIBE(Sol_CharacterProperty, GroupBase, UIBtn_UpLevel, UIBtn_UpStage, Tran_FullLevel, KKImg_Icon,
             KKTxt_NameAndLevel)
};

/// The streamer's card: name, platform and looks, the four skills, and the way to dig for potential.
class Pop_CharacterInfo : public PopBase {
public:
    static Ref<Pop_CharacterInfo> Open();

    /// The button that raises a skill, for a hand to point at.
    Ref<Node> GetHandTipTran(ECharacterProperty property) const;
    /// Points at that skill for a while. A tap there ends it.
    void PlayUpLevelFingerGuide(ECharacterProperty property);

    /// Digs for potential. The button takes stamina for it first; a guide does without.
    void OpenSmallGame();
    void OnUIBtn_MakeSureClick();

    Ref<UIButton> UIBtn_MakeSure;
    Ref<KKText> KKTxt_ConsumPower;
    Ref<Node> KKImg_ConsumeIcon;
    /// In the order of ECharacterProperty.
    std::vector<Ref<Sol_CharacterProperty>> _solCharacterProperties;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override;
    void OnRecycled() override;
    void RefreshPlatform();
    void RefreshPotential();
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);

    void OnUIBtn_RankClick();
    void OnUIBtn_ChangeNameClick();
    void OnUIBtn_DressClick();
    void OnCellClick(Sol_CharacterProperty& row);

    Routine PlaFingerAnim();
    void HideFinger();

    Ref<UIButton> UIBtn_Close, UIBtn_Rank, UIBtn_ChangeName, UIBtn_Dress;
    Ref<Node> KKImg_Male, KKImg_Female, KKImg_RankMore;
    Ref<KKText> KKTxt_Name, KKTxt_Platform, KKTxt_Rank, KKTxt_LiveCount, KKTxt_BestGame, KKTxt_Potential;
    Ref<ChangeCharacterSkinCtr> SK_Character;
    Ref<Engine::Animator> Animator_Finger;
    ECharacterProperty fingerGuideTargetProp = ECharacterProperty::Mobile;
    RoutineHandle finger;

    DESCRIBE_LATER(Pop_CharacterInfo, PopBase)
};

/// The button of the live room that opens the card.
class FBtn_Character : public FuncButton<FBtn_Character> {
    void OnClickButton() override { Pop_CharacterInfo::Open(); }

    DESCRIBE(FBtn_Character, BaseFuncButton)
};

}  // namespace Game
