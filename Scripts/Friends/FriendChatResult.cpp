/*
 * Plays the opening and the result of a chat game and reports the outcome when the result closes.
 * PlayResult stores the closing callback, so it comes before WaitForClose, which notes the outcome
 * and offers two ways to CloseResult: a button and a countdown.
 */
#include "Scripts/Friends/FriendChatResult.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(FriendChatResult)

void FriendChatResult::PlayStart(const std::string& target, Delegate<> onStarted) {
    StartEndAction = std::move(onStarted);
    KKTxt_Target->SetText(target);
    Get<Engine::Animator>()->Play("ChatGame_GameStart", 0.f);
}

void FriendChatResult::PlayResult(bool won, const std::vector<GoodsItem>& awards, Delegate<bool> onClose) {
    ResultAction = std::move(onClose);
    Tran_Awards->SetAwards(awards);
    KKTxt_AwardsTitle->SetActive(!awards.empty());
    // Without awards this text takes the place of the title.
    KKTxt_Repeated->SetActive(awards.empty());
    // Left blank until CountDown writes the first number.
    for (auto& line : KKTxt_Close) line->SetText("");
    Get<Engine::Animator>()->Play(won ? "ChatGame_GameSucceeded_Start" : "ChatGame_GameFailed_Start", 0.f);
    MAudioMgr::Instance()->PlaySound(won ? "SoundEffect_Victory" : "SoundEffect_AnswerWrong");
}

void FriendChatResult::WaitForClose(bool won) {
    isSuc = won;
    ExtendMethods::SetOnClick(UIBtn_CloseResult, {this, &FriendChatResult::CloseResult});
    UIBtn_CloseResult->GetNode().SetActive(true);
    StartRoutine(CountDown());
}

Routine FriendChatResult::CountDown() {
    // Shows 5 down to 1, a second each, and then closes without a tap.
    for (int seconds = 5; seconds > 0; seconds--) {
        for (auto& line : KKTxt_Close)
            line->SetText(Format(ExtendMethods::_ToLanguage("点击空白处关闭（{0}秒后自动关闭）"), seconds));
        co_await Seconds(1);
    }
    CloseResult();
}

void FriendChatResult::CloseResult() {
    // Empties the member before the callback runs, so closing again does not report the same
    // result twice.
    std::exchange(ResultAction, {})(isSuc);
}

}  // namespace Game
