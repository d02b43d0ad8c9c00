/*
 * Draws the streamer's card from the saved records and leads on to renaming, dressing, the
 * platform, the skill upgrades and the dig for potential. RefreshUI reads the records anew and
 * fills each skill row, so a pop opened from here only has to call back when it is done. A row
 * reports its taps through OnCellClick, which ends a finger guide that points at it. The hooks in
 * Ways for the platform and the dig may be unset, and the controls that need them are hidden then.
 */
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveUserData.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Studio/Streamer/Pop_ChangeName.h"
#include "Scripts/Studio/Streamer/Pop_CharacterUpPropLevel.h"
#include "Scripts/Tables/GameSettings.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/Controls/InputFieldHelp.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(Sol_CharacterProperty)
FOUND_BY_NAME(Pop_CharacterInfo)
FOUND_BY_NAME(FBtn_Character)

using ExtendMethods::_ToLanguage;

DESCRIBED(Pop_CharacterInfo, PopBase, UIBtn_Close, UIBtn_Rank, UIBtn_ChangeName, UIBtn_Dress, UIBtn_MakeSure,
          KKImg_Male, KKImg_Female, KKImg_RankMore, KKImg_ConsumeIcon, KKTxt_Name, KKTxt_Platform, KKTxt_Rank,
          KKTxt_LiveCount, KKTxt_BestGame, KKTxt_Potential, KKTxt_ConsumPower, SK_Character, Animator_Finger,
          _solCharacterProperties)

Ref<Pop_CharacterInfo> Pop_CharacterInfo::Open() {
    return PopMgr::Instance()->Open<Pop_CharacterInfo>();
}

void Pop_CharacterInfo::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_CharacterInfo::Close});
    ExtendMethods::SetOnClick(UIBtn_Rank, {this, &Pop_CharacterInfo::OnUIBtn_RankClick});
    ExtendMethods::SetOnClick(UIBtn_ChangeName, {this, &Pop_CharacterInfo::OnUIBtn_ChangeNameClick});
    ExtendMethods::SetOnClick(UIBtn_Dress, {this, &Pop_CharacterInfo::OnUIBtn_DressClick});
    ExtendMethods::SetOnClick(UIBtn_MakeSure, {this, &Pop_CharacterInfo::OnUIBtn_MakeSureClick});
    // Stays registered until OnRecycled, not just until OnClosed, so the two must be kept as a
    // pair.
    MEventCentre::AddListener(this, MEventType::OnBagGoodsItemCountChangedArgs,
                              &Pop_CharacterInfo::OnBagItemCountChanged);
    auto& streamer = *GameDataMgr::_CharacterUserData;
    // A streamer without a name gets a generated one, and it goes into the record, so the same
    // name is found there afterwards.
    if (streamer.Name.empty())
        streamer.SetCharacterName(GenerateChineseWordHelper::GenerateChineseWord(4, -1));
}

void Pop_CharacterInfo::OnClosed() {
    PopBase::OnClosed();
    // Closing in the middle of a guide would otherwise leave its routine and its finger behind.
    HideFinger();
}

void Pop_CharacterInfo::OnRecycled() {
    PopBase::OnRecycled();
    MEventCentre::RemoveListener(this);
}

// ---- what it shows

