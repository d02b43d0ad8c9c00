#pragma once
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "Engine/Scene/Scene.h"
#include "Engine/Sound/ClipReader.h"

namespace Engine {

struct AudioGroup;

/// One playing of a clip. Between two looks at it the loudspeaker's thread moves it on, so it is read and
/// changed only under Sound::Lock.
struct Voice {
    explicit Voice(const AssetRef<AudioClip>& clip);

    std::string name;
    ClipReader reader;
    int64_t length;
    int rate;
    /// In frames of the clip; in a loop it goes on beyond the end.
    double position = 0;
    bool loop = false, mute = false;
    float volume = 1;
    /// The smaller, the more important.
    int priority = 128;
    std::shared_ptr<const AudioGroup> group;
    bool stopped = false;

    bool IsOver() const { return stopped || (!loop && position >= double(length)); }

private:
    friend class Sound;
    /// How loud it was at the end of the last piece; new levels are reached gently.
    float level = 0;
};

/// All that sounds: mixes the voices and plays them. As long as no loudspeaker is open it is silent, moves on
/// with the frames' real time and decodes nothing, so that tests hear the same every time.
class Sound : public System {
public:
    static constexpr Phase FramePhase = Phase::Touches;
    static constexpr int Rate = 44100;
    /// So many voices are heard at once. The least important ones beyond that go on unheard.
    static constexpr size_t AudibleVoices = 32;

    static Sound& Current() { return Scene::Current().Get<Sound>(); }
    ~Sound() override;

    /// Starts to play aloud. False, staying silent, when the device has no loudspeaker.
    bool OpenSpeaker();
    /// Holds everything where it is, while the player has left the game.
    void SetPaused(bool paused);

    void Start(std::shared_ptr<Voice> voice);
    /// Guards the voices and the groups' levels.
    std::mutex& Lock() { return mutex; }
    /// Frames played since the beginning.
    int64_t Now() const { return now; }

    /// Adds up what is heard next. The loudspeaker's thread calls it.
    void Mix(std::span<Frame> out);
    void Step(Scene& scene) override;

    /// What began and ended, for those who want to know what a player would have heard.
    struct Event {
        enum class Kind { Began, Ended } kind;
        std::string clip;
        double seconds;
        bool loop, mute;
    };
    std::vector<Event> TakeEvents();

private:
    void MixPiece(std::span<Frame> out);
    void Add(Voice& voice, std::span<Frame> out, bool audible);
    static void MoveOn(Voice& voice, size_t frames);
    void BuryVoices();
    void Note(Event::Kind kind, const Voice& voice);

    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> voices;
    std::vector<Event> events;
    int64_t now = 0;
    double silentDebt = 0;
    bool isPaused = false;
    uint32_t speaker = 0;
};

}  // namespace Engine
