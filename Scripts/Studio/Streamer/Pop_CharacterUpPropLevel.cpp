/*
 * Raises one skill a level at a time and shows what the next level brings and costs. LoadData
 * caches the level, the status, the table row and the potential in its price; RefreshUI and the
 * upgrade click then work from that cache, so LoadData must run after each change and before the
 * redraw. A click checks conditions, then the level cap, then the goods, and only then pays and
 * raises. The Group_ classes are the panels that RefreshUI fills from the same row.
 */
#include "Scripts/Studio/Streamer/Pop_CharacterUpPropLevel.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Group_CharacterPropBaseInfo)
FOUND_BY_NAME(Group_CharacterPropChangeInfo)
FOUND_BY_NAME(Group_CharacterPropUpCond)
FOUND_BY_NAME(Group_CharacterPropUpConsume)
FOUND_BY_NAME(Pop_CharacterUpPropLevel)

using ExtendMethods::_ToLanguage;

Ref<Pop_CharacterUpPropLevel> Pop_CharacterUpPropLevel::Open(ECharacterProperty property) {
    // The skill travels as text and is parsed back in Open(const OpenData&).
    return PopMgr::Instance()->Open<Pop_CharacterUpPropLevel>(Common_StringArgs{ToText(property)});
}

// Returns the pop itself, so it can be chained onto Open. The callback is kept until OnClosed runs
// it.
Ref<Pop_CharacterUpPropLevel> Pop_CharacterUpPropLevel::SetCloseCallBack(Delegate<> action) {
    onCloseCallBack = std::move(action);
    return this;
}

void Pop_CharacterUpPropLevel::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_CharacterUpPropLevel::Close});
    ExtendMethods::SetOnClick(UIBtn_UpLevel, {this, &Pop_CharacterUpPropLevel::OnUIBtn_UpLevelClick});
}

void Pop_CharacterUpPropLevel::Open(const OpenData& data) {
    PopBase::Open(data);
    // Text that names no skill leaves `property` as it was. This must come before LoadData, which
    // reads everything by that skill.
    if (auto* args = std::any_cast<Common_StringArgs>(&data))
        property = FromText<ECharacterProperty>(args->msg).value_or(property);
    LoadData();
}

void Pop_CharacterUpPropLevel::OnClosed() {
    PopBase::OnClosed();
    onCloseCallBack();
}

void Pop_CharacterUpPropLevel::LoadData() {
    auto& streamer = *GameDataMgr::_CharacterUserData;
    propertyLevel = streamer.GetTargetPropertyLv(property);
    characterPropertyStatus = streamer.GetCharacterPropertyStatus(property);
    cfg = GameDataMgr::CharacterCfgs->GetDataByLevel(propertyLevel, property);
    // mainConsum points into the row held by cfg, so it is cleared before the early return;
    // otherwise it would go on pointing into the former row when the new level has none.
    mainConsum = nullptr;
    if (!cfg) return;
    for (auto& each : cfg->UpLevelConsum)
        if (!mainConsum && each.GoodsID == GoodsID::ID_Potential) mainConsum = &each;
}

void Pop_CharacterUpPropLevel::RefreshUI(const OpenData&) {
    Group_BaseInfo->InitData(property);
    ImgTxt_Potential->SetText(Format(_ToLanguage("CharInfo_UI_1025"),
                                     GameDataMgr::_InBagItemUserData->GetAmountById(GoodsID::ID_Potential)));
    const bool isMax = characterPropertyStatus == ECharacterPropertyStatus::AreadyMaxLevel;
    // With no row there is no price to pay, so the button goes even if the status is not the
    // maximum.
    UIBtn_UpLevel->GetNode().SetActive(cfg && !isMax);
    Tran_MaxLevel->SetActive(isMax);
    KKImg_MainConsumIcon->SetActive(mainConsum);
    KKTxt_MainConsum->SetText(mainConsum ? mainConsum->GetGoodsCount() : "");
    ImgTxt_NotEnough->GetNode().SetActive(mainConsum);
    if (mainConsum) ImgTxt_NotEnough->SetTxt(mainConsum->GoodsID, mainConsum->GoodsCount);
    // The panels below take the row by reference and cannot be filled without one.
    if (!cfg) return;
    Group_ChangeInfo->InitData(*cfg, propertyLevel, characterPropertyStatus);
    Group_UpCond->InitData(*cfg);
    Group_UpConsume->InitData(*cfg);
}

