/*
 * Shows the live's energy as a number and a slider, in the colour of the skill its game calls for,
 * with a tip, short notices and floating gains and losses. InitData must come before RefreshUI,
 * because it sets the skill and the energy limit that RefreshUI and RefreshSlider use. After that,
 * streaming events move just the slider and the number, while a change of skills runs both again.
 */
#include "Scripts/Live/Group_LiveEnergyInfo.h"

#include <algorithm>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Particles.h"
#include "Engine/Run/Input.h"
#include "Engine/UI/Slider.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/Live/LiveHelper.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"

namespace Game {
FOUND_BY_NAME(Group_LiveEnergyInfo)

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

DESCRIBED(Group_LiveEnergyInfo, GroupBase, Tran_Handle, Tran_EnergySliderFx, UIBtn_Energy, KKImg_EnergyIcon,
          KKImg_SliderBg, KKImg_Fill, KKTxt_NowEnergy, KKTxt_Change, KKTxt_AreadyFull, KKTxt_TipTitleTwoDes,
          Sld_Energy, KKImg_Hight, RTran_Tip)

void Group_LiveEnergyInfo::Created() {
    ExtendMethods::SetOnClick(UIBtn_Energy, {this, &Group_LiveEnergyInfo::OnEnergyClick});
}

void Group_LiveEnergyInfo::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnStreamingInfoChanged_NoArgs,
                              &Group_LiveEnergyInfo::RefreshSlider);
    MEventCentre::AddListener(this, MEventType::OnCharacterPropInfoChange_NoArgs,
                              &Group_LiveEnergyInfo::OnSkillChanged);
}

void Group_LiveEnergyInfo::Disabled() {
    MEventCentre::RemoveListener(this);
    sliderTween.Kill();
}

void Group_LiveEnergyInfo::OnSkillChanged() {
    // Also puts an open tip away, as InitData clears isShowTip.
    InitData();
    RefreshUI();
}

void Group_LiveEnergyInfo::InitData() {
    isShowTip = false;
    // Without a game, or with one not in the table, the last skill stays; a skill text that cannot
    // be read becomes PC.
    auto& gameId = GameDataMgr::_LiveUserData->GameID;
    if (auto* game = gameId.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(gameId))
        prop = FromText<ECharacterProperty>(game->CharacterProp).value_or(ECharacterProperty::PC);
    nowTotalEnergy = LiveHelper::GetEnergyLimit();
}

void Group_LiveEnergyInfo::RefreshUI() {
    RefreshTip();
    const Color color = CharacterCfgs::GetTargetPropColor(prop);
    KKTxt_NowEnergy->SetColor(color);
    KKImg_Fill->SetColor(color);
    KKImg_SliderBg->SetColor(CharacterCfgs::GetTargetPropBgColor(prop));
    KKImg_EnergyIcon->SetSprite(
        LoadAsset<Engine::Sprite>(ABNames::ui, CharacterCfgs::ConvertCharacterPropertyToString(prop)));
    RefreshSlider();
}

void Group_LiveEnergyInfo::RefreshSlider() {
    const int64_t energy = LiveHelper::nowEnergy();
    // 30 of 120 gives 0.25. A limit of 0 gives an empty slider instead of a division by zero.
    const float share = nowTotalEnergy > 0 ? float(energy) / float(nowTotalEnergy) : 0;
    KKTxt_NowEnergy->SetText(ToText(energy));
    // The first value is set at once, since there is no earlier one to slide from.
    if (!std::exchange(isSyncSlider, true)) return Sld_Energy->SetValue(share);
    // Plays on a loss; the margin of 0.001 keeps rounding noise from passing for one.
    if (Sld_Energy->Value() > share + 0.001f) KKImg_Hight->Play();
    // Two tweens on one slider would pull it to different values.
    sliderTween.Kill();
    sliderTween =
        Tween::Property(*Sld_Energy, &Engine::Slider::Value, &Engine::Slider::SetValue, share, 0.5f);
}

