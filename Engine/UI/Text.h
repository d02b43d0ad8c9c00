#pragma once
#include <optional>
#include <string>

#include "Engine/Draw/TextLayout.h"
#include "Engine/Scene/Graphic.h"
#include "Engine/UI/Align.h"
#include "Engine/UI/Layout.h"

namespace Engine {

/// A text in a screen or a room, set in its node's rectangle. All lengths are interface units.
class Text : public Graphic, public Sized {
public:
    const std::string& GetText() const { return text; }
    virtual void SetText(std::string wanted);

    float FontSize() const { return fontSize; }
    void SetFontSize(float size) { Rewrite(fontSize, size); }
    void SetAlign(Align wanted) { Rewrite(align, wanted); }
    void SetWrap(bool on) { Rewrite(wrap, on); }
    /// Whether it understands markup.
    void SetRich(bool on) { Rewrite(rich, on); }
    TextStyle Style() const;

    /// The size it would like to have, never wrapped.
    Vec2 PreferredSize() const;
    /// The height it takes when its lines end at that width.
    float HeightAt(float width) const;
    Needs Ask(Axis axis) const override;
    /// The text as it is set now.
    const TextLayout& Layout() const;

    /// While a text is typed, only its first characters show; markup does not count.
    int CharacterCount() const { return Layout().CharacterCount(); }
    void ShowCharacters(int count) { Change(shown, count); }
    /// Shows it as through a window of its rectangle's size, moved sideways by that much.
    void ScrollTo(float shift) { Change(scrolled, shift); }

protected:
    void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) override;
    bool Covers(const Rect& window) const override;
    void Resized() override;
    void FieldsChanged() override { Rewrite(); }

private:
    /// It must be set anew before it is seen again, and may need another room.
    void Rewrite();
    template <class T>
    void Rewrite(T& field, T wanted) {
        if (field == wanted) return;
        field = std::move(wanted);
        Rewrite();
    }

    std::string text;
    float fontSize = 30, minSize = 0, unbroken = 1, lineSpacing = 1;
    bool bold = false, italic = false, wrap = true, cut = false, rich = true;
    Align align = Align::Center;
    float edge = 0;
    Color edgeColor{0, 0, 0, 1};
    Vec2 shadow;
    Color shadowColor{0, 0, 0, 0.5f};

    static constexpr int AllCharacters = 1 << 30;
    int shown = AllCharacters;
    std::optional<float> scrolled;
    mutable TextLayout layout;
    mutable bool stale = true;
    /// The last answers: unwrapped, and for one width.
    struct Measured {
        float width = -1;
        Vec2 size;
    };
    mutable Measured unwrapped, wrapped;

    DESCRIBE(Text, Graphic, text, fontSize, minSize, unbroken, lineSpacing, bold, italic, wrap, cut, rich,
             align, edge, edgeColor, shadow, shadowColor)
};

}  // namespace Engine
