/*
 * Measures the packed sounds as they come out of the reader, and checks how written music turns
 * into keys and times. The first half needs the sounds bundle to be built already: loops must join
 * without a jump, effects must begin and end quietly and keep within a range of loudness. The
 * second half works in memory alone and compares keys as numbers, where c4 is 60.
 */
#include <gmock/gmock.h>

#include "Engine/Sound/AudioMixer.h"
#include "Engine/Sound/ClipReader.h"
#include "Tools/Packer/Sound/Chord.h"
#include "Tools/Packer/Sound/Master.h"
#include "Tools/Packer/Sound/Score.h"

namespace {

using namespace testing;
using namespace Packer;
using Engine::AudioClip;
using Engine::Bundle;
using Engine::Frame;

// Takes the larger difference of the two channels, so that a click on one side is not averaged
// away. Against an empty frame it gives the level of the frame itself.
float Step(const Frame& a, const Frame& b) {
    return std::max(std::abs(a.left - b.left), std::abs(a.right - b.right));
}

/// The sounds as the game will play them.
class PackedSounds : public TestWithParam<const char*> {
protected:
    PackedSounds() : bundle(Bundle::Folder() / "sounds"), clip(bundle.Load<AudioClip>(GetParam())) {}

    /// The whole clip, and a little of its second round.
    Wave Play() const {
        Engine::ClipReader reader(clip);
        // The loop test compares 500 frames after the join, so this count must not become smaller
        // than what it reads.
        int count = int(clip->Frames()) + 500;
        const Frame* frames = reader.Read(0, count, true);
        // The frames are copied, as the pointer comes from a reader that ends with this function.
        return {frames, frames + count};
    }

