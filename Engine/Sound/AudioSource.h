#pragma once
#include "Engine/Scene/Component.h"
#include "Engine/Sound/AudioMixer.h"
#include "Engine/Sound/Sound.h"

namespace Engine {

/// Plays one clip at a time. Switching it off, or hiding its node, ends the playing.
class AudioSource : public Component {
public:
    /// The clip for the next Play; one that is playing goes on.
    void SetClip(AssetRef<AudioClip> next) { clip = std::move(next); }
    const AssetRef<AudioClip>& Clip() const { return clip; }

    /// Plays the clip from its start. Without a clip, or switched off, nothing happens.
    void Play();
    void Stop();
    /// Whether a clip is on, muted or not.
    bool IsPlaying() const;
    /// Seconds into the clip, or 0.
    float Position() const;

    void SetLoop(bool on);
    /// A muted source plays on unheard, so that it keeps its place.
    void SetMute(bool on);
    bool IsMute() const { return mute; }
    void SetVolume(float volume);
    /// 0 to 256; the smaller, the more important when too many sound at once.
    void SetPriority(int priority);
    void SetGroup(std::shared_ptr<const AudioGroup> group);

private:
    void Disabled() override { Stop(); }
    /// Hands all settings to the voice that is playing, if any.
    void Apply();

    AssetRef<AudioClip> clip;
    bool loop = false, mute = false;
    float volume = 1;
    int priority = 128;
    std::shared_ptr<const AudioGroup> group;
    std::shared_ptr<Voice> voice;

    DESCRIBE(AudioSource, Component, clip, loop, mute, volume, priority)
};

}  // namespace Engine
