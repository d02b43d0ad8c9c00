#pragma once
#include <string>

struct SDL_Window;

namespace Engine {

/// The game's window, of a fixed size, or a picture off screen when there is no display or none is wanted.
/// One is open at a time; what lies on the graphics card outlives it.
class Window {
public:
    /// Throws std::runtime_error when neither can be had.
    Window(const std::string& title, int width, int height, bool offScreen = false);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    SDL_Window* Handle() const { return window; }
    /// Nobody sees the window.
    bool OffScreen() const { return offScreen; }

private:
    void Open(const std::string& title, int width, int height, int profile, int version);

    SDL_Window* window = nullptr;
    bool offScreen = false;
};

}  // namespace Engine
