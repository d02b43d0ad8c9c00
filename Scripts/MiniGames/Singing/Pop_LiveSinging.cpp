/*
 * Runs the window of the singing game: it makes an object for each bar of the song, starts and
 * ends the song, and plays the feedback the bars ask for. The bars move and judge themselves, but
 * stand still until CanMove raises the flag they read. A bar that has passed calls CheckIsEnd, and
 * the last one brings up the result. What was sung lives in the shared game data, so RefreshUI can
 * destroy the bars and build them again where they were.
 */
#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"

#include "Engine/Motion/Animator.h"
#include "Scripts/GameView/Streamer/CharacterStates.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_LiveSinging)

DESCRIBED(Pop_LiveSinging, InteractGamePop, liveSingingCharacterFsm, changeCharacterSkinCtr, pointer,
          Tran_SingingContent, KKTxt_Tips, anim, holdCircleAnim, resultAnim, microPhoneAnim, resultImg,
          resultImgs, singingProgressPre)

Ref<Pop_LiveSinging> Pop_LiveSinging::Open() {
    return PopMgr::Instance()->Open<Pop_LiveSinging>();
}

void Pop_LiveSinging::Open(const OpenData& data) {
    InteractGamePop::Open(data);
    singingGameDataArgs = NowGame<LiveSingingGameDataArgs>();
    _isCanMove = false;
    // Must be read before Start raises isStart: a song begun earlier plays the opening from 0.5, a
    // new one from 0.
    anim->Play("LiveSinging_Animation_Start", singingGameDataArgs->isStart ? 0.5f : 0.f);
    singingGameDataArgs->Start();
    PlayHoldCircle({}, "Singing_HoldCircle_Animation_Void");
    PlayResultAnim({}, "Singing_ResultText_Animation_Void", 0);
}

void Pop_LiveSinging::RefreshUI(const OpenData&) {
    changeCharacterSkinCtr->EquipNow();
    // The member is emptied before the first bar goes, so it never holds a destroyed one.
    for (auto& bar : std::exchange(singingProgresses, {})) bar->GetNode().Destroy();
    // By reference: the bar keeps the address of its record and writes into it, so this vector
    // must not grow or shrink while bars live.
    for (auto& data : singingGameDataArgs->perProgressDatas) {
        Node& made = singingProgressPre->GetNode().Clone(*Tran_SingingContent);
        made.SetActive(true);
        singingProgresses.push_back(made.Get<SingingProgress>());
        singingProgresses.back()->Init(*this, pointer, singingGameDataArgs->speed, data);
    }
    // A song that was finished before goes straight to its result, and so does one without bars,
    // as all_of is true for an empty list.
    CheckIsEnd();
}

// ---- the song

void Pop_LiveSinging::CanMove() {
    // A second call changes nothing, so the singer's state is not set again in mid-song.
    if (std::exchange(_isCanMove, true)) return;
    ChangeSinger(EBaseCharacterState::LiveSingingCharacter_Sing1);
}

void Pop_LiveSinging::ChangeSinger(EBaseCharacterState state) {
    liveSingingCharacterFsm->playerStateMachine.ChangeStatus(uint32_t(state));
}

void Pop_LiveSinging::CheckIsEnd() {
    if (!std::ranges::all_of(singingGameDataArgs->perProgressDatas, &PerProgressData::isEnd)) return;
    ChangeSinger(EBaseCharacterState::Idle);
    singingGameDataArgs->isEnd = true;
    _isCanMove = false;
    anim->Play("LiveSinging_Animation_Result");
    Tran_SingingContent->SetActive(false);
    HideTapTip(true);
    ShowAward(singingGameDataArgs->CalculateAwardCoin(), singingGameDataArgs->CalculateAwardFans());
}

// ---- what answers the finger

void Pop_LiveSinging::PlayHoldCircle(Vec3 pos, std::string_view name) {
    holdCircleAnim->GetNode().SetLocalPosition(pos);
    holdCircleAnim->Play(name);
}

void Pop_LiveSinging::PlayResultAnim(Vec3 pos, std::string_view name, int32_t state) {
    resultAnim->GetNode().SetLocalPosition(pos);
    // The state runs from -1 to 1 and the sprites from 0 to 2: a miss takes sprite 0, perfect
    // takes sprite 2.
    resultImg->SetSprite(resultImgs[size_t(state + 1)]);
    resultAnim->Play(name);
    if (state == 1) resultAnim->GetNode().Get<MAudioPlayer>()->PlaySound();
}

void Pop_LiveSinging::ShowTapTip() {
    // Bars answer the finger separately: while one is being filled, another still far off asks for
    // the tip, and must not get it.
    if (std::ranges::any_of(singingProgresses, [](auto& bar) { return bar->IsFilling(); })) return;
    // Killed before the check below, so a tip that was only ending its swing stays up.
    hidingTip.Kill();
    if (KKTxt_Tips->IsActive()) return;
    KKTxt_Tips->SetActive(true);
    microPhoneAnim->Play("Singing_MicroPhone_Animation_IfIsMiss");
}

void Pop_LiveSinging::HideTapTip(bool isForce) {
    // Several bars may ask on the same release; the first starts the wait and the others leave it
    // alone.
    if (!KKTxt_Tips->IsActive() || (!isForce && hidingTip.IsActive())) return;
    hidingTip.Kill();
    auto hide = [this] {
        KKTxt_Tips->SetActive(false);
        microPhoneAnim->Play("Singing_MicroPhone_Animation_Idle");
    };
    auto* tip = KKTxt_Tips->Get<Engine::Animator>();
    auto* clip = isForce ? nullptr : tip->CurrentClip();
    if (!clip) return hide();
    // The tip ends its swing.
    const float progress = tip->Progress();
    // Only the fraction of the progress counts: at 2.25 a clip of 1 second has 0.75 seconds left.
    hidingTip =
        Engine::Tween::Wait(clip->length * (1 - (progress - std::floor(progress)))).OnComplete({this, hide});
}

void Pop_LiveSinging::OnUIBtn_ConfirmClick() {
    if (Collect(singingGameDataArgs->CalculateAwardCoin(), singingGameDataArgs->CalculateAwardFans()))
        anim->Play("LiveSinging_Animation_Exit");
    else
        Close();
}

}  // namespace Game
