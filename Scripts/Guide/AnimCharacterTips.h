#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Figure.h"
#include "Engine/Motion/Tween.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// The one who guides a new player. She comes in, types her lines letter by letter, and goes. A tap completes
/// a line; the next one goes on.
class AnimCharacterTips : public Component {
public:
    /// Ends a dialogue that is still open, whose listeners hear that first. Lines may be language keys.
    void ShowGuide(const std::vector<std::string>& lines) { ShowGuide(lines, {}); }
    void ShowGuide(const std::vector<std::string>& lines, Delegate<> onCompleteAllCallback);
    void ForceComplete();
    void Btn_Click();

    // ---- called by the clips
    void StartAnimSetText();
    void StartAnimEnd();
    void TypeWords();
    void ExitEnd();

    void SetCharacterState(const std::string& name, bool isLoop);
    void SetContentText();
    void OnDialogueCompleteAll();

    /// Once, when the dialogue is over.
    Event<> onCompleteAll;

private:
    void Created() override;
    void Disabled() override { EndTyping(); }
    void EndTyping();

    Ref<Node> _VisibleNode;
    Ref<Engine::Animator> _DialogAnimator;
    Ref<Engine::Figure> _CharacterAnimator;
    Ref<KKText> _TextName, _ContentText;
    /// Fills the screen.
    Ref<UIButton> tapArea;
    /// Asks for a tap once the line is typed.
    Ref<Node> nextMark;

    std::vector<std::string> _languages;
    size_t _NowIndex = 0;
    float _PerWordSpeed = 0.1f;
    bool _isTypeWord = false, _canTouch = false;
    Engine::Tween typing;

    DESCRIBE(AnimCharacterTips, Component, _VisibleNode, _DialogAnimator, _CharacterAnimator, _TextName,
             _ContentText, tapArea, nextMark, _PerWordSpeed)
    METHODS(AnimCharacterTips, StartAnimSetText, StartAnimEnd, TypeWords, ExitEnd)
};

}  // namespace Game
