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
    /// The game went to the background (true) or came back. Whoever ends it leaves it first.
    std::function<void(bool)> onPause;

private:
    void HandleEvents();
    void Pause(bool paused);
    void ShowKeyboard();

    Window window;
    Renderer renderer;
    Scene scene;
    bool running = false, inBackground = false;
};

}  // namespace Engine