// ---- what it says

void Group_LiveEnergyInfo::OnEnergyClick() {
    isShowTip = !isShowTip;
    RefreshTip();
}

void Group_LiveEnergyInfo::RefreshTip() {
    std::string skill;
    CharacterCfgs::ConvertCharacterPropertyToString(prop, &skill);
    KKTxt_TipTitleTwoDes->SetText(Format(_ToLanguage("Live_UI_1005"), skill));
    RTran_Tip->SetActive(isShowTip);
}

// A press anywhere else puts the tip away.
void Group_LiveEnergyInfo::LateUpdate() {
    // A press on the button itself is left to OnEnergyClick. Closing the tip here as well would
    // make that click open it again.
    if (!isShowTip || !GetScene().Get<Engine::Input>().Pressed() || UIBtn_Energy->IsDown()) return;
    isShowTip = false;
    RefreshTip();
}

void Group_LiveEnergyInfo::PlayChangeEnergyTxt(const std::string& changeValue, bool isDown) {
    // Hidden texts are the free ones: each is hidden when its flight ends, so the pool grows just
    // to the number that were in the air at once.
    auto free =
        std::ranges::find_if(addOrReleaseTxtPool, [](auto& text) { return !text->GetNode().IsActive(); });
    if (free == addOrReleaseTxtPool.end()) {
        Node& made = KKTxt_Change->GetNode().Clone(GetNode());
        made.SetAsFirstSibling();
        free = addOrReleaseTxtPool.insert(free, made.Get<KKText>());
    }
    Ref<KKText> text = *free;
    Node& node = text->GetNode();
    node.SetActive(true);
    // A loss comes out from behind the number's plate, a gain flies up in front of all that is there.
    auto& canvas = *node.Get<Engine::Canvas>();
    canvas.SetOverrides(false);
    canvas.SetOrder(canvas.GetSorting().order + 1);
    canvas.SetOverrides(!isDown);
    node.SetWorldPosition(KKTxt_NowEnergy->GetNode().WorldPosition());
    text->SetText(changeValue);
    text->SetColor(CharacterCfgs::GetTargetPropColor(prop));
    Vec3 end = node.WorldPosition();
    end.y += isDown ? -0.5f : 0.5f;
    Tween::Position(node, end, 0.8f).OnComplete({text.Get(), [text] { text->GetNode().SetActive(false); }});
    // The fade starts at 0.5 and takes 0.3 seconds, so it ends with the flight at 0.8, when the
    // text is hidden for reuse.
    Tween::Alpha(*text, 0, 0.3f).Delayed(0.5f);
}

void Group_LiveEnergyInfo::PlayAreadyFullAnim() {
    PlayShortTip("Live_UI_1008");
}

void Group_LiveEnergyInfo::PlayNotEnoughAnim() {
    PlayShortTip("Live_UI_1007");
}

void Group_LiveEnergyInfo::PlayShortTip(const char* textKey) {
    KKTxt_AreadyFull->SetText(_ToLanguage(textKey));
    Node& node = KKTxt_AreadyFull->GetNode();
    // The new wording is already set, so a second notice during the fade changes the text but not
    // the timing.
    if (node.IsActive()) return;
    node.SetActive(true);
    KKTxt_AreadyFull->SetAlpha(0);
    // In, hold and out take 0.3 + 0.5 + 0.3 = 1.1 seconds; hiding the node afterwards lets the
    // next notice play.
    shortTip = Sequence()
                   .Append(Tween::Alpha(*KKTxt_AreadyFull, 1, 0.3f))
                   .Wait(0.5f)
                   .Append(Tween::Alpha(*KKTxt_AreadyFull, 0, 0.3f))
                   .OnComplete({this, [this] { KKTxt_AreadyFull->GetNode().SetActive(false); }});
}

}  // namespace Game
