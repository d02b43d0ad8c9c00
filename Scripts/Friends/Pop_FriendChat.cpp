/*
 * Runs a scripted chat: each message names its successor, its answers or the result. ShowLine adds
 * a bubble and starts what follows, by itself after a pause or through OnAnswer and Give, which
 * lead back to ShowLine. Delayed steps compare the message counter `line` with its value at their
 * start, so a step that was overtaken is dropped. A result message leads to End, then to the
 * result screen, and OnResultClosed books the awards; leaving early skips all that. Both ways
 * claim isOver first, and both close through PopClose.
 */
#include "Scripts/Friends/Pop_FriendChat.h"

#include "Engine/Motion/Tween.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/EventCenter.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Friends/FriendCharacter.h"
#include "Scripts/Friends/Pop_FriendUnlock.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/Tables/People/FriendChatCfgs.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"
#include "Scripts/UI/UITransitions.h"

namespace Game {
FOUND_BY_NAME(FriendChatAnswerButton)
FOUND_BY_NAME(Pop_FriendChat)

using Engine::Ease;
using Engine::Tween;
using ExtendMethods::_ToLanguage;

Ref<Pop_FriendChat> Pop_FriendChat::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_FriendChat>();
}

void Pop_FriendChat::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_FriendChat::OnUIBtn_CloseClick});
}

void Pop_FriendChat::Open(const OpenData& data) {
    PopBase::Open(data);
    MAudioMgr::Instance()->PlayBGM("BGM_ChatGame");
    FitToScreen();
}

void Pop_FriendChat::FitToScreen() {
    constexpr float TitleHeight = 132.5f, AnswersHeight = 254;
    const bool isTall = UIMgr::IsTall();
    Tran_Title->SetAnchored({0, isTall ? 6.f : 42.f});
    // On a tall screen the messages get the height left by title and answers, together 386.5: a
    // window 1386.5 high leaves them 1000. Otherwise the height is fixed at 773.
    Tran_Script->GetNode().SetSize({640, isTall ? GetNode().Size().y - TitleHeight - AnswersHeight : 773});
}

void Pop_FriendChat::OnClosed() {
    PopBase::OnClosed();
    MAudioMgr::Instance()->PlayBGM("BGM_InGame");
    if (GameRootMgr::Instance) GameRootMgr::Instance->ResetCamera();
}

void Pop_FriendChat::SetData(const FriendChatDataGroup& group) {
    // Kept as a member because the first message is shown only when the start clip has ended,
    // after this call has returned.
    dataGroup = group;
    KKTxt_Title->SetText(GameDataMgr::RoleCfgs->GetName(group.who->RoleID));
    Result->PlayStart(_ToLanguage(group.chatListItem->ChatTarget),
                      {this, [this] { ShowLine(dataGroup.chatListItem->StartChatID); }});
}

// ---- the messages

void Pop_FriendChat::ShowLine(const std::string& id) {
    auto* message = GameDataMgr::FriendChatCfgs->GetConfig(id);
    if (!message) return;
    nowChatID = id;
    // From here on, every step that an earlier message left waiting in After is out of date.
    line++;
    isAnswered = false;
    // The answers to the last one take their time to go.
    next.clear();
    // A message with a result is shown as text even if it names an image.
    if (message->ImageName.empty() || !message->ChatResult.empty())
        AddText(id);
    else
        AddPhoto(message->ImageName);
    StartRoutine(ScrollToEnd());
    // A result comes before anything else, after 2 seconds. A plain text with a successor goes on
    // after 1 second, while a photo waits for its answer.
    if (!message->ChatResult.empty())
        StartRoutine(After(2, [this, message] { ShowResultOf(*message); }));
    else if (message->ImageName.empty() && !message->NextChatID.empty())
        StartRoutine(After(1, [this, message] { ShowLine(message->NextChatID); }));
    if (!message->Answer.empty()) ShowAnswerButtons(*message);
}

void Pop_FriendChat::AddText(const std::string& id) {
    // The first letter of the ID tells who speaks: "c12" or "C12" is the friend, anything else the
    // player.
    const bool isFriend = id.starts_with('c') || id.starts_with('C');
    Node& copy = (isFriend ? FriendBubble : PlayerBubble)->GetNode().Clone(*Content);
    copy.SetActive(true);
    auto* bubble = copy.Get<FriendChatBubble>();
    if (isFriend)
        bubble->Head->SetCostumeID(dataGroup.CostumeIDs());
    else
        bubble->Head->SelfSkin();
    bubble->SetText(_ToLanguage(id));
    MAudioMgr::Instance()->PlaySound("SoundEffect_DialogText");
}

