/*
 * Holds the one world and runs its frames. Step moves the clock on, then lets systems, component
 * ticks and waiting routines work in a fixed order, and buries what was destroyed before the Draw
 * systems run. Systems are made on first use and run by phase; components get their ticks through
 * one list in order of creation. Destroyed nodes and components lie in two dead lists until Bury,
 * so pointers to them hold until then.
 */
#include "Engine/Scene/Scene.h"

#include <algorithm>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"

namespace Engine {

Scene* Scene::current = nullptr;

Scene::Scene() : root(std::make_unique<Node>("Scene")) {
    if (current) throw std::logic_error("there is a scene already");
    current = this;
    root->activeInTree = true;
    // Asked for before any other system, so it gets the lowest place and is destroyed after all
    // the others.
    Get<Routines>();
}

Scene::~Scene() {
    // What is still made while all else ends never wakes.
    root->activeInTree = false;
    while (root->ChildCount() > 0) root->Child(0).Destroy();
    Bury();
    // Systems may lean on older ones.
    while (!systems.empty()) systems.pop_back();
    root.reset();
    current = nullptr;
}

Node* Scene::Find(std::string_view name) const {
    auto search = [&](Node& node, auto& self) -> Node* {
        for (Node* child : node.Children()) {
            // An inactive node hides all that is below it as well.
            if (!child->IsActiveInTree()) continue;
            if (child->name == name) return child;
            if (Node* found = self(*child, self)) return found;
        }
        return nullptr;
    };
    return search(*root, search);
}

size_t Scene::NextSystemPlace() {
    // Counts over all scenes: a type keeps its place for good, so a later scene may have empty
    // places between its systems.
    static size_t count = 0;
    return count++;
}

void Scene::AddSystem(size_t place, std::unique_ptr<System> system, Phase phase) {
    byPhase[size_t(phase)].push_back(system.get());
    systems[place] = std::move(system);
}

void Scene::RunSystems(Phase phase) {
    auto& list = byPhase[size_t(phase)];
    // Goes by index, as a Step may make a system that joins this very list; it then still runs in
    // this frame.
    for (size_t i = 0; i < list.size(); i++) Guard("frame", [&] { list[i]->Step(*this); });
}

void Scene::Step(float seconds) {
    time.frame++;
    time.realDelta = seconds;
    time.realNow += seconds;
    time.delta = seconds * time.scale;
    time.now += time.delta;
    DeliverLogLines();

    for (auto phase : {Phase::Touches, Phase::InterfaceEvents, Phase::SceneTaps}) RunSystems(phase);
    FixedSteps();
    RunTicks<Component::UpdateTick>(&Component::Update);
    for (auto phase : {Phase::Updates, Phase::Routines, Phase::Tweens, Phase::Clips}) RunSystems(phase);
    RunTicks<Component::LateTick>(&Component::LateUpdate);
    for (auto phase : {Phase::LateUpdates, Phase::Layout}) RunSystems(phase);
    Get<Routines>().Resume(RoutineWait::Until::EndOfFrame);
    // What came at the last moment has its place before it is seen.
    for (auto phase : {Phase::Layout, Phase::EndOfFrame}) RunSystems(phase);
    Bury();
    for (auto phase : {Phase::Destroys, Phase::Draw}) RunSystems(phase);
}

void Scene::FixedSteps() {
    fixedDebt += time.delta;
    // After a very long frame the world does not catch up in slow motion: a second is the most it owes.
    fixedDebt = std::min(fixedDebt, 1.0);
    // A delta of 0.05 with no debt gives two steps of 0.02 and leaves 0.01 for the next frame.
    for (; fixedDebt >= FrameTime::FixedStep; fixedDebt -= FrameTime::FixedStep) {
        RunTicks<Component::FixedTick>(&Component::FixedUpdate);
        RunSystems(Phase::FixedSteps);
        Get<Routines>().Resume(RoutineWait::Until::FixedStep);
    }
}

template <uint8_t Tick>
void Scene::RunTicks(void (Component::*tick)()) {
    pass++;
    inPass = true;
    // Components added during the pass are left for a later one.
    for (size_t i = 0, count = ticking.size(); i < count; i++) {
        Component* component = ticking[i];
        auto joins = [&] { return component->running && component->enabledInPass != pass; };
        if (!(component->ticks & Tick) || !joins()) continue;
        if (!std::exchange(component->started, true)) {
            Guard(component->node->name, [&] { component->Started(); });
            // Started may have switched the component off.
            if (!joins()) continue;
        }
        Guard(component->node->name, [&] { (component->*tick)(); });
    }
    inPass = false;
}

void Scene::Bury() {
    // Destroyed() may destroy more; that lands in the emptied lists and takes another round.
    while (!deadNodes.empty() || !deadComponents.empty()) {
        auto trees = std::exchange(deadNodes, {});
        auto loose = std::exchange(deadComponents, {});
        std::vector<Node*> nodes;
        std::vector<Component*> components;
        for (auto& tree : trees) nodes.push_back(tree.get());
        for (auto& component : loose) components.push_back(component.get());
        End(std::move(nodes), std::move(components));
        // Must come before trees and loose go out of scope, as that frees the components that are
        // asked here.
        std::erase_if(ticking, [](Component* component) { return component->dead; });
    }
    std::erase_if(ticking, [](Component* component) { return component->ticks == 0 && component->started; });
}

void Scene::End(std::vector<Node*> nodes, std::vector<Component*> components) {
    // The list grows while it is read, until it holds the whole trees, parents before their
    // children.
    for (size_t i = 0; i < nodes.size(); i++) {
        for (auto& component : nodes[i]->components) components.push_back(component.get());
        for (auto& child : nodes[i]->children) nodes.push_back(child.get());
    }
    for (auto* component : components)
        if (std::exchange(component->created, false))
            Guard(component->node->name, [&] { component->Destroyed(); });
    // Only after all the Destroyed calls, so that these can still reach one another by reference.
    for (auto* component : components) component->EmptyReferences();
    for (auto* node : nodes) node->EmptyReferences();
}

}  // namespace Engine
