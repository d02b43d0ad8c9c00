/*
 * Plays the two guide tips on a small game screen: a character whose dialogue is typed out letter
 * by letter with a sound, and a hand that taps at a place or follows a node. The tests make a tip
 * with Make and then alternate calls, taps and waiting, so what they expect depends on the seconds
 * waited since the last call. Callbacks show when a tip considers itself finished.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Template.h"
#include "Scripts/Guide/AnimCharacterTips.h"
#include "Scripts/Guide/GuideHandTips.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Tests/Scripts/GameScreen.h"

namespace Game {
namespace {

struct TipsTest : testing::Test {
    GameScreen screen{{ABNames::guide, ABNames::sounds, ABNames::character}};
    ::Test::Player& player = screen.player;

    template <class T>
    T& Make(const char* name) {
        // Looked up in the guide bundle, one of those the screen was given above. The result of
        // Get is dereferenced unchecked, so the template has to carry a T.
        auto form = AssetBundleMgr::Instance().LoadAsset<Engine::Template>(ABNames::guide, name);
        return *form->Instantiate(*UIMgr::Instance->m_StackPopContent).template Get<T>();
    }
};

TEST_F(TipsTest, TheCharacterTypesUntilTappedAndFallsSilent) {
    MAudioMgr::Instance()->Init();
    auto types = [] {
        Node* sound = MAudioMgr::Instance()->GetNode().Find("SoundEffect_DialogText");
        return sound && sound->Get<Engine::AudioSource>()->IsPlaying();
    };
    // Callbacks append their digit, so "12" proves the order as well as that neither ran twice.
    std::string heard;
    auto say = [&heard](const char* what) { return Delegate<>([&heard, what] { heard += what; }); };
    auto& character = Make<AnimCharacterTips>("GuideAnimCharacter");
    auto tap = [&] { player.TapAt({0, 300}); };

    character.ShowGuide({"1234567890", "12345678901234567890"}, say("1"));
    player.Wait(0.8f);
    EXPECT_TRUE(types());
    // Letters take a tenth of a second, so eight of ten are there after 0.8 s. This tap completes
    // the line; the next one moves on to the second line.
    tap();
    EXPECT_FALSE(types()) << "the line is all there at once";
    tap();
    player.Wait(1.5f);
    EXPECT_TRUE(types());
    // 1.5 and 0.8 make 2.3 s, past the two seconds of the second line.
    player.Wait(0.8f);
    EXPECT_FALSE(types()) << "twenty letters take two seconds";

    // The second line above is typed but was not tapped away, so the first callback is still owed
    // when the new dialogue begins.
    character.ShowGuide({"1234567890"}, say("2"));
    EXPECT_EQ(heard, "1") << "whoever waited for the earlier dialogue goes on";
    player.Wait(0.8f);
    character.ForceComplete();
    EXPECT_EQ(heard, "12");
    EXPECT_FALSE(types());
    player.Wait(0.8f);
    EXPECT_FALSE(player.Sees("GuideAnimCharacter"));

    // Without lines there is nothing to type, but one tap still has to finish the dialogue and
    // call back.
    character.ShowGuide({}, say("3"));
    player.Wait(0.8f);
    EXPECT_FALSE(types());
    tap();
    EXPECT_EQ(heard, "123");
}

TEST_F(TipsTest, TheHandTapsAsOftenAsItWasAsked) {
    auto& hand = Make<GuideHandTips>("HandTips");
    hand.ShowHandTip(0, 0, "here", 3);
    player.Wait(2.8f);
    EXPECT_TRUE(hand.IsHandleTipShow());
    // An endless hand is ended by the earlier count.
    hand.ShowHandTipClick(0, 0, "there", 0);
    // 2.8 and 0.4 make 3.2 s: the three taps asked for first have run out by then.
    player.Wait(0.4f);
    EXPECT_FALSE(hand.IsHandleTipShow());

    // Held as a Ref because the node is destroyed further down while the hand follows it.
    Ref<Node> target = &UIMgr::Instance->m_WindowContent->AddChild("Target", {10, 10});
    bool isOver = false;
    hand.ShowHandTipsTrace(
        target, 2, [&] { isOver = true; }, "");
    for (Vec2 place : {Vec2{100, 50}, Vec2{-80, 20}}) {
        target->SetAnchored(place);
        player.Wait(0.1f);
        EXPECT_NEAR(player.Find("_ClickHandTip")->WorldPosition().x, target->WorldPosition().x, 0.01);
    }
    // Losing its target is how a trace ends: the hand hides and calls back.
    target->Destroy();
    player.Wait(0.1f);
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(hand.IsHandleTipShow());
}

}  // namespace
}  // namespace Game