// ---- one level up

void Pop_CharacterUpPropLevel::OnUIBtn_UpLevelClick() {
    if (!cfg) return;
    // Conditions come before the level cap, so a full skill with an unmet condition reports the
    // condition. This return skips the reload, as nothing has changed.
    if (auto* unmet = ConditionHelper::GetNotMeetCondition(cfg->UpLevelCond))
        return UIMgr::ShowMessageCenter(ConditionHelper::ConvertToString(*unmet, true));
    if (characterPropertyStatus == ECharacterPropertyStatus::AreadyMaxLevel)
        UIMgr::ShowMessageCenter("已满级");
    else
        PayAndRise();
    // After a raise from level 3 to 4 the cache still holds row 3. Loading first moves cfg and
    // mainConsum to row 4, so that the redraw shows the next price and a further click pays it.
    LoadData();
    RefreshUI({});
}

// Checking first names the goods that fall short and by how much; taking the goods can still fail
// and has its own message. The level rises only after ReleaseItem has succeeded, so a failure on
// either step gives no level. The broadcast comes last, when listeners can already read the new
// level. The cached level stays old until the caller reloads.
void Pop_CharacterUpPropLevel::PayAndRise() {
    auto& bag = *GameDataMgr::_InBagItemUserData;
    std::string goodsId;
    int64_t missing = 0;
    if (!bag.CheckConsum(cfg->UpLevelConsum, &goodsId, &missing)) return TellShortage(goodsId, missing);
    if (!bag.ReleaseItem(cfg->UpLevelConsum, &goodsId))
        return UIMgr::ShowMessageCenter(Format(
            _ToLanguage("扣除{0}失败!"), _ToLanguage(GameDataMgr::InBagItemCfgs->GetItemNameID(goodsId))));
    GameDataMgr::_CharacterUserData->AddTargetPropertyLevel(property, 1);
    Group_ChangeInfo->PlayUpLevelFX();
    MEventCentre::Broadcast(MEventType::OnCharacterAttrUp, OnGeneralArgs{ToText(property)});
}

void Pop_CharacterUpPropLevel::TellShortage(const std::string& goodsId, int64_t missing) {
    auto& goods = *GameDataMgr::InBagItemCfgs;
    const std::string icon = goods.GetItemIconRes(goodsId);
    // The texts with values to fill in are translated here, while the two plain ones are passed on
    // as keys. The prefix is tested first, then the two single ids; everything else gets the
    // general line, the only one that tells the missing amount.
    UIMgr::ShowMessageCenter(
        goodsId.starts_with("Materia_CharProperty")
            ? Format(_ToLanguage("CharInfo_Tip_1001"), _ToLanguage(goods.GetItemNameID(goodsId)), icon)
        : goodsId == GoodsID::ID_Potential ? "CharInfo_Tip_1002"
        : goodsId == GoodsID::ID_ExpBook   ? "Staff_Tip_1003"
                                           : Format(_ToLanguage("<sprite={0}/>还差{1}"), icon, missing));
}

// ---- its parts

