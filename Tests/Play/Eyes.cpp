/*
 * Works out what somebody at the screen can see and touch now, from the stage, the event system
 * and the main camera of the current scene. Survey gathers controls and things in rooms, and
 * Things joins the two lists. Find and IsHome take such a list and look at the stage again, so the
 * list should be of the same moment. Look and Changes judge the picture instead, by comparing
 * hashes of what is drawn.
 */
#include "Tests/Play/Eyes.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <set>

#include "Engine/Room/TouchSelection.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/Selectable.h"
#include "Engine/UI/Text.h"
#include "Scripts/Live/FBtn_Streaming.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/UGUIBase.h"

using namespace Engine;

namespace Eyes {
namespace {

/// What a touch on the node would speak to.
Node* ControlOf(Node* node) {
    // A click handler wins over a press handler, whichever of them is nearer to the node.
    if (Node* clicked = EventSystem::HandlerOf<ClickHandler>(node)) return clicked;
    return EventSystem::HandlerOf<PressHandler>(node);
}

// The nearest screen counts, beginning with the node itself, so a part nested in another screen
// belongs to the inner one.
std::string ScreenOf(const Node& node) {
    for (const Node* above = &node; above; above = above->Parent())
        if (auto* screen = above->Get<Game::UGUIBase>()) return screen->elementName;
    return "Room";
}

/// How many nodes both lie in.
int SharedParents(const Node& one, const Node& other) {
    // Both nodes count themselves too. A button and a text that lie directly in one card share the
    // card and all that is above it; with the next card they share one node less.
    std::set<const Node*> above;
    for (const Node* node = &one; node; node = node->Parent()) above.insert(node);
    int shared = 0;
    for (const Node* node = &other; node; node = node->Parent()) shared += above.contains(node);
    return shared;
}

/// Badges do, and where a finger points.
bool Glows(const Node& node) {
    for (auto* dot : node.GetAllBelow<Game::RedDot>())
        if (dot->IsLit()) return true;
    auto* start = node.Get<Game::FBtn_Streaming>();
    return start && start->IsPointedAt();
}

/// Whether something is to be seen on it whose name says so.
bool Shows(const Node& node, std::string_view what) {
    // The node's own name doesn't count, and an inactive child hides all that is below it. Parts
    // of names are enough: "Price" also finds a child called "PriceText".
    return std::ranges::any_of(node.Children(), [&](Node* child) {
        return child->IsActive() && (child->name.find(what) != std::string::npos || Shows(*child, what));
    });
}

// One look at the scene. Camera::Main() is dereferenced as soon as this is made, so there must be
// a camera.
class Survey {
public:
    // Takes each raycast target on a canvas to the control it speaks to, and keeps the control if
    // a touch in the middle of the target's visible part would reach it. A control gets into found
    // only when it passes, so one whose first graphic is covered may still be reached by another.
    std::vector<Thing> Controls() {
        for (auto& entry : stage) {
            if (!entry.canvas) continue;
            auto* graphic = dynamic_cast<Graphic*>(entry.drawable);
            if (!graphic || !graphic->raycastTarget || !graphic->GetNode().HasRect()) continue;
            Node* control = ControlOf(&graphic->GetNode());
            if (!control || found.contains(control)) continue;
            Rect seen = graphic->GetNode().WorldRect().Intersect(view.Visible());
            // What a mask cuts off can't be touched. Of a row half scrolled out of its list, only
            // the middle of the remaining half is tried.
            if (entry.mask) seen = seen.Intersect(entry.mask->Window());
            if (seen.width <= 0 || seen.height <= 0) continue;
            auto hits = events.HitsAt(camera.ToScreen(seen.Center()));
            // Controls are compared, not graphics: the topmost hit may be a label that lies on the
            // button and speaks to the same handler.
            if (!hits.empty() && ControlOf(&hits[0]->GetNode()) == control) Add(*control, seen.Center());
        }
        // The stage is ordered from the bottom up, and callers expect the top first.
        return {things.rbegin(), things.rend()};
    }
    std::vector<Thing> InRooms() {
        auto* selection = Scene::Current().Root().GetBelow<TouchSelection>();
        for (auto* thing : Scene::Current().Root().GetAllBelow<TouchSelectable>()) {
            // While the selection allows only one thing, the others don't answer.
            if (!thing->IsRunning() || (selection && selection->only && selection->only != thing)) continue;
            const Node& node = thing->GetNode();
            // The middle of the rect is tried first, then the node's own position. The first place
            // that is covered by the thing and visible decides: if the interface lies over it, the
            // other one isn't tried.
            for (Vec2 place : {node.HasRect() ? node.WorldRect().Center() : node.WorldPosition().XY(),
                               node.WorldPosition().XY()}) {
                if (!thing->Covers(place) || !view.Visible().Contains(place)) continue;
                if (!events.IsOverInterface(camera.ToScreen(place))) Add(thing->GetNode(), place);
                break;
            }
        }
        return std::exchange(things, {});
    }

private:
    void Add(Node& control, Vec2 place) {
        found.insert(&control);
        auto* selectable = control.Get<Selectable>();
        // Without a Selectable nothing can grey it out, so it counts as ready unless a visible
        // part below it has "Mask" in its name.
        const bool isReady = (!selectable || selectable->IsInteractable()) && !Shows(control, "Mask");
        // The values follow the order of the fields in Thing, and must be changed together with
        // them. What isn't ready is never for sale, even if it shows a price.
        things.push_back({&control, ScreenOf(control) + "/" + control.name,
                          (place - view.center) / view.interfaceUnit, Glows(control), isReady,
                          isReady && Shows(control, "Price"), control.Get<InputField>() != nullptr,
                          std::ranges::any_of(control.GetAllBelow<Graphic>(),
                                              [](auto* part) { return !dynamic_cast<TouchArea*>(part); })});
    }

