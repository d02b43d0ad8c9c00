#pragma once
#include <functional>
#include <memory>
#include <string>

#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Screen.h"
#include "Engine/Draw/Window.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

/// The window and what runs in it: one scene, frame after frame.
class Application {
public:
    struct Options {
        std::string title = "Game";
        ScreenPixels screen;
        bool offScreen = false;
    };
    explicit Application(const Options& options);
    ~Application();

    Scene& GetScene() { return scene; }
    Renderer& GetRenderer() { return renderer; }
    /// There is no window: none was wanted, or there is no display.
    bool IsOffScreen() const { return window.OffScreen(); }

    /// Runs in real time, at most 60 frames a second, until someone quits.
    void Run();
    /// Runs one frame that takes exactly this long. Pictures are drawn only when asked for.
    void Step(float seconds);
    /// What the screen shows now.
    Picture TakePicture();

    /// Ends Run after this frame.
    void Quit() { running = false; }

    /// The player wants to close the window. Without a listener that quits.
    std::function<void()> onClose;
    /// The player leaves the game (true) or is back: the window is put away, an ad covers it. Of several such
    /// things at once each is told here, and the player is back when all are over. Until then nothing sounds.
    void Leave(bool away);
    /// Hears when the player has left, and when the player is back. Whoever ends the game leaves it first.
    std::function<void(bool)> onPause;

private:
    void HandleEvents();
    void PassFrame(float seconds);
    void NoticeSleep();
    void PutAway(bool away);
    void ShowKeyboard();

    Window window;
    Renderer renderer;
    Scene scene;
    bool running = false;
    /// The window is put away.
    bool inBackground = false;
    /// How far the clock that runs on through the computer's sleep is ahead of the one that sleeps with it.
    double timeAsleep = 0;
    int reasonsToBeAway = 0;
};

}  // namespace Engine
