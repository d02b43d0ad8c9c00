#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Engine {
class ClipPlayer;
class Particles;
class Slider;
}  // namespace Engine

namespace Game {

/// The energy that taps take in a live, in the colours of the skill that the game asks for.
class Group_LiveEnergyInfo : public GroupBase {
public:
    void InitData();
    void RefreshUI();

    /// A text such as "+3" rises from the bar, or sinks.
    void PlayChangeEnergyTxt(const std::string& changeValue, bool isDown);
    void PlayAreadyFullAnim();
    void PlayNotEnoughAnim();

    ECharacterProperty prop = ECharacterProperty::PC;
    /// Where points of energy fly to, and what they set off there.
    Ref<Node> Tran_Handle;
    Ref<Engine::Particles> Tran_EnergySliderFx;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    void OnSkillChanged();
    void OnEnergyClick();
    void RefreshTip();
    void RefreshSlider();
    void PlayShortTip(const char* textKey);

    Ref<UIButton> UIBtn_Energy;
    Ref<KKImage> KKImg_EnergyIcon, KKImg_SliderBg, KKImg_Fill;
    Ref<KKText> KKTxt_NowEnergy, KKTxt_AreadyFull, KKTxt_TipTitleTwoDes;
    /// What a change looks like: the number's twin, for a dark ground.
    Ref<KKText> KKTxt_Change;
    Ref<Engine::Slider> Sld_Energy;
    /// Flares up when energy is spent.
    Ref<Engine::ClipPlayer> KKImg_Hight;
    Ref<Node> RTran_Tip;

    int64_t nowTotalEnergy = 0;
    bool isShowTip = false, isSyncSlider = false;
    std::vector<Ref<KKText>> addOrReleaseTxtPool;
    Engine::Tween sliderTween, shortTip;

    DESCRIBE_LATER(Group_LiveEnergyInfo, GroupBase)
};

}  // namespace Game
