/*
 * Gives interface tests a scene with a camera, a canvas and a finger whose places are told in
 * interface units. Press, Move and Release turn the place into pixels, hand it to the input and
 * then step the scene, so the effects are there when they return. A tap therefore takes two
 * frames.
 */
#pragma once
#include <gtest/gtest.h>

#include "Engine/Run/Input.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"

namespace Engine {

/// A phone screen of 640 × 1138 units with one canvas and one finger.
class InterfaceTest : public testing::Test {
protected:
    InterfaceTest() {
        scene.Root().AddChild("camera").Add<Camera>();
        // Makes the 640 units 6.4 wide in the world.
        screen.SetLocalScale(0.01f);
        screen.Add<Canvas>();
        screen.Add<Raycaster>();
    }

    Node& AddImage(Node& parent, const char* name, Vec2 at, Vec2 size, bool target = true) {
        Node& node = parent.AddChild(name, size);
        node.SetAnchored(at);
        node.Add<Image>().raycastTarget = target;
        return node;
    }
    /// The screen's point, in pixels, of a place in interface units.
    ScreenPoint Point(Vec2 at) { return Camera::Main()->ToScreen(Vec3{screen.ToWorld() * at}); }

    void Press(Vec2 at) {
        scene.Get<Input>().Press(Point(at));
        Step();
    }
    void Move(Vec2 to) {
        scene.Get<Input>().Move(Point(to));
        Step();
    }
    void Release(Vec2 at) {
        scene.Get<Input>().Release(Point(at));
        Step();
    }
    void Tap(Vec2 at) {
        Press(at);
        Release(at);
    }
    void Step(float seconds = 0.02f) { scene.Step(seconds); }

    // Must stand before screen, whose initializer already adds a node to it.
    Scene scene;
    Node& screen = scene.Root().AddChild("screen", {640, 1138});
};

}  // namespace Engine
