/*
 * Orders games and pieces for the room, lets time pass and checks when they arrive and in which
 * order the news goes out. The listeners write each event as a word into one string, so a single
 * comparison covers both what was told and its order. Records have to be there before an observer
 * is built if it is to find them at its start; later ones are handed over by id.
 */
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Tests/Scripts/Rules/ObserverTest.h"

namespace Game {
namespace {

struct DeliveryTest : ObserverTest {
    using enum EStoreGameStatus;

    LiveGameUserData& games = New(GameDataMgr::_LiveGameUserData);
    std::list<LiveRoomEquipUserDataArgs>& pieces =
        (GameDataMgr::_LiveRoomEquipUserData = std::make_shared<LiveRoomEquipUserData>())
            ->liveRoomEquipUserDatas;
    std::string told;

    DeliveryTest() {
        Listen<OnLiveGameStatusChangedArgs>(MEventType::OnLiveGameStatusChangedArgs,
                                            [](auto& game) { return game.id; });
        Listen<>(MEventType::OnGameInDownLoadStatusChanged_NoArgs, [] { return "list"; });
        Listen<OnLiveEquipStatusChangedArgs>(MEventType::OnLiveEquipStatusChangedArgs,
                                             [](auto& piece) { return piece.id; });
        Listen<OnEquipDeliverStatusChangedArgs>(
            MEventType::OnEquipDeliverStatusChangedArgs,
            [](auto& parcel) { return (parcel.status ? "arrived:" : "ordered:") + parcel.equipId.front(); });
    }
    template <class... Payload, class F>
    void Listen(MEventType event, F text) {
        MEventCentre::AddListener(event, CallBack<Payload...>([this, text](const Payload&... payload) {
                                      (told += text(payload...)) += " ";
                                  }));
    }
    // Takes the news and leaves the string empty, so each check sees only what came since the one
    // before.
    std::string Told() { return std::exchange(told, {}); }
    LiveGameUserDataArgs& Game(const char* id, EStoreGameStatus status, int64_t seconds) {
        // The records are in a list, so the references returned here stay valid while more games
        // are added.
        return games.liveGameUserDatas.emplace_back(
            LiveGameUserDataArgs{.GameId = id, .Status = status, .EndTimeStamp = Begin + seconds});
    }
};

TEST_F(DeliveryTest, GamesArriveOnTimeAlsoWhileNobodyPlays) {
    auto& early = Game("early", AreadyBuyNotHave, -5);
    auto& upgrade = Game("upgrade", InUpLevel, 10);
    Game("bought", AreadyBuyNotHave, 10);
    Game("owned", AreadyHave, 10);
    Game("", InUpLevel, -5);
    // Building the observer goes through the records: early ended five seconds ago and arrives
    // now, while upgrade and bought wait for second 10.
    LiveGameDeliverObServer downloads;
    EXPECT_EQ(early.Status, AreadyHave);
    EXPECT_EQ(Told(), "early ") << "no news while the game was closed";
    EXPECT_EQ(downloads.gameIDL, (std::vector<std::string>{"upgrade", "bought"}));
    Play(8);
    EXPECT_EQ(Told(), "");
    // Second 12 is past both ends. The change of the list is told once for the two games, before
    // either of them.
    Play(4);
    EXPECT_EQ(Told(), "list upgrade bought ");
    EXPECT_EQ(upgrade.Status, AreadyHave);
    EXPECT_TRUE(downloads.gameIDL.empty());

    upgrade.EndTimeStamp = Begin + 100;
    // The record was AreadyHave; being added puts it back to InUpLevel and tells the game first,
    // then the list.
    downloads.AddAGameToDownLoadList("upgrade");
    EXPECT_EQ(upgrade.Status, InUpLevel);
    EXPECT_EQ(Told(), "upgrade list ");
    // The download would run until second 100 and it is only second 12, so the entry can leave the
    // list only because its record is gone. The reference upgrade must not be used from here on.
    games.liveGameUserDatas.remove_if([](auto& game) { return game.GameId == "upgrade"; });
    Play(2);
    EXPECT_TRUE(downloads.gameIDL.empty()) << "its record is gone";
    downloads.AddAGameToDownLoadList("unknown");
    EXPECT_EQ(Told(), "");
}

TEST_F(DeliveryTest, WhatTakesNoTimeArrivesBeforeItsOrderIsTold) {
    LiveGameDeliverObServer downloads;
    Game("quick", AreadyBuyNotHave, 0);
    downloads.AddAGameToDownLoadList("quick");
    // The arrival, "list quick", is told inside the order, whose own news, "quick list", follows.
    EXPECT_EQ(Told(), "list quick quick list ");

    LiveEquipDeliverObServer parcels;
    pieces.push_back({.EquipID = "lamp", .EndTimeStamp = Begin});
    parcels.AddAEquipToDeliverList("lamp");
    // The last word is ordered although the lamp is already there, so a listener has to look at
    // the record for the state.
    EXPECT_EQ(Told(), "arrived:lamp lamp ordered:lamp ");
    EXPECT_EQ(pieces.front().Status, EStoreRoomEquipStatus::AreadyHave);
}

}  // namespace
}  // namespace Game
