/*
 * Finds things in the scene by name, sends touches to Input and lets time pass by calling pass().
 * Touches by name go through PlaceToTouch, which gives whatever covers the thing a moment to
 * leave, and then on to PressAt, which works on bare places. Places stay in interface units from
 * the middle of the view until ToScreen converts them for Input or a hit test. `finger` keeps the
 * last place touched, so MoveTo, Release and Drag go on from there. What fails throws with Tree()
 * in the message.
 */
#include "Tests/Player/Player.h"

#include <cmath>
#include <stdexcept>
#include <thread>
#include <unordered_map>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Text.h"

namespace Test {
namespace {

using namespace Engine;

constexpr std::string_view CloneMark = "(Clone)";

// Takes off one mark at most: "Row(Clone)(Clone)" becomes "Row(Clone)". The result points into the
// name given and lives no longer than that.
std::string_view PlainName(std::string_view name) {
    if (name.ends_with(CloneMark)) name.remove_suffix(CloneMark.size());
    return name;
}

/// Whether the node has the path's last name and the others, in their order, above it.
bool Matches(const Node& node, std::string_view path) {
    // Works from the end of the path upwards. For "Pop_PKdeal/UIBtn_Continue" the node itself must
    // be UIBtn_Continue, and then each node above it is tried as Pop_PKdeal, which is why levels
    // in between may be missing.
    size_t slash = path.rfind('/');
    std::string_view last = slash == path.npos ? path : path.substr(slash + 1);
    // The full name counts as well, so a path may spell out the mark.
    if (PlainName(node.name) != last && node.name != last) return false;
    if (slash == path.npos) return true;
    for (const Node* above = node.Parent(); above; above = above->Parent())
        if (Matches(*above, path.substr(0, slash))) return true;
    return false;
}

std::string Whole(float value) {
    return std::to_string(std::lround(value));
}

/// Writes down the part of the tree that can be seen.
class Describer {
public:
    // Enters all nodes above a visible drawable too. Tell stops at the first node that isn't
    // entered, so without them it would never get down to the visible ones.
    explicit Describer(const View& view) : view(view), window(view.Visible()) {
        for (auto& entry : Scene::Current().Get<Stage>().Order())
            if (IsSeen(entry))
                for (Node* node = &entry.drawable->GetNode(); node; node = node->Parent())
                    seen.try_emplace(node, &entry);
    }

    void Tell(const Node& node, int depth) {
        auto found = seen.find(&node);
        if (found == seen.end()) return;
        text += std::string(size_t(depth) * 2, ' ') + std::string(PlainName(node.name));
        if (auto* label = node.Get<Text>()) text += " \"" + label->GetText() + "\"";
        if (node.HasRect()) {
            Rect rect = node.WorldRect();
            // The same conversion as in PlaceOf, so the numbers in a message can be handed to
            // TapAt as they are, apart from rounding.
            Vec2 at = (rect.Center() - view.center) / view.interfaceUnit,
                 size = rect.Size() / view.interfaceUnit;
            text += " at " + Whole(at.x) + " " + Whole(at.y) + ", " + Whole(size.x) + " x " + Whole(size.y);
        }
        if (auto* canvas = node.Get<Canvas>())
            text +=
                ", " + ToText(canvas->GetSorting().layer) + " " + std::to_string(canvas->GetSorting().order);
        text += "\n";
        for (Node* child : node.Children()) Tell(*child, depth + 1);
    }

    std::string text;

private:
    // Something is unseen when its own colour or its group is fully transparent, or when it lies
    // outside the part of the screen that its mask leaves open. A node without a rect has no area
    // to compare and counts as seen while that part isn't empty.
    bool IsSeen(const Stage::Entry& entry) const {
        const Drawable& drawable = *entry.drawable;
        if (drawable.GetColor().a <= 0 || AlphaOf(entry.group) <= 0) return false;
        Rect seenIn = entry.mask ? entry.mask->Window().Intersect(window) : window;
        const Node& node = drawable.GetNode();
        return node.HasRect() ? node.WorldRect().Overlaps(seenIn) : seenIn.width > 0 && seenIn.height > 0;
    }

