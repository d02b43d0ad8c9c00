/*
 * Each benchmark builds its scene in a Screenful and hands Compare two callables: one drives the
 * engine, the other does a like job on plain arrays. Compare calls them by turns with the same
 * frame number, and Spread gives both the same positions, so their input stays alike. What is set
 * up before Compare isn't timed. Where the bare side has something to draw, it fills a BareList,
 * whose Show keeps the compiler from dropping the work.
 */
#include <benchmark/benchmark.h>

#include <deque>

#include "Engine/Draw/Atlas.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Stage.h"
#include "Engine/UI/EventSystem.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Tests/Benchmarks/MainThread.h"

// What a frame costs in which one thing happens often, beside the barest way to do the same: a loop over
// plain arrays that knows nothing but this one scene.

namespace Engine {
namespace {

/// A screen of its own, without a window.
class Screenful {
public:
    Screenful() {
        scene.Get<Stage>();
        scene.Root().AddChild("Camera").Add<Camera>();
        canvas.Add<Canvas>();
        canvas.Add<Raycaster>();
        // One canvas unit is a hundredth of a world unit, so the canvas of 640 by 1138 measures
        // 6.4 by 11.38 in the world. BareList::Add uses the same factor.
        canvas.SetLocalScale(0.01f);
        auto place = Atlas::Shared().Add(Picture(32, 32, {255, 180, 46, 255}));
        Sprite whole = WholeSprite(*place->texture, {32, 32});
        const float width = float(place->texture->Width()), height = float(place->texture->Height());
        // The picture is only a part of the atlas texture, so its uv must be cut down to its
        // place. At left = 64 in a texture 1024 wide, x becomes 0.0625 and the width 0.03125.
        whole.uv = {float(place->left) / width, float(place->top) / height, 32 / width, 32 / height};
        coin = AssetRef<Sprite>::Make(whole, place);
    }

    Node& AddCoin(Vec2 position) {
        Node& node = canvas.AddChild("Coin", {32, 32});
        node.SetLocalPosition(position);
        node.Add<Image>().SetSprite(coin);
        return node;
    }

    void Step() { scene.Step(0.016f); }

