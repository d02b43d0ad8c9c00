/*
 * Edits one line of text and mirrors it in a label, with a caret and a selection drawn over it.
 * Focus starts and ends the editing; while it lasts, Update hands the frame's keys to TakeKeys,
 * which turns them into Replace, Erase and Move. When these change something they call Show, which
 * rewrites the label, scrolls it and places the marks. Caret and other end must lie within the
 * text whenever Show runs, as it cuts and measures by them.
 */
#include "Engine/UI/InputField.h"

#include <SDL_clipboard.h>

#include <algorithm>
#include <cmath>

#include "Engine/Core/Unicode.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/EventSystem.h"

namespace Engine {
FOUND_BY_NAME(InputField)

static const bool mayStayEmpty = Template::MayStayEmpty<InputField>({"placeholder"});
namespace {
// The caret shows for BlinkSeconds and is gone for as long, so a full turn takes one second.
constexpr float CaretWidth = 2.5f, BlinkSeconds = 0.5f;
constexpr Color SelectionColor{0.35f, 0.6f, 1, 0.35f};
}  // namespace

/// The caret and the selection over the letters.
class InputField::Marks : public Graphic {
public:
    void Set(float from, float to, bool blinkedOut) {
        // Show comes here in each frame of an edit, so only a real difference, such as a blink,
        // counts as a change.
        if (start == from && end == to && hidden == blinkedOut) return;
        start = from;
        end = to;
        hidden = blinkedOut;
        MarkChanged();
    }

private:
    void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) override {
        float height = Get<Text>()->FontSize() * 1.2f, bottom = GetNode().LocalRect().Center().y - height / 2;
        // A selection takes the caret's place. Its ends come in either order, as the caret may
        // stand left of where the selection began.
        if (start != end)
            list.AddRect({std::min(start, end), bottom, std::abs(end - start), height}, toWorld,
                         SelectionColor);
        else if (!hidden)
            list.AddRect({start - CaretWidth / 2, bottom, CaretWidth, height}, toWorld,
                         Get<Text>()->GetColor().WithAlpha(shade.a));
    }

    float start = 0, end = 0;
    bool hidden = false;

    DESCRIBE(Marks, Graphic)
};
FOUND_BY_NAME(InputField::Marks)

void InputField::Ready() {
    Selectable::Ready();
    if (!label) return;
    label->SetRich(false);
    label->SetWrap(false);
    // A text set by code before this point wins over the label's. The label's own is taken as it
    // is, past Accepts and the limit, and raises no event.
    if (text.empty()) text = ToCharacters(label->GetText());
    // On the label's own node they find its Text and share the units of PlaceOf.
    marks = &label->GetNode().GetOrAdd<Marks>();
    marks->SetEnabled(false);
    Show();
}

void InputField::Disabled() {
    Selectable::Disabled();
    if (!edited) return;
    // Hidden, it does not hear of this; shown again, it waits for a tap like any other.
    GetScene().Get<EventSystem>().SetFocus(nullptr);
    // If SetFocus has already ended the edit, this returns at once, so the end is not told twice.
    OnFocusLost();
}

// ---- the text

std::string InputField::GetText() const {
    return ToUtf8(text);
}

void InputField::SetText(std::string_view wanted) {
    // Emptied first, since Accepts and the limit judge each character by what stands before it.
    // With a limit of 3, "12345" becomes "123".
    std::u32string before = std::exchange(text, {});
    for (char32_t character : ToCharacters(wanted))
        if ((limit <= 0 || int(text.size()) < limit) && Accepts(character)) text += character;
    caret = otherEnd = int(text.size());
    if (text != before) Changed();
}

bool InputField::Accepts(char32_t character) const {
    // Control characters go, line breaks in a pasted text among them, which keeps it to one line.
    if (character < ' ' || character == 0x7F) return false;
    return kind != FieldKind::Number || (character >= '0' && character <= '9') ||
           (character == '-' && text.empty());
}