void Group_CharacterPropBaseInfo::InitData(ECharacterProperty property) {
    // In the order of ECharacterProperty.
    static constexpr const char* descriptions[] = {"CharInfo_UI_1029", "CharInfo_UI_1030", "CharInfo_UI_1031",
                                                   "CharInfo_UI_1032"};
    std::string name;
    // `name` is filled by the conversion inside this call and is needed by the text below.
    LoadAssetAsync<Engine::Sprite>(ABNames::ui,
                                   CharacterCfgs::ConvertCharacterPropertyToString(property, &name),
                                   KKImg_Icon->AwaitSprite());
    KKTxt_NameAndLevel->SetText(Format(_ToLanguage("CharInfo_UI_1028"), name,
                                       GameDataMgr::_CharacterUserData->GetTargetPropertyLv(property)));
    // The skill's number is the index, so it must lie within the four entries: value 2 takes
    // "CharInfo_UI_1031". A new skill needs a new entry at its own place.
    KKTxt_Des->SetText(_ToLanguage(descriptions[size_t(property)]));
}

void Group_CharacterPropChangeInfo::InitData(const CharacterCfgsItem& cfg, int64_t nowLevel,
                                             ECharacterPropertyStatus status) {
    auto& table = *GameDataMgr::CharacterCfgs;
    // Dereferenced without a test, so the row's Type must be the name of an ECharacterProperty.
    const auto property = *FromText<ECharacterProperty>(cfg.Type);
    std::string name;
    CharacterCfgs::ConvertCharacterPropertyToString(property, &name);
    auto* next = status == ECharacterPropertyStatus::AreadyMaxLevel
                     ? nullptr
                     : table.GetDataByLevel(nowLevel + 1, property);
    // Formats the value of now and leaves the second text empty when there is no next row,
    // whatever the caller worked out for it.
    auto show = [&](PropertyChangeTemplete& line, const char* key, int64_t now, const std::string& then) {
        line.InitData({Format(_ToLanguage(key), name, now), next ? then : ""});
    };
    // At the top the current row stands in for the next, so the sums below have something to read;
    // `show` drops their result.
    const CharacterCfgsItem& then = next ? *next : cfg;
    show(*ChangeInfo_Score, "CharInfo_UI_1021", table.GetTargetLevelTotalScore(nowLevel, property),
         Format("+{0}", then.AddSkillValue));
    // Energy is shown as a gain: 100 now and 120 in the next row give "+20". The score's gain
    // comes ready from the next row, and the energy per tap below shows the next value itself, so
    // 2 and 3 print as 2 and 3.
    show(*ChangeInfo_EnergyLimit, "CharInfo_UI_1022", cfg.DefaultEnergy,
         Format("+{0}", then.DefaultEnergy - cfg.DefaultEnergy));
    show(*ChangeInfo_SoloPerTapEnergy, "CharInfo_UI_1012", cfg.PerTapAddEnergy, ToText(then.PerTapAddEnergy));
}

void Group_CharacterPropChangeInfo::PlayUpLevelFX() {
    Animator_UpLevel->Play("EsportsFacilityLevelUP_Animation", 0.f);
    UpLevelFX->Play();
    MAudioMgr::Instance()->PlaySound("SoundEffect_SoloAwaken");
}

void Group_CharacterPropUpCond::InitData(const CharacterCfgsItem& cfg) {
    const RowsOf<ConditionTemplete> lines{Sol_Condition, Tran_Content};
    // The panel is filled again after each raise, so the lines of the former level have to go
    // first.
    lines.Clear();
    for (auto& condition : cfg.UpLevelCond) lines.Add().InitData(condition);
    GetNode().SetActive(!cfg.UpLevelCond.empty());
}

void Group_CharacterPropUpConsume::InitData(const CharacterCfgsItem& cfg) {
    const RowsOf<GoodsTemplete> cells{Goods_Templete, Tran_Content};
    cells.Clear();
    bool isAny = false;
    for (auto& goods : cfg.UpLevelConsum) {
        // Potential has its own place in the pop through mainConsum and would show twice. A price
        // of potential alone therefore leaves isAny false and hides the whole panel.
        if (goods.GoodsID == GoodsID::ID_Potential) continue;
        cells.Add().InitData(goods, true);
        isAny = true;
    }
    GetNode().SetActive(isAny);
}

}  // namespace Game
