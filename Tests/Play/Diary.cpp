/*
 * Notes when the player reached what, and compares it with what the economy simulation expects.
 * Write reads the game's records and adds milestones to reached, which Save and Load carry from
 * one run to another. Progress and Sum boil the same records down to one number and one printed
 * line. Print plays several simulated careers and sets their times beside the player's, kind by
 * kind.
 */
#include "Tests/Play/Diary.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <map>
#include <set>

#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/GuideUserData.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Rules/Vehicle.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Tools/Economy/Career.h"

using D = Game::GameDataMgr;

bool Diary::Write(int day, double minutes) {
    // Everything the records hold is reported again on each call, so only a longer list of
    // milestones tells that something new was reached.
    const size_t known = reached.Milestones().size();
    // The economy counts the comic and the new streamer's looks, too.
    constexpr double Prelude = 3;
    auto reach = [&](const char* kind, const std::string& id) {
        reached.Reach({kind, id, "", day, Prelude + minutes});
    };
    auto climb = [&](const char* kind, const std::string& what, int64_t first, int64_t last) {
        // Reports each level on the way, as several may have passed since the last call: from 2 to
        // 4 gives "2", "3" and "4". A last below first gives nothing.
        for (int64_t level = first; level <= last; level++) reach(kind, what + " " + std::to_string(level));
    };
    // Few of their levels are a goal of their own.
    auto grow = [&](const char* kind, const std::string& who, int64_t last) {
        for (int level = 2; level <= last; level++)
            if (Economy::IsStep(level)) reach(kind, who + " " + std::to_string(level));
    };
    for (auto& id : D::_SystemUnlockUserData->unlockSystemIds) reach("feature", id);
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) {
        reach("game", game.GameId);
        // Starts at level 2, since having the game at all is a milestone of its own.
        climb("game level", game.GameId, 2, game.Level);
        climb("trophy", game.GameId + " trophy", 1, D::_LiveGameUserData->GetGameTrophyCount(game.GameId));
    }
    // What everybody owns from the start is no achievement and is left out, as with the costumes
    // below.
    for (auto& piece : D::_LiveRoomEquipUserData->liveRoomEquipUserDatas)
        if (auto* row = D::LiveRoomEquipCfgs->GetConfig(piece.EquipID); row && !row->IsDefault)
            reach("furniture", piece.EquipID);
    for (auto& id : D::_CharacterDressUserData->UserDresses)
        if (auto* row = D::CostumeCfgs->GetDataById(id); row && row->IsShowStore && !row->IsDefault)
            reach("costume", id);
    for (auto& member : Engine::EnumMembers<Game::ECharacterProperty>())
        grow("skill", std::string(member.name),
             D::_CharacterUserData->GetTargetPropertyLv(Game::ECharacterProperty(member.value)));
    climb("vehicle", "Vehicle", 2, Game::VehicleLevel());
    for (auto& worker : D::_StudioUserData->StudioStaffUserDataArgs) {
        reach("staff", worker.StaffID);
        grow("staff", worker.StaffID, worker.Level);
    }
    for (auto& platform : D::_LivePlatformUserData->AreadySignPlatforms)
        reach("platform", platform.PlatformId);
    for (auto& fan : D::_FansUserData->_datas)
        if (fan.IsUnlock) reach("fan", fan.ID);
    // Relies on the order of the states: Chat and all those after it count as having made the
    // friend.
    for (auto& one : D::_FriendUserData->_datas)
        if (one.State >= Game::FriendState::Chat) {
            reach("friend", one.ID);
            climb("chat", one.ID, 1, one.NowChatIndex);
        }
    // Last, so that what a guide has left stands before it.
    for (auto& guide : D::_GuideUserData->_GuideCompleteDatas)
        if (guide.IsComplete) reach("guide", guide.GuideType);
    return reached.Milestones().size() > known;
}

// A number to compare with an earlier one, of no meaning by itself: 3 pieces of furniture, 2
// dresses and one game at level 4 with 10 lives give 19. The records must be loaded.
int64_t Diary::Progress() {
    int64_t progress = int64_t(D::_LiveRoomEquipUserData->liveRoomEquipUserDatas.size() +
                               D::_CharacterDressUserData->UserDresses.size());
    for (auto& game : D::_LiveGameUserData->liveGameUserDatas) progress += game.Level + game.LiveCount;
    return progress;
}

void Diary::Sum(const std::string& moment) {
    // Before the records are loaded there is nothing to sum up, and nothing is printed.
    if (!D::_LiveGameUserData) return;
    auto& games = D::_LiveGameUserData->liveGameUserDatas;
    int64_t lives = 0, trophies = 0, practice = 0, skills = 0, staff = 0;
    for (auto& game : games) {
        lives += game.LiveCount;
        trophies += D::_LiveGameUserData->GetGameTrophyCount(game.GameId);
        // The best game's proficiency, while the other figures in this loop are totals.
        practice = std::max(practice, game.Proficiency);
    }
    for (auto& member : Engine::EnumMembers<Game::ECharacterProperty>())
        skills += D::_CharacterUserData->GetTargetPropertyLv(Game::ECharacterProperty(member.value));
    for (auto& worker : D::_StudioUserData->StudioStaffUserDataArgs) staff += worker.Level;
    auto has = [](const char* goods) { return (long long)D::_InBagItemUserData->GetAmountById(goods); };
    std::printf(
        "%s: %lld lives, %lld coins, %lld fans, %zu games, %lld trophies, %zu things, skills %lld, staff "
        "%lld, "
        "vehicle %lld, proficiency %lld, potential %lld, books %lld, tea %lld",
        moment.c_str(), (long long)lives, has("goods_coin"), has("goods_fans"), games.size(),
        (long long)trophies, D::_LiveRoomEquipUserData->liveRoomEquipUserDatas.size(), (long long)skills,
        (long long)staff, (long long)Game::VehicleLevel(), (long long)practice, has("goods_Potential"),
        has("goods_ExpBook"), has("goods_power"));
    for (auto& platform : D::_LivePlatformUserData->AreadySignPlatforms)
        std::printf(" #%lld", (long long)platform.PlatformRank);
    std::printf("\n");
}