    Scene scene;
    // Must stay below scene: members are initialised in the order of their declaration, and this
    // one asks scene for its root.
    Node& canvas = scene.Root().AddChild("Canvas", {640, 1138});

private:
    AssetRef<Sprite> coin;
};

/// Corners and indices as the card wants them, written into arrays that are large enough.
class BareList {
public:
    // Only the count goes back to zero. The arrays keep their size, so a frame allocates nothing
    // and writes over the quads of the last one.
    void Clear() { quads = 0; }
    // Turns the four corners around the centre and writes them anticlockwise from the lower left.
    // The lower corners take uv.Top() and the upper ones uv.y, since v runs against y. Callers
    // must add no more than MostQuads between two calls of Clear.
    void Add(Vec2 position, float degrees, Vec2 size, const Rect& uv = {0, 0, 1, 1}) {
        Affine place = Affine::From(position * 0.01f, degrees, {0.01f, 0.01f});
        Vec2 half = size / 2;
        int first = quads * 4;
        Vertex* vertex = &vertices[size_t(first)];
        vertex[0] = {place * Vec2{-half.x, -half.y}, {}, {uv.x, uv.Top()}};
        vertex[1] = {place * Vec2{half.x, -half.y}, {}, {uv.Right(), uv.Top()}};
        vertex[2] = {place * Vec2{half.x, half.y}, {}, {uv.Right(), uv.y}};
        vertex[3] = {place * Vec2{-half.x, half.y}, {}, {uv.x, uv.y}};
        int* index = &indices[size_t(quads * 6)];
        // Two triangles share the corners 0 and 2. The third quad has first = 8 and writes 8, 9,
        // 10, 8, 10, 11 from index 12 on.
        for (int corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
        quads++;
    }
    // Nobody reads the arrays, so without this the compiler could leave out the writes that are to
    // be timed.
    void Show() {
        benchmark::DoNotOptimize(vertices.data());
        benchmark::DoNotOptimize(indices.data());
        benchmark::ClobberMemory();
    }

private:
    // The fullest user is TurnSprites, with 2000 quads in a frame.
    static constexpr size_t MostQuads = 10000;
    std::vector<Vertex> vertices = std::vector<Vertex>(MostQuads * 4);
    std::vector<int> indices = std::vector<int>(MostQuads * 6);
    int quads = 0;
};

// Scatters without chance, so that both sides and each run get the same places. For i from 0 on, x
// lies in -300 to 299 and y in -500 to 499, inside the canvas; i = 7 gives (-41, 207). The pairs
// repeat only after 3000.
Vec2 Spread(int i) {
    return {float(i * 37 % 600 - 300), float(i * 101 % 1000 - 500)};
}

/// Runs both by turns, and reports the typical frame of each.
template <class Ours, class Bare>
void Compare(benchmark::State& state, Ours ours, Bare bare) {
    constexpr int WarmUp = 20;
    auto take = [](auto& run, int frame) {
        double start = ThreadSeconds();
        run(frame);
        return ThreadSeconds() - start;
    };
    // The median, so that a few slow frames don't shift the result. It reorders the times it's
    // given and needs at least one; of 1000 it takes the upper of the two in the middle.
    auto middle = [](std::vector<double>& times) {
        std::nth_element(times.begin(), times.begin() + ptrdiff_t(times.size() / 2), times.end());
        return times[times.size() / 2];
    };
    std::vector<double> oursTook, bareTook;
    for (int frame = 0; frame < WarmUp; frame++) ours(frame), bare(frame);
    int frame = WarmUp;
    for (auto _ : state) {
        oursTook.push_back(take(ours, frame));
        bareTook.push_back(take(bare, frame));
        frame++;
    }
    // Asking the clock takes time as well.
    std::vector<double> nothingTook;
    // Timing an empty call shows what the clock itself adds, and that is taken off both sides.
    // With 0.4 µs for the clock, 10.4 against 2.4 µs becomes 10 / 2 = 5 rather than 4.3.
    auto nothing = [](int) {};
    for (int i = 0; i < 1000; i++) nothingTook.push_back(take(nothing, i));
    const double oursAlone = middle(oursTook) - middle(nothingTook);
    const double bareAlone = middle(bareTook) - middle(nothingTook);
    state.counters["ours_us"] = oursAlone * 1e6;
    state.counters["bare_us"] = bareAlone * 1e6;
    state.counters["ours/bare"] = oursAlone / bareAlone;
}

// Each coin gets a new angle in each frame, so no sprite can keep its corners from the frame
// before.
void TurnSprites(benchmark::State& state) {
    constexpr int Count = 2000;
    Screenful screen;
    std::vector<Node*> coins;
    for (int i = 0; i < Count; i++) coins.push_back(&screen.AddCoin(Spread(i)));
    BareList list;
    Compare(
        state,
        [&](int frame) {
            for (int i = 0; i < Count; i++) coins[size_t(i)]->SetLocalAngle(float(frame + i));
            screen.Step();
        },
        [&](int frame) {
            list.Clear();
            for (int i = 0; i < Count; i++) list.Add(Spread(i), float(frame + i), {32, 32});
            list.Show();
        });
}
BENCHMARK(TurnSprites)->Unit(benchmark::kMicrosecond)->Iterations(1000);

/// Of 200 texts, 20 count on in each frame. The bare way knows the width of each letter and sets one line.
void ChangeTexts(benchmark::State& state) {
    constexpr int Count = 200, Changing = 20;
    auto write = [](int i, int frame) { return "观众" + std::to_string(i) + ": +" + std::to_string(frame); };
    Screenful screen;
    std::vector<Text*> texts;
    std::vector<std::string> bareTexts;
    for (int i = 0; i < Count; i++) {
        Node& node = screen.canvas.AddChild("Comment", {300, 50});
        node.SetLocalPosition(Spread(i));
        texts.push_back(&node.Add<Text>());
        texts.back()->SetText(write(i, 0));
        bareTexts.push_back(write(i, 0));
    }
    std::vector<float> widths(256, 16);
    BareList list;
    Compare(
        state,
        [&](int frame) {
            for (int i = 0; i < Changing; i++) texts[size_t(i)]->SetText(write(i, frame));
            screen.Step();
        },
        [&](int frame) {
            for (int i = 0; i < Changing; i++) bareTexts[size_t(i)] = write(i, frame);
            list.Clear();
            for (int i = 0; i < Count; i++) {
                Vec2 pen = Spread(i);
                // Goes through UTF-8 byte by byte. 观 has three bytes, of which only the first adds
                // a quad and moves the pen; the other two match the mask and are skipped.
                for (char letter : bareTexts[size_t(i)]) {
                    if ((letter & 0xC0) == 0x80) continue;  // goes on with the letter before
                    float width = widths[uint8_t(letter)];
                    list.Add(pen, 0, {width, 30}, {float(uint8_t(letter)) / 256, 0, 1 / 256.f, 1});
                    pen.x += width;
                }
            }
            list.Show();
        });
}
BENCHMARK(ChangeTexts)->Unit(benchmark::kMicrosecond)->Iterations(1000);

void MoveByTweens(benchmark::State& state) {
    constexpr int Count = 500;
    constexpr float Seconds = 2;
    Screenful screen;
    struct Way {
        Vec3 from, to, now;
        float time;
    };
    std::vector<Way> ways;
    for (int i = 0; i < Count; i++) {
        Node& node = screen.canvas.AddChild("Mover");
        node.SetLocalPosition(Spread(i));
        Tween::LocalPosition(node, Spread(i + 7), Seconds).Yoyo();
        ways.push_back({Spread(i), Spread(i + 7), {}, 0});
    }
    Compare(
        state, [&](int) { screen.Step(); },
        [&](int) {
            for (Way& way : ways) {
                // Time runs round in four seconds, there and back. left falls from 1 to 0 and
                // rises again, so the way is 0.75 done at 1 s, complete at 2 s and back at 0.75 at
                // 3 s.
                way.time = std::fmod(way.time + 0.016f, 2 * Seconds);
                float left = std::abs(way.time - Seconds) / Seconds;
                way.now = Lerp(way.from, way.to, 1 - left * left);
            }
            benchmark::DoNotOptimize(ways.data());
            benchmark::ClobberMemory();
        });
}
BENCHMARK(MoveByTweens)->Unit(benchmark::kMicrosecond)->Iterations(2000);

/// A finger on the move: each frame asks what lies under it, among a thousand images on two canvases.
void HandOutTouches(benchmark::State& state) {
    constexpr int Count = 1000, Asked = 20;
    Screenful screen;
    struct Spot {
        Affine fromWorld;
        Rect area;
    };
    std::vector<Spot> spots;
    for (int i = 0; i < Count; i++) {
        // The inverse is worked out once, as the coins stay where they are. A question then costs
        // one transformation and one test against a rectangle that isn't turned.
        Node& coin = screen.AddCoin(Spread(i));
        coin.Get<Image>()->raycastTarget = true;
        spots.push_back({coin.ToWorld().Inverse(), coin.LocalRect()});
    }
    screen.Step();
    auto& events = screen.scene.Get<EventSystem>();
    // Twenty points down the screen, 53 apart, which move one to the right with each frame and
    // start over at 640. Frame 10 and i = 2 give (72, 106).
    auto at = [](int frame, int i) { return ScreenPoint{float((frame + i * 31) % 640), float(i * 53)}; };
    Compare(
        state,
        [&](int frame) {
            for (int i = 0; i < Asked; i++) benchmark::DoNotOptimize(events.HitsAt(at(frame, i)));
        },
        [&](int frame) {
            for (int i = 0; i < Asked; i++) {
                Vec2 point = Camera::Main()->ToWorld(at(frame, i)).XY();
                // Searches from the back, so that of coins that overlap the one added last is
                // found. Without a hit it ends at rend(), having tested all thousand.
                auto hit = std::find_if(spots.rbegin(), spots.rend(), [&](const Spot& spot) {
                    return spot.area.Contains(spot.fromWorld * point);
                });
                benchmark::DoNotOptimize(hit);
            }
        });
}
BENCHMARK(HandOutTouches)->Unit(benchmark::kMicrosecond)->Iterations(1000);

/// Ten sprites go and ten come in each frame, among a thousand that stay.
void ComeAndGo(benchmark::State& state) {
    constexpr int Staying = 1000, Passing = 10, Frames = 30;
    Screenful screen;
    std::vector<Vec2> bareCoins;
    for (int i = 0; i < Staying; i++) {
        screen.AddCoin(Spread(i));
        bareCoins.push_back(Spread(i));
    }
    std::deque<Node*> coins;
    BareList list;
    // 300 coins wait in line, oldest in front. As ten leave and ten join in each frame, each one
    // lives for 30 frames and the scene stays at 1300.
    for (int i = 0; i < Passing * Frames; i++) {
        coins.push_back(&screen.AddCoin(Spread(i)));
        bareCoins.push_back(Spread(i));
    }
    Compare(
        state,
        [&](int frame) {
            for (int i = 0; i < Passing; i++) {
                coins.front()->Destroy();
                coins.pop_front();
                coins.push_back(&screen.AddCoin(Spread(frame + i)));
            }
            screen.Step();
        },
        [&](int frame) {
            // The first thousand entries stay, so the oldest passing coins are 1000 to 1009.
            // Erasing them moves the other 290 down, and the new ones go to the end, in the same
            // order as in the deque.
            bareCoins.erase(bareCoins.begin() + Staying, bareCoins.begin() + Staying + Passing);
            for (int i = 0; i < Passing; i++) bareCoins.push_back(Spread(frame + i));
            list.Clear();
            for (Vec2 coin : bareCoins) list.Add(coin, 0, {32, 32});
            list.Show();
        });
}
BENCHMARK(ComeAndGo)->Unit(benchmark::kMicrosecond)->Iterations(1000);

}  // namespace
}  // namespace Engine
