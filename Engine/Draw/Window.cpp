#include "Engine/Draw/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string_view>

#include "Engine/Draw/Gl.h"

namespace Engine {
namespace {

bool HasDisplay() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

/// All windows draw with the same one.
SDL_GLContext context = nullptr;

/// The video system is never stopped: starting takes long, and a driver that was unloaded takes its memory
/// along. A display that does not answer leaves us off screen.
bool StartVideo(bool offScreen) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return true;
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, offScreen ? "offscreen" : nullptr, SDL_HINT_OVERRIDE);
    // Off screen nobody asks for events, and Ctrl+C must end the program all the same.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, offScreen ? "1" : "0");
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
}

/// Makes a size smaller, in proportion, until the window and its title fit on the display.
void FitOnDisplay(int& width, int& height) {
    constexpr int TitleBar = 40;
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(0, &free) != 0) return;
    const double scale =
        std::min({1.0, double(free.w) / width, double(std::max(free.h - TitleBar, 1)) / height});
    width = std::max(int(width * scale), 1);
    height = std::max(int(height * scale), 1);
}

}  // namespace

Window::Window(const std::string& title, int width, int height, bool offScreen) {
    if (StartVideo(offScreen || !HasDisplay())) {
        if (std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen") FitOnDisplay(width, height);
        Open(title, width, height, SDL_GL_CONTEXT_PROFILE_ES, 3);
        if (!window) Open(title, width, height, SDL_GL_CONTEXT_PROFILE_COMPATIBILITY, 2);
    }
    if (!window) throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
    this->offScreen = std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
    SDL_GL_SetSwapInterval(0);
    gl.Load();
}

void Window::Open(const std::string& title, int width, int height, int profile, int version) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, version);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) return;
    if (!context) context = SDL_GL_CreateContext(window);
    if (context && SDL_GL_MakeCurrent(window, context) == 0) return;
    SDL_DestroyWindow(window);
    window = nullptr;
}

Window::~Window() {
    SDL_DestroyWindow(window);
}

}  // namespace Engine