namespace {

/// When somebody had the first, the second ... of each kind. Which of them it was is a matter of taste and
/// luck; each feature stands for itself.
std::map<std::string, double> Count(const Economy::Diary& diary) {
    std::map<std::string, double> minutes;
    std::map<std::string, int> count;
    // These the player's records do not tell apart from others, or not when they came.
    static const std::set<std::string> untold = {"mission", "achievement", "outing", "rank"};
    // Numbers each kind in the order of the milestones: two games reached after 12 and 30 minutes
    // become "game 1" at 12 and "game 2" at 30, whichever games they were.
    for (auto& one : diary.Milestones())
        if (!untold.contains(one.kind))
            minutes[one.kind + " " + (one.kind == "feature" ? one.id : std::to_string(++count[one.kind]))] =
                one.minutes;
    return minutes;
}

}  // namespace

void Diary::Print(int days) const {
    // An odd number, so that the sorted times have a true middle: index 4 of 9.
    constexpr unsigned Careers = 9;
    const Tables::Book book(std::string(SOURCES) + "/Assets/gamedatas");
    std::map<std::string, std::vector<double>> careers;
    std::map<std::string, std::string> names;
    double end = 0;
    for (unsigned seed = 1; seed <= Careers; seed++) {
        // The seeds are fixed at 1 to 9, so the same tables and days give the same expectation
        // each time.
        Economy::Career career(book, Economy::Casual, seed);
        for (int day = 0; day < days; day++) career.PlayDay();
        for (auto& [what, minutes] : Count(career.GetDiary())) careers[what].push_back(minutes);
        for (auto& one : career.GetDiary().Milestones())
            if (one.kind == "feature") names[one.kind + " " + one.id] = one.kind + " " + one.name;
        end = career.MinutesPlayed();
    }
    struct Line {
        std::string what;
        double played;
        /// In the luckiest, the middle and the unluckiest of the careers.
        double first, expected, last;
    };
    std::vector<Line> lines;
    const auto played = Count(reached);
    // Goes through what the careers reached; something that only the player has gets no line.
    for (auto& [what, minutes] : careers) {
        // Who has not got it yet counts as if it came at the end.
        minutes.resize(Careers, end);
        std::ranges::sort(minutes);
        const auto found = played.find(what);
        // The player is treated like the careers: what is still missing counts as reached at the
        // end.
        lines.push_back({what, found == played.end() ? end : found->second, minutes.front(),
                         minutes[Careers / 2], minutes.back()});
    }
    std::ranges::sort(lines, {}, &Line::expected);
    std::printf(
        "\nWhen the player had how many of what, in minutes of play, beside when build/play_economy expects "
        "it.\n"
        "Lines that differ by more than a tenth end in ?, and in ! when no luck explains it: they lie more "
        "than\na tenth outside of what %u careers span.\n\n%-32s%8s%10s%12s\n",
        Careers, "", "played", "expected", "difference");
    int shown = 0, off = 0, unexplained = 0;
    for (auto& [what, minutes, first, expected, last] : lines) {
        // Missing for the player and for at least half of the careers, so there is nothing to
        // compare.
        if (minutes == end && expected == end) continue;
        // 72 minutes where 60 were expected give 0.2, printed as 20%. Negative means that the
        // player was faster.
        const double difference = minutes / expected - 1;
        const bool isOff = std::abs(difference) > 0.1;
        // If the careers span 50 to 70 minutes, this is below 45 or above 77. As the expected time
        // lies within the span, such a line is also off by more than a tenth, and ! takes the
        // place of ?.
        const bool isUnexplained = minutes < first * 0.9 || minutes > last * 1.1;
        shown++;
        off += isOff;
        unexplained += isUnexplained;
        // Features are keyed by id; their readable name is printed where a career supplied one.
        std::printf("%-32s%8.0f%10.0f%11.0f%%%s\n", (names.contains(what) ? names[what] : what).c_str(),
                    minutes, expected, difference * 100,
                    isUnexplained ? " !"
                    : isOff       ? " ?"
                                  : "");
    }
    std::printf("\n%d of %d lines differ by more than a tenth, %d of them more than luck explains.\n", off,
                shown, unexplained);
}

void Diary::Save(const std::filesystem::path& file) const {
    // Opening the file empties it, so it holds the whole diary afterwards and not just what is
    // new.
    std::ofstream out(file);
    reached.Write(out);
}

void Diary::Load(const std::filesystem::path& file) {
    std::ifstream in(file);
    reached.Read(in);
}
