#include "Tests/Play/Diary.h"

#include <algorithm>
#include <cstdio>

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
    const auto& expected = career.GetDiary();
    auto when = [](const Economy::Milestone* one) {
        return one ? "day " + std::to_string(one->day) + ", " + std::to_string(int(one->minutes)) + " min"
                   : "-";
    };
    std::vector<double> ratios;
    std::printf("%-34s %-20s %-20s ratio\n", "reached", "played", "by the economy");
    for (auto& one : expected.Milestones()) {
        if (one.kind == "mission" || one.kind == "achievement") continue;
        const auto* played = reached.Find(one.id);
        std::printf("%-34s %-20s %-20s", one.id.c_str(), when(played).c_str(), when(&one).c_str());
        if (played) std::printf(" %.2f", ratios.emplace_back(played->minutes / one.minutes));
        std::printf("\n");
    }
    if (ratios.empty()) return;
    std::ranges::sort(ratios);
    std::printf(
        "%zu of %td reached, most of them after %.2f of the time\n", ratios.size(),
        std::ranges::count_if(expected.Milestones(),
                              [](auto& one) { return one.kind != "mission" && one.kind != "achievement"; }),
        ratios[ratios.size() / 2]);
}
