/*
 * Plays the dialogue of a guide figure. ShowGuide stores the lines and starts the entrance clip;
 * the clips call back to type a line, and a tap first completes that line, then starts the clip
 * for the next one. After the last line the exit clip plays and the listeners are told. Two flags
 * decide what a tap does: _canTouch whether it counts, _isTypeWord whether letters are still
 * appearing.
 */
#include "Scripts/Guide/AnimCharacterTips.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(AnimCharacterTips)

namespace {

constexpr const char* TypingSound = "SoundEffect_DialogText";
enum Track { Body, Mouth, Eyes };

/// Shares of clips: until when she has not turned to go yet, and from when on she has arrived.
constexpr float StillHere = 0.4f, Arrived = 0.52f;

}  // namespace

void AnimCharacterTips::Created() {
    ExtendMethods::SetOnClick(tapArea, {this, &AnimCharacterTips::Btn_Click});
}

// ---- the dialogue

void AnimCharacterTips::ShowGuide(const std::vector<std::string>& lines, Delegate<> onCompleteAllCallback) {
    EndTyping();
    // The old listeners are taken out before they are raised, and the new callback is added
    // afterwards, so it is not told of the end of the dialogue that it replaces.
    auto earlier = std::exchange(onCompleteAll, {});
    earlier.Raise();
    onCompleteAll.Add(std::move(onCompleteAllCallback));
    _VisibleNode->SetActive(true);
    _languages = lines;
    _NowIndex = 0;
    _canTouch = false;
    _ContentText->SetText("");
    nextMark->SetActive(false);
    // When she has more to say right after her last word, she stays.
    const bool stays =
        _DialogAnimator->IsIn("GuideDialog_Animation_Exit") && _DialogAnimator->Progress() < StillHere;
    // When the exit clip is caught at 0.3, below 0.4, the figure has not turned yet, so the
    // entrance starts at 0.52 of its length. From 0.4 on it starts at 0.
    _DialogAnimator->Play("Dialog_Animation_Start", stays ? Arrived : 0);
    SetCharacterState(stays ? "Idle" : "Start", stays);
}

void AnimCharacterTips::StartAnimSetText() {
    SetContentText();
    _canTouch = true;
}

void AnimCharacterTips::StartAnimEnd() {
    SetCharacterState("Idle", true);
    _canTouch = true;
}

void AnimCharacterTips::TypeWords() {
    SetContentText();
    _canTouch = true;
}

void AnimCharacterTips::SetContentText() {
    EndTyping();
    // _NowIndex names the line to type next, not the one on screen. With two lines it is 1 after
    // the first, so a tap goes on, and 2 after the second, so a tap ends the dialogue.
    if (_NowIndex >= _languages.size()) return;
    SetCharacterState("Mouth_Speak", true);
    _ContentText->SetText(ExtendMethods::_ToLanguage(_languages[_NowIndex++]));
    _ContentText->ShowCharacters(0);
    MAudioMgr::Instance()->PlaySoundLoop(TypingSound);
    _isTypeWord = true;
    nextMark->SetActive(false);
    typing =
        Engine::Tween::Typing(*_ContentText, _PerWordSpeed).OnComplete({this, &AnimCharacterTips::EndTyping});
}

// Whatever ends it, the sound ends as well.
void AnimCharacterTips::EndTyping() {
    typing.Kill();
    // Makes repeated calls harmless: the mark, the sound and the mouth change only if a line was
    // being typed.
    if (!std::exchange(_isTypeWord, false)) return;
    nextMark->SetActive(true);
    if (auto audio = MAudioMgr::Instance()) audio->StopSoundLoop(TypingSound);
    SetCharacterState("Mouth_Shut", false);
}

void AnimCharacterTips::Btn_Click() {
    if (!_canTouch) return;
    // _canTouch stays set here, so the tap after this one can go on.
    if (_isTypeWord) return typing.Complete();
    _canTouch = false;
    if (_NowIndex < _languages.size())
        _DialogAnimator->Play("GuideDialog_Animation_Next", 0);
    else
        OnDialogueCompleteAll();
}

void AnimCharacterTips::ForceComplete() {
    if (_VisibleNode->IsActive()) OnDialogueCompleteAll();
}

void AnimCharacterTips::OnDialogueCompleteAll() {
    EndTyping();
    _canTouch = false;
    nextMark->SetActive(false);
    SetCharacterState("Exit", false);
    _DialogAnimator->Play("GuideDialog_Animation_Exit", 0);
    // Emptied before it is raised: the listeners hear of the end once, even if this runs again
    // while the exit clip still plays, and one that opens a new dialogue adds to an empty event.
    std::exchange(onCompleteAll, {}).Raise();
}

void AnimCharacterTips::ExitEnd() {
    _canTouch = true;
    _VisibleNode->SetActive(false);
}

// ---- the figure

void AnimCharacterTips::SetCharacterState(const std::string& name, bool isLoop) {
    // Body, mouth and eyes play on tracks of their own, so speaking does not break off the pose.
    // The name picks the track: whatever is not one of the two mouth clips goes to the body.
    if (_CharacterAnimator->Playing(Eyes).empty()) _CharacterAnimator->Play(Eyes, "Wink", true);
    if (name == "Mouth_Speak")
        _CharacterAnimator->Play(Mouth, name, true);
    else if (name == "Mouth_Shut")
        _CharacterAnimator->Play(Mouth, name, false);
    else
        _CharacterAnimator->Play(Body, name, isLoop);
}

}  // namespace Game