void InputField::Replace(std::string_view typed) {
    // These two are references to caret and otherEnd, not copies: use them before either member is
    // set.
    auto [from, to] = std::minmax(caret, otherEnd);
    std::u32string after = text.substr(size_t(to));
    text.resize(size_t(from));
    // With the tail cut off, new characters are simply appended, and the length reached is the
    // caret's new place. In "hello" with 1 to 3 selected, typing "a" goes from "h" to "ha", sets
    // the caret to 2 and ends as "halo". An empty input just removes the selection.
    for (char32_t character : ToCharacters(typed))
        if ((limit <= 0 || int(text.size() + after.size()) < limit) && Accepts(character)) text += character;
    caret = otherEnd = int(text.size());
    text += after;
    Changed();
}

void InputField::Erase(int from, int to) {
    // Callers pass caret - 1 or caret + 1 unchecked; at either end of the text the range becomes
    // empty and nothing is raised.
    from = std::max(from, 0);
    to = std::min(to, int(text.size()));
    if (from >= to) return;
    text.erase(size_t(from), size_t(to - from));
    caret = otherEnd = from;
    Changed();
}

std::string InputField::Selected() const {
    auto [from, to] = std::minmax(caret, otherEnd);
    return ToUtf8(std::u32string_view(text).substr(size_t(from), size_t(to - from)));
}

void InputField::Changed() {
    // Shown first, so that listeners find the label up to date.
    Show();
    onValueChanged.Raise(GetText());
}

// ---- the player

void InputField::OnFocus() {
    if (!IsInteractable()) return;
    edited = true;
    // The first call brings both ends to 0, the second moves the caret alone. All is selected
    // then, and the next character typed replaces it.
    Move(0, false);
    Move(int(text.size()), true);
}

void InputField::OnFocusLost() {
    if (!edited) return;
    // Focus may go before this frame's Update has run; what was typed in the frame still counts.
    // It must come while the field is edited.
    TakeKeys();
    edited = false;
    // Letters still being composed are dropped, not added to the text.
    composed.clear();
    GetScene().Get<Input>().typingArea.reset();
    Show();
    onEndEdit.Raise(GetText());
}

void InputField::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (edited)
        Move(CharacterAt(event.world), false);
    else if (IsInteractable())
        GetScene().Get<EventSystem>().SetFocus(&GetNode());
}

void InputField::OnDrag(PointerEvent& event) {
    if (edited) Move(CharacterAt(event.world), true);
}

void InputField::Move(int to, bool select) {
    // Clamped here, so callers may step past either end.
    caret = std::clamp(to, 0, int(text.size()));
    if (!select) otherEnd = caret;
    // The blink starts anew, which keeps the caret visible while it moves.
    caretSince = GetScene().Time().realNow;
    Show();
}

void InputField::Update() {
    if (!edited) return;
    TakeKeys();
    // The keys may have ended the edit, as Enter gives the focus away.
    if (!edited) return;
    const Input& input = GetScene().Get<Input>();
    if (composed != input.Composed()) {
        composed = input.Composed();
        caretSince = GetScene().Time().realNow;
    }
    Show();
}

void InputField::TakeKeys() {
    // The frame is noted before its keys are handled, so a second call in the same frame, even
    // from inside this one, does nothing.
    if (std::exchange(keysTaken, GetScene().Time().frame) == GetScene().Time().frame) return;
    const Input& input = GetScene().Get<Input>();
    bool select = input.IsDown(Key::Shift);
    if (input.IsDown(Key::Control)) {
        if (input.WentDown(Key::A)) {
            Move(0, false);
            Move(int(text.size()), true);
        }
        // A password field gives nothing to the clipboard but takes a paste.
        bool cuts = input.WentDown(Key::X), hides = kind == FieldKind::Password;
        if ((cuts || input.WentDown(Key::C)) && caret != otherEnd && !hides) {
            SDL_SetClipboardText(Selected().c_str());
            if (cuts) Replace("");
        }
        if (input.Typed(Key::V))
            if (char* pasted = SDL_GetClipboardText()) {
                // Replace filters a paste like typed text. The string from SDL belongs to the
                // caller and has to be freed.
                Replace(pasted);
                SDL_free(pasted);
            }
    } else if (!input.Typed().empty()) {
        Replace(input.Typed());
    }
    // Asked after the typing, which may have replaced the selection.
    bool selected = caret != otherEnd;
    if (input.Typed(Key::Backspace)) selected ? Replace("") : Erase(caret - 1, caret);
    if (input.Typed(Key::Delete)) selected ? Replace("") : Erase(caret, caret + 1);
    // Without Shift an arrow first closes the selection at its own side: with the caret at 5 and
    // the other end at 2, Left goes to 2, not 4.
    if (input.Typed(Key::Left)) Move(selected && !select ? std::min(caret, otherEnd) : caret - 1, select);
    if (input.Typed(Key::Right)) Move(selected && !select ? std::max(caret, otherEnd) : caret + 1, select);
    if (input.WentDown(Key::Home)) Move(0, select);
    if (input.WentDown(Key::End)) Move(int(text.size()), select);
    if (input.WentDown(Key::Enter)) GetScene().Get<EventSystem>().SetFocus(nullptr);
}