void Pop_CharacterInfo::RefreshUI(const OpenData&) {
    auto& streamer = *GameDataMgr::_CharacterUserData;
    KKTxt_Name->SetText(streamer.Name);
    KKImg_Male->SetActive(streamer.Sex == ESex::Male);
    KKImg_Female->SetActive(streamer.Sex == ESex::Female);
    SK_Character->EquipNow();

    RefreshPlatform();
    KKTxt_LiveCount->SetText(Format(_ToLanguage("CharInfo_UI_1005"), GameDataMgr::_LiveUserData->LiveCount));
    // An empty id is not looked up at all. It leaves game null, and the line prints "无" in place
    // of a name.
    const std::string best = GameDataMgr::_LiveGameUserData->GetMaxProficiencyGameId();
    auto* game = best.empty() ? nullptr : GameDataMgr::LiveGameCfgs->GetDataByID(best);
    KKTxt_BestGame->SetText(Format(_ToLanguage("CharInfo_UI_1006"), _ToLanguage(game ? game->NameID : "无")));

    // Each refresh ends a running guide, so PlayUpLevelFingerGuide has to come after the refresh,
    // not before it.
    HideFinger();
    // The index is the skill: entry 0 becomes ECharacterProperty(0), entry 1 the next one.
    // Reordering the bound rows would swap what they show and raise.
    for (size_t i = 0; i < _solCharacterProperties.size(); i++)
        _solCharacterProperties[i]->InitData(ECharacterProperty(i), {this, &Pop_CharacterInfo::OnCellClick});
    RefreshPotential();
    // Without this hook the dig has nowhere to go, so its button is hidden before stamina can be
    // spent on it.
    UIBtn_MakeSure->GetNode().SetActive(bool(Ways::DigForPotential));
    KKTxt_ConsumPower->SetText(ToText(GameDataMgr::GameSettings->m_SmallGameSettings->DigConsumePower));
}

// Platform and record are tested apart, as each has its own text for when there is none. The mark
// beside the rank needs both a record and the hook, the same two things OnUIBtn_RankClick asks
// for, so it shows just when a tap there leads somewhere.
void Pop_CharacterInfo::RefreshPlatform() {
    auto& platforms = *GameDataMgr::_LivePlatformUserData;
    auto* platform = platforms.GetCurSignPlatformCfg();
    auto* record = platforms.GetCurSignPlatformUserData();
    KKTxt_Platform->SetText(
        Format(_ToLanguage("CharInfo_UI_1003"), _ToLanguage(platform ? platform->NameID : "无")));
    KKTxt_Rank->SetText(record ? Format(_ToLanguage("CharInfo_UI_1004"), record->PlatformRank)
                               : _ToLanguage("CharInfo_UI_1033"));
    KKImg_RankMore->SetActive(record && Ways::OpenPlatform);
}

void Pop_CharacterInfo::RefreshPotential() {
    KKTxt_Potential->SetText(
        Format("x{0}", GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Potential)));
}

void Pop_CharacterInfo::OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) {
    // Other goods change the bag too, but only potential is printed on this card.
    if (args.id == GoodsID::ID_Potential) RefreshPotential();
}

// ---- where it leads

void Pop_CharacterInfo::OnUIBtn_RankClick() {
    if (!Ways::OpenPlatform || !GameDataMgr::_LivePlatformUserData->GetCurSignPlatformUserData()) return;
    Ways::OpenPlatform();
    Close();
}

void Pop_CharacterInfo::OnUIBtn_ChangeNameClick() {
    // The delegate travels as the opening data. Pop_ChangeName::Open picks it out and calls it
    // once the new name is stored, which redraws this card beneath.
    PopMgr::Instance()->Open(EPopName::Pop_ChangeName, Delegate<>{this, [this] { RefreshUI({}); }});
}

void Pop_CharacterInfo::OnUIBtn_DressClick() {
    Ways::OpenWardrobe({this, [this] { RefreshUI({}); }});
}

void Pop_CharacterInfo::OnUIBtn_MakeSureClick() {
    auto stamina = GameObserverMgr::Instance().livePower;
    // The dig begins only when ReleasePower reports success. The amount is the same setting that
    // RefreshUI prints on the button, so price shown and price taken agree.
    if (stamina->ReleasePower(GameDataMgr::GameSettings->m_SmallGameSettings->DigConsumePower))
        OpenSmallGame();
}

void Pop_CharacterInfo::OpenSmallGame() {
    // It is paid for: it begins whatever becomes of this pop.
    UITransitions::Instance()->Change([self = Ref(this)] {
        if (self) self->Close();
        GameRootMgr::Instance->MoveCameraOutside();
        Ways::DigForPotential();
    });
}

// ---- a finger at a skill

