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
    }

    void Move(float time) {
        for (int i = 0; i < SpriteCount; ++i) {
            float at = time + float(i);
            places[i] = Affine::From({3 * std::sin(at), 5 * std::cos(at * 1.7f)}, at * 50, {0.01f, 0.01f});
        }
    }

    void Show() {
        list.Clear({{}, 11.38f, 0.01f, renderer.Width(), renderer.Height()});
        for (int i = 0; i < SpriteCount; ++i) {
            list.AddSprite(sprite, places[i]);
            if (int text = i / 10; i % 10 == 9)
                list.AddText(texts[text],
                             {0.01f, 0, 0, 0.01f, float(text % 4) - 1.5f, float(text / 4) * 0.2f - 5});
        }
        renderer.Show(list);
    }

    /// Hands the quads of the built list to the graphics library in one call.
    void ShowBare() {
        SDL_SetRenderDrawColor(renderer.Handle(), 0, 0, 0, 255);
        SDL_RenderClear(renderer.Handle());
        SDL_RenderGeometry(renderer.Handle(), bareTexture, reinterpret_cast<const SDL_Vertex*>(bare.data()),
                           int(bare.size()), bareIndices.data(), int(bareIndices.size()));
        SDL_RenderPresent(renderer.Handle());
    }

    void KeepBare() {
        bare.assign(list.Vertices().begin(), list.Vertices().end());
        for (Vertex& vertex : bare) vertex.position = list.Seen().ToPixels(vertex.position);
        for (const DrawList::Batch& batch : list.Batches())
            for (int i = 0; i < batch.indexCount; ++i)
                bareIndices.push_back(batch.firstVertex + list.Indices()[batch.firstIndex + i]);
        std::vector<uint32_t> white(32 * 32, ~0u);
        bareTexture =
            SDL_CreateTexture(renderer.Handle(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 32, 32);
        SDL_UpdateTexture(bareTexture, nullptr, white.data(), 32 * 4);
        SDL_SetTextureBlendMode(bareTexture, SDL_BLENDMODE_BLEND);
    }

    Window window;
    Renderer renderer;
    DrawList list;

private:
    std::shared_ptr<Texture> texture = Texture::From(Picture(32, 32, {255, 180, 46, 255}));
    Sprite sprite;
    std::vector<Affine> places = std::vector<Affine>(SpriteCount);
    std::vector<TextLayout> texts;
    std::vector<Vertex> bare;
    std::vector<int> bareIndices;
    SDL_Texture* bareTexture = nullptr;
};

/// How much more the main thread works for a frame than a bare loop does: at most 1.5 times when all sprites
/// move, at most a twentieth when nothing does.
void DrawFrame(benchmark::State& state) {
    Crowd crowd;
    crowd.Move(0);
    crowd.Show();
    crowd.KeepBare();
    double bare = 0, moving = 0, still = 0;
    float time = 0;
    for (auto _ : state) {
        double start = ThreadSeconds();
        crowd.ShowBare();
        double shownBare = ThreadSeconds();
        crowd.Move(time += 0.016f);
        crowd.Show();
        double shown = ThreadSeconds();
        crowd.Show();
        double shownAgain = ThreadSeconds();
        bare += shownBare - start;
        moving += shown - shownBare;
        still += shownAgain - shown;
    }
    state.counters["bare_us"] = bare * 1e6 / double(state.iterations());
    state.counters["moving/bare"] = moving / bare;
    state.counters["still/bare"] = still / bare;
}
BENCHMARK(DrawFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
