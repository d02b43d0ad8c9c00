/*
 * Sets a text lazily and remembers its measurements. A changed field goes through Rewrite, which
 * drops the layout and both measured sizes and asks for a new arrangement; Layout builds the lines
 * again when they are next needed. Drawing, culling and counting characters all share that one
 * layout.
 */
#include "Engine/UI/Text.h"

#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Text)

void Text::SetText(std::string wanted) {
    // Stands apart from Rewrite, which does nothing for an equal text, so a half typed text shows
    // fully either way.
    ShowCharacters(AllCharacters);
    Rewrite(text, std::move(wanted));
}

TextStyle Text::Style() const {
    return {.size = fontSize,
            .minSize = minSize,
            .unbroken = unbroken,
            .bold = bold,
            .italic = italic,
            .wrap = wrap && GetNode().HasRect(),
            .cut = cut,
            .rich = rich,
            .align = ShareOf(align),
            .lineSpacing = lineSpacing,
            .outline = {edge, edgeColor},
            .shadow = {shadow, shadowColor}};
}

Vec2 Text::PreferredSize() const {
    // A width below 0 means not yet measured.
    if (unwrapped.width < 0) unwrapped = {0, TextLayout::Measure(text, Style())};
    return unwrapped.size;
}

float Text::HeightAt(float width) const {
    if (wrapped.width != width) wrapped = {width, TextLayout::Measure(text, Style(), width)};
    return wrapped.size.y;
}

Needs Text::Ask(Axis axis) const {
    if (axis == Axis::X) return {0, PreferredSize().x, 0};
    return {0, wrap ? HeightAt(GetNode().Size().x) : PreferredSize().y, 0};
}

const TextLayout& Text::Layout() const {
    if (std::exchange(stale, false)) layout = TextLayout(text, Style(), GetNode().LocalRect());
    return layout;
}

void Text::Rewrite() {
    stale = true;
    unwrapped = wrapped = {};
    MarkChanged();
    // The full name is needed because the method Layout hides the class here.
    if (IsRunning()) Engine::Layout::Mark(GetNode());
}

void Text::Resized() {
    // The measured sizes stay, as HeightAt compares its width itself.
    stale = true;
    MarkChanged();
}

bool Text::Covers(const Rect& window) const {
    const Rect& lines = Layout().Bounds();
    // Letters reach a little over their lines: slants, edges and shadows.
    float over = fontSize / 2 + edge + std::max(std::abs(shadow.x), std::abs(shadow.y));
    Rect reached{lines.x - over, lines.y - over, lines.width + 2 * over, lines.height + 2 * over};
    return GetNode().ToWorld().Around(reached).Overlaps(window);
}

void Text::DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) {
    if (!scrolled) return list.AddText(Layout(), toWorld, shade, shown);
    list.PushClip({GetNode().WorldRect()});
    list.AddText(Layout(), toWorld.At({*scrolled, 0}), shade, shown);
    list.PopClip();
}

}  // namespace Engine
