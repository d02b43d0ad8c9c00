#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

#include "Engine/Scene/Routine.h"

namespace Engine {

class Component;
class Node;
class Scene;

/// The order of one frame. Systems say at which point they work.
enum class Phase : uint8_t {
    Touches,
    InterfaceEvents,
    SceneTaps,
    FixedSteps,
    Updates,
    Routines,
    Tweens,
    Clips,
    LateUpdates,
    Layout,
    EndOfFrame,
    Destroys,
    Draw,
    Count
};

/// Something that works once a frame for the whole scene. `static constexpr Phase FramePhase` says when.
class System {
public:
    virtual ~System() = default;
    virtual void Step(Scene&) {}
};

struct FrameTime {
    uint64_t frame = 0;
    /// Game time: scaled, one value per frame.
    double now = 0;
    float delta = 0;
    float scale = 1;
    /// Unscaled time since the scene began.
    double realNow = 0;
    float realDelta = 0;

    static constexpr float FixedStep = 0.02f;
};

/// The one world: all nodes, the clock that they live by, and the systems that move them.
class Scene {
public:
    Scene();
    ~Scene();
    Scene(const Scene&) = delete;

    /// The scene that exists now. There is one at a time.
    static Scene& Current() {
        if (!current) throw std::logic_error("there is no scene");
        return *current;
    }
    static bool Exists() { return current != nullptr; }

    Node& Root() { return *root; }
    /// The first active node of that name, or null.
    Node* Find(std::string_view name) const;

    /// Runs one frame that takes `seconds` of real time.
    void Step(float seconds);
    const FrameTime& Time() const { return time; }
    void SetTimeScale(float scale) { time.scale = scale; }

    /// The scene's one system of that type, made on first use.
    template <class S>
    S& Get() {
        static const size_t place = NextSystemPlace();
        if (place >= systems.size()) systems.resize(place + 1);
        if (!systems[place]) AddSystem(place, std::make_unique<S>(), S::FramePhase);
        return static_cast<S&>(*systems[place]);
    }

    /// Something visible changed: this frame must be drawn.
    void MarkPictureChanged() { pictureChanged = true; }
    /// What is drawn, or in which order, changed as well.
    void MarkOrderChanged() { pictureChanged = orderChanged = true; }
    bool TakePictureChanged() { return std::exchange(pictureChanged, false); }
    bool TakeOrderChanged() { return std::exchange(orderChanged, false); }

private:
    friend class Node;
    friend class Component;

    static size_t NextSystemPlace();
    void AddSystem(size_t place, std::unique_ptr<System> system, Phase phase);
    void RunSystems(Phase phase);
    void FixedSteps();
    template <uint8_t Tick>
    void RunTicks(void (Component::*tick)());
    void Bury();
    /// Tells all that hangs on these, and the loose components, that they are destroyed, and empties all
    /// references to them.
    static void End(std::vector<Node*> nodes, std::vector<Component*> components);

    static Scene* current;

    std::unique_ptr<Node> root;
    FrameTime time;
    double fixedDebt = 0;
    std::vector<std::unique_ptr<System>> systems;
    std::vector<System*> byPhase[size_t(Phase::Count)];

    // All components that may want ticks, in the order of their creation.
    std::vector<Component*> ticking;
    uint32_t pass = 0;
    bool inPass = false;

    // Destroyed in this frame; memory and references last until it ends.
    std::vector<std::unique_ptr<Node>> deadNodes;
    std::vector<std::unique_ptr<Component>> deadComponents;

    bool pictureChanged = true, orderChanged = true;
};

}  // namespace Engine
