#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/UI/StackPopMgr.h"

namespace Engine {
class Animator;
}

namespace Game {

class ChangeCharacterSkinCtr;
class KKImage;
class KKText;
class UIButton;
struct ChatCfgsItem;
struct ChatTextCfgsItem;
struct RoleCfgsItem;

/// People of the game talk, line by line, as a row of ChatCfgs has it:
///
///     if (auto talk = StackPopMgr::Instance()->Open<StackPop_Dialog>(Common_StringArgs{chatId}))
///         talk->onClose = {this, &Door::Shut};
class StackPop_Dialog : public StackPopBase {
public:
    static Ref<StackPop_Dialog> Open();
    Delegate<> onClose;
    Ref<StackPop_Dialog> SetIsShowSkip(bool shown);

    // ---- called by the clips
    /// The dialogue has come in: the first line begins.
    void IsStart();
    /// Types the next line.
    void TypeWords();

    void PlayAnim(std::string_view state);
    bool CheckChatIsEnd() const;
    /// None where the chat has no such line, or the line no text.
    const ChatTextCfgsItem* GetChatTextCfgsItem(int32_t index) const;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnClosed() override { onClose(); }
    void Disabled() override;

    void OnUIBtn_NextClick();
    void OnUIBtn_SkipClick();
    void EndTyping();
    void RefreshSkip();

    /// The ways in which someone can be shown. One at a time.
    enum class Looks { None, Painting, Dressed, Icon, Guide };
    void ShowSpeaker(int32_t line);
    Looks LooksOf(const std::string& roleId, const RoleCfgsItem& role) const;
    void Show(Looks looks);

    Ref<UIButton> UIBtn_Skip, UIBtn_Next;
    Ref<Node> Tran_Character_Painting, Tran_Character_Inscene, Tran_Character_Guide, SK_Character;
    Ref<KKImage> KKImg_Character_Shadow, KKImg_Character, KKImg_SmallCharacter;
    Ref<KKText> KKTxt_Content, KKTxt_Name;
    Ref<Engine::Animator> anim;
    Ref<ChangeCharacterSkinCtr> changeCharacterSkinCtr;
    /// Asks for a tap once the line is typed.
    Ref<Node> nextMark;

    std::string chatId;
    /// Seconds for each character.
    float perWordShowSpeed = 0.1f;
    /// The line to be typed next.
    int32_t chatIndex = 0;
    bool isTypeWord = false, isStart = false, isInChange = false, isShowSkip = true, isTypeSound = false;
    const ChatCfgsItem* cfg = nullptr;
    Engine::Tween typing;

    DESCRIBE_LATER(StackPop_Dialog, StackPopBase)
    METHODS(StackPop_Dialog, IsStart, TypeWords, Close)
};

}  // namespace Game
