/*
 * Plays the tour in three sittings, each with its own Session and Player. They share the same
 * options and with them the profile, so a later sitting goes on from what an earlier one has
 * saved.
 */
#include "Tests/Tour/WholeTour.h"

#include "Tests/Tour/Road.h"

void PlayWholeTour(const Session::Options& options,
                   const std::function<void(Engine::Application&, Test::Player&)>& begun,
                   const std::function<void(Test::Player&, const std::string& station)>& arrived) {
    auto play = [&](auto way) {
        // All three objects end with this call, the session last, so one sitting is over before
        // the next begins.
        Session session(options);
        Test::Player player(session.GetApplication());
        begun(session.GetApplication(), player);
        Road road(player, [&](const std::string& station) { arrived(player, station); });
        way(road);
    };
    play([](Road& road) {
        road.FirstStart("小播");
        road.FollowTheGuides();
        road.EndTheLive();
        road.AnswerTheDoor();
        road.WalkThroughTheRooms();
        road.LookAround();
    });
    play([](Road& road) {
        // Needs the streamer that the first sitting has made, so it cannot come first.
        road.LaterStart();
        road.EarnTeaByAnAd();
        road.LookIntoTheStore();
        road.MeetFriends();
        road.TapADuel();
        road.WorkInTheStudio();
        road.BuyWhatTakesAWhile();
        road.GoOut();
        road.FightABattle();
        road.RaiseASkill();
    });
    play([](Road& road) {
        road.LaterStart();
        road.LookBehindTheButtons();
        road.PlayGames();
        road.TrainTheStaff();
    });
}
