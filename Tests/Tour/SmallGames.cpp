/*
 * Plays the small games to their end by reading the right answer or the right moment from the
 * game's own data and then acting through the player's buttons. PlayAll starts four of them in
 * turn and digs at the end; PlayWhatIsOpen finds the popup in sight and sends it to its method,
 * which also serves callers who come upon a game under way. Apart from the cards and the digging,
 * the games end in Collect, which takes the award and waits until the popup is gone.
 */
#include "Tests/Tour/SmallGames.h"

#include <map>

#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/MiniGames/Cannon/Pop_LiveCannon.h"
#include "Scripts/MiniGames/Digging/Pop_SmallGameGetPotency.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/MiniGames/Pop_LiveBarrage.h"
#include "Scripts/MiniGames/Pop_LiveQA.h"
#include "Scripts/MiniGames/Singing/Pop_LiveSinging.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/Ways.h"

using namespace Game;
using ExtendMethods::_ToLanguage;

/// Held on to: a live that is rated meanwhile drops its game.
template <class Data>
static std::shared_ptr<Data> Now() {
    // The result is empty if no game is running or if it is of another kind than Data, so the
    // matching game must be open before this is called.
    return std::dynamic_pointer_cast<Data>(InteractGameHelper::Instance().nowGameData());
}

void SmallGames::PlayAll() {
    for (auto game : {EInteractGame::LiveAQ, EInteractGame::ReportBarrage, EInteractGame::LiveSinging,
                      EInteractGame::LiveCannon}) {
        // Clears away what the game before has left, or WhatIsOpen could find an old popup first.
        PopMgr::Instance()->CloseAll();
        Play(game);
    }
    Dig();
}

void SmallGames::Play(EInteractGame game) {
    // The helper opens whichever game was set last, so the setting comes first.
    InteractGameHelper::Instance().SetNowGame(game);
    InteractGameHelper::Instance().OpenInteractGame();
    player.Wait(1.2f);
    PlayWhatIsOpen();
}

std::string SmallGames::WhatIsOpen() const {
    for (auto* game :
         {"Pop_LiveQA", "Pop_LiveBarrage", "Pop_LiveCannon", "Pop_LiveSinging", "Pop_SmallGameStudio"})
        if (player.Sees(game)) return game;
    return "";
}

void SmallGames::PlayWhatIsOpen() {
    // The names must match those in WhatIsOpen. With no game open the name is empty, and at()
    // throws instead of playing nothing in silence.
    static const std::map<std::string, void (SmallGames::*)()> games = {
        {"Pop_LiveQA", &SmallGames::Quiz},
        {"Pop_LiveBarrage", &SmallGames::Report},
        {"Pop_LiveCannon", &SmallGames::Battle},
        {"Pop_LiveSinging", &SmallGames::Song},
        {"Pop_SmallGameStudio", &SmallGames::Cards}};
    (this->*games.at(WhatIsOpen()))();
}

void SmallGames::Collect(const char* pop) {
    player.WaitFor("UIBtn_ConfirmButton");
    player.Wait(1);
    arrived(std::string("the award of ") + pop);
    player.Tap("UIBtn_ConfirmButton");
    player.WaitUntilGone(pop);
    player.Wait(0.5f);
}

void SmallGames::Watch(const std::string& what, int frames) {
    // The pictures lie 0.1 seconds apart and are numbered from one: "a hit" with four frames gives
    // "a hit 1" to "a hit 4".
    for (int i = 1; i <= frames; i++) {
        player.Wait(0.1f);
        arrived(what + " " + std::to_string(i));
    }
}

void SmallGames::Quiz() {
    // Whoever comes back to a quiz has chosen them already.
    if (player.Sees("Fan_6")) {
        for (auto* fan : {"Fan_1", "Fan_2", "Fan_4", "Fan_5"}) player.Tap(fan);
        arrived("who may ask");
        player.Tap("Fan_6");
        player.Wait(2);
    }
    auto quiz = Now<LiveAQGameDataArgs>();
    // GetNowQA moves on by itself after an answer and gives null after the last question. The
    // pause at the end of the loop gives it time to do so before it is asked again.
    while (auto* question = quiz->GetNowQA()) {
        if (question->index == 1) arrived("a question");
        std::string right;
        for (auto& option : question->aqCfg->Options)
            if (option.IsCorrect == 1) right = _ToLanguage(option.OptionDesID);
        // The choice goes by the words on the buttons, in the language of the game, so the order
        // in which the options are shown does not matter.
        for (std::string number : {"1", "2", "3"})
            if (player.Read("KKTxt_Button" + number) == right) player.Tap("UIBtn_Choice" + number);
        if (question->index == 1) Watch("the right answer", 2);
        player.Wait(1.2f);
    }
    Collect("Pop_LiveQA");
}

void SmallGames::Report() {
    auto game = Now<ReportBarrageGameDataArgs>();
    while (auto* comment = game->GetNowBarrage()) {
        // One label is enough: if the left one does not name the right answer, the right one is
        // taken.
        const bool isLeft =
            player.Read("leftTxt") == InteractGameHelper::ConvertTagToString(comment->correctAnswer);
        player.Tap(isLeft ? "UIBtn_LiveBarrageChoice_Left" : "UIBtn_LiveBarrageChoice_Right");
        if (comment->index == 2) Watch("a stamp", 2);
        player.Wait(0.8f);
    }
    Collect("Pop_LiveBarrage");
}

