/*
 * Plays clips of one constant level, so that the loudness heard is a plain product of the volumes
 * in force. Time passes in two ways: Hear mixes samples as a loudspeaker would, and scene steps
 * move the playing along when nobody mixes. The tests compare level and position after either.
 * Groups, snapshots, priorities, pausing, hiding and a second thread that mixes are covered too.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstring>
#include <thread>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"
#include "Engine/Sound/AudioSource.h"

namespace {

using namespace Engine;

/// A clip with one sample value all through, kept in memory.
AssetRef<AudioClip> SteadyClip(const char* name, float seconds, float level) {
    AudioClip clip;
    clip.name = name;
    clip.end = int64_t(seconds * 44100);
    std::vector<int16_t> samples(size_t(clip.end), int16_t(level * 32767));
    // The vector dies with this function, so its bytes, two per sample, are copied into a shared
    // string that goes along to the asset.
    auto bytes = std::make_shared<std::string>(reinterpret_cast<char*>(samples.data()), samples.size() * 2);
    clip.data = *bytes;
    return AssetRef<AudioClip>::Make(clip, bytes);
}

struct SoundTest : testing::Test {
    Scene scene;
    Sound& sound = scene.Get<Sound>();

    AudioSource& Source(const AssetRef<AudioClip>& clip) {
        AudioSource& source = scene.Root().AddChild("source").Add<AudioSource>();
        source.SetClip(clip);
        return source;
    }
    /// How loud it is after `seconds` more.
    float Hear(float seconds) {
        std::vector<Frame> out(size_t(seconds * 44100));
        sound.Mix(out);
        // Takes the last frame, when short fades at the start are over. The time must give at
        // least one frame, as back() needs one.
        return out.back().left;
    }
};

TEST_F(SoundTest, SilentPlayingFollowsTheFrames) {
    AudioSource& source = Source(SteadyClip("ding", 1, 0.5f));
    source.Play();
    // Sound does not follow the time scale: the position still moves with the seconds of the
    // steps.
    scene.SetTimeScale(0);
    scene.Step(0.6f);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Position(), 0.6f, 0.001f);
    source.SetMute(true);
    scene.Step(0.3f);
    EXPECT_NEAR(source.Position(), 0.9f, 0.001f);
    scene.Step(0.2f);
    EXPECT_FALSE(source.IsPlaying());
    auto events = sound.TakeEvents();
    // One event for the start and one for the end; muting in between adds none.
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].clip, "ding");
    EXPECT_EQ(events[1].kind, Sound::Event::Kind::Ended);
}

TEST_F(SoundTest, StandsStillWhilePaused) {
    AudioSource& source = Source(SteadyClip("ding", 1, 0.5f));
    source.Play();
    sound.SetPaused(true);
    scene.Step(0.5f);
    EXPECT_EQ(source.Position(), 0);
    sound.SetPaused(false);
    scene.Step(0.5f);
    EXPECT_NEAR(source.Position(), 0.5f, 0.001f);
}

TEST_F(SoundTest, LoopsUntilLetGo) {
    AudioSource& source = Source(SteadyClip("hum", 0.1f, 0.5f));
    source.SetLoop(true);
    source.Play();
    EXPECT_NEAR(Hear(1.03f), 0.5f, 0.001f);
    // Ten passes of 0.1 seconds fit into 1.03, which leaves 0.03.
    EXPECT_NEAR(source.Position(), 0.03f, 0.001f);
    // The pass under way still plays out its last 0.07 seconds, and the rest of the next 0.1 is
    // silence.
    source.SetLoop(false);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(Hear(0.1f), 0);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, MutedOrHeardItKeepsItsPlace) {
    AudioSource& source = Source(SteadyClip("hum", 1, 0.5f));
    source.Play();
    source.SetMute(true);
    EXPECT_EQ(Hear(0.5f), 0);
    source.SetMute(false);
    EXPECT_NEAR(Hear(0.1f), 0.5f, 0.001f);
    // The half second spent muted counts: 0.5 + 0.1.
    EXPECT_NEAR(source.Position(), 0.6f, 0.001f);
}

TEST_F(SoundTest, LevelsNeverJump) {
    AudioSource& source = Source(SteadyClip("hum", 1, 0.8f));
    // last is kept from one buffer to the next, so a jump at the seam would be seen as well.
    float last = 0, highest = 0;
    auto listen = [&] {
        std::vector<Frame> out(1024);
        sound.Mix(out);
        for (const Frame& frame : out)
            highest = std::max(highest, std::abs(frame.left - last)), last = frame.left;
    };
    source.Play();
    listen();
    source.SetVolume(0.2f);
    listen();
    source.SetMute(true);
    listen();
    source.SetMute(false);
    listen();
    source.Stop();
    listen();
    // A start without a fade would jump by 0.8; in steps below 0.01 it takes more than 80 samples.
    EXPECT_LT(highest, 0.01f);
    EXPECT_EQ(last, 0);
}

TEST_F(SoundTest, TheLeastImportantGoUnheard) {
    auto clip = SteadyClip("hum", 1, 0.01f);
    for (int i = 0; i < 40; ++i) Source(clip).Play();
    AudioSource& music = Source(SteadyClip("music", 1, 0.5f));
    music.SetPriority(10);
    music.Play();
    // Of the 41 playing, 32 are heard: the music, though it came last, and 31 of the hums.
    EXPECT_NEAR(Hear(0.1f), 0.5f + 31 * 0.01f, 0.001f);
}

TEST_F(SoundTest, SnapshotsFadeGroups) {
    AudioMixer mixer(R"({"groups": ["Master", "Master/Music", "Master/Ambient"],
        "snapshots": {"Normal": {"Master/Ambient": 0}, "Ambient": {"Master": 0.5, "Master/Music": 0.2}}})");
    AudioSource& source = Source(SteadyClip("hum", 9, 0.5f));
    source.SetGroup(mixer.FindGroup("Master/Music"));
    source.Play();
    EXPECT_NEAR(Hear(0.1f), 0.5f, 0.001f);
    mixer.TransitionTo({{mixer.FindSnapshot("Normal"), 0}, {mixer.FindSnapshot("Ambient"), 1}}, 0.5f);
    // Halfway through, Master is between 1 and 0.5 at 0.75, and Music between 1 and 0.2 at 0.6. A
    // group that a snapshot does not name counts as 1, and a group's level is multiplied by its
    // parent's.
    EXPECT_NEAR(Hear(0.25f), 0.5f * 0.75f * 0.6f, 0.005f);
    EXPECT_NEAR(Hear(0.5f), 0.5f * 0.5f * 0.2f, 0.001f);
}

TEST_F(SoundTest, TheLoudspeakerMixesWhileTheGamePlays) {
    // The jthread asks its loop to stop and joins at the end of the test body, while the fixture's
    // sound still exists.
    std::jthread speaker([&](std::stop_token stop) {
        std::vector<Frame> out(1024);
        while (!stop.stop_requested()) sound.Mix(out);
    });
    AudioMixer mixer(R"({"groups": ["Master"], "snapshots": {"Normal": {}}})");
    for (int i = 0; i < 200; ++i) {
        // About 441 samples are fewer than one buffer of 1024, so sources can run out on the other
        // thread while this one is still setting them. No values are compared; what counts is that
        // the calls get along with Mix.
        AudioSource& source = Source(SteadyClip("ding", 0.01f, 0.1f));
        source.SetGroup(mixer.FindGroup("Master"));
        source.Play();
        source.SetVolume(0.5f);
        mixer.TransitionTo({{mixer.FindSnapshot("Normal"), 1}}, 0.1f);
        if (i % 2) source.Stop();
        source.IsPlaying();
    }
}

TEST_F(SoundTest, HidingEndsThePlaying) {
    AudioSource& source = Source(SteadyClip("hum", 1, 0.5f));
    source.Play();
    source.GetNode().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
    // Play on a hidden node has no effect.
    source.Play();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, ADamagedClipIsOnlySilent) {
    AudioClip music;
    music.coding = AudioClip::Coding::Vorbis;
    music.end = 44100;
    // These bytes are no Vorbis stream. Play must neither throw nor leave the source playing, and
    // the log is silenced meanwhile.
    music.data = "no music";
    AudioSource& source = Source(AssetRef<AudioClip>::Make(music));
    const bool wasSilent = SetLogSilent(true);
    EXPECT_NO_THROW(source.Play());
    SetLogSilent(wasSilent);
    EXPECT_FALSE(source.IsPlaying());
}

}  // namespace
