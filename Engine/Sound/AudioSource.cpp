/*
 * Ties a component's settings to the voice that Sound mixes. Play makes a new voice, fills it
 * through Apply and hands it to Sound, which shares it from then on. The setters store their value
 * and pass it on through Apply, so they work both before and during playing.
 */
#include "Engine/Sound/AudioSource.h"

#include <cmath>

#include "Engine/Core/Log.h"

namespace Engine {
FOUND_BY_NAME(AudioSource)

void AudioSource::Play() {
    Stop();
    if (!clip || !IsRunning()) return;
    // A damaged one is missing, and nothing else is.
    if (!Guard("the sound " + clip->name, [&] { voice = std::make_shared<Voice>(clip); })) return;
    // The settings go in before Start, since the loudspeaker's thread may mix the voice as soon as
    // Sound has it.
    Apply();
    Sound::Current().Start(voice);
}

void AudioSource::Stop() {
    if (!voice) return;
    std::lock_guard lock(Sound::Current().Lock());
    // Sound still holds the voice, so dropping the pointer alone would not end it.
    voice->stopped = true;
    voice.reset();
}

bool AudioSource::IsPlaying() const {
    if (!voice) return false;
    std::lock_guard lock(Sound::Current().Lock());
    return !voice->IsOver();
}

float AudioSource::Position() const {
    if (!IsPlaying()) return 0;
    std::lock_guard lock(Sound::Current().Lock());
    // A loop's position runs on past the end: 55125 in a clip of 44100 frames at 22050 Hz leaves
    // 11025, which is 0.5 seconds.
    return float(std::fmod(voice->position, double(voice->length)) / voice->rate);
}

void AudioSource::SetLoop(bool on) {
    loop = on;
    Apply();
}

void AudioSource::SetMute(bool on) {
    mute = on;
    Apply();
}

void AudioSource::SetVolume(float level) {
    volume = level;
    Apply();
}

void AudioSource::SetPriority(int rank) {
    priority = rank;
    Apply();
}

void AudioSource::SetGroup(std::shared_ptr<const AudioGroup> target) {
    group = std::move(target);
    Apply();
}

void AudioSource::Apply() {
    if (!voice) return;
    std::lock_guard lock(Sound::Current().Lock());
    // A loop that is let go ends with the pass it is in.
    if (voice->loop && !loop) voice->position = std::fmod(voice->position, double(voice->length));
    voice->loop = loop;
    voice->mute = mute;
    voice->volume = volume;
    voice->priority = priority;
    voice->group = group;
}

}  // namespace Engine
