/*
 * Mixes the playing voices into stereo output and keeps the clock that level ramps are timed by.
 * With a loudspeaker open, SDL's thread calls Mix, which works piece by piece: each voice is added
 * with a gliding level, the sum is softened and finished voices are removed. Without one, Step
 * moves clock and voices on by the frame's real time. Both paths hold the mutex, which also guards
 * the event list.
 */
#include "Engine/Sound/Sound.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "Engine/Core/Log.h"
#include "Engine/Sound/AudioMixer.h"

namespace Engine {
namespace {

/// Levels change once a piece: often enough to be smooth, seldom enough to be cheap.
constexpr size_t PieceLength = 256;
constexpr size_t RememberedEvents = 1000;

/// Curve through four neighbouring samples, between the second and the third.
float Between(float a, float b, float c, float d, float t) {
    // A cubic whose slope at b and c is half the difference of their neighbours. It gives exactly
    // b at t = 0 and c at t = 1, so successive stretches join without a kink.
    float slopeB = (c - a) / 2, slopeC = (d - b) / 2, rise = c - b;
    return b + t * (slopeB + t * (3 * rise - 2 * slopeB - slopeC + t * (slopeB + slopeC - 2 * rise)));
}

/// Leaves what is moderately loud as it is and bends the rest below full level.
float Soften(float sample) {
    constexpr float knee = 0.85f;
    float loud = std::abs(sample);
    if (loud <= knee) return sample;
    // The bend starts with slope 1, so it joins the straight part smoothly. A sample of 1 becomes
    // about 0.85 + 0.15 * 0.76 = 0.96.
    return std::copysign(knee + (1 - knee) * std::tanh((loud - knee) / (1 - knee)), sample);
}

}  // namespace

Voice::Voice(const AssetRef<AudioClip>& clip)
    : name(clip->name), reader(clip), length(clip->Frames()), rate(clip->rate) {}

Sound::~Sound() {
    // Closing ends the callbacks, which use this object, before its members are destroyed.
    if (speaker) SDL_CloseAudioDevice(speaker);
}

bool Sound::OpenSpeaker() {
    if (speaker) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = Rate;
    // Format and channel count must match Frame, two floats, because the callback treats SDL's
    // buffer as frames.
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* bytes, int length) {
        static_cast<Sound*>(self)->Mix({reinterpret_cast<Frame*>(bytes), size_t(length) / sizeof(Frame)});
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        speaker = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!speaker) {
        WriteLog(LogKind::Warning, std::string("No sound: ") + SDL_GetError());
        return false;
    }
    // SDL opens a device paused, so this starts it, unless SetPaused(true) came first.
    SDL_PauseAudioDevice(speaker, isPaused);
    return true;
}

void Sound::SetPaused(bool paused) {
    isPaused = paused;
    if (speaker) SDL_PauseAudioDevice(speaker, isPaused);
}

void Sound::Start(std::shared_ptr<Voice> voice) {
    // The mutex is not recursive: whoever calls this must not hold Lock().
    std::lock_guard lock(mutex);
    Note(Event::Kind::Began, *voice);
    voices.push_back(std::move(voice));
}

std::vector<Sound::Event> Sound::TakeEvents() {
    std::lock_guard lock(mutex);
    return std::exchange(events, {});
}

void Sound::Note(Event::Kind kind, const Voice& voice) {
    // The oldest event makes room, so the list stays bounded when nobody takes the events. Callers
    // hold the mutex.
    if (events.size() == RememberedEvents) events.erase(events.begin());
    events.push_back({kind, voice.name, double(now) / Rate, voice.loop, voice.mute});
}

void Sound::Step(Scene& scene) {
    if (speaker || isPaused) return;
    std::lock_guard lock(mutex);
    silentDebt += double(scene.Time().realDelta) * Rate;
    auto frames = size_t(silentDebt);
    // The fraction is carried over so that the clock doesn't drift: 445.41 frames move it by 445
    // and leave 0.41 for the next step.
    silentDebt -= double(frames);
    for (auto& voice : voices) MoveOn(*voice, frames);
    now += int64_t(frames);
    BuryVoices();
}

void Sound::Mix(std::span<Frame> out) {
    std::lock_guard lock(mutex);
    for (size_t at = 0; at < out.size(); at += PieceLength)
        MixPiece(out.subspan(at, std::min(PieceLength, out.size() - at)));
}

void Sound::MixPiece(std::span<Frame> out) {
    std::fill(out.begin(), out.end(), Frame{});
    // Moved on first, so that Add asks the groups for their level at the end of the piece, which
    // is where its glide arrives.
    now += int64_t(out.size());
    // The newest come first among equals.
    auto moreImportant = [](const auto& a, const auto& b) { return a->priority < b->priority; };
    std::vector<Voice*> order;
    for (auto voice = voices.rbegin(); voice != voices.rend(); voice++) order.push_back(voice->get());
    if (order.size() > AudibleVoices) std::ranges::stable_sort(order, moreImportant);
    // Voices beyond the limit are added too: they glide to silence and keep their place, ready to
    // be heard again.
    for (size_t i = 0; i < order.size(); i++) Add(*order[i], out, i < AudibleVoices);
    for (Frame& frame : out) frame = {Soften(frame.left), Soften(frame.right)};
    BuryVoices();
}

void Sound::Add(Voice& voice, std::span<Frame> out, bool audible) {
    float target = voice.mute || voice.IsOver() || !audible ? 0 : voice.volume;
    if (voice.group) target *= voice.group->VolumeAt(now);
    // The level glides in a straight line from the last piece's end to the new target, so
    // starting, stopping and muting make no click.
    float level = std::exchange(voice.level, target), change = (target - level) / float(out.size());
    // Silent throughout, so decoding is spared.
    if (level == 0 && target == 0) return MoveOn(voice, out.size());

    double step = double(voice.rate) / Rate;
    // The curve between two samples also needs the one before them.
    int64_t first = std::max<int64_t>(int64_t(voice.position) - 1, 0);
    double at = voice.position - double(first);
    // At position 10.25 and half speed, `first` is 9 and `at` 1.25. For 256 frames that asks for
    // 129 + 4 = 133; the last one stands at 128.75 and reads up to index 130.
    const Frame* frames = voice.reader.Read(first, int(at + step * double(out.size())) + 4, voice.loop);
    for (Frame& frame : out) {
        level += change;
        auto whole = int(at);
        auto part = float(at - whole);
        const Frame* near = frames + whole;
        // At the clip's very start there is no earlier frame, so the first one stands in for it.
        const Frame& before = whole > 0 ? near[-1] : near[0];
        frame.left += level * Between(before.left, near[0].left, near[1].left, near[2].left, part);
        frame.right += level * Between(before.right, near[0].right, near[1].right, near[2].right, part);
        at += step;
    }
    MoveOn(voice, out.size());
}

void Sound::MoveOn(Voice& voice, size_t frames) {
    voice.position += double(voice.rate) / Rate * double(frames);
}

void Sound::BuryVoices() {
    std::erase_if(voices, [&](const auto& voice) {
        // A voice that is over stays until its level has reached 0, so that its last piece can
        // fade out.
        if (!voice->IsOver() || voice->level > 0) return false;
        Note(Event::Kind::Ended, *voice);
        return true;
    });
}

}  // namespace Engine
