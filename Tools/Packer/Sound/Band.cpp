#include "Tools/Packer/Sound/Band.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <numbers>
#include <stdexcept>

#include "Tools/Packer/Sound/Master.h"

namespace Packer {

using Engine::Frame;

namespace {

/// What each instrument is brought to before the mix (LUFS).
constexpr float EvenLoudness = -20;

/// The sound font's player, set to one instrument.
class FontPlayer {
public:
    FontPlayer(const std::filesystem::path& font, const Instrument& instrument)
        : settings(new_fluid_settings(), delete_fluid_settings), synth(nullptr, delete_fluid_synth) {
        // It warns of oddities in the font that change nothing.
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_settings_setnum(settings.get(), "synth.sample-rate", Rate);
        fluid_settings_setnum(settings.get(), "synth.gain", 0.5);
        fluid_settings_setint(settings.get(), "synth.reverb.active", 0);
        fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
        synth.reset(new_fluid_synth(settings.get()));
        if (fluid_synth_sfload(synth.get(), font.c_str(), 1) < 0)
            throw std::runtime_error("no sound font at " + font.string());
        fluid_synth_set_interp_method(synth.get(), -1, FLUID_INTERP_7THORDER);
        channel = instrument.drums ? 9 : 0;
        fluid_synth_program_change(synth.get(), channel, instrument.program);
    }

    Wave Play(std::vector<Note> notes, size_t frames) {
        struct Touch {
            size_t at;
            int key, force;
        };
        std::vector<Touch> touches;
        std::map<int, size_t> down;
        std::ranges::sort(notes, {}, &Note::seconds);
        for (const Note& note : notes) {
            // A key struck again is lifted first, however long it should have been held.
            auto start = size_t(note.seconds * Rate), end = size_t((note.seconds + note.length) * Rate);
            if (auto last = down.find(note.key); last != down.end())
                touches[last->second].at = std::min(touches[last->second].at, start);
            touches.push_back({start, note.key, std::max(1, int(note.force * 127))});
            down[note.key] = touches.size();
            touches.push_back({end, note.key, 0});
        }
        std::ranges::sort(touches, {}, [](const Touch& touch) { return std::pair(touch.at, touch.force); });
        Wave wave(frames);
        size_t done = 0;
        for (const Touch& touch : touches) {
            done = Write(wave, done, std::min(touch.at, frames));
            if (touch.force)
                fluid_synth_noteon(synth.get(), channel, touch.key, touch.force);
            else
                fluid_synth_noteoff(synth.get(), channel, touch.key);
        }
        Write(wave, done, frames);
        return wave;
    }

private:
    size_t Write(Wave& wave, size_t from, size_t to) {
        if (to <= from) return from;
        float* out = &wave[from].left;
        fluid_synth_write_float(synth.get(), int(to - from), out, 0, 2, out, 1, 2);
        return to;
    }

    std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings;
    std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth;
    int channel;
};

Wave PlaySynth(const Instrument& instrument, const std::vector<Note>& notes) {
    // Most notes come again and again: each is made once for every length, counted in hundredths.
    std::map<std::pair<int, int>, Wave> made;
    Wave wave;
    for (const Note& note : notes) {
        int length = int(std::lround(note.length * 100));
        auto [sound, fresh] = made.try_emplace({note.key, length});
        if (fresh)
            for (const Layer& layer : instrument.synth)
                AddInto(sound->second, RenderNote(layer, float(note.key), float(length) / 100), 0, false);
        AddInto(wave, sound->second, size_t(note.seconds * Rate), false, note.force);
    }
    return wave;
}

/// The instrument's place in the mix: its range of frequencies, its side.
void Place(Wave& wave, const Instrument& instrument) {
    Filter filters[] = {Filter(Filter::Kind::High), Filter(Filter::Kind::High), Filter(Filter::Kind::Low),
                        Filter(Filter::Kind::Low)};
    float left = std::min(1.f, 1 - instrument.pan), right = std::min(1.f, 1 + instrument.pan);
    for (Frame& frame : wave) {
        frame.left =
            filters[2].Step(filters[0].Step(frame.left, instrument.lowest), instrument.highest) * left;
        frame.right =
            filters[3].Step(filters[1].Step(frame.right, instrument.lowest), instrument.highest) * right;
    }
}

/// Plays a loop back as a worn tape does: a little fast, a little slow, without much treble.
Wave PlayTape(const Wave& loop, float wobble, float dull) {
    Wave tape(loop.size());
    // Whole turns, so that the ends of the loop still meet.
    float length = float(loop.size()), seconds = length / Rate;
    float slow = std::round(seconds * 0.4f), fast = std::round(seconds * 1.7f);
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    // A delay that swings by d frames at f turns a second bends the pitch by 2 pi f d / Rate.
    float bend = std::exp2(wobble / 1200) - 1;
    float slowDepth = bend * 0.7f * length / (turn * std::max(slow, 1.f));
    float fastDepth = bend * 0.3f * length / (turn * std::max(fast, 1.f));
    Filter left(Filter::Kind::Low), right(Filter::Kind::Low);
    // The filters run in before the first frame that counts.
    size_t lead = std::min(loop.size(), size_t(Rate / 10));
    for (size_t i = loop.size() - lead; i < 2 * loop.size(); ++i) {
        size_t here = i % loop.size();
        float turns = turn * float(here) / length;
        double at =
            double(i) + slowDepth * std::sin(turns * slow) + fastDepth * std::sin(turns * fast) + loop.size();
        auto whole = size_t(at);
        auto part = float(at - double(whole));
        const Frame &a = loop[whole % loop.size()], &b = loop[(whole + 1) % loop.size()];
        tape[here] = {left.Step(std::lerp(a.left, b.left, part), dull),
                      right.Step(std::lerp(a.right, b.right, part), dull)};
    }
    return tape;
}

}  // namespace

Wave Perform(const ScoreRecipe& score, const std::filesystem::path& soundFont) {
    Notes notes = ReadNotes(score);
    Wave mix(size_t(notes.seconds * Rate)), room(mix.size());
    if (mix.empty()) throw std::invalid_argument("the score has no form");
    // What still sounds at the end is laid over the beginning.
    const size_t tail = size_t(4 * Rate);
    for (const auto& [instrument, part] : notes.parts) {
        if (part.empty()) continue;
        Wave wave = instrument->synth.empty()
                        ? FontPlayer(soundFont, *instrument).Play(part, mix.size() + tail)
                        : PlaySynth(*instrument, part);
        Place(wave, *instrument);
        float volume = instrument->volume * GainFor(LoudnessOf(wave, Measure::Whole), EvenLoudness);
        AddInto(mix, wave, 0, true, volume);
        AddInto(room, wave, 0, true, volume * instrument->room);
    }
    AddInto(mix, Reverb(room, score.roomSize, tail), 0, true);
    return PlayTape(mix, score.wobble, score.dull);
}

}  // namespace Packer
