/*
 * Opens every listed screen in one running game, with German texts, and gives each a second to
 * settle. It then expects no logged errors, no texts out of place and no bare keys, and closes
 * everything before the next screen opens.
 */
#include <gmock/gmock.h>

#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Scripts/UI/WindowMgr.h"
#include "Tests/Scripts/PlayedGame.h"
#include "Tools/Screen/Screens.h"
#include "Tools/Screen/TextFaults.h"

using namespace Game;

/// Each screen as its feature's file in Tools/Screen/Screens opens it, in the language with the longest
/// words.
TEST(Screens, AllOpenWithoutAComplaintAndHoldTheirTexts) {
    // The first furniture counts by the rules.
    StartRoad::Take("Rules.Init");
    PlayedGame game;
    StartRoad::Take("GameObserverMgr.Init");
    LanguageMgr::Instance().ChangeLanguage(MultiLanguageType::German);
    game.OpenRooms();
    std::vector<std::string> complaints;
    Delegate<const Engine::LogLine&> listen = [&](const Engine::LogLine& line) {
        if (line.kind >= Engine::LogKind::Error) complaints.push_back(line.text);
    };
    Engine::OnLogLine().Add(listen);
    for (auto& name : Screens::Names()) {
        Screens::Open(name);
        game.player.Wait(1);
        // The exchange empties the list, so each screen answers for its own errors. What is logged
        // while a screen closes counts towards the next name.
        EXPECT_THAT(std::exchange(complaints, {}), testing::IsEmpty()) << name;
        EXPECT_THAT(TextsOutOfPlace(), testing::IsEmpty()) << name;
        EXPECT_THAT(BareKeys(), testing::IsEmpty()) << name;
        PopMgr::Instance()->CloseAll();
        StackPopMgr::Instance()->CloseAll();
        if (auto board = View_ActivityGame::Get()) board->GoHome();
        WindowMgr::Instance()->CloseAll();
    }
    // The listener refers to the local list complaints and must be removed before that list goes.
    Engine::OnLogLine().Remove(listen);
}
