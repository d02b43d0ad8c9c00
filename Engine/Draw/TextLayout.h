#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "Engine/Core/AssetRef.h"
#include "Engine/Draw/DrawList.h"

namespace Engine {

/// An edge around each letter.
struct TextOutline {
    float width = 0;
    Color color{0, 0, 0, 1};
    bool operator==(const TextOutline&) const = default;
};

struct TextShadow {
    Vec2 offset;
    Color color{0, 0, 0, 0.5f};
    bool operator==(const TextShadow&) const = default;
};

/// How a text is set. All lengths are interface units.
struct TextStyle {
    float size = 30;
    /// When above 0, a text that does not fit its box shrinks from `size` down to this, one unit at a time.
    float minSize = 0;
    /// One that may shrink does so down to this share of `size` before it breaks into lines.
    float unbroken = 1;
    bool bold = false, italic = false;
    /// Lines break at the width of the box.
    bool wrap = true;
    /// Lines that do not fit the box's height are left out; the first one always shows.
    bool cut = false;
    /// Understands <color=#RRGGBB>, <b>, <i>, <size=20> and <sprite name=NAME>.
    bool rich = true;
    /// Where the text stands in its box: 0 left or bottom, 1 right or top.
    Vec2 align{0.5f, 0.5f};
    /// Distance of lines, 1 being the usual.
    float lineSpacing = 1;

    TextOutline outline = {};
    TextShadow shadow = {};

    bool operator==(const TextStyle&) const = default;
};

/// A text set in lines, ready to be drawn again and again. Copies share it.
class TextLayout {
public:
    TextLayout();
    /// Sets the text in `box`, a rectangle in the units of whatever shows it.
    TextLayout(std::string_view text, const TextStyle& style, const Rect& box);

    /// The size the text would like to have: never wrapped, or wrapped at `width` when one is given.
    static Vec2 Measure(std::string_view text, TextStyle style, std::optional<float> width = {});
    /// Finds the drawing behind <sprite name=NAME>, or none. The open bundles answer.
    static std::function<AssetRef<Sprite>(std::string_view name)> findSprite;

    /// The size of the letters after shrinking.
    float FontSize() const;
    int LineCount() const;
    /// Characters and icons without the markup: in the whole text, and in the lines that show.
    int CharacterCount() const;
    int VisibleCharacters() const;
    /// Nothing was left out, nothing sticks out of the box.
    bool Fits() const;
    /// What the lines take up.
    const Rect& Bounds() const;

private:
    friend class DrawList;
    void Draw(DrawList& list, const Affine& toWorld, const Color& color, int shown) const;

    struct Lines;
    std::shared_ptr<Lines> lines;
};

}  // namespace Engine
