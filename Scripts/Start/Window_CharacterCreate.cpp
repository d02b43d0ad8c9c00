/*
 * Lets a new player put the streamer together and writes the result to the records once it is
 * confirmed. sex, characterName and curCfgsItemD hold the draft; each arrow changes it and calls
 * RefreshUI, which derives texts, arrows and the dressed figure from it. Done checks the name and
 * asks through Pop_CharacterCreateMakeSure, whose yes leads to OnMakeSure, and that saves and lets
 * Window_Start go on.
 */
#include "Scripts/Start/Window_CharacterCreate.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Start/Pop_CharacterCreateMakeSure.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/NickNameCfgs.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/Controls/InputFieldHelp.h"

namespace Game {
FOUND_BY_NAME(Window_CharacterCreate)

using EFresh = MStatistics::EFresh;

DESCRIBED(Window_CharacterCreate, OpeningWindow, Group_Sex, Group_Eyes, Group_Hair, Group_Clothes, KKImg_Male,
          KKImg_Female, Inpt_Name, UIBtn_RandomName, UIBtn_Done, changeSkinCtr, Stars)

Ref<Window_CharacterCreate> Window_CharacterCreate::Open() {
    return WindowMgr::Instance()->Open<Window_CharacterCreate>(EWindowName::Window_CharacterCreate);
}

void Window_CharacterCreate::Init(const OpenData&) {
    Group_Sex->onStep.Add({this, &Window_CharacterCreate::OnSexStep});
    for (auto& [type, choice] : Choices())
        choice->onStep.Add({this, [this, type = type](int32_t by) { OnCostumeStep(type, by); }});
    ExtendMethods::SetOnClick(UIBtn_RandomName, {this, &Window_CharacterCreate::RandomName});
    ExtendMethods::SetOnClick(UIBtn_Done, {this, &Window_CharacterCreate::OnDoneClick});
    Inpt_Name->onEndEdit.Add({this, [this](const std::string& text) { characterName = text; }});
}

void Window_CharacterCreate::Open(const OpenData&) {
    MStatistics::OnMission_Fresh_Complete(EFresh::新手_漫画);
    MStatistics::OnMission_Fresh_Start(EFresh::新手_创建角色);
    sex = ESex::Male;
    TakeSexDefaults();
    RandomName();
}

// ---- looks

void Window_CharacterCreate::TakeSexDefaults() {
    // Remembered before the loop, which may overwrite the eyes with those of the new sex. The
    // first time there are none, and the defaults stay.
    const CostumeCfgsItem* eyes = curCfgsItemD[ECostumeType::Eyes];
    for (auto* costume : GameDataMgr::CostumeCfgs->GetSexDefaultCostumeCfg(sex))
        if (auto type = FromText<ECostumeType>(costume->Type)) curCfgsItemD[*type] = costume;
    if (eyes) curCfgsItemD[ECostumeType::Eyes] = eyes;
}

void Window_CharacterCreate::OnSexStep(int32_t by) {
    // With two sexes the direction alone decides: 1 is female, -1 is male, and no place is
    // counted.
    sex = by > 0 ? ESex::Female : ESex::Male;
    TakeSexDefaults();
    RefreshUI({});
    Stars->Play();
}

void Window_CharacterCreate::OnCostumeStep(ECostumeType type, int32_t by) {
    auto all = GameDataMgr::CostumeCfgs->GetTargetTypeDefaultData(type);
    // Past here the list has an entry, which clamp needs: with none its upper bound would be -1.
    if (all.empty()) return;
    auto chosen = std::ranges::find(all, curCfgsItemD[type]);
    // In a list of four, a step of 1 from place 1 gives 2, and from place 3 gives 4, which is
    // clamped back to 3. If the costume is not in the list, the first one is taken, whatever the
    // direction.
    auto place = chosen == all.end() ? 0 : chosen - all.begin() + by;
    curCfgsItemD[type] = all[size_t(std::clamp<ptrdiff_t>(place, 0, std::ssize(all) - 1))];
    RefreshUI({});
    Stars->Play();
}

void Window_CharacterCreate::RefreshUI(const OpenData&) {
    KKImg_Male->SetActive(sex == ESex::Male);
    KKImg_Female->SetActive(sex == ESex::Female);
    Group_Sex->Show(sex == ESex::Male ? "男" : "女", sex == ESex::Female, sex == ESex::Male);
    for (auto& [type, choice] : Choices()) {
        auto all = GameDataMgr::CostumeCfgs->GetTargetTypeDefaultData(type);
        if (auto* chosen = curCfgsItemD[type])
            choice->Show(chosen->NameID, chosen != all.front(), chosen != all.back());
    }
    if (!changeSkinCtr) return Log::e("changeSkinCtr为空请配置changeSkinCtr");
    std::vector<const CostumeCfgsItem*> outfit;
    // Everything in the draft is worn, also parts from the defaults of the sex that have no arrows
    // here.
    for (auto& [type, costume] : curCfgsItemD) outfit.push_back(costume);
    changeSkinCtr->Equip(outfit);
}

// ---- the name

void Window_CharacterCreate::RandomName() {
    // Kept here as well as in the field, so that a name nobody edits is saved as it is shown.
    characterName = GameDataMgr::NickNameCfgs->RandomName();
    Inpt_Name->SetText(characterName);
}

std::string Window_CharacterCreate::CutStr(int32_t maxLength, const std::string& text) {
    return InputFieldHelp::CutStr(maxLength, text);
}

bool Window_CharacterCreate::CheckName() {
    return InputFieldHelp::CheckName(*Inpt_Name);
}

// ---- the end

void Window_CharacterCreate::OnDoneClick() {
    // After the yes the window stays for another second; isClose keeps Done from asking again in
    // that time.
    if (!isClose && CheckName())
        Pop_CharacterCreateMakeSure::Open({this, &Window_CharacterCreate::OnMakeSure});
}

void Window_CharacterCreate::OnMakeSure() {
    using enum ECostumeType;
    // Wing and Mouse cannot be chosen here; they are saved only if the defaults brought one.
    for (auto type : {Hair, Eyes, Clothes, Wing, Mouse})
        if (auto* costume = curCfgsItemD[type])
            GameDataMgr::_CharacterDressUserData->AddAndDress(costume->ID, true);
    characterName = CutStr(InputFieldHelp::NameWidth, characterName);
    GameDataMgr::_CharacterUserData->SetCharacterName(characterName);
    GameDataMgr::_CharacterUserData->SetCharacterSex(sex);
    MStatistics::OnLevel(MStatistics::ELevel::完成角色创建);
    MStatistics::OnMission_Fresh_Complete(EFresh::新手_创建角色);
    MStatistics::OnMission_Additional_Start(MStatistics::EAdditional::附加_点击直播);
    MStatistics::OnMission_Fresh_Start(EFresh::新手_购买游戏1);
    Leave();
}

}  // namespace Game
