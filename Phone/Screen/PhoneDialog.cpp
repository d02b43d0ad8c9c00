/*
 * Builds what is seen of one dialog by cloning hidden sample children of the template, and turns
 * clicks and the back key into calls on the phone's Dialogs. Show is called again and again and
 * rebuilds the rows and buttons only when it notices a change; Move animates what changes with
 * time. The clones are remembered in shown, so that a rebuild removes them and leaves the samples
 * alone.
 */
#include "Phone/Screen/PhoneDialog.h"

#include <cmath>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/Template.h"
#include "Phone/SimulatedPhone.h"

namespace Phone {
FOUND_BY_NAME(PhoneDialog)

static const bool mayStayEmpty =
    Engine::Template::MayStayEmpty<PhoneDialog>({"spinner", "shine", "picture", "countdown"});

using Engine::Node;

namespace {

// Indexed by Paragraph::Kind, so the order must match that enum. Each is also the name of a sample
// child that the template needs under rows.
constexpr const char* ParagraphNames[] = {"Heading", "Text", "Item", "Link"};

/// A copy of one of the holder's hidden children, at its end.
Node& AddLike(Node& holder, const char* name) {
    Node& copy = holder.Find(name)->Clone(holder);
    copy.SetActive(true);
    return copy;
}

}  // namespace

void PhoneDialog::Show(const PendingDialog& dialog) {
    // Only pages change once they are open.
    if (id == dialog.id && paragraphs == dialog.text.size() && title->GetText() == dialog.title) return;
    id = dialog.id;
    paragraphs = dialog.text.size();
    for (auto& node : shown) node->Destroy();
    shown.clear();
    title->SetText(dialog.title);
    title->GetNode().SetActive(!dialog.title.empty());
    for (const Paragraph& paragraph : dialog.text) AddParagraph(paragraph);
    for (size_t i = 0; i < dialog.buttons.size(); i++) AddButton(i, dialog.buttons[i]);
}

void PhoneDialog::AddParagraph(const Paragraph& paragraph) {
    // An empty paragraph gets no row, though it counts in the number that Show compares.
    if (paragraph.text.empty()) return;
    Node& row = AddLike(*rows, ParagraphNames[int(paragraph.kind)]);
    bool isItem = paragraph.kind == Paragraph::Kind::Item;
    row.GetBelow<Engine::Text>()->SetText((isItem ? "•  " : "") + paragraph.text);
    // The paragraph is captured by value, because the dialog's own text may be replaced while this
    // row exists.
    if (auto* link = row.Get<Engine::Button>())
        link->onClick.Add([paragraph] { SimulatedPhone::Current().dialogs.Follow(paragraph); });
    shown.push_back(&row);
}

void PhoneDialog::AddButton(size_t place, const std::string& text) {
    Node& button = AddLike(*buttons, "Button");
    // Names count from 1, but Press is given the place from 0.
    button.name = "PhoneButton_" + std::to_string(place + 1);
    button.GetBelow<Engine::Text>()->SetText(text);
    button.Get<Engine::Button>()->onClick.Add([place] { SimulatedPhone::Current().dialogs.Press(place); });
    shown.push_back(&button);
}

void PhoneDialog::Move(const PendingDialog& dialog, float seconds) {
    age += seconds;
    // Twelve steps of 30 degrees in a second: at age 2.25 the fraction 0.25 gives step 3, an angle
    // of -90.
    if (spinner) spinner->SetLocalAngle(-30 * std::floor(float(std::fmod(age, 1)) * 12));
    // Rounded up, so 4.2 seconds show as 5 and 0 appears only when no time is left.
    if (countdown) countdown->SetText(std::to_string(int(std::ceil(dialog.secondsLeft))));
}

// After all updates, so that the key that closes a dialog does nothing else.
void PhoneDialog::LateUpdate() {
    Dialogs& dialogs = SimulatedPhone::Current().dialogs;
    const PendingDialog* top = dialogs.Top();
    // Several dialogs can be open, each with its own view; only the view of the top one may answer
    // the key.
    bool hearsBack = top && top->id == id && top->backButton >= 0;
    if (hearsBack && GetScene().Get<Engine::Input>().WentUp(Engine::Key::Escape))
        dialogs.Press(size_t(top->backButton));
}

}  // namespace Phone
