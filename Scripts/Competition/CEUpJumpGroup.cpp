/*
 * Offers three ways to strengthen a game's card and sends the player to the pop behind the one
 * tapped. Init looks up the game's record and RefreshUI derives all labels, tints and hint marks
 * from it and from the studio, bag and wardrobe records. Nothing here listens for changes, so the
 * owner has to call RefreshUI again, for example when onJumpPopClose reports that a pop has
 * closed. The click handlers test the same conditions anew, then jump, then tell the owner through
 * their own delegate.
 */
#include "Scripts/Competition/CEUpJumpGroup.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/SystemUnlockHelper.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/Ways.h"

namespace Game {
FOUND_BY_NAME(CEUpJumpGroup)

using ExtendMethods::_ToLanguage;

namespace {

// At or above the maximum both count, so a value past the top does not reopen the way.
bool IsMastered(const LiveGameUserDataArgs& game) {
    return game.Proficiency >= GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue();
}

// One piece of any item whose ID begins with "gameprop_" is enough; which game is shown plays no
// part.
bool HasProficiencyProps() {
    return std::ranges::any_of(GameDataMgr::InBagItemCfgs->GetDataByIDPreFix("gameprop_"), [](auto* prop) {
        return GameDataMgr::_InBagItemUserData->GetAmountById(prop->ID) > 0;
    });
}

const std::string& Publicist() {
    return GameDataMgr::StudioStaffCfgs->GetDataByType(EStudioEquipType::Publicity)->ID;
}

}  // namespace

void CEUpJumpGroup::Enabled() {
    ExtendMethods::SetOnClick(UIButtonGoUpProficiency, {this, &CEUpJumpGroup::OnGoUpProficiencyClick});
    ExtendMethods::SetOnClick(UIButtonGoUpStaffLv, {this, &CEUpJumpGroup::OnGoUpStaffLvClick});
    ExtendMethods::SetOnClick(UIButtonGoBuyDress, {this, &CEUpJumpGroup::OnGoBuyDressClick});
}

Ref<CEUpJumpGroup> CEUpJumpGroup::Init(const std::string& gameId) {
    userData = GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
    RefreshUI();
    return this;
}

// A closed way is only tinted, not disabled: its button still takes taps, which is why the click
// handlers check again and answer with a message.
void CEUpJumpGroup::Show(const Ref<UIButton>& button, const Ref<KKText>& label, const std::string& text,
                         bool isOpen) {
    label->SetText(text);
    button->Get<KKImage>()->SetColor(isOpen ? hightLightColor : disableColor);
}

void CEUpJumpGroup::RefreshUI() {
    // Without a record for the game the button looks the same as for a mastered one.
    const bool canLearn = userData && !IsMastered(*userData);
    Show(UIButtonGoUpProficiency, KKTextGoUpProficiency,
         _ToLanguage(canLearn ? "GameCard_UI_1007" : "GameCard_UI_1010"), canLearn);
    KKImageCanUpProficiency->SetActive(canLearn && HasProficiencyProps());

    std::string refusal;
    const bool canHelp = CheckIsCanJumpStaff(refusal);
    Show(UIButtonGoUpStaffLv, KKTextGoUpStaffLv, canHelp ? _ToLanguage("GameCard_UI_1008") : refusal,
         canHelp);
    // At the highest level this is one past the last, but canHelp is false then and the condition
    // for it is not looked up.
    const int64_t next = GameDataMgr::_StudioUserData->GetStaffLevel(Publicist()) + 1;
    KKImageCanUpStaffLv->SetActive(
        canHelp && ConditionHelper::IsMeetConditions(
                       GameDataMgr::StudioStaffCfgs->GetTargetIDLevelCondition(Publicist(), next)));

    const bool canBuy = CheckhaveDressCanBuy();
    Show(UIButtonGoBuyDress, KKTextGoBuyDress, _ToLanguage(canBuy ? "GameCard_UI_1009" : "GameCard_UI_1013"),
         canBuy);
}

// The answer is whether msg stayed empty, so each refusal needs a text. A locked studio is named
// before the highest level, and an older text in msg is cleared first.
bool CEUpJumpGroup::CheckIsCanJumpStaff(std::string& msg) const {
    msg.clear();
    if (!SystemUnlockHelper::CheckIsUnlock(SysID::ID_Studio))
        msg = _ToLanguage("需要解锁工作室");
    else if (GameDataMgr::_StudioUserData->GetStaffLevel(Publicist()) >=
             GameDataMgr::StudioStaffCfgs->GetStaffMaxLevel(Publicist()))
        msg = _ToLanguage("GameCard_UI_1011");
    return msg.empty();
}

// Costumes not marked for the store are passed over, so owning all that are marked closes this
// way.
bool CEUpJumpGroup::CheckhaveDressCanBuy() const {
    return std::ranges::any_of(GameDataMgr::CostumeCfgs->GetAllData(), [](auto* costume) {
        return costume->IsShowStore == 1 &&
               !GameDataMgr::_CharacterDressUserData->CheckCostumeIsHave(costume->ID);
    });
}

// ---- jumps

void CEUpJumpGroup::OnGoUpProficiencyClick() {
    // With no record there is no game to jump for, and the tap passes without a message.
    if (!userData) return;
    if (IsMastered(*userData)) return UIMgr::ShowMessageCenter("已满级");
    Ways::RaiseProficiency(userData->GameId, onJumpPopClose);
    onGoUpProficiency();
}

void CEUpJumpGroup::OnGoUpStaffLvClick() {
    std::string refusal;
    if (!CheckIsCanJumpStaff(refusal)) return UIMgr::ShowMessageCenter(refusal);
    Ways::OpenStaffDetail(Publicist(), onJumpPopClose);
    onGoUpStaffLv();
}

void CEUpJumpGroup::OnGoBuyDressClick() {
    if (!CheckhaveDressCanBuy()) return UIMgr::ShowMessageCenter("已购买所有服饰");
    Ways::OpenWardrobe(onJumpPopClose);
    onGoBuyDress();
}

}  // namespace Game