    const std::vector<Stage::Entry>& stage = Scene::Current().Get<Stage>().Order();
    EventSystem& events = Scene::Current().Get<EventSystem>();
    // The view is made from the camera, so this has to stay above it.
    Camera& camera = *Camera::Main();
    View view = camera.GetView();
    std::set<Node*> found;
    std::vector<Thing> things;
};

}  // namespace

// Without a camera there is nothing to see. Things in rooms come after all controls.
std::vector<Thing> Things() {
    if (!Camera::Main()) return {};
    auto things = Survey().Controls();
    for (auto& thing : Survey().InRooms()) things.push_back(thing);
    return things;
}

std::vector<Thing> Find(const std::vector<Thing>& things, const std::string& name, const std::string& mark) {
    std::vector<Thing> found;
    std::ranges::copy_if(things, std::back_inserter(found), [&](auto& thing) { return thing.name == name; });
    // Beyond this there is at least one candidate, which min_element below relies on.
    if (mark.empty() || found.empty()) return found;
    const View view = Camera::Main()->GetView();
    // "Pop_LiveStore/UIBtn_Buy" gives "Pop_LiveStore"; the same text on another screen must not
    // count.
    const std::string screen = name.substr(0, name.find('/'));
    struct Mark {
        const Node* node;
        Vec2 place;
    };
    std::vector<Mark> marks;
    for (auto& entry : Scene::Current().Get<Stage>().Order()) {
        auto* text = dynamic_cast<Text*>(entry.drawable);
        if (!text || text->GetText().find(mark) == std::string::npos) continue;
        const bool isAll = text->GetText() == mark;
        const Node& node = text->GetNode();
        const Vec2 place = node.HasRect() ? node.WorldRect().Center() : node.WorldPosition().XY();
        const bool isSeen =
            view.Visible().Contains(place) && (!entry.mask || entry.mask->Window().Contains(place));
        // Whole matches go to the front and partial ones to the back. For the mark "Cat", a text
        // "Cat food" is used only if no text reads just "Cat"; of several whole matches, the
        // topmost is used.
        if (isSeen && ScreenOf(node) == screen)
            marks.insert(isAll ? marks.begin() : marks.end(),
                         {&node, (place - view.center) / view.interfaceUnit});
    }
    if (marks.empty()) return {};
    const Mark& first = marks.front();
    // In a row of cards, the button of the next one may be nearer to a name than its own.
    auto strangeness = [&](const Thing& thing) {
        // Pairs compare their first parts first, so distance only decides between equals. A button
        // that shares 6 nodes with the text gives -6 and beats a nearer one that shares 5.
        return std::pair(-SharedParents(*thing.node, *first.node), Length(thing.place - first.place));
    };
    const auto meant = std::ranges::min_element(found, {}, strangeness);
    // At the edge of a list the text may show before the thing does.
    const float room = meant->node->Size().y / 2 + 80;
    // Only the height is compared. A button 100 units high may be up to 50 + 80 = 130 units above
    // or below its text.
    if (std::abs(meant->place.y - first.place.y) > room) return {};
    return {*meant};
}

// The main window on top isn't enough: none of these parts may be within reach either.
bool IsHome(const std::vector<Thing>& things) {
    // The settings and the door are parts of the main window.
    static const std::set<std::string> parts = {"Window_Main/UIBtn_Close", "Window_Main/UIBtn_ReturnSetting",
                                                "Window_Main/ReportButton", "Window_Main/UIBtn_GetGame"};
    return TopScreen() == "Window_Main" &&
           std::ranges::none_of(things, [](auto& thing) { return parts.contains(thing.name); });
}

std::string TopScreen() {
    // Pops lie over windows, though a window may raise a part of itself above them.
    std::string window = "Room";
    auto& stage = Scene::Current().Get<Stage>().Order();
    // From the top down, the first screen that is no window wins at once, even below parts of a
    // window. Only when there is none does the topmost window count, and "Room" when there is no
    // window either.
    for (auto entry = stage.rbegin(); entry != stage.rend(); ++entry) {
        const std::string screen = ScreenOf(entry->drawable->GetNode());
        if (screen == "Room") continue;
        if (!screen.starts_with("Window_")) return screen;
        if (window == "Room") window = screen;
    }
    return window;
}

bool IsGame(const std::string& screen) {
    // Names must match as a whole: "Pop_Solo" doesn't cover "Pop_Solo_QTEgame_Sniper", so each
    // variant needs its own entry.
    static const std::set<std::string> games = {"Pop_SmallGameGetPotency",
                                                "Pop_Solo",
                                                "Pop_Solo_QTEgame_Sniper",
                                                "Window_ActivityGame",
                                                "Pop_ActivityEvent",
                                                "Window_PKGame",
                                                "Pop_PKChoosePlatform",
                                                "Pop_PKdeal",
                                                "Pop_FriendChat",
                                                "Pop_Interact",
                                                "Pop_LiveQA",
                                                "Pop_LiveBarrage",
                                                "Pop_LiveCannon",
                                                "Pop_LiveSinging",
                                                "Pop_SmallGameStudio",
                                                "PhoneAd"};
    return games.contains(screen);
}

Impression Look() {
    Impression impression;
    for (auto& entry : Scene::Current().Get<Stage>().Order()) {
        const Node& node = entry.drawable->GetNode();
        const Vec3 place = node.WorldPosition();
        // Nodes with the same name and parent name share one entry, which starts at 0 and takes in
        // each of them in stage order.
        size_t& seen = impression[(node.Parent() ? node.Parent()->name : "") + "/" + node.name];
        // Multiplying before each step makes the order count; with XOR alone, two equal parts
        // would cancel each other out.
        auto add = [&](size_t part) { seen = seen * 1000003 ^ part; };
        add(size_t(entry.drawable));
        // Rounding hides tiny movements: 1.00 and 1.02 both give 20, while 1.03 gives 21.
        add(size_t(std::lround(place.x * 20)));
        add(size_t(std::lround(place.y * 20)));
        const Color color = entry.drawable->GetColor();
        add(size_t(std::lround(color.a * AlphaOf(entry.group) * 10)));
        // The weights tell the channels apart: pure red gives 10, pure green 20, pure blue 40.
        add(size_t(std::lround((color.r + 2 * color.g + 4 * color.b) * 10)));
        if (node.HasRect()) add(size_t(std::lround(Length(node.WorldRect().Size()) * 20)));
        if (auto* image = dynamic_cast<Image*>(entry.drawable))
            add(std::hash<const void*>()(image->GetSprite().Get()));
        if (auto* text = dynamic_cast<Text*>(entry.drawable)) add(std::hash<std::string>()(text->GetText()));
    }
    return impression;
}

std::set<std::string> Changes(const Impression& before, const Impression& after) {
    std::set<std::string> changed;
    auto compare = [&](const Impression& one, const Impression& other) {
        for (auto& [name, seen] : one)
            if (auto known = other.find(name); known == other.end() || known->second != seen)
                changed.insert(name);
    };
    compare(before, after);
    // The first pass finds what is gone or different; only this one finds what is new.
    compare(after, before);
    return changed;
}

}  // namespace Eyes
