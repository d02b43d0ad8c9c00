/*
 * Compares the engine's work for a frame with that of a bare SDL loop drawing the same quads.
 * Crowd builds a scene off screen and is measured twice, first with all its images moving and then
 * at rest. Its last draw list is copied and handed to BareCrowd, so both sides draw the same
 * geometry. The ratios of these times are the result.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Run/Application.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Tests/Benchmarks/MainThread.h"

namespace Engine {
namespace {

constexpr int SpriteCount = 2000, TextCount = 200;

/// 2,000 images that circle over the screen, and 200 texts between them.
class Crowd {
public:
    Crowd() {
        app.GetScene().Root().AddChild("Camera").Add<Camera>();
        Node& canvas = app.GetScene().Root().AddChild("Canvas", {640, 1138});
        canvas.Add<Canvas>();
        canvas.SetLocalScale(0.01f);
        auto place = Atlas::Shared().Add(Picture(32, 32, {255, 180, 46, 255}));
        Sprite whole = WholeSprite(*place->texture, {32, 32});
        const float width = float(place->texture->Width()), height = float(place->texture->Height());
        // The picture is only a part of the shared atlas, so its place in pixels is divided by the
        // atlas's size to get shares from 0 to 1.
        whole.uv = {float(place->left) / width, float(place->top) / height, 32 / width, 32 / height};
        auto coin = AssetRef<Sprite>::Make(whole, place);
        for (int i = 0; i < SpriteCount; ++i) {
            movers.push_back(&canvas.AddChild("Coin", {32, 32}));
            movers.back()->Add<Image>().SetSprite(coin);
            // 2000 / 200 = 10, so a text follows every tenth image. This mixes texts in among the
            // images instead of leaving them all at the end.
            if (i % (SpriteCount / TextCount)) continue;
            Node& comment = canvas.AddChild("Comment", {300, 50});
            // i is a multiple of 10 here, so i % 4 is 0 or 2 and x is -150 or 50, while y climbs
            // from -500 to 495.
            comment.SetLocalPosition({float(i % 4 * 100 - 150), float(i / 2 - 500)});
            comment.Add<Text>().SetText("观众" + std::to_string(i) + ": 这波操作");
        }
    }

    void Move(float time) {
        for (size_t i = 0; i < movers.size(); ++i) {
            // Each image runs one radian ahead of the one before, which spreads them over the
            // path.
            float at = time + float(i);
            movers[i]->SetLocalPosition({300 * std::sin(at), 500 * std::cos(at * 1.7f)});
            movers[i]->SetLocalAngle(at * 50);
        }
    }

    void Show() {
        app.Step(0.016f);
        app.GetRenderer().Show(List());
    }

    const DrawList& List() { return app.GetScene().Get<Stage>().List(); }

private:
    Application app{{.offScreen = true}};
    std::vector<Node*> movers;
};

/// The same quads, handed to SDL in one call.
class BareCrowd {
public:
    // Members are initialised in the order of their declaration: the renderer needs the window,
    // and the texture needs the renderer.
    explicit BareCrowd(const DrawList& list)
        : indices(list.Indices().begin(), list.Indices().end()),
          window(SDL_CreateWindow("bare", 0, 0, 720, 1280, 0)),
          renderer(SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED)),
          texture(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 32, 32)) {
        for (Vertex vertex : list.Vertices()) {
            Vec2 at = list.Seen().ToPixels(vertex.position);
            vertices.push_back({{at.x, at.y}, {255, 180, 46, 255}, {vertex.uv.x, vertex.uv.y}});
        }
        // All texels are opaque white, so the list's atlas coordinates can stay as they are; the
        // colour comes from the vertices.
        std::vector<uint32_t> white(32 * 32, ~0u);
        SDL_UpdateTexture(texture, nullptr, white.data(), 32 * 4);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    }
    ~BareCrowd() {
        // Destroying the renderer also frees its textures.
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
    // Looked up through SDL, so a GL context must exist by now: the caller creates its crowd
    // first.
    auto finish = reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"));
    double seconds = 0;
    for (int i = 0; i < WarmUp + Count; ++i) {
        double start = ThreadSeconds();
        frame(i);
        // Read before finish(), so waiting for the graphics card is not counted.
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
        // A copy, since the list belongs to the application that the next line destroys.
        DrawList list = crowd->List();
        crowd.reset();
        BareCrowd same(list);
        bare += Measure([&](int) { same.Show(); });
    }
    // Each iteration adds one average, so the sum is divided by their number. The ratios need no
    // division, as both of their sums cover the same iterations.
    state.counters["bare_us"] = bare * 1e6 / double(state.iterations());
    state.counters["moving/bare"] = moving / bare;
    state.counters["still/bare"] = still / bare;
}
BENCHMARK(DrawFrame)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace Engine
