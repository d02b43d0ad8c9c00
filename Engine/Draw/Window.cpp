#include "Engine/Draw/Window.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>

namespace Engine {
namespace {

bool HasDisplay() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
}

}  // namespace

Window::Window(const std::string& title, int width, int height, bool offScreen)
    : offScreen(offScreen || !HasDisplay()) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, this->offScreen ? "offscreen" : nullptr, SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                  height, SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
}

Window::~Window() {
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace Engine
