#include "Tests/Play/Diary.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Tools/Economy/Career.h"

using D = Game::GameDataMgr;

void Diary::Write(int day, double minutes) {
    auto reach = [&](const std::string& id) { entries.try_emplace(id, day, minutes); };
    for (auto& id : D::_SystemUnlockUserData->unlockSystemIds) reach(id);
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) {
        reach(game.GameId);
        for (int64_t level = 2; level <= game.Level; level++) reach(game.GameId + " " + std::to_string(level));
    }
    for (auto& piece : D::_LiveRoomEquipUserData->liveRoomEquipUserDatas) reach(piece.EquipID);
    for (auto& worker : D::_StudioUserData->StudioStaffUserDataArgs) reach(worker.StaffID);
    for (auto& platform : D::_LivePlatformUserData->AreadySignPlatforms) reach(platform.PlatformId);
    for (auto& fan : D::_FansUserData->_datas)
        if (fan.IsUnlock) reach(fan.ID);
    for (auto& one : D::_FriendUserData->_datas)
        if (one.State >= Game::FriendState::Chat) reach(one.ID);
}

void Diary::Print(int days) const {
    const Tables::Book book(std::string(SOURCES) + "/Assets/gamedatas");
    Economy::Career career(book, Economy::Casual);
    for (int day = 0; day < days; day++) career.PlayDay();
    std::vector<std::pair<std::string, Entry>> lines(entries.begin(), entries.end());
    std::ranges::stable_sort(lines, {}, [](auto& line) { return line.second.minutes; });
    auto print = [](const std::string& id, const std::string& played, const std::string& expected) {
        std::printf("%-34s %-20s %s\n", id.c_str(), played.c_str(), expected.c_str());
    };
    auto when = [](int day, double minutes) {
        return "day " + std::to_string(day) + ", " + std::to_string(int(minutes)) + " min";
    };
    print("reached", "played", "by the economy");
    for (auto& [id, entry] : lines) {
        auto* expected = career.GetDiary().Find(id);
        print(id, when(entry.day, entry.minutes), expected ? when(expected->day, expected->minutes) : "-");
    }
    for (auto& one : career.GetDiary().Milestones())
        if (one.kind != "mission" && one.kind != "achievement" && !entries.contains(one.id))
            print(one.id, "-", when(one.day, one.minutes));
}
