/*
 * Plays music, ambience and effects through sources drawn from one pool. Music and ambience each
 * keep a source for good, while an effect borrows one, is entered in a list with its end time, and
 * goes back to the pool from Update or when it is stopped. Init has to run first, as it fills the
 * pool, loads the mixer groups and reads the saved switches. The switches and the advertisement
 * flag together decide what is muted.
 */
#include "Scripts/UI/MAudioMgr.h"

#include <algorithm>
#include <limits>

#include "Engine/Assets/Resources.h"
#include "Scripts/Framework/Files/Storage.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/Records/KeyValueTools.h"

namespace Game {
namespace {

bool IsOpen(const char* preference) {
    // Empty text stands for on, any other text for off.
    return Storage::Preferences().GetText(preference).empty();
}

void Save(const char* preference, bool open) {
    KeyValueTools::SetString(preference, open ? "" : "closed");
}

}  // namespace

// ---- mixer

void MAudioMixerHelp::Init() {
    auto levels = Engine::Resources::Load<Engine::TextAsset>("Sound/MainAudioMixer");
    m_Mixer.emplace(levels->text);
    m_Mixer_SoundEffect = m_Mixer->FindGroup("Master/SoundEffect");
    m_Mixer_Music = m_Mixer->FindGroup("Master/Music");
    m_Mixer_Ambient = m_Mixer->FindGroup("Master/Ambient");
}

void MAudioMixerHelp::TurnInto(float normal, float ambient) {
    // The two numbers weigh the snapshots against each other: 1 and 0 is all Normal, 0 and 1 all
    // Ambient.
    m_Mixer->TransitionTo(
        {{m_Mixer->FindSnapshot("Normal"), normal}, {m_Mixer->FindSnapshot("Ambient"), ambient}}, 0.5f);
}

// ---- sources

MAudioMgr::Source MAudioMgr::MAudioPoolHelper::getInstance(const std::string& resName) {
    return &MAudioMgr::Instance()->GetNode().AddChild(resName).Add<Engine::AudioSource>();
}

void MAudioMgr::MAudioPoolHelper::resetBeforeSpawn(Source& source) {
    // Undoes the disabling done on return and what the last user left. Group, priority and mute
    // aren't reset here, so whoever spawns a source must set them.
    source->SetEnabled(true);
    source->SetClip(nullptr);
    source->SetVolume(1);
    source->SetLoop(false);
}

void MAudioMgr::MAudioPoolHelper::destroy(Source& source) {
    if (source) source->GetNode().Destroy();
}

void MAudioMgr::Init() {
    // A second call does nothing, so the two lasting sources are spawned only once.
    if (std::exchange(m_IsInited, true)) return;
    m_EffectAudioSourcePool.Init(poolHelper, 10);
    m_AudioBGM = m_EffectAudioSourcePool.Spawn("BGM");
    m_AudioAmbient = m_EffectAudioSourcePool.Spawn("Ambient");
    // Must come before the groups are handed out below; until then they are null.
    m_Mixer.Init();
    m_AudioBGM->SetGroup(m_Mixer.m_Mixer_Music);
    m_AudioAmbient->SetGroup(m_Mixer.m_Mixer_Ambient);
    m_SoundOpenState = SoundIsOpen() ? State::On : State::Off;
    m_BGMOpenState = BGMIsOpen() ? State::On : State::Off;
    // Controls such as the tabs reach the click sound through this hook and needn't know the audio
    // manager.
    Neighbours::GetOnButtonClickAction = [](const std::string& soundName) {
        return Instance()->GetOnButtonClickAction(soundName);
    };
}

void MAudioMgr::Update() {
    if (!m_IsInited) return;
    // Runs backwards because StopSound erases the entry, which shifts only those already visited.
    // It gets a copy of the source, as a reference into the list would not outlive the erasing.
    for (size_t i = playing.size(); i-- > 0;)
        if (GameTime() >= playing[i].until) StopSound(Source(playing[i].source));
    m_EffectAudioSourcePool.Update();
}

// ---- switches

bool MAudioMgr::SoundIsOpen() const {
    return IsOpen("Sound");
}

bool MAudioMgr::BGMIsOpen() const {
    return IsOpen("BGM");
}

// Effects that sound already go on as they are.
void MAudioMgr::SetSoundIsOpen(bool open) {
    State wanted = open ? State::On : State::Off;
    // Writes the preference only when the state really changes.
    if (std::exchange(m_SoundOpenState, wanted) != wanted) Save("Sound", open);
}

void MAudioMgr::SetBGMIsOpen(bool open) {
    State wanted = open ? State::On : State::Off;
    if (std::exchange(m_BGMOpenState, wanted) == wanted) return;
    // The new state is already stored by now, and the muting is worked out from it.
    ApplyMusic();
    Save("BGM", open);
}

void MAudioMgr::ApplyMusic() {
    // Tracks that aren't playing are passed over; StartTrack works out their muting when they
    // begin.
    for (auto& track : {m_AudioBGM, m_AudioAmbient})
        if (track && track->IsPlaying()) track->SetMute(IsMusicMuted());
}

void MAudioMgr::SoundChange(bool flag) {
    Log::i(Format("==SoundChange :{0}", flag));
    // Set before ApplyMusic, which reads it through IsMusicMuted.
    soundCanPlay = flag;
    Log::i(flag ? "===SoundChange:MPlayBackground" : "===SoundChange:MStopBackground");
    ApplyMusic();
}

// ---- music and ambience

void MAudioMgr::StartTrack(const Source& track, MPriority priority, const Clip& clip) {
    track->SetClip(clip);
    track->SetLoop(true);
    track->SetPriority(priority);
    track->SetMute(IsMusicMuted());
    track->Play();
}

void MAudioMgr::StopTrack(const Source& track, bool reset) {
    if (!track->IsPlaying()) return;
    // Muted but still running, the track keeps its clip and its position.
    if (!reset) return track->SetMute(true);
    track->Stop();
    track->SetClip(nullptr);
}

void MAudioMgr::PlayBGM(const std::string& resName, const ABName& abName) {
    StartTrack(m_AudioBGM, BGM, MLoadResFromAB(resName, abName));
}

void MAudioMgr::StopBGM(bool reset) {
    StopTrack(m_AudioBGM, reset);
}

void MAudioMgr::PlayAmbient(const std::string& resName, const ABName& abName) {
    m_Mixer.TurnIntoAmbient();
    StartTrack(m_AudioAmbient, Ambient, MLoadResFromAB(resName, abName));
}

void MAudioMgr::StopAmbient(bool reset) {
    m_Mixer.TurnIntoNormal();
    StopTrack(m_AudioAmbient, reset);
}

// ---- effects

MAudioMgr::Clip MAudioMgr::MLoadResFromAB(const std::string& resName, const ABName& abName) {
    return AssetBundleMgr::Instance().LoadAsset<Engine::AudioClip>(abName, resName);
}

MAudioMgr::Source MAudioMgr::PlayEffect(const Clip& clip, int32_t priority, float loopTime) {
    // The player's sound switch isn't asked here: with it off the effect still runs, muted, and
    // holds its source until its time is up.
    if (!m_IsInited || !soundCanPlay || !clip) return nullptr;
    Source source = m_EffectAudioSourcePool.Spawn(clip->name);
    source->SetGroup(m_Mixer.m_Mixer_SoundEffect);
    source->SetLoop(loopTime != 0);
    source->SetPriority(priority);
    source->SetClip(clip);
    source->SetMute(m_SoundOpenState != State::On);
    source->Play();
    // For a clip of 2 seconds, a loopTime of 5 ends after 5 seconds and 0 after 2. With -1 the end
    // is set to infinity, so Update never stops it.
    float length = loopTime > 0 ? loopTime : clip->Length();
    // The name is kept beside the source because the pool takes a source back under the name it
    // was spawned with.
    playing.push_back(
        {source, clip->name, loopTime < 0 ? std::numeric_limits<float>::infinity() : GameTime() + length});
    return source;
}

void MAudioMgr::StopSound(const Source& source) {
    auto place = std::find_if(playing.begin(), playing.end(),
                              [id = source.Id()](auto& each) { return each.source.Id() == id; });
    // Only listed effects can be stopped here. One that has ended, or the music and ambience
    // sources, isn't found and stays untouched.
    if (place == playing.end()) return;
    // Moved out first, since erasing invalidates the place and the rest still needs its source and
    // name.
    Playing ended = std::move(*place);
    playing.erase(place);
    // Frees the loop's name as well, so that a loop which ran out by itself can be started again.
    std::erase_if(m_LoopSoundsDic, [&](auto& loop) { return loop.second.Id() == ended.source.Id(); });
    if (!ended.source) return;
    ended.source->Stop();
    m_EffectAudioSourcePool.UnSpawn(ended.clip, ended.source);
}

MAudioMgr::Source MAudioMgr::PlaySound1(const std::string& soundName, const ABName& abName) {
    return MPlaySound(MLoadResFromAB(soundName, abName));
}

void MAudioMgr::PlaySound(const std::string& soundName, const ABName& abName) {
    PlaySound1(soundName, abName);
}

bool MAudioMgr::PlaySoundLoop(const std::string& soundName, float duration, const ABName& abName) {
    if (m_LoopSoundsDic.contains(soundName)) return Log::w("尝试重复播放循环音效 " + soundName), false;
    m_LoopSoundsDic[soundName] = PlayEffect(MLoadResFromAB(soundName, abName), Sound, duration);
    return true;
}

void MAudioMgr::StopSoundLoop(const std::string& soundName) {
    auto loop = m_LoopSoundsDic.find(soundName);
    if (loop == m_LoopSoundsDic.end()) return;
    // Copied before the erase, which destroys the map's own reference.
    Source source = loop->second;
    m_LoopSoundsDic.erase(loop);
    StopSound(source);
}

Delegate<> MAudioMgr::GetOnButtonClickAction(const std::string& soundName) {
    // The first request for a name creates an empty entry, which is filled below and returned from
    // then on.
    Delegate<>& action = m_OnButtonClickActionD[soundName];
    if (!action) action = {this, [this, soundName] { PlaySound(soundName); }};
    return action;
}

namespace {

// Both parameters are taken by value, so the waiting routine owns them after the caller has
// returned.
Routine CallLater(float seconds, Delegate<> callback) {
    co_await Seconds(seconds);
    callback();
}

}  // namespace

void MAudioMgr::Delay(float seconds, Delegate<> callback) {
    StartRoutine(CallLater(seconds, std::move(callback)));
}

}  // namespace Game
