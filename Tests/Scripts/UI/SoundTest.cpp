/*
 * Plays music, effects and loops through the audio manager and checks what began, what was muted
 * and which sources are used again. Heard lets time pass and then takes the sound events gathered
 * so far, so each call reports only the starts since the previous one. Mute states and positions
 * are read from the sources themselves.
 */
#include <gmock/gmock.h>

#include "Engine/Scene/Template.h"
#include "Scripts/Framework/Neighbours.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/MAudioPlayer.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct GameSoundTest : testing::Test {
    // Has to stand before audio, which looks up the manager's instance as the members are built.
    GameScreen screen{{ABNames::sounds}};
    MAudioMgr& audio = *MAudioMgr::Instance();

    GameSoundTest() { audio.Init(); }
    ~GameSoundTest() {
        // The hook is static and outlives the fixture, so it is replaced by one that returns an
        // empty delegate.
        Neighbours::GetOnButtonClickAction = [](const std::string&) { return Delegate<>(); };
    }
    /// What began since the last call; in brackets what nobody hears.
    std::vector<std::string> Heard(float wait = 0.05f) {
        screen.player.Wait(wait);
        std::vector<std::string> heard;
        for (auto& event : Engine::Sound::Current().TakeEvents())
            if (event.kind == Engine::Sound::Event::Kind::Began)
                heard.push_back(event.mute ? "(" + event.clip + ")" : event.clip);
        return heard;
    }
    Ref<Engine::AudioSource> Music() { return audio.GetNode().Find("BGM")->Get<Engine::AudioSource>(); }
};

TEST_F(GameSoundTest, MutedMusicKeepsItsPlace) {
    audio.SetBGMIsOpen(false);
    EXPECT_FALSE(audio.BGMIsOpen());
    audio.PlayBGM("BGM_Start");
    // Muted music still begins, hence the brackets, and runs for a second. That is why its
    // position is near 1 once it is switched on.
    EXPECT_THAT(Heard(1), ElementsAre("(BGM_Start)"));
    audio.SetBGMIsOpen(true);
    EXPECT_FALSE(Music()->IsMute());
    EXPECT_NEAR(Music()->Position(), 1, 0.1f);
    audio.SetSoundIsOpen(false);

    audio.SoundChange(false);
    // Asked for while all sound is off, this click does not begin at all. The check below finds a
    // single start in brackets, that of the later click, muted by the switch for effects.
    audio.PlaySound("SoundEffect_Click");
    EXPECT_TRUE(Music()->IsMute()) << "an advertisement plays";
    audio.SoundChange(true);
    EXPECT_FALSE(Music()->IsMute()) << "it returns by its own switch";
    audio.PlaySound("SoundEffect_Click");
    EXPECT_THAT(Heard(), ElementsAre("(SoundEffect_Click)"));
    audio.StopBGM(true);
    EXPECT_FALSE(Music()->IsPlaying());
}

TEST_F(GameSoundTest, EffectsUseTheirSourcesAgain) {
    // Two children of the manager's node are left out of the count.
    auto sources = [&] { return audio.GetNode().ChildCount() - 2; };
    auto first = audio.PlaySound1("SoundEffect_Click");
    Heard(1);
    audio.StopSound(first);
    audio.StopSound(first);
    // Both are asked for before any time passes, so they cannot share a source: the first takes
    // the parked one, the second needs another.
    auto one = audio.PlaySound1("SoundEffect_Click"), two = audio.PlaySound1("SoundEffect_Click");
    EXPECT_EQ(one, first);
    EXPECT_NE(one, two) << "handed back twice, parked once";
    EXPECT_EQ(sources(), 2u);
    // Long enough for both clicks to end and for their sources to be removed.
    Heard(10);
    EXPECT_EQ(sources(), 0u);
    EXPECT_EQ(audio.GetOnButtonClickAction("SoundEffect_Click"),
              Neighbours::GetOnButtonClickAction("SoundEffect_Click"));
}

TEST_F(GameSoundTest, ALoopHasOneOwner) {
    audio.PlaySoundLoop("SoundEffect_DialogText");
    audio.PlaySoundLoop("SoundEffect_DialogText");
    EXPECT_THAT(screen.log.Take(), ElementsAre("尝试重复播放循环音效 SoundEffect_DialogText"));
    // One start in 30 seconds: the loop goes on without beginning anew, and the refused second
    // call added nothing.
    EXPECT_THAT(Heard(30), ElementsAre("SoundEffect_DialogText"));
    audio.StopSoundLoop("SoundEffect_DialogText");
    audio.PlaySoundLoop("SoundEffect_DialogText", 2);
    // The loop was given 2 seconds and 3 pass, so its name is free again and the next call is
    // accepted without a complaint.
    EXPECT_THAT(Heard(3), ElementsAre("SoundEffect_DialogText"));
    audio.PlaySoundLoop("SoundEffect_DialogText");
    EXPECT_THAT(screen.log.Take(), IsEmpty()) << "its time was up";
}

TEST_F(GameSoundTest, PlayersSoundWhenShown) {
    Node& node = UIMgr::Instance->m_WindowContent->AddChild("");
    auto& random = node.Add<MAudioRandomPlayer>();
    // An unknown name must start nothing; the next check would list it.
    random.PlaySound("nobody");
    Node& shown =
        Engine::Template("Test", "<MAudioPlayer m_ClipName='SoundEffect_Boom' m_PlayOnEnale='true'/>")
            .Instantiate(node);
    // The player already starts on being shown. Asking again in the same moment must still give
    // one start, not two.
    shown.Get<MAudioPlayer>()->PlaySound();
    EXPECT_THAT(Heard(), ElementsAre("SoundEffect_Boom"));
    shown.SetActive(false);
    shown.SetActive(true);
    EXPECT_THAT(Heard(), ElementsAre("SoundEffect_Boom"));
}

}  // namespace
}  // namespace Game
