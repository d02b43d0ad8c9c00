#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Engine/Draw/Renderer.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Draw/TextLayout.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"
#include "Tests/Benchmarks/MainThread.h"

namespace Engine {
namespace {

constexpr int SpriteCount = 2000, TextCount = 200;

/// 2,000 sprites that circle over the screen, and 200 texts between them.
class Crowd {
public:
    Crowd() : window("benchmark", 720, 1280, true), renderer(window) {
        sprite = WholeSprite(*texture, {32, 32});
        for (int i = 0; i < TextCount; ++i)
            texts.emplace_back("观众" + std::to_string(i) + ": 这波操作", TextStyle{},
                               Rect{-150, -25, 300, 50});
        Move(0);
        Show();
    }

    void Move(float time) {
        for (int i = 0; i < SpriteCount; ++i) {
            float at = time + float(i);
            places[i] = Affine::From({3 * std::sin(at), 5 * std::cos(at * 1.7f)}, at * 50, {0.01f, 0.01f});
        }
    }

    void Show() {
        list.Clear({.pixelWidth = renderer.Width(), .pixelHeight = renderer.Height()});
        for (int i = 0; i < SpriteCount; ++i) {
            list.AddSprite(sprite, places[i]);
            if (int text = i / 10; i % 10 == 9)
                list.AddText(texts[text],
                             {0.01f, 0, 0, 0.01f, float(text % 4) - 1.5f, float(text / 4) * 0.2f - 5});
        }
        renderer.Show(list);
    }

    const DrawList& List() const { return list; }

private:
    Window window;
    Renderer renderer;
    DrawList list;
    std::shared_ptr<Texture> texture = Texture::From(Picture(32, 32, {255, 180, 46, 255}));
    Sprite sprite;
    std::vector<Affine> places = std::vector<Affine>(SpriteCount);
    std::vector<TextLayout> texts;
};

/// The same quads, handed to SDL in one call.
class BareCrowd {
public:
    explicit BareCrowd(const DrawList& list)
        : indices(list.Indices().begin(), list.Indices().end()),
          window(SDL_CreateWindow("bare", 0, 0, 720, 1280, 0)),
          renderer(SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED)),
          texture(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 32, 32)) {
        for (Vertex vertex : list.Vertices()) {
            Vec2 at = list.Seen().ToPixels(vertex.position);
            vertices.push_back({{at.x, at.y}, {255, 180, 46, 255}, {vertex.uv.x, vertex.uv.y}});
        }
        std::vector<uint32_t> white(32 * 32, ~0u);
        SDL_UpdateTexture(texture, nullptr, white.data(), 32 * 4);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    }
    ~BareCrowd() {
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
    }

    void Show() {
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                           int(indices.size()));
        SDL_RenderPresent(renderer);
    }

private:
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    SDL_Window* window;
    SDL_Renderer* renderer;
    SDL_Texture* texture;
};

/// Seconds of the main thread's work for one frame, on average after a few to warm up. Each frame is finished
/// before the next begins, as in a game that has time to spare.
template <class Frame>
double Measure(Frame frame) {
    constexpr int WarmUp = 10, Count = 60;
    auto finish = reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"));
    double seconds = 0;
    for (int i = 0; i < WarmUp + Count; ++i) {
        double start = ThreadSeconds();
        frame(i);
        if (i >= WarmUp) seconds += ThreadSeconds() - start;
        finish();
    }
    return seconds / Count;
}

/// How much more the main thread works for a frame than a bare loop does: at most 1.5 times when all sprites
/// move, at most a twentieth when nothing does.
void DrawFrame(benchmark::State& state) {
    double bare = 0, moving = 0, still = 0;
    for (auto _ : state) {
        auto crowd = std::make_unique<Crowd>();
        moving += Measure([&](int frame) {
            crowd->Move(float(frame) * 0.016f);
            crowd->Show();
        });
        still += Measure([&](int) { crowd->Show(); });
        DrawList list = crowd->List();
        crowd.reset();
        BareCrowd same(list);
        bare += Measure([&](int) { same.Show(); });
    }
    state.counters["bare_us"] = bare * 1e6 / double(state.iterations());
    state.counters["moving/bare"] = moving / bare;
    state.counters["still/bare"] = still / bare;
}
BENCHMARK(DrawFrame)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace Engine