void Pop_FriendChat::AddPhoto(const std::string& imageName) {
    Node& copy = PhotoBubble->GetNode().Clone(*Content);
    copy.SetActive(true);
    imageBubble = copy.Get<FriendChatImageBubble>();
    imageBubble->Head->SetCostumeID(dataGroup.CostumeIDs());
    // Tapping the photo counts as the first answer, but only while it is the latest message. Older
    // photos stay in the list and must not answer a newer question.
    imageBubble->SetImage(imageName, {this, [this, shown = line] {
                                          if (shown == line) OnAnswer(0);
                                      }});
}

Routine Pop_FriendChat::ScrollToEnd() {
    // The range is read after the wait, so that the new bubble can count in the content's height.
    co_await Seconds(0.1f);
    Tran_Script->ScrollTo(Tran_Script->Range(), 0.5f);
}

Routine Pop_FriendChat::After(float seconds, std::function<void()> step) {
    const int32_t begun = line;
    co_await Seconds(seconds);
    // A step begun at message 3 is dropped if message 4 has appeared meanwhile, or if the chat is
    // over.
    if (begun == line && !isOver) step();
}

void Pop_FriendChat::ShowResultOf(const FriendChatCfgsItem& message) {
    // A debug state other than 0 overrules the script. Otherwise "1" wins, "2" loses, and other
    // values end nothing.
    if (_DebugState != 0)
        End(_DebugState > 0);
    else if (message.ChatResult == "1" || message.ChatResult == "2")
        End(message.ChatResult == "1");
}

// ---- the answers

void Pop_FriendChat::ShowAnswerButtons(const FriendChatCfgsItem& message) {
    const bool isHidden = !message.ImageName.empty() && !GameDataMgr::_FriendUserData->CheckADPoint(
                                                            dataGroup.who->ID, dataGroup.chatListItem->ID);
    for (size_t i = 0; i < Answers.size(); i++) {
        Answers[i]->GetNode().SetActive(i < message.Answer.size());
        if (i >= message.Answer.size()) continue;
        auto& answer = message.Answer[i];
        // An answer has the form text:target with exactly one colon. "a1:c5" shows the translation
        // of "a1" and leads to message "c5".
        const size_t colon = answer.find(':');
        if (colon == answer.npos || answer.find(':', colon + 1) != answer.npos) {
            Log::e("FriendChatCfgs 配置表 Answer 配置错误");
            // The empty entry keeps `next` in step with the buttons, so that place 1 still means
            // the second answer. OnAnswer ignores empty targets.
            next.emplace_back();
            continue;
        }
        next.push_back(answer.substr(colon + 1));
        Answers[i]->SetData(_ToLanguage(answer.substr(0, colon)), isHidden && i == 0,
                            {this, [this, i] { OnAnswer(i); }});
    }
    // The slide down from the last answer may still be running and would pull against this one.
    Tween::KillOf(Tran_Answers);
    Tween::AnchoredY(*Tran_Answers, 20, 0.5f).Eased(Ease::InOutBack);
}

void Pop_FriendChat::DropAnswers() {
    Tween::KillOf(Tran_Answers);
    Tween::AnchoredY(*Tran_Answers, -300, 0.25f);
}

void Pop_FriendChat::OnAnswer(size_t place) {
    if (isOver || isAnswered || place >= next.size() || next[place].empty()) return;
    auto* message = GameDataMgr::FriendChatCfgs->GetConfig(nowChatID);
    // Only the first answer to a photo can cost an ad. All others, and those to plain texts, are
    // given directly.
    if (place > 0 || !message || message->ImageName.empty()) return Give(place);
    if (!GameDataMgr::_FriendUserData->CheckADPoint(dataGroup.who->ID, dataGroup.chatListItem->ID))
        return WatchPhoto(place);
    imageBubble->Reveal();
    Give(place);
}

