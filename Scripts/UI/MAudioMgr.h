#pragma once
#include <map>
#include <memory>
#include <vector>

#include "Engine/Sound/AudioSource.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/IMgr.h"
#include "Scripts/Framework/SimpleObjectPool.h"
#include "Scripts/Framework/Singleton.h"

namespace Game {

/// The levels of effects, music and ambience, and the move from one mood to the other.
class MAudioMixerHelp {
public:
    void Init();
    void TurnIntoNormal() { TurnInto(1, 0); }
    void TurnIntoAmbient() { TurnInto(0, 1); }

    std::shared_ptr<Engine::AudioGroup> m_Mixer_SoundEffect, m_Mixer_Music, m_Mixer_Ambient;

private:
    void TurnInto(float normal, float ambient);
    std::optional<Engine::AudioMixer> m_Mixer;
};

/// Plays all that the game sounds: one piece of music, a track of ambience, short effects, and loops that
/// their owner stops. Music that is switched off plays on unheard and so keeps its place; effects are not
/// started at all while an advertisement plays.
class MAudioMgr : public MonoSingleton<MAudioMgr>, public IMgr {
public:
    enum MPriority { BGM = 10, Ambient = 30, Sound = 128 };
    using Source = Ref<Engine::AudioSource>;
    using Clip = AssetRef<Engine::AudioClip>;

    void Init() override;
    /// Nothing: what sounds goes on through a restart.
    void Clear() override {}

    // ---- the player's switches
    bool SoundIsOpen() const;
    void SetSoundIsOpen(bool open);
    bool BGMIsOpen() const;
    void SetBGMIsOpen(bool open);

    // ---- music and ambience
    void PlayBGM(const std::string& resName, const ABName& abName = ABNames::sounds);
    /// Without `reset` it only falls silent.
    void StopBGM(bool reset);
    void PlayAmbient(const std::string& resName, const ABName& abName = ABNames::sounds);
    void StopAmbient(bool reset);

    // ---- effects
    void PlaySound(const std::string& soundName, const ABName& abName = ABNames::sounds);
    /// The same, for those who may want to stop it. None when nothing sounds.
    Source PlaySound1(const std::string& soundName, const ABName& abName = ABNames::sounds);
    /// What every purchase sounds like.
    void PlayBought() { PlaySound("SoundEffect_TrophyDigOut"); }
    Source MPlaySound(const Clip& clip, int32_t priority = Sound) { return PlayEffect(clip, priority, 0); }
    /// A sound that has ended already is left alone.
    void StopSound(const Source& source);
    /// One loop of a name at a time: false when it is on already. It ends after `duration` seconds, or with
    /// -1 when it is stopped.
    bool PlaySoundLoop(const std::string& soundName, float duration = -1,
                       const ABName& abName = ABNames::sounds);
    void StopSoundLoop(const std::string& soundName);

    /// Plays that sound; always the same callback for a name.
    Delegate<> GetOnButtonClickAction(const std::string& soundName);
    /// False while an advertisement plays.
    void SoundChange(bool flag);
    /// Nothing: the game falls silent by its switches only.
    void SetForceMute(bool) {}
    void Delay(float seconds, Delegate<> callback);
    static Clip MLoadResFromAB(const std::string& resName, const ABName& abName = ABNames::sounds);

private:
    /// Makes sources, one node each.
    struct MAudioPoolHelper : IObjectPoolHelper<Source> {
        Source getInstance(const std::string& resName) override;
        void resetBeforeSpawn(Source& source) override;
        void disableBeforeUnspawn(Source& source) override { source->SetEnabled(false); }
        void destroy(Source& source) override;
    };
    struct Playing {
        Source source;
        std::string clip;
        /// Game time at which it goes back to the pool.
        float until;
    };

    void Update() override;
    void StartTrack(const Source& track, MPriority priority, const Clip& clip);
    void StopTrack(const Source& track, bool reset);
    /// Lets music and ambience be heard or not, as switches and advertisements want it.
    void ApplyMusic();
    bool IsMusicMuted() const { return m_BGMOpenState != State::On || !soundCanPlay; }
    /// Loops for so many seconds, for ever with -1, or plays once with 0.
    Source PlayEffect(const Clip& clip, int32_t priority, float loopTime);

    enum class State { Unset, On, Off };
    State m_SoundOpenState = State::Unset, m_BGMOpenState = State::Unset;
    bool m_IsInited = false, soundCanPlay = true;
    MAudioPoolHelper poolHelper;
    SimpleObjectPool<Source> m_EffectAudioSourcePool;
    Source m_AudioBGM, m_AudioAmbient;
    MAudioMixerHelp m_Mixer;
    std::vector<Playing> playing;
    std::map<std::string, Source> m_LoopSoundsDic;
    std::map<std::string, Delegate<>> m_OnButtonClickActionD;
};

}  // namespace Game
