/*
 * Runs one card of the memory game through its two states, Back and Front. SetDate lays it down, a
 * click turns it up and reports it to the owner, and the owner answers with MatchSuc or MatchFial,
 * which keep a callback and play the matching animation.
 */
#include "Scripts/Studio/Training/StudioCard.h"

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Tables/Live/SmallGameTaskCfg.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(StudioCard)

void StudioCard::SetDate(const SmallGameTaskCfgItem& task, Delegate<StudioCard&> onClick, bool isTarget) {
    ID_cfg = task.ID;
    clickCallback = std::move(onClick);
    _state = State::Back;
    clickBtn->onClick.Set({this, &StudioCard::Btn_CardClick});
    TaskSide->SetActive(!isTarget);
    TypeSide->SetActive(isTarget);
    LoadAssetAsync<Engine::Sprite>(ABNames::charactericon, isTarget ? task.TypeIcon : task.Icon,
                                   KKImg_Icon->AwaitSprite());
    KKTxt_Name->SetText(ExtendMethods::_ToLanguage(isTarget ? task.TypeName : task.Name));
    GetNode().SetActive(true);
}

void StudioCard::Btn_CardClick() {
    // A card that is face up ignores clicks, so it cannot be reported twice or paired with itself.
    if (_state != State::Back) return;
    _state = State::Front;
    animator->Play("SmallGameStudio_Card_BackToFront", 0.f);
    MAudioMgr::Instance()->PlaySound("SoundEffect_CardFlip");
    clickCallback(*this);
}

void StudioCard::MatchSuc(Delegate<> callback) {
    sucCallback = std::move(callback);
    animator->Play("SmallGameStudio_Card_FrontTrue", 0.f);
}

void StudioCard::MatchFial(Delegate<> callback) {
    failCallback = std::move(callback);
    animator->Play("SmallGameStudio_Card_FrontFalse", 0.f);
    StartRoutine(TurnBack());
}

Routine StudioCard::TurnBack() {
    // The card stays Front for this half second, so it takes no click while it begins to turn
    // back.
    co_await Seconds(0.5f);
    _state = State::Back;
}

}  // namespace Game
