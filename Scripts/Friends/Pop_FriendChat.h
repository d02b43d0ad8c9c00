#pragma once
#include "Engine/UI/ScrollRect.h"
#include "Scripts/Friends/FriendChatBubble.h"
#include "Scripts/Friends/FriendChatDataGroup.h"
#include "Scripts/Friends/FriendChatResult.h"
#include "Scripts/UI/PopBase.h"
#include "Scripts/UI/Pop_Warning.h"

namespace Game {

struct FriendChatCfgsItem;

/// Something that the player can answer.
class FriendChatAnswerButton : public Component {
public:
    /// With `isAd` a photo is revealed by it, for an ad.
    void SetData(const std::string& text, bool isAd, Delegate<> onClick);
    /// It was given.
    void MarkUsed();

private:
    Ref<KKText> KKTxt_Answer;
    Ref<Node> KKImg_Ad, Used;

    DESCRIBE(FriendChatAnswerButton, Component, KKTxt_Answer, KKImg_Ad, Used)
};

/// A chat with a friend, message by message, over the whole screen. The answers decide how it goes.
///
/// What begins first holds: once it has gone well or not, nobody leaves any more, and the other way round.
class Pop_FriendChat : public PopBase {
public:
    static Ref<Pop_FriendChat> Open();
    void SetData(const FriendChatDataGroup& group);

    // ---- ends it at once
    void Win() { End(true); }
    void Defat() { End(false); }
    /// For developers: above 0 every chat goes well, below 0 none does.
    static inline int32_t _DebugState = 0;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    /// However it closes, rooms and music come back.
    void OnClosed() override;

    // ---- the messages
    void ShowLine(const std::string& id);
    void AddText(const std::string& id);
    void AddPhoto(const std::string& imageName);
    Routine ScrollToEnd();
    /// Goes on after a while, unless the chat has moved on by then.
    Routine After(float seconds, std::function<void()> step);
    void ShowResultOf(const FriendChatCfgsItem& line);

    // ---- the answers
    void ShowAnswerButtons(const FriendChatCfgsItem& line);
    void DropAnswers();
    void OnAnswer(size_t place);
    void WatchPhoto(size_t place);
    void Give(size_t place);

    // ---- the ways out
    void OnUIBtn_CloseClick();
    void Leave();
    void End(bool won);
    void OnResultClosed(bool won);
    void PopClose(bool isFirstPassAll = false);

    /// Gives the messages what the screen leaves them between title and answers.
    void FitToScreen();

    Ref<Node> Tran_Title;
    Ref<KKText> KKTxt_Title;
    Ref<UIButton> UIBtn_Close;
    Ref<Engine::ScrollRect> Tran_Script;
    Ref<Node> Content;
    /// Hidden; all messages are copies of them.
    Ref<FriendChatBubble> FriendBubble, PlayerBubble;
    Ref<FriendChatImageBubble> PhotoBubble;
    Ref<Node> Tran_Answers;
    std::vector<Ref<FriendChatAnswerButton>> Answers;
    Ref<FriendChatResult> Result;

    FriendChatDataGroup dataGroup;
    std::string nowChatID;
    /// Counts the messages, to tell a late step from one that still counts.
    int32_t line = 0;
    /// A message takes one answer.
    bool isAnswered = false;
    /// Where each answer leads.
    std::vector<std::string> next;
    Ref<FriendChatImageBubble> imageBubble;
    bool isOver = false;
    Ref<Pop_Warning> question;

    DESCRIBE(Pop_FriendChat, PopBase, Tran_Title, KKTxt_Title, UIBtn_Close, Tran_Script, Content,
             FriendBubble, PlayerBubble, PhotoBubble, Tran_Answers, Answers, Result)
};

}  // namespace Game