Ref<Node> Pop_CharacterInfo::GetHandTipTran(ECharacterProperty property) const {
    // A row knows its skill only after InitData. Until then every row says Mobile, and a search
    // for another skill finds nothing. The node handed out is that of UIBtn_UpLevel even while the
    // row shows UIBtn_UpStage or the full-level mark instead.
    for (auto& row : _solCharacterProperties)
        if (row->characterProperty == property) return &row->UIBtn_UpLevel->GetNode();
    return nullptr;
}

void Pop_CharacterInfo::PlayUpLevelFingerGuide(ECharacterProperty property) {
    fingerGuideTargetProp = property;
    auto target = GetHandTipTran(property);
    if (!target) return;
    // An earlier guide must be stopped first, as its routine would still hide the shared finger at
    // its own end. A second guide started 4 seconds into the first would otherwise vanish after 2
    // seconds instead of 6.
    HideFinger();
    Animator_Finger->GetNode().SetWorldPosition(target->WorldPosition());
    finger = StartRoutine(PlaFingerAnim());
}

Routine Pop_CharacterInfo::PlaFingerAnim() {
    Animator_Finger->GetNode().SetActive(true);
    Animator_Finger->Play("Play");
    co_await Seconds(6);
    Animator_Finger->GetNode().SetActive(false);
}

// A stopped routine no longer reaches its own last line, so the finger is switched off here as
// well. With no guide running this changes nothing that shows, which is why refresh, close and tap
// can all call it freely.
void Pop_CharacterInfo::HideFinger() {
    finger.Stop();
    Animator_Finger->GetNode().SetActive(false);
}

void Pop_CharacterInfo::OnCellClick(Sol_CharacterProperty& row) {
    // A tap on another row leaves the finger where it is.
    if (row.characterProperty == fingerGuideTargetProp) HideFinger();
}

// ---- one skill

void Sol_CharacterProperty::InitData(ECharacterProperty property, Delegate<Sol_CharacterProperty&> onClick) {
    characterProperty = property;
    onCellClick = std::move(onClick);
    ExtendMethods::SetOnClick(UIBtn_UpLevel, {this, &Sol_CharacterProperty::OnUIBtn_UpLevelClick});
    ExtendMethods::SetOnClick(UIBtn_UpStage, {this, &Sol_CharacterProperty::OnUIBtn_UpStageClick});
    RefreshUI();
}

void Sol_CharacterProperty::RefreshUI() {
    using enum ECharacterPropertyStatus;
    auto& streamer = *GameDataMgr::_CharacterUserData;
    std::string name;
    // The conversion returns the sprite's name and fills `name` on the side, so this call has to
    // stay ahead of the text below that prints it.
    LoadAssetAsync<Engine::Sprite>(ABNames::ui,
                                   CharacterCfgs::ConvertCharacterPropertyToString(characterProperty, &name),
                                   KKImg_Icon->AwaitSprite());
    KKTxt_NameAndLevel->SetText(
        Format("{0} <color=#55BFFF>Lv.{1}</color>", name, streamer.GetTargetPropertyLv(characterProperty)));
    const auto status = streamer.GetCharacterPropertyStatus(characterProperty);
    UIBtn_UpLevel->GetNode().SetActive(status == CanUpLevel);
    UIBtn_UpStage->GetNode().SetActive(status == CanUpStage);
    Tran_FullLevel->SetActive(status == AreadyMaxLevel);
}

// The status is read anew at the tap instead of trusting the button that was drawn. If it no
// longer fits, say CanUpStage on a tap of UIBtn_UpLevel, no pop opens. The card hears of the tap
// in every case, so a finger guide ends even when the skill is full. When the upgrade pop closes,
// this row alone redraws.
void Sol_CharacterProperty::OnUpClick(ECharacterPropertyStatus fitting) {
    const auto status = GameDataMgr::_CharacterUserData->GetCharacterPropertyStatus(characterProperty);
    if (status == ECharacterPropertyStatus::AreadyMaxLevel)
        UIMgr::ShowMessageCenter("已满级!");
    else if (status == fitting)
        Pop_CharacterUpPropLevel::Open(characterProperty)
            ->SetCloseCallBack({this, &Sol_CharacterProperty::RefreshUI});
    onCellClick(*this);
}

}  // namespace Game