    // Must stand before clip, which is loaded from it while the members are built in this order. A
    // clip that fails to load is empty, so tests check it before they call Play.
    Bundle bundle;
    Engine::AssetRef<AudioClip> clip;
};

class LoopTest : public PackedSounds {};

TEST_P(LoopTest, JoinsItsEndsWithoutAClick) {
    ASSERT_TRUE(clip);
    Wave wave = Play();
    auto end = size_t(clip->Frames());
    // The largest step within the clip is the measure for the join: if it is 0.08, the join must
    // jump by less than 0.02. A silent clip fails, as 0 is not below 0.
    float usual = 0;
    for (size_t i = 1; i < end; ++i) usual = std::max(usual, Step(wave[i], wave[i - 1]));
    EXPECT_LT(Step(wave[end], wave[end - 1]), usual / 4);
    // What comes after the join is what the beginning was.
    for (size_t i = 0; i < 500; ++i) ASSERT_LT(Step(wave[end + i], wave[i]), 0.001f) << i;
}

INSTANTIATE_TEST_SUITE_P(Music, LoopTest,
                         Values("BGM_Start", "BGM_InGame", "BGM_Comics", "BGM_PKGame", "BGM_ChatGame",
                                "SoundEffect_StreamResultBar", "SoundEffect_DialogText"));

/// What a phone's small speaker leaves of a sound.
Wave WithoutBass(Wave wave) {
    // A filter carries its state from frame to frame, so each channel needs its own.
    Filter left(Filter::Kind::High), right(Filter::Kind::High);
    for (Frame& frame : wave) frame = {left.Step(frame.left, 300), right.Step(frame.right, 300)};
    return wave;
}

class EffectTest : public PackedSounds {};

TEST_P(EffectTest, BeginsAndEndsQuietlyAndIsEvenlyLoud) {
    ASSERT_TRUE(clip);
    Wave wave = Play();
    // Cuts off the second round, so that back() is the last frame of the clip and the loudness
    // covers one playing only.
    wave.resize(size_t(clip->Frames()));
    EXPECT_LT(Step(wave.front(), {}), 0.02f);
    EXPECT_LT(Step(wave.back(), {}), 0.002f);
    float peak = 0;
    for (const Frame& frame : wave) peak = std::max(peak, Step(frame, {}));
    EXPECT_LT(peak, 0.96f);
    EXPECT_THAT(LoudnessOf(wave, Measure::LoudestMoment), AllOf(Gt(-30), Lt(-18)));
    EXPECT_GT(LoudnessOf(WithoutBass(wave), Measure::LoudestMoment), -31) << "lost through a small speaker";
}

INSTANTIATE_TEST_SUITE_P(Effects, EffectTest,
                         Values("SoundEffect_Click", "SoundEffect_StreamClick", "SoundEffect_EnergyParticle",
                                "SoundEffect_AdsFinish", "SoundEffect_AnswerCorrect",
                                "SoundEffect_AnswerWrong", "SoundEffect_ChooesQAcharacter",
                                "SoundEffect_InteractGameStart", "SoundEffect_CardFlip",
                                "SoundEffect_SoloAwaken", "SoundEffect_Boom", "SoundEffect_PKRandomPlatform",
                                "SoundEffect_TrophyDigOut", "SoundEffect_Victory", "SoundEffect_PerfectNote",
                                "SoundEffect_Knock", "SoundEffect_Parcel"));

/// The keys of a one-bar line over C major, in the order they sound.
std::vector<int> KeysOf(const std::string& line) {
    ScoreRecipe score;
    score.human = 0;
    score.tempo = 60;
    // The root of a chord is placed near this key and the steps count upwards from it. For G7 the
    // root is g3, 55, five below c4, and its step 7 is ten higher, 65.
    score.instruments["lead"].center = "c4";
    Section& section = score.sections["A"];
    // The two chords share the bar evenly: in a line of four signs the first two fall on C and the
    // last two on G7.
    section.chords = "C G7";
    section.parts["lead"] = {line};
    score.form = "A";
    std::vector<int> keys;
    const Notes notes = ReadNotes(score);
    for (const Note& note : notes.parts[0].second) keys.push_back(note.key);
    return keys;
}

TEST(ScoreTest, ReadsTheNotation) {
    // A dot is a rest and gives no key, so four signs yield three notes.
    EXPECT_THAT(KeysOf("c4 . f#5 bb3"), ElementsAre(60, 78, 58));
    // Steps follow the chord that sounds: C first, G7 in the second half.
    EXPECT_THAT(KeysOf("1 3 1 7"), ElementsAre(60, 64, 55, 65));
    // The plus sounds two steps together, the apostrophe lifts by an octave and the comma lowers
    // by one: step 5 of C is 67 and becomes 79, the root of G7 is 55 and becomes 43.
    EXPECT_THAT(KeysOf("1+5' - 1, ."), ElementsAre(60, 79, 43));
    EXPECT_THROW(KeysOf("h4"), std::invalid_argument);
    EXPECT_THROW(Chord("Hm7"), std::invalid_argument);
}

TEST(ScoreTest, HoldsAndSwings) {
    ScoreRecipe score;
    score.human = 0;
    score.tempo = 60;
    score.swing = 1 / 3.f;
    score.swingBeats = 1;
    score.instruments["lead"].legato = 1;
    Section& section = score.sections["A"];
    section.chords = "C";
    // At tempo 60 a beat lasts one second, so the eight signs are half a second each. The swing
    // moves the second c5 from 0.5 to 2/3, and the two dashes hold it until 2 seconds, which
    // leaves a length of 2 - 2/3.
    section.parts["lead"] = {"c5 c5 - - . . . ."};
    score.form = "A A";
    Notes notes = ReadNotes(score);
    EXPECT_EQ(notes.seconds, 8);
    const auto& lead = notes.parts[0].second;
    // Two notes in each of the two rounds of the form; lead[2] is thus the first note of the
    // second round, one bar of 4 seconds later.
    ASSERT_EQ(lead.size(), 4u);
    EXPECT_NEAR(lead[1].seconds, 2 / 3.f, 0.001f);
    EXPECT_NEAR(lead[1].length, 2 - 2 / 3.f, 0.001f);
    EXPECT_NEAR(lead[2].seconds, 4, 0.001f);
}

TEST(ChordTest, HandsMoveLittle) {
    std::vector<int> before;
    int moved = 0, chords = 0;
    for (const char* symbol : {"Fmaj9", "Em7", "Dm7", "Cmaj9", "Fmaj9", "A7", "Dm7", "G9"}) {
        std::vector<int> keys = Chord(symbol).Voicing(64, before);
        for (int key : keys) EXPECT_THAT(key, AllOf(Ge(52), Le(76)));
        // The first chord has nothing to move from and is not counted. Eight chords make seven
        // changes, so the first keys may move by 21 half steps in all.
        if (!before.empty()) moved += std::abs(keys[0] - before[0]), ++chords;
        before = keys;
    }
    EXPECT_LE(moved, chords * 3);
}

}  // namespace
