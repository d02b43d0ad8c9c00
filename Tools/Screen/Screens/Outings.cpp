/*
 * Gives the table of screens those of the outings: the vehicle pop, the board, the events on its
 * squares and the result. Join gets the names with their openers while the program's static
 * objects are initialised; an opener does nothing until its name is asked for. Then it first sets
 * the level, map or finds to be shown, and afterwards opens the view or pop that shows them.
 */
#include "Scripts/GameView/GameRootMgr.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Outings/Pop_ActivityEvent.h"
#include "Scripts/Outings/Pop_ActivityGameResult.h"
#include "Scripts/Outings/Pop_CarUp.h"
#include "Scripts/Outings/View_ActivityGame.h"
#include "Scripts/Outings/Window_ActivityGame.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

// With moved at 0 no move is made. The finish screen passes 29, which reaches OnMove only after
// the view and its window have both got their map.
static void OpenBoard(const std::string& map, int vehicle, int moved = 0) {
    SetVehicleLevel(vehicle);
    // The lambda copies map and the numbers, because it may run when this function has returned
    // and its arguments are gone.
    AssetBundleMgr::Instance().LoadABAsync(ABNames::view_activitygame, [=] {
        if (auto old = View_ActivityGame::Get()) old->GoHome();
        GameRootMgr::Instance->MoveCameraOutside();
        ViewMgr::Instance()
            ->Open<View_ActivityGame>(EGameView::View_ActivityGame, ABNames::view_activitygame)
            ->SetData(map);
        Window_ActivityGame::Open()->SetData(map, "GoOut_1001");
        ScenesNavigation::DragEnable = false;
        if (moved) View_ActivityGame::Get()->OnMove(moved, {});
    });
}

/// As if the vehicle had stopped on such a square of the first board.
template <class Square>
static void OpenEvent(ActivityEnum kind, const std::string& randomEvent = "") {
    // Kept between calls, so that the squares of later openers hang under the node that the first
    // one made.
    static Ref<Node> squares;
    if (!squares) squares = &Engine::Scene::Current().Root().AddChild("Squares");
    // Comes before the square is added, so that the square is never active in the scene.
    squares->SetActive(false);
    auto* map = GameDataMgr::ActivityMapCfg->GetConfig("Park_1");
    auto& square = squares->AddChild("Square").Add<Square>();
    // There is no break: of several rules of this type the last one counts, and without a match
    // cfgEventsItem stays as it was.
    for (auto& rule : map->Events)
        if (rule.Type == ToText(kind)) square.cfgEventsItem = &rule;
    // Decided at compile time for each Square, so that a type without value or randomEventId skips
    // that step and still compiles.
    if constexpr (requires { square.value; }) square.value = 3;
    if constexpr (requires { square.randomEventId; })
        for (auto& event : map->RandomEvents)
            if (event.EventType == randomEvent) square.randomEventId = event.ID;
    PopMgr::Instance()->Open<Pop_ActivityEvent>(Pop_ActivityEventOpenArgs{kind, &square, map, 2});
}

// Takes ids from the front of the list until there are as many as asked for, twelve at most. The
// amount is worked out before its id goes in, so Finds(2) holds 7 goods_coin and 14
// Materia_CharProperty_Mobile.
static Pop_ActivityGameResult::Collection Finds(int kinds) {
    Pop_ActivityGameResult::Collection found;
    for (auto* id : {"goods_coin", "Materia_CharProperty_Mobile", "goods_fans", "Materia_Vehicle_Gear",
                     "Materia_Vehicle_Wheel", "Materia_CharCloth_Thread", "Materia_CharCloth_Ribbon",
                     "Materia_Vehicle_Battery", "Materia_CharCloth_Feather", "Materia_Vehicle_Wrench",
                     "Materia_CharCloth_Gem", "Materia_CharProperty_PC"})
        if (int(found.size()) < kinds) found[id] = 7 * int(found.size() + 1);
    return found;
}

using enum ActivityEnum;
static const bool joined = Screens::Join({
    {"Pop_CarUp.best",
     [] {
         SetVehicleLevel(10);
         Pop_CarUp::Open();
     }},
    {"Window_ActivityGame", [] { OpenBoard("Park_1", 1); }},
    {"Window_ActivityGame.beach", [] { OpenBoard("Beach_1", 4); }},
    {"Window_ActivityGame.finish", [] { OpenBoard("Park_2", 3, 29); }},
    {"Window_ActivityGame.night", [] { OpenBoard("City_3", 10); }},
    {"Pop_ActivityEvent", [] { OpenEvent<ActivityEventBase>(EventBox3); }},
    {"Pop_ActivityEvent.forward", [] { OpenEvent<ActivityEventStep>(EventForward); }},
    {"Pop_ActivityEvent.back", [] { OpenEvent<ActivityEventStep>(EventBackStep); }},
    {"Pop_ActivityEvent.find", [] { OpenEvent<ActivityEventRandom>(EventRandom, "EventAward"); }},
    {"Pop_ActivityEvent.fans", [] { OpenEvent<ActivityEventRandom>(EventRandom, "EventFans"); }},
    {"Pop_ActivityEvent.moves", [] { OpenEvent<ActivityEventRandom>(EventRandom, "EventAddAction"); }},
    {"Pop_ActivityEvent.accident", [] { OpenEvent<ActivityEventRandom>(EventRandom, "EventAccident"); }},
    {"Pop_ActivityGameResult", [] { Pop_ActivityGameResult::Open()->ShowResult(Finds(12)); }},
    {"Pop_ActivityGameResult.look", [] { Pop_ActivityGameResult::Open()->ShowNormal(Finds(2)); }},
});
