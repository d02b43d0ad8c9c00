/*
 * Breaks a game's score down into its parts and shows how each trophy stands. Open finds the game
 * by the id it is given and works out trophies and score from the records; a caller may then
 * replace both through SetUserData and hide the jump buttons through SetJumpUIStatus. The setters
 * redraw what they touch and return the pop-up, so calls can be chained after opening. The jump
 * buttons open another screen, run the caller's delegate and close the pop-up.
 */
#include "Scripts/Live/Rating/Pop_LiveRateRequest.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Neighbours.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/People/CharacterCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveRateRequest)

using ExtendMethods::_ToLanguage;

Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::Open() {
    return PopMgr::Instance()->Open<Pop_LiveRateRequest>();
}

void Pop_LiveRateRequest::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_LiveRateRequest::Close});
    ExtendMethods::SetOnClick(UIBtn_PictureJump, {this, &Pop_LiveRateRequest::OnPictureJumpClick});
    ExtendMethods::SetOnClick(UIBtn_SoundJump, {this, &Pop_LiveRateRequest::OnSoundJumpClick});
    ExtendMethods::SetOnClick(UIBtn_HandleJump, {this, &Pop_LiveRateRequest::OnHandleJumpClick});
}

void Pop_LiveRateRequest::Open(const OpenData& args) {
    PopBase::Open(args);
    // The cast gives null when the pop-up was opened with other data or none. cfg is then null
    // too, and the methods that need a game return early or do without it.
    auto* given = std::any_cast<Common_StringArgs>(&args);
    cfg = given ? GameDataMgr::LiveGameCfgs->GetDataByID(given->msg) : nullptr;
    if (!cfg) return;
    trophyCount = GameDataMgr::_LiveGameUserData->GetGameTrophyCount(cfg->ID);
    score = LiveScore::Of(*cfg);
}

Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::SetUserData(int32_t trophies, const LiveScore& shown) {
    trophyCount = trophies;
    score = shown;
    // The pop-up is already open when this is called, so the new score has to be drawn at once.
    RefreshScoreUI();
    return this;
}

Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::SetJumpUIStatus(bool isShown) {
    isShowJump = isShown;
    RefreshJumpUI();
    return this;
}

Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::SetOnJumpToPictureEquip(Delegate<> action) {
    onJumpToPictureEquip = std::move(action);
    return this;
}
Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::SetOnJumpToSoundEquip(Delegate<> action) {
    onJumpToSoundEquip = std::move(action);
    return this;
}
Ref<Pop_LiveRateRequest> Pop_LiveRateRequest::SetOnJumpToCharacter(Delegate<> action) {
    onJumpToCharacter = std::move(action);
    return this;
}

void Pop_LiveRateRequest::RefreshUI(const OpenData&) {
    // Comes before the check for a game, because the buttons must follow isShowJump even without
    // one.
    RefreshJumpUI();
    if (!cfg) return;
    const std::string icon = CharacterCfgs::ConvertCharacterPropertyToString(cfg->CharacterProp);
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, icon, KKImg_HandledIcon->AwaitSprite());
    RefreshScoreUI();
}

void Pop_LiveRateRequest::RefreshScoreUI() {
    if (!cfg) return;
    KKTxt_TotalScore->SetText(Format(_ToLanguage("TrophyDetails_UI_1006"), score.Total()));
    KKTxt_PictureScore->SetText(ToText(score.hardware));
    KKTxt_SoundScore->SetText(ToText(score.decoration));
    KKTxt_HandleScore->SetText(ToText(score.skill));
    const std::string& skill = cfg->CharacterProp;
    // A skill other than the three named falls to the last text.
    KKTxt_HandleScoreTip->SetText(_ToLanguage(skill == "Console"    ? "TrophyDetails_UI_1015"
                                              : skill == "Handheld" ? "TrophyDetails_UI_1014"
                                              : skill == "Mobile"   ? "TrophyDetails_UI_1013"
                                                                    : "TrophyDetails_UI_1012"));
    const int32_t inReach = TrophiesFor(*cfg, score.Total());
    for (size_t i = 0; i < KKTxt_Scores.size(); i++) {
        // With trophyCount 1 and a score good for 2, the first trophy is won, the second in reach
        // and the third neither. When the rating passes the trophies of the very score it shows,
        // both counts are equal and none is in reach.
        const bool isWon = int32_t(i) < trophyCount, isInReach = !isWon && int32_t(i) < inReach;
        const std::string word = _ToLanguage(isWon       ? "TrophyDetails_UI_1002"
                                             : isInReach ? "TrophyDetails_UI_1003"
                                                         : "TrophyDetails_UI_1004");
        KKImg_Trophys[i]->SetActive(isWon);
        KKImg_CanGetTrophys[i]->SetActive(isInReach);
        KKTxt_ScoreStatus[i]->GetNode().SetActive(!isWon);
        KKTxt_ScoreStatus[i]->SetText(word);
        // A won trophy shows its word in place of the score, since its status text is hidden
        // above. The size check leaves the text blank where the game lists fewer scores than there
        // are fields.
        KKTxt_Scores[i]->SetText(isWon ? word : i < cfg->Score.size() ? cfg->Score[i] : "");
        KKTxt_Scores[i]->SetColor(isWon ? meetColor : notMeetColor);
    }
}

void Pop_LiveRateRequest::RefreshJumpUI() {
    for (auto& button : {UIBtn_PictureJump, UIBtn_SoundJump, UIBtn_HandleJump})
        button->GetNode().SetActive(isShowJump);
}

void Pop_LiveRateRequest::GoToStore(Delegate<> action) {
    Neighbours::OpenEquipStore();
    action();
    Close();
}

void Pop_LiveRateRequest::OnHandleJumpClick() {
    // Leads to the skill's own screen instead of the store. If the text names no skill, that
    // screen is left out, but the delegate still runs and the pop-up closes.
    if (auto skill = FromText<ECharacterProperty>(cfg ? cfg->CharacterProp : ""))
        Ways::OpenCharacterSkill(*skill);
    onJumpToCharacter();
    Close();
}

}  // namespace Game