void SmallGames::Battle() {
    auto battle = Now<LiveCannonGameDataArgs>();
    auto pop = PopMgr::Instance()->Find<Pop_LiveCannon>();
    // A rock blocks the shot when its centre is less than 0.4 to the side of the muzzle. With the
    // muzzle at x = 1, a rock at 1.3 is in the way and one at 1.5 is not.
    auto isGap = [&] {
        const float x = player.Find("Muzzle_Player")->WorldPosition().x;
        return std::ranges::none_of(pop->GetNode().GetAllBelow<Group_LiveCannonObstacle>(), [x](auto* rock) {
            return std::abs(rock->GetNode().WorldPosition().x - x) < 0.4f;
        });
    };
    int shots = 0;
    while (!battle->isEnd) {
        player.Wait(Test::Player::Frame);
        // Fires when the cannon has reloaded, no shell of the player is still in flight and the
        // way is clear. Until then one more frame passes and all three are asked again.
        if (battle->player.remainCanShootSec > 0 || !battle->player.shellPosD.empty() || !isGap()) continue;
        player.Press("Btn_Shoot");
        player.Release();
        // The first shot is followed to its hit for the pictures; later ones go straight back to
        // the loop.
        if (++shots > 1) continue;
        arrived("a shot");
        player.WaitUntil([&] { return battle->player.shellPosD.empty(); });
        Watch("a hit", 4);
    }
    Collect("Pop_LiveCannon");
}

void SmallGames::Song() {
    auto song = Now<LiveSingingGameDataArgs>();
    const float pointer = player.Find("Pop_LiveSinging/pointer")->LocalPosition().x;
    bool isFirst = true;
    for (auto& bar : song->perProgressDatas) {
        // Presses as the bar comes within 10 of the pointer and holds until the bar has ended.
        // With the pointer at -200 that is at any x below -190. Both waits are limited to 30, so a
        // bar that does not come cannot hold up the tour.
        player.WaitUntil([&] { return bar.pos.x < pointer + 10; }, 30);
        player.PressAt({0, 150});
        if (std::exchange(isFirst, false)) Watch("a bar fills", 4);
        player.WaitUntil([&] { return bar.isEnd; }, 30);
        player.Release();
    }
    player.Wait(0.2f);
    arrived("the last bar");
    Collect("Pop_LiveSinging");
}

void SmallGames::Cards() {
    auto cards = PopMgr::Instance()->Find<Pop_SmallGameStudio>()->_StudioCards;
    int pairs = 0;
    for (size_t i = 0; i < cards.size(); i++)
        for (size_t j = i + 1; j < cards.size(); j++) {
            // Tries each card with those after it and goes by their IDs, not by what lies face up.
            // A card that has found its partner no longer runs, which skips the rest of its row.
            if (!cards[i]->IsRunning() || cards[i]->ID_cfg != cards[j]->ID_cfg) continue;
            player.Tap("Card_" + std::to_string(i));
            player.Tap("Card_" + std::to_string(j));
            player.Wait(0.7f);
            if (++pairs == 2) arrived("a pair of cards");
            player.Wait(0.5f);
            // If the first card still runs, its tap was spent on the card that already lay open,
            // and the second was turned up alone.
            if (!cards[i]->IsRunning()) continue;
            // One lay open when the game began. Now the second waits for its partner.
            player.Tap("Card_" + std::to_string(i));
            player.Wait(1.2f);
        }
    player.WaitFor("Pop_SmallGameStudioResult");
    player.Wait(1.5f);
    arrived("three chests");
    player.Tap("Pop_SmallGameStudioResult/UIBtn_Get");
}

void SmallGames::Dig() {
    GameRootMgr::Instance->MoveCameraOutside();
    Ways::DigForPotential();
    player.Wait(0.6f);
    arrived("a board to dig in");
    auto game = PopMgr::Instance()->Find<Pop_SmallGameGetPotency>();
    for (int tap = 1; tap <= 16; tap++) {
        // Gathered anew for each tap, as the tap before may have used up tiles. Of those with
        // touches left, a wide grid is kept: columns 1, 4, 7 and so on, in rows 1, 3, 5 and so on.
        // The digging ends after 16 taps or when the grid is used up.
        auto tiles = game->GetNode().GetAllBelow<TileItem>();
        std::erase_if(
            tiles, [](auto* tile) { return tile->TouchNum() <= 0 || tile->x % 3 != 1 || tile->y % 2 != 1; });
        if (tiles.empty()) break;
        const int32_t before = game->digObjCount;
        tiles.back()->OnClick(*tiles.back());
        if (tap == 2) Watch("tiles break", 4);
        // True for the one tap that takes the count of finds from zero to more.
        if (before == 0 && game->digObjCount > 0) Watch("something is found", 2);
        player.Wait(0.2f);
    }
    // The result is awaited if there is something to show; with nothing dug up, the board is
    // simply expected to close.
    if (game->debrisAmount > 0) {
        player.WaitFor("Pop_SmallGameGetPotencyResult");
        player.Wait(1);
        arrived("what was dug up");
        player.Tap("Pop_SmallGameGetPotencyResult/UIBtn_Get");
    }
    player.WaitUntilGone("Pop_SmallGameGetPotency");
    player.Wait(2);
}
