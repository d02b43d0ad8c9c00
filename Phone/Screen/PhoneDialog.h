#pragma once
#include "Engine/Scene/Node.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Phone/Dialogs.h"

namespace Phone {

/// One of the phone's dialogs as it is seen: title, text and buttons, laid out by the template of its kind.
class PhoneDialog : public Engine::Component {
public:
    /// Shows the dialog as it is now.
    void Show(const PendingDialog& dialog);
    /// Real time: the game's may stand still.
    void Move(const PendingDialog& dialog, float seconds);

private:
    void LateUpdate() override;
    void AddParagraph(const Paragraph& paragraph);
    void AddButton(size_t place, const std::string& text);

    Engine::Ref<Engine::Text> title;
    /// Hold the texts and the buttons; hidden children of theirs show how each looks.
    Engine::Ref<Engine::Node> rows, buttons;
    /// Where there are such: what turns while the phone works, and the seconds that are left.
    Engine::Ref<Engine::Node> spinner;
    Engine::Ref<Engine::Text> countdown;

    std::vector<Engine::Ref<Engine::Node>> shown;
    int id = 0;
    size_t paragraphs = 0;
    double age = 0;

    DESCRIBE(PhoneDialog, Component, title, rows, buttons, spinner, countdown)
};

}  // namespace Phone
