/*
 * Checks the guides that a player has met against a table of lessons. Wasted names guides that are
 * complete but left the player without what they lead to, and Missed names those that should have
 * come by now. Both search the milestones in the diary by pattern, while the checks on what the
 * player has read the game's current records, which must be loaded.
 */
#include "Tests/Play/Lessons.h"

#include <algorithm>
#include <cmath>
#include <regex>

#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Rules/Neighbours.h"

using D = Game::GameDataMgr;

namespace Lessons {
namespace {

struct Lesson {
    /// Any of these: some features are shown from two sides.
    const char* guides;
    /// What the player has by then; empty for what belongs to the first evening.
    const char* occasion;
    /// Whether he has what it leads to.
    bool (*hasHelped)() = [] { return true; };
    // Such a lesson isn't counted as missed for a player who leaves in the middle.
    bool isAskedForOnce = false;
};

bool HasCamera() {
    return D::_LiveRoomEquipUserData->CheckHaveEquip("LiveRoom_Camera_01");
}
bool HasFriend() {
    return std::ranges::any_of(D::_FriendUserData->_datas,
                               [](auto& one) { return one.State >= Game::FriendState::Chat; });
}
bool HasSkill() {
    // One property above level 1 is enough.
    return std::ranges::any_of(Engine::EnumMembers<Game::ECharacterProperty>(), [](auto& skill) {
        return D::_CharacterUserData->GetTargetPropertyLv(Game::ECharacterProperty(skill.value)) > 1;
    });
}
bool HasSkilledModerator() {
    return D::_StudioUserData->GetStaffLevel("Staff_RoomManager") > 1;
}
bool HasContract() {
    return !D::_LivePlatformUserData->AreadySignPlatforms.empty();
}

// Lessons without a check of their own keep the default one, which returns true, so Wasted never
// reports them.
const Lesson lessons[] = {
    {"FirstGuide", ""},
    {"SecondGuide", "", HasCamera},
    {"ThirdGuide", ""},
    {"FourthGuide", "ButtonCondition_1009"},
    {.guides = "FifthGuide", .occasion = "LiveRoom_PhoneCabinet_01", .isAskedForOnce = true},
    // Friends and the studio cost coins, and wait until the player has them.
    {"SixthGuide", "Friend_.*", HasFriend},
    {"SeventhGuide", "ButtonCondition_1003"},
    {"EighthGuide", "ButtonCondition_1002", HasSkill},
    {"NinthGuide", "Staff_RoomManager", HasSkilledModerator},
    {"TenthGuide|FifteenthGuide", "Staff_Broker"},
    {"TwelfthGuide", "Mobile_Game_1001"},
    {"ThirteenthGuide", "LiveRoom_.*_0[2-4]"},
    {"FourteenthGuide", "ButtonCondition_1006", HasContract},
};

using Milestones = std::vector<Economy::Milestone>;

// The whole id must match: "LiveRoom_.*_0[2-4]" takes "LiveRoom_Camera_02" but not
// "LiveRoom_Camera_01". Gives the first match in the diary's order, or end when there is none.
Milestones::const_iterator Find(const Milestones& milestones, const char* pattern) {
    const std::regex expression(pattern);
    return std::ranges::find_if(milestones, [&](auto& one) { return std::regex_match(one.id, expression); });
}

}  // namespace

// Gives a line such as "FirstGuide 3, SecondGuide 12", with minutes rounded to whole ones.
std::string Met(const Economy::Diary& reached) {
    std::string text;
    for (auto& one : reached.Milestones())
        if (one.kind == "guide")
            text += (text.empty() ? "" : ", ") + one.id + " " + std::to_string(std::lround(one.minutes));
    return text.empty() ? "none" : text;
}

std::vector<std::string> Wasted(const Economy::Diary& reached) {
    std::vector<std::string> wasted;
    const auto& milestones = reached.Milestones();
    for (auto& lesson : lessons) {
        // A guide in the diary isn't enough: the game must also hold it for complete now, or its
        // result can't be expected yet.
        const auto guide = Find(milestones, lesson.guides);
        // Whoever is killed may have to go through it once more.
        if (guide != milestones.end() && Game::Neighbours::IsGuideComplete(guide->id) && !lesson.hasHelped())
            wasted.push_back(guide->id + " is over, but has left nothing");
    }
    return wasted;
}

std::vector<std::string> Missed(const Economy::Diary& reached, double minutes, bool leavesInTheMiddle) {
    /// Some wait for the next live, or until the player has nothing else to do.
    constexpr double Patience = 30;
    std::vector<std::string> missed;
    const auto& milestones = reached.Milestones();
    for (auto& lesson : lessons) {
        const bool isForAll = !*lesson.occasion;
        const auto occasion = Find(milestones, lesson.occasion);
        // First-evening lessons are due at once. Others need their occasion: one reached at minute
        // 100 makes its guide due only after minute 130. This also keeps the message below from
        // reading an occasion that wasn't found.
        const bool isDue =
            isForAll || (occasion != milestones.end() && occasion->minutes + Patience < minutes);
        if (isDue && Find(milestones, lesson.guides) == milestones.end() &&
            !(lesson.isAskedForOnce && leavesInTheMiddle))
            missed.push_back(std::string(lesson.guides) + " never came" +
                             (isForAll ? "" : ", though the player has " + occasion->id));
    }
    return missed;
}

}  // namespace Lessons
