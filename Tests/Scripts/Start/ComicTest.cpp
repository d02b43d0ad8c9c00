/*
 * Plays the comic window and checks when a page turns, when the window goes and when the record
 * notes that it was seen. One test walks through all the pages, the other skips them while a
 * routine waits for the end.
 */
#include <gtest/gtest.h>

#include "Scripts/Records/TempUserData.h"
#include "Scripts/Start/Window_Comics.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

struct ComicTest : testing::Test {
    PlayedGame game;
    ::Test::Player& player = game.player;
    Ref<Window_Comics> comic = Window_Comics::Open();

    // Joins the digits of all visible pages, so two pages at once would read "12" and match no
    // single page.
    std::string Page() {
        std::string pages;
        for (char page : std::string("123456"))
            if (player.Sees(std::string("Window_Comics/P") + page)) pages += page;
        return pages;
    }
    bool HasEnded() { return player.Sees("Tran_Tips"); }
    static std::string Seen() { return GameDataMgr::_TempUserData->Get("IsShowComic", "False"); }
};

TEST_F(ComicTest, TurnsAPageOnceItHasEnded) {
    for (std::string page : {"1", "2", "3", "4", "5", "6"}) {
        player.Wait(0.3f);
        EXPECT_EQ(Page(), page);
        EXPECT_FALSE(HasEnded());
        // Half of the pages are tapped to their end.
        if (page[0] % 2)
            player.Tap("UIBtn_Next");
        else
            player.Wait(3);
        player.Wait(0.1f);
        EXPECT_EQ(Page(), page);
        EXPECT_TRUE(HasEnded());
        EXPECT_EQ(Seen(), "False");
        player.Tap("UIBtn_Next");
    }
    // The window outlasts the last tap: it is still there after 0.8 seconds and gone by 1.2.
    player.Wait(0.8f);
    EXPECT_TRUE(comic);
    player.Wait(0.4f);
    EXPECT_FALSE(comic);
    EXPECT_EQ(Seen(), "True");
}

TEST_F(ComicTest, LetsGoOnBeforeItIsGone) {
    bool goesOn = false;
    // The routine captures nothing and holds its own reference to the window, while the flag
    // belongs to the test.
    auto wait = [](Ref<Window_Comics> comic, bool& goesOn) -> Routine {
        co_await comic->Complete();
        goesOn = true;
    };
    game.scene.Get<Engine::Routines>().Start(wait(comic, goesOn));
    player.Tap("UIBtn_Skip");
    // A second tap must do no harm while the window is already closing.
    player.Tap("UIBtn_Skip");
    player.Wait(0.1f);
    EXPECT_TRUE(goesOn);
    EXPECT_TRUE(comic);
    player.Wait(2);
    EXPECT_FALSE(comic);
    EXPECT_EQ(Seen(), "True");
}

}  // namespace
}  // namespace Game
