#include "Tools/Screen/TextFaults.h"

#include <algorithm>
#include <cmath>
#include <regex>

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

using namespace Engine;

namespace {

/// In interface units. Letters have air around them, so a little more is nothing to worry about.
constexpr float Tolerated = 6;

/// The drawing that the text stands on: the nearest one above it, unless a mask comes first.
const Node* GroundOf(const Text& text) {
    for (const Node* node = text.GetNode().Parent(); node; node = node->Parent()) {
        if (node->Get<RectMask>()) return node;
        auto* image = node->Get<Image>();
        if (image && image->IsRunning() && image->GetSprite() && image->GetColor().a > 0) return node;
    }
    return nullptr;
}

Rect AreaOf(const Text& text) {
    const Rect& bounds = text.Layout().Bounds();
    const Affine& toWorld = text.GetNode().ToWorld();
    Vec2 a = toWorld * bounds.Min(), b = toWorld * Vec2{bounds.Right(), bounds.Top()};
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

Rect Union(const Rect& a, const Rect& b) {
    float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
    return {left, bottom, std::max(a.Right(), b.Right()) - left, std::max(a.Top(), b.Top()) - bottom};
}

float SticksOut(const Rect& part, const Rect& whole, bool sidewaysOnly) {
    float out = std::max(whole.x - part.x, part.Right() - whole.Right());
    return sidewaysOnly ? out : std::max({out, whole.y - part.y, part.Top() - whole.Top()});
}

}  // namespace

std::vector<std::string> TextsOutOfPlace() {
    std::vector<std::string> found;
    View view = Camera::Main()->GetView();
    for (auto& entry : Scene::Current().Get<Stage>().Order()) {
        auto* text = dynamic_cast<Text*>(entry.drawable);
        if (!text || entry.sorting.layer != SortingLayer::UI || text->GetText().empty() ||
            text->GetColor().a * AlphaOf(entry.group) <= 0)
            continue;
        const Node* ground = GroundOf(*text);
        bool isMask = ground && ground->Get<RectMask>();
        // A caption may hang below its button: then its own rectangle is its room. So it is for what floats
        // over a room, and leaves the picture with that.
        Rect room = Union(ground ? ground->WorldRect() : view.Visible(), text->GetNode().WorldRect());
        float out = SticksOut(AreaOf(*text), room, isMask) / view.interfaceUnit;
        if (out > Tolerated)
            found.push_back(text->GetNode().name + " \"" + text->GetText() + "\" sticks " +
                            std::to_string(std::lround(out)) + " out of " +
                            (ground ? ground->name : "the screen"));
    }
    return found;
}

std::vector<std::string> BareKeys() {
    // Role_1001_NameID, Map_City_Add1, and numbers that nobody has filled in. Nicknames like Max_tv07 are
    // none.
    static const std::regex key(R"(\b(?=\w*[0-9])[A-Za-z]\w*_([0-9]|\w*_)\w*|\{[0-9]\})");
    std::vector<std::string> found;
    for (auto& entry : Scene::Current().Get<Stage>().Order())
        if (auto* text = dynamic_cast<Text*>(entry.drawable))
            if (std::regex_search(text->GetText(), key) && text->GetColor().a * AlphaOf(entry.group) > 0)
                found.push_back(text->GetNode().name + " shows its key " + text->GetText());
    return found;
}
