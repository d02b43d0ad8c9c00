#pragma once
#include <functional>
#include <string>

#include "Tests/Player/Player.h"

/// The way of a new player from the launch into the rooms, by taps, as each station appears.
class Road {
public:
    /// `arrived` runs at each station, with its name.
    Road(Test::Player& player, std::function<void(const std::string& station)> arrived)
        : player(player), arrived(std::move(arrived)) {
        player.patience = std::chrono::milliseconds(1);
    }

    /// A fresh profile: all gates, the comic and the making of the streamer.
    void FirstStart(const std::string& streamerName);
    /// A profile that has been through all that goes straight on from the start screen.
    void LaterStart();
    /// From the live room to its neighbours and back: by a drag, and by the arrows.
    void WalkThroughTheRooms();
    /// The settings, with the maker's other games, and a list of goods.
    void LookAround();
    /// Tea for an ad: asked for without a network, left too early, and earned.
    void EarnTeaByAnAd();
    /// Digs for potential, as the guide leads, and raises a skill with it.
    void RaiseASkill();
    /// The cards of a training, and its chests.
    void TrainTheStaff();
    /// A first friend, a chat that goes well, and the collection of fans.
    void MeetFriends();
    /// The first lives, as the guides lead through them.
    void FollowTheGuides();
    /// Taps a live on, ends it for an ad and collects what it has brought.
    void EndTheLive();
    void LookIntoTheStore();
    /// The games with viewers, the first one by the bubble and the reel, and digging for potential.
    void PlayGames();
    /// A shelf that leads to games for phones, and a parcel that takes its time.
    void BuyWhatTakesAWhile();
    /// The studio is bought; someone is hired, works and is promoted; the director and the time machine help.
    void WorkInTheStudio();
    /// From the vehicle at the door to the park, a chest, a surprise, and home with a full bag.
    void GoOut();
    /// A contract with the first platform, and a battle for the rank of a rival.
    void FightABattle();
    /// A rival asks for a duel of fingers.
    void TapADuel();
    /// Whoever has knocked is let in, heard and answered.
    void AnswerTheDoor();
    /// Missions, other clothes, a better vehicle and more that one tap or two lead to.
    void LookBehindTheButtons();

private:
    static constexpr float LongWait = 300;
    void Logo();
    /// Where the guides point: a station for each of their steps. Alone with a game, the player does this.
    void FollowTheHand(std::function<void()> playAlone = [] {});
    /// Chips one more tile.
    void DigOn();
    /// Takes whatever a square offers, until the next move can be made or the outing is over.
    void TakeAll();

    Test::Player& player;
    std::function<void(const std::string&)> arrived;
};