void Pop_FriendChat::WatchPhoto(size_t place) {
    // The player may have answered otherwise before the ad pays: then the photo alone is revealed.
    auto reveal = [this, place, asked = line, photo = imageBubble] {
        // The bubble was captured with the request, because imageBubble may point to a later photo
        // by now.
        if (photo) photo->Reveal();
        if (asked == line && !isAnswered && !isOver) Give(place);
    };
    AdsPlayMgr::Reward().Play(
        [who = dataGroup.who->ID, chat = dataGroup.chatListItem->ID] {
            // Saved by friend and chat, from copied IDs: once CheckADPoint finds it, photos in
            // this chat open without another ad.
            GameDataMgr::_FriendUserData->SaveADPoint(who, chat);
        },
        "好友看照片", "", {this, reveal});
}

void Pop_FriendChat::Give(size_t place) {
    // Set before anything else, so a second tap during the pause below is ignored.
    isAnswered = true;
    Answers[place]->MarkUsed();
    DropAnswers();
    // This has to be a copy: ShowLine empties `next` while it still uses the ID it was given.
    const std::string id = next[place];
    auto* message = GameDataMgr::FriendChatCfgs->GetConfig(nowChatID);
    const bool isPhotoSeen = place == 0 && message && !message->ImageName.empty();
    // A revealed photo stays the last message for a second before the chat goes on.
    if (isPhotoSeen)
        StartRoutine(After(1, [this, id] { ShowLine(id); }));
    else
        ShowLine(id);
}

void FriendChatAnswerButton::SetData(const std::string& text, bool isAd, Delegate<> onClick) {
    KKTxt_Answer->SetText(text);
    KKImg_Ad->SetActive(isAd);
    Used->SetActive(false);
    auto* button = Get<UIButton>();
    // The buttons serve message after message, so the handler of the previous one is removed
    // first.
    button->onClick = {};
    ExtendMethods::SetOnClick(Ref(button), onClick);
}

void FriendChatAnswerButton::MarkUsed() {
    Used->SetActive(true);
}

// ---- the ways out

void Pop_FriendChat::OnUIBtn_CloseClick() {
    if (isOver) return;
    question = Pop_Warning::AskToLeave("Friend_UI_1004", {this, &Pop_FriendChat::Leave});
}

void Pop_FriendChat::Leave() {
    // Whoever sets isOver first decides. A confirmation that comes after End has no effect, and
    // neither does a result after leaving.
    if (std::exchange(isOver, true)) return;
    MStatistics::OnFriendChatResult("退出");
    PopClose();
}

void Pop_FriendChat::End(bool won) {
    if (std::exchange(isOver, true)) return;
    // The question whether to leave may still be open when the result arrives.
    if (question) question->Close();
    DropAnswers();
    MStatistics::OnFriendChatResult(won ? "胜利" : "失败");
    // Awards are shown only for a first win; a repeated chat hands over an empty list.
    const bool pays = won && !dataGroup.IsPass;
    Result->PlayResult(won, pays ? dataGroup.chatListItem->AddAwards : std::vector<GoodsItem>(),
                       {this, &Pop_FriendChat::OnResultClosed});
}

void Pop_FriendChat::OnResultClosed(bool won) {
    // A lost or repeated chat just closes: no progress, no awards, no event.
    if (!won || dataGroup.IsPass) return PopClose();
    const bool isLast = dataGroup.UpdateChatLv();
    std::string all;
    for (auto& goods : dataGroup.chatListItem->AddAwards) {
        // The awards enter the bag only now, when the result screen closes, and not when the chat
        // is won.
        GameDataMgr::_InBagItemUserData->AddItem(goods.GoodsID, goods.GoodsCount);
        if (!all.empty()) all += ' ';
        all += Format(_ToLanguage("Common_Resource_1002"), goods.GetIconResName(), goods.GoodsCount);
    }
    UIMgr::ShowMessageCenter(all);
    PopClose(isLast);
    EventCenter::SendEvent("FriendChatSuc");
}

void Pop_FriendChat::PopClose(bool isFirstPassAll) {
    // The second callback holds a copy of the friend's ID and not this window, which the first one
    // closes. It opens the unlock window only if UpdateChatLv reported the last chat.
    UITransitions::Instance()->Change(
        {this, &Pop_FriendChat::Close}, [isFirstPassAll, who = dataGroup.who->ID] {
            if (isFirstPassAll) PopMgr::Instance()->Open<Pop_FriendUnlock>(Common_StringArgs{who});
        });
}

}  // namespace Game
