#include "Tests/Play/Diary.h"

#include <cstdio>

#include "Scripts/Records/Bag.h"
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
    auto reach = [&](const std::string& id) { reached.Reach({"", id, "", day, minutes}); };
    for (auto& id : D::_SystemUnlockUserData->unlockSystemIds) reach(id);
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) {
        reach(game.GameId);
        for (int64_t level = 2; level <= game.Level; level++)
            reach(game.GameId + " " + std::to_string(level));
    }
    for (auto& piece : D::_LiveRoomEquipUserData->liveRoomEquipUserDatas) reach(piece.EquipID);
    for (auto& worker : D::_StudioUserData->StudioStaffUserDataArgs) reach(worker.StaffID);
    for (auto& platform : D::_LivePlatformUserData->AreadySignPlatforms) reach(platform.PlatformId);
    for (auto& fan : D::_FansUserData->_datas)
        if (fan.IsUnlock) reach(fan.ID);
    for (auto& one : D::_FriendUserData->_datas)
        if (one.State >= Game::FriendState::Chat) reach(one.ID);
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
    auto print = [](const std::string& id, const std::string& played, const std::string& calculated) {
        std::printf("%-34s %-20s %s\n", id.c_str(), played.c_str(), calculated.c_str());
    };
    print("reached", "played", "by the economy");
    for (auto& one : reached.Milestones()) print(one.id, when(&one), when(expected.Find(one.id)));
    for (auto& one : expected.Milestones())
        if (one.kind != "mission" && one.kind != "achievement" && !reached.Find(one.id))
            print(one.id, "-", when(&one));
}