    View view;
    Rect window;
    std::unordered_map<const Node*, const Stage::Entry*> seen;
};

Camera& Eyes() {
    if (Camera* camera = Camera::Main()) return *camera;
    throw std::runtime_error("there is no camera yet");
}

}  // namespace

// ---- waiting

void Player::Wait(float seconds) {
    // Whole frames and at least one: Wait(0.15f) passes 9, Wait(0) passes 1. The count rests on
    // Frame, so a pass() that steps further makes the wait longer in game time.
    for (int frames = std::max(1, int(std::lround(seconds / Frame))); frames > 0; frames--) pass();
}

void Player::WaitUntil(const std::function<bool()>& condition, float most, std::string_view what) {
    // The condition is asked before any frame passes, so what already holds costs no time. Only
    // the loop's own frames count towards `most`; real time spent in patience, and frames that the
    // condition lets pass itself, do not.
    for (float waited = 0; !condition(); waited += Frame) {
        if (waited > most)
            throw std::runtime_error("waited " + Whole(most) + " s for " + std::string(what) +
                                     " in vain. On the screen:\n" + Tree());
        std::this_thread::sleep_for(patience);
        Wait(Frame);
    }
}

void Player::WaitFor(std::string_view name, float most) {
    WaitUntil([&] { return Sees(name); }, most, name);
}

void Player::WaitUntilGone(std::string_view name, float most) {
    WaitUntil([&] { return !Sees(name); }, most, std::string(name) + " to go");
}

// ---- looking

Node* Player::Find(std::string_view name) const {
    // Goes first through what is drawn, from the top down, and from each drawable up its parents,
    // since the name may be that of a window around it. Only when that finds nothing does the tree
    // get searched, for active things that draw nothing; there the first in tree order wins.
    Node* found = nullptr;
    auto search = [&](Node& node, auto& self) -> void {
        if (!node.IsActiveInTree()) return;
        if (Matches(node, name) && !found) found = &node;
        for (Node* child : node.Children()) self(*child, self);
    };
    // What is drawn last lies on top.
    auto& order = Scene::Current().Get<Stage>().Order();
    for (auto entry = order.rbegin(); entry != order.rend(); ++entry)
        for (Node* node = &entry->drawable->GetNode(); node; node = node->Parent())
            if (Matches(*node, name)) return node;
    search(Scene::Current().Root(), search);
    return found;
}

Node& Player::Get(std::string_view name) const {
    if (Node* node = Find(name)) return *node;
    throw std::runtime_error("there is no " + std::string(name) + ". On the screen:\n" + Tree());
}

std::string Player::Read(std::string_view name) const {
    // A thing without any text reads as empty, but a thing that isn't there throws in Get.
    auto* text = Get(name).GetBelow<Text>();
    return text ? text->GetText() : "";
}

std::string Player::Tree() const {
    Describer describer(Eyes().GetView());
    for (Node* node : Scene::Current().Root().Children()) describer.Tell(*node, 0);
    return describer.text;
}

void Player::TakePicture(const std::string& file) {
    application.TakePicture().SavePng(file);
}

// ---- the finger

ScreenPoint Player::ToScreen(Vec2 place) const {
    View view = Eyes().GetView();
    // Undoes the conversion in PlaceOf; the two must change together.
    return Eyes().ToScreen(view.center + place * view.interfaceUnit);
}

std::string Player::Obstacle(std::string_view name) const {
    Node* node = Find(name);
    if (!node) return "there is no " + std::string(name);
    // The topmost hit decides. No hit at all is no obstacle.
    auto hits = Scene::Current().Get<EventSystem>().HitsAt(ToScreen(PlaceOf(*node)));
    if (hits.empty()) return "";
    Node& hit = hits[0]->GetNode();
    // A label inside a button may take the hit for the button, and a button the hit for its label,
    // so both directions count.
    bool reaches = &hit == node || hit.IsBelow(*node) || node->IsBelow(hit);
    return reaches ? "" : hit.name + " covers " + std::string(name);
}

Vec2 Player::PlaceOf(const Node& node) const {
    View view = Eyes().GetView();
    Vec2 place = node.HasRect() ? node.WorldRect().Center() : node.WorldPosition().XY();
    return (place - view.center) / view.interfaceUnit;
}

Vec2 Player::PlaceToTouch(std::string_view name) {
    std::string obstacle = Obstacle(name);
    // Up to a second of game time, for windows that are still moving in or out.
    for (float waited = 0; !obstacle.empty() && waited < 1; waited += Frame) {
        std::this_thread::sleep_for(patience);
        Wait(Frame);
        obstacle = Obstacle(name);
    }
    if (!obstacle.empty()) throw std::runtime_error(obstacle + ". On the screen:\n" + Tree());
    // Looked up only now, because the thing may have moved or been replaced during the wait.
    return PlaceOf(Get(name));
}

void Player::Press(std::string_view name) {
    PressAt(PlaceToTouch(name));
}

void Player::Tap(std::string_view name) {
    TapAt(PlaceToTouch(name));
}

void Player::PressAt(Vec2 place) {
    finger = place;
    Scene::Current().Get<Input>().Press(ToScreen(place));
    Wait(Frame);
}

void Player::TapAt(Vec2 place) {
    PressAt(place);
    // Three frames, so with those in PressAt and Release a tap takes five, and press and release
    // never share one.
    Wait(0.05f);
    Release();
}

void Player::MoveTo(Vec2 place, float seconds) {
    int frames = std::max(1, int(std::lround(seconds / Frame)));
    // A copy, since `finger` changes with each step. At the last step the fraction is exactly 1,
    // so the move ends on the place itself, and with 0 seconds it jumps there in one frame.
    Vec2 start = finger;
    for (int i = 1; i <= frames; i++) {
        finger = Lerp(start, place, float(i) / float(frames));
        Scene::Current().Get<Input>().Move(ToScreen(finger));
        Wait(Frame);
    }
}

void Player::Release() {
    Scene::Current().Get<Input>().Release(ToScreen(finger));
    Wait(Frame);
}

void Player::Drag(std::string_view name, Vec2 way, float seconds) {
    Press(name);
    // Press has just put `finger` on the middle of the thing, so the way is measured from there.
    MoveTo(finger + way, seconds);
    Release();
}

void Player::Type(std::string_view text) {
    Scene::Current().Get<Input>().Type(text);
    Wait(Frame);
}

}  // namespace Test
