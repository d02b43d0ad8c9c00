#include "Engine/Draw/Window.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "Engine/Draw/Gl.h"

namespace Engine {
namespace {

bool HasDisplay() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

bool DrawsOffScreen() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) == "offscreen";
}

/// Starts the video system, or keeps the one that runs. It is never stopped: starting takes long, and a
/// driver that was unloaded takes its memory along. A display that does not answer leaves us off screen.
bool StartVideo(bool offScreen) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) {
        if (DrawsOffScreen() == offScreen) return true;
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, offScreen ? "offscreen" : nullptr, SDL_HINT_OVERRIDE);
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
}

}  // namespace

Window::Window(const std::string& title, int width, int height, bool offScreen) {
    if (StartVideo(offScreen || !HasDisplay()) && !Open(title, width, height, SDL_GL_CONTEXT_PROFILE_ES, 3))
        Open(title, width, height, SDL_GL_CONTEXT_PROFILE_COMPATIBILITY, 2);
    if (!context) throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
    this->offScreen = DrawsOffScreen();
    SDL_GL_SetSwapInterval(0);
    gl.Load();
}

bool Window::Open(const std::string& title, int width, int height, int profile, int version) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, version);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window) context = SDL_GL_CreateContext(window);
    if (!context) SDL_DestroyWindow(std::exchange(window, nullptr));
    return context;
}

Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
}

}  // namespace Engine
