/*
 * Plays particle effects, animation clips and a trail in frames of chosen length and looks at
 * whether they still play and how often they told of their end. Add hangs an effect on the one
 * node and counts its onStopped calls in stops. Run makes one scene step per number, so the lists
 * of seconds are the timelines of the tests.
 */
#include <gtest/gtest.h>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/Particles.h"
#include "Engine/Motion/Trail.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/Stage.h"

namespace Engine {
namespace {

struct ParticlesTest : testing::Test {
    Scene scene;
    Node& node = scene.Root().AddChild("Spring");
    int stops = 0;

    Particles& Add(const char* effect) {
        auto& particles = node.Add<Particles>();
        particles.onStopped.Add([this] { stops++; });
        particles.SetEffect(AssetRef<ParticleEffect>::Make(ParticleEffect::FromJson(effect)));
        return particles;
    }
    void Run(std::initializer_list<float> frames) {
        for (float seconds : frames) scene.Step(seconds);
    }
};

TEST_F(ParticlesTest, TellsOnceWhenTheLastIsGone) {
    auto& particles = Add(R"({"length": 0.5, "emitters": [{"bursts": [[0, 3], [0.5, 1]], "life": 1}]})");
    // The first frame's 3 seconds do not use up the effect, which lasts 0.5 + 1 = 1.5. The next
    // 0.5 brings the second burst, whose particle is 0.9 old at the check and gone 0.2 later.
    Run({3, 0.5f, 0.9f});
    EXPECT_TRUE(particles.IsPlaying());
    EXPECT_EQ(stops, 0);
    Run({0.2f, 1});
    EXPECT_FALSE(particles.IsPlaying());
    EXPECT_EQ(stops, 1);
    particles.Play();
    // Playing again may tell of the end again, but once more only, however long the frames go on.
    Run({0, 9, 9});
    EXPECT_EQ(stops, 2);
}

TEST_F(ParticlesTest, LoopsUntilStoppedAndHidingEndsItQuietly) {
    auto& particles = Add(R"({"loop": true, "emitters": [{"rate": 10, "life": 0.2}]})");
    Run({0, 1, 5, 1});
    EXPECT_TRUE(particles.IsPlaying());
    particles.Stop();
    // Stop ends the making of new ones; those alive run out their 0.2 seconds, and then the end is
    // told.
    Run({0.1f, 0.2f});
    EXPECT_EQ(stops, 1);
    particles.Play();
    Run({0, 0.3f});
    node.SetActive(false);
    EXPECT_FALSE(particles.IsPlaying());
    Run({1});
    // Hiding ended the playing without a call, so the count stays at 1.
    EXPECT_EQ(stops, 1);
    node.SetActive(true);
    EXPECT_TRUE(particles.IsPlaying());
}

TEST_F(ParticlesTest, AClipLetsThemBurst) {
    auto& particles = Add(R"({"length": 0.1, "emitters": [{"bursts": [[0, 3]], "life": 1}]})");
    // Lets the effect's own first playing run out, so that what plays later comes from the clip.
    Run({0, 2, 2});
    auto& animator = node.Add<Animator>();
    animator.SetStates(AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"clips": {"Burst": {"length": 1, "curves": {":playing": [[0, false], [0.5, true]]}}}})")));
    animator.Play("Burst");
    // The clip stands at 0.4, before the key at 0.5; the next 0.2 seconds carry it across.
    Run({0, 0.4f});
    EXPECT_FALSE(particles.IsPlaying());
    Run({0.2f});
    EXPECT_TRUE(particles.IsPlaying());
    Run({0.2f, 1});
    EXPECT_FALSE(particles.IsPlaying());
}

TEST_F(ParticlesTest, EveryPassOfAClipLetsThemBurstAnew) {
    auto& particles = Add(R"({"length": 0.1, "emitters": [{"bursts": [[0, 3]], "life": 0.3}]})");
    Run({0, 1, 1});
    auto& animator = node.Add<Animator>();
    animator.SetStates(AssetRef<AnimatorStates>::Make(AnimatorStates::FromJson(
        R"({"clips": {"Chip": {"length": 0.2, "curves": {":playing": [[0, true]]}},
                      "Break": {"length": 0.2, "curves": {":playing": [[0, true]]}}}})")));
    // The curves are true from their start and never change, so the burst must come from the clip
    // starting over, with the same clip as well as with another.
    for (const char* blow : {"Chip", "Chip", "Break"}) {
        animator.Play(blow, 0.f);
        Run({0.02f, 0.02f});
        EXPECT_TRUE(particles.IsPlaying()) << blow;
        Run({0.2f, 0.2f, 0.2f});
        EXPECT_FALSE(particles.IsPlaying()) << blow;
    }
}

TEST_F(ParticlesTest, ATrailFollowsItsNodeAndFades) {
    scene.Root().AddChild("camera").Add<Camera>();
    auto& stage = scene.Get<Stage>();
    auto& trail = node.Add<Trail>();
    for (int i = 0; i < 5; i++) {
        node.SetLocalPosition({float(i), 0});
        Run({0.05f});
    }
    EXPECT_FALSE(stage.List().Vertices().empty());
    node.SetLocalPosition({0, 2});
    // Cleared after the move, so no band is drawn from the old place to the new one.
    trail.Clear();
    Run({0.05f});
    EXPECT_TRUE(stage.List().Vertices().empty());
    node.SetLocalPosition({1, 2});
    // The move of one unit would leave a band, but half a second is enough for it to fade.
    Run({0.05f, 0.5f});
    EXPECT_TRUE(stage.List().Vertices().empty());
}

}  // namespace
}  // namespace Engine
