#pragma once
#include <string>
#include <string_view>

#include "Engine/Core/Delegate.h"
#include "Engine/UI/Selectable.h"
#include "Engine/UI/Text.h"

namespace Engine {

/// What a field takes, and how it shows it.
enum class FieldKind : int32_t { Text, Number, Password };
DESCRIBE_ENUM(FieldKind, Text, Number, Password)

/// One line that the player writes. A first tap takes up all of it, a later one sets the caret.
class InputField : public Selectable, public DragHandler, public FocusHandler {
public:
    /// The caret and the selection.
    class Marks;

    /// After each change, by code as well.
    Event<const std::string&> onValueChanged;
    /// Once the player is done: at the press that leaves the field, before that press does anything else.
    Event<const std::string&> onEndEdit;

    std::string GetText() const;
    /// Takes as much as the field's kind and limit let in.
    void SetText(std::string_view text);
    bool IsEdited() const { return edited; }

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnFocus() override;
    void OnFocusLost() override;

protected:
    void Ready() override;
    void Disabled() override;
    void Update() override;

private:
    void TakeKeys();
    void Move(int to, bool select);
    void Replace(std::string_view typed);
    void Erase(int from, int to);
    bool Accepts(char32_t character) const;
    std::string Selected() const;

    void Changed();
    void Show();
    std::u32string Shown() const;
    /// Where the caret stands before that character, in the label's units.
    float PlaceOf(int character) const;
    int CharacterAt(Vec2 world) const;

    Ref<Text> label;
    /// Shows while the field is empty.
    Ref<Node> placeholder;
    FieldKind kind = FieldKind::Text;
    /// How many characters fit in; 0 for any number.
    int32_t limit = 0;

    std::u32string text;
    /// The selection lies between the caret and the other end.
    int caret = 0, otherEnd = 0;
    bool edited = false;
    double caretSince = 0;
    /// The frame whose keys it has dealt with.
    uint64_t keysTaken = 0;
    std::string composed;
    /// How far a text longer than the field is moved.
    float scrolled = 0;
    Ref<Marks> marks;

    DESCRIBE(InputField, Selectable, label, placeholder, kind, limit)
};

}  // namespace Engine
