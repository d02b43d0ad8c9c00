#include "Engine/Run/Application.h"

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Font.h"
#include "Engine/Run/Input.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Sound/Sound.h"
#include "Engine/System/SystemClock.h"
#include "Engine/System/WorkerPool.h"

namespace Engine {
namespace {

std::optional<Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_PERIOD:
            return Key::Period;
        case SDLK_COMMA:
            return Key::Comma;
        case SDLK_SLASH:
            return Key::Slash;
        case SDLK_a:
            return Key::A;
        case SDLK_c:
            return Key::C;
        case SDLK_m:
            return Key::M;
        case SDLK_v:
            return Key::V;
        case SDLK_x:
            return Key::X;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT:
            return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL:
        case SDLK_LGUI:
            return Key::Control;
        default:
            return {};
    }
}

/// Seconds on a clock that stands still while the computer sleeps.
double TimeAwake() {
    return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency());
}

}  // namespace

Application::Application(const Options& options)
    : window(options.title, options.screen.width, options.screen.height, options.offScreen),
      renderer(window) {
    // Opening the fonts takes longer than a frame: the first text finds them ready.
    WorkerPool::Shared().Run([] { Font::Get(false), Font::Get(true); });
    SetScreenSize({renderer.Width(), renderer.Height()});
    // From the first frame on, or the first picture would be empty.
    scene.Get<Stage>();
}

Application::~Application() = default;

void Application::Run() {
    running = true;
    PutAway(false);
    double last = TimeAwake();
    timeAsleep = SystemClock::Running() - last;
    while (running) {
        NoticeSleep();
        HandleEvents();
        const double now = TimeAwake();
        const auto seconds = float(now - last);
        constexpr float frame = 1.f / 60;
        if (inBackground || seconds < frame) {
            SDL_Delay(inBackground ? 50 : uint32_t((frame - seconds) * 1000) + 1);
            if (inBackground) last = now;  // game time stands still
            continue;
        }
        last = now;
        const bool isFirst = scene.Time().frame == 0;
        PassFrame(seconds);
        ShowKeyboard();
        renderer.Show(scene.Get<Stage>().List());
        // The first picture does not wait for the loudspeaker.
        if (isFirst) scene.Get<Sound>().OpenSpeaker();
    }
    PutAway(true);
}

/// Each press and each release takes a step of its own. Where frames are long, quick taps would pile up and
/// fall on what opens later: there one frame goes in several steps.
void Application::PassFrame(float seconds) {
    constexpr size_t mostSteps = 8;
    const size_t steps = std::clamp<size_t>(scene.Get<Input>().Waiting(), 1, mostSteps);
    for (size_t i = 0; i < steps && running; i++) Step(seconds / float(steps));
}

/// Whoever closes a laptop leaves the game, though its window stays open.
void Application::NoticeSleep() {
    constexpr double shortest = 5;
    const double before = std::exchange(timeAsleep, SystemClock::Running() - TimeAwake());
    if (inBackground || timeAsleep - before < shortest) return;
    PutAway(true);
    PutAway(false);
}

void Application::PutAway(bool away) {
    if (std::exchange(inBackground, away) != away) Leave(away);
}

void Application::Leave(bool away) {
    reasonsToBeAway += away ? 1 : -1;
    if (reasonsToBeAway != int(away)) return;
    scene.Get<Sound>().SetPaused(away);
    if (onPause) Guard("leaving or coming back", [&] { onPause(away); });
}

void Application::Step(float seconds) {
    scene.Step(seconds);
}

Picture Application::TakePicture() {
    return renderer.TakePicture(scene.Get<Stage>().List());
}

/// Lets an input method write into the text field in use, and opens its window beside it.
void Application::ShowKeyboard() {
    const auto& area = scene.Get<Input>().typingArea;
    if (bool(area) != bool(SDL_IsTextInputActive())) area ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!area) return;
    int width = 1, height = 1;
    SDL_GetWindowSize(window.Handle(), &width, &height);
    auto screen = ScreenSize();
    float x = float(width) / float(screen.width), y = float(height) / float(screen.height);
    SDL_Rect place{int(area->x * x), height - int(area->Top() * y), int(area->width * x),
                   int(area->height * y)};
    SDL_SetTextInputRect(&place);
}

void Application::HandleEvents() {
    Input& input = scene.Get<Input>();
    // The mouse speaks in window points from the top, the game in pixels from the bottom.
    int width = 1, height = 1;
    SDL_GetWindowSize(window.Handle(), &width, &height);
    auto point = [&](int x, int y) {
        auto screen = ScreenSize();
        return ScreenPoint{float(x) * float(screen.width) / float(width),
                           float(height - y) * float(screen.height) / float(height)};
    };
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
                onClose ? void(Guard("closing the window", onClose)) : Quit();
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT)
                    input.Press(point(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT)
                    input.Release(point(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                input.Move(point(event.motion.x, event.motion.y));
                break;
            case SDL_KEYDOWN:
                if (auto key = KeyOf(event.key.keysym.sym)) input.KeyDown(*key);
                break;
            case SDL_KEYUP:
                if (auto key = KeyOf(event.key.keysym.sym)) input.KeyUp(*key);
                break;
            case SDL_TEXTINPUT:
                input.Type(event.text.text);
                break;
            case SDL_TEXTEDITING:
                input.Compose(event.edit.text);
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) PutAway(true);
                if (event.window.event == SDL_WINDOWEVENT_RESTORED) PutAway(false);
                if (event.window.event == SDL_WINDOWEVENT_EXPOSED) renderer.Refresh();
                break;
        }
    }
}

}  // namespace Engine
