#pragma once
#include <chrono>
#include <functional>
#include <string>
#include <string_view>

#include "Engine/Run/Application.h"
#include "Engine/Scene/Node.h"

namespace Test {

/// Someone who plays: looks at the screen, taps, and waits. Time passes only while the player acts, in even
/// frames, so a run is always the same. What can't be done throws and says what was on the screen.
///
///     using Test::Player;  // outside a test: inside, Test is something else
///     Player player(application);
///     player.Tap("Window_Main/UIBtn_Store");
///     player.WaitFor("Pop_LiveStore");
///     EXPECT_EQ(player.Read("Pop_LiveStore/KKTxt_Title"), "商店");
///
/// Things go by their name, or by names on the way down to them; levels in between may be left out, and so
/// may "(Clone)". Of several the one on top is meant.
class Player {
public:
    static constexpr float Frame = 1.f / 60;

    explicit Player(Engine::Application& application) : application(application) {}

    /// How a frame passes. Whoever draws or measures each one puts something else here.
    std::function<void()> pass = [this] { application.Step(Frame); };

    /// Real time that every frame of waiting leaves to servers and workers; a game that talks to them needs
    /// some.
    std::chrono::milliseconds patience{0};

    // ---- waiting
    void Wait(float seconds);
    /// Goes on as soon as the condition holds.
    void WaitUntil(const std::function<bool()>& condition, float most = 10, std::string_view what = "it");
    void WaitFor(std::string_view name, float most = 10);
    void WaitUntilGone(std::string_view name, float most = 10);

    // ---- looking
    /// The active thing of that name, or null.
    Engine::Node* Find(std::string_view name) const;
    bool Sees(std::string_view name) const { return Find(name); }
    /// The text that it shows: its own, or the first below it.
    std::string Read(std::string_view name) const;
    /// All that can be seen, a line each: name, text, place and size in interface units, sorting.
    std::string Tree() const;
    void TakePicture(const std::string& file);

    // ---- the finger. Places are interface units from the middle of the screen.
    void Tap(std::string_view name);
    void Press(std::string_view name);
    void TapAt(Engine::Vec2 place);
    void PressAt(Engine::Vec2 place);
    void MoveTo(Engine::Vec2 place, float seconds = 0);
    void Release();
    /// Presses it, moves that far and lets go.
    void Drag(std::string_view name, Engine::Vec2 way, float seconds = 0.3f);
    void Type(std::string_view text);

private:
    Engine::Node& Get(std::string_view name) const;
    /// What keeps a touch from it, in words; empty when nothing does.
    std::string Obstacle(std::string_view name) const;
    Engine::Vec2 PlaceOf(const Engine::Node& node) const;
    /// Where a touch reaches it. Whatever is just opening gets a moment; then it throws.
    Engine::Vec2 PlaceToTouch(std::string_view name);
    Engine::ScreenPoint ToScreen(Engine::Vec2 place) const;

    Engine::Application& application;
    Engine::Vec2 finger;
};

}  // namespace Test
