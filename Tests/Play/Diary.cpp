#include "Tests/Play/Diary.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <set>

#include "Scripts/Records/Bag.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Vehicle.h"
#include "Tools/Economy/Career.h"

using D = Game::GameDataMgr;

void Diary::Write(int day, double minutes) {
    // The economy counts the comic and the new streamer's looks, too.
    constexpr double Prelude = 3;
    auto reach = [&](const std::string& id) { reached.Reach({"", id, "", day, Prelude + minutes}); };
    auto climb = [&](const std::string& what, int64_t first, int64_t last) {
        for (int64_t level = first; level <= last; level++) reach(what + " " + std::to_string(level));
    };
    for (auto& id : D::_SystemUnlockUserData->unlockSystemIds) reach(id);
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) {
        reach(game.GameId);
        climb(game.GameId, 2, game.Level);
        climb(game.GameId + " trophy", 1, D::_LiveGameUserData->GetGameTrophyCount(game.GameId));
    }
    for (auto& piece : D::_LiveRoomEquipUserData->liveRoomEquipUserDatas) reach(piece.EquipID);
    for (auto& id : D::_CharacterDressUserData->UserDresses) reach(id);
    for (auto& member : Engine::EnumMembers<Game::ECharacterProperty>())
        climb(std::string(member.name), 2,
              D::_CharacterUserData->GetTargetPropertyLv(Game::ECharacterProperty(member.value)));
    for (int64_t level = 2; level <= Game::VehicleLevel(); level++) reach("Vehicle_" + std::to_string(level));
    for (auto& worker : D::_StudioUserData->StudioStaffUserDataArgs) {
        reach(worker.StaffID);
        climb(worker.StaffID, 2, worker.Level);
    }
    for (auto& platform : D::_LivePlatformUserData->AreadySignPlatforms) reach(platform.PlatformId);
    for (auto& fan : D::_FansUserData->_datas)
        if (fan.IsUnlock) reach(fan.ID);
    for (auto& one : D::_FriendUserData->_datas)
        if (one.State >= Game::FriendState::Chat) {
            reach(one.ID);
            climb(one.ID + " chat", 1, one.NowChatIndex);
        }
}

int64_t Diary::Progress() {
    int64_t progress = int64_t(D::_LiveRoomEquipUserData->liveRoomEquipUserDatas.size() +
                               D::_CharacterDressUserData->UserDresses.size());
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) progress += game.Level + game.LiveCount;
    return progress;
}

void Diary::Sum(const std::string& moment) {
    if (!D::_LiveGameUserData) return;
    int64_t lives = 0;
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) lives += game.LiveCount;
    std::printf("%s: %lld lives, %lld coins, %lld fans, %lld tea\n", moment.c_str(), (long long)lives,
                (long long)Game::Bag::Gold().Count(), (long long)Game::Bag::Fans().Count(),
                (long long)Game::Bag::Power().Count());
}

void Diary::Print(int days) const {
    const Tables::Book book(std::string(SOURCES) + "/Assets/gamedatas");
    Economy::Career career(book, Economy::Casual);
    for (int day = 0; day < days; day++) career.PlayDay();
    std::printf(
        "\nWhen the player reached what, in minutes of play, beside when build/play_economy expects it.\n"
        "Lines that differ by more than a tenth end in !\n\n%-12s%-38s%8s%10s%12s\n",
        "", "", "played", "expected", "difference");
    constexpr double Tolerated = 0.1;
    std::vector<double> differences;
    int missing = 0;
    for (auto& one : career.GetDiary().Milestones()) {
        // These the player's records do not tell apart from others, or not when they came.
        static const std::set<std::string> untold = {"mission", "achievement", "outing", "rank"};
        if (untold.contains(one.kind)) continue;
        std::printf("%-12s%-38s", one.kind.c_str(), one.name.c_str());
        const auto* played = reached.Find(one.id);
        if (!played) {
            std::printf("%8s%10.0f%12s\n", "-", one.minutes, "not yet");
            missing++;
            continue;
        }
        const double difference = played->minutes / one.minutes - 1;
        differences.push_back(difference);
        std::printf("%8.0f%10.0f%11.0f%%%s\n", played->minutes, one.minutes, difference * 100,
                    std::abs(difference) > Tolerated ? " !" : "");
    }
    if (differences.empty()) return;
    std::ranges::sort(differences);
    std::printf(
        "\n%zu reached, %td of them more than a tenth off; half of them by %+.0f%% or less. %d not yet.\n",
        differences.size(),
        std::ranges::count_if(differences, [](double one) { return std::abs(one) > Tolerated; }),
        differences[differences.size() / 2] * 100, missing);
}