// ---- what is seen

std::u32string InputField::Shown() const {
    // One dot stands for one character, so positions in the text hold for the dots as well.
    std::u32string shown = kind == FieldKind::Password ? std::u32string(text.size(), U'•') : text;
    return shown.insert(size_t(caret), ToCharacters(composed));
}

float InputField::PlaceOf(int character) const {
    TextStyle style = label->Style();
    // The position counts in what is shown, composed letters included, and not in the text alone.
    std::string before = ToUtf8(std::u32string_view(Shown()).substr(0, size_t(character)));
    return scrolled + label->Layout().Bounds().x + TextLayout::Measure(before, style).x;
}

int InputField::CharacterAt(Vec2 world) const {
    if (!label) return 0;
    float x = label->GetNode().FromWorld(world).x;
    // The nearer gap wins: with letters from 0 to 10 and 10 to 20, a tap at 12 gives 1 and one at
    // 16 gives 2.
    int character = 0;
    while (character < int(text.size()) && (PlaceOf(character) + PlaceOf(character + 1)) / 2 < x) character++;
    return character;
}

void InputField::Show() {
    if (!label || !marks) return;
    std::u32string shown = Shown();
    // Set before anything is measured, as the bounds and PlaceOf below go by the label's new text.
    label->SetText(ToUtf8(shown));
    if (placeholder) placeholder->SetActive(shown.empty());
    marks->SetEnabled(edited);
    Rect window = label->GetNode().LocalRect();
    // A text longer than the field shows its beginning, or where the caret is.
    int end = caret + int(ToCharacters(composed).size());
    float over = std::max(0.f, label->Layout().Bounds().width - window.width);
    // While edited, it scrolls by the least that brings the caret into the window. With a window
    // from 0 to 100, a caret at 130 moves the text by -30, one at -20 by 20, and one at 50 leaves
    // it.
    if (over == 0)
        scrolled = 0;
    else if (edited)
        scrolled += std::clamp(0.f, window.x - PlaceOf(end), window.Right() - PlaceOf(end));
    else
        scrolled = window.x - label->Layout().Bounds().x;
    label->ScrollTo(scrolled);
    if (!edited) return;

    float at = PlaceOf(end), from = at;
    // Composed letters push back what follows the caret. With the caret at 1, the other end at 3
    // and two letters composed, that end is shown at 5.
    if (caret != otherEnd) from = PlaceOf(otherEnd + (otherEnd > caret ? end - caret : 0));
    double seconds = GetScene().Time().realNow - caretSince;
    marks->Set(from, at, std::fmod(seconds, 2 * BlinkSeconds) >= BlinkSeconds);
    if (Camera* camera = Camera::Main()) {
        Rect area = GetNode().WorldRect();
        ScreenPoint low = camera->ToScreen(area.Min()), high = camera->ToScreen({area.Right(), area.Top()});
        GetScene().Get<Input>().typingArea = Rect{low.x, low.y, high.x - low.x, high.y - low.y};
    }
}

}  // namespace Engine
