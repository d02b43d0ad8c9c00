/*
 * Presents someone who has just joined or been promoted, with openStatus choosing both the texts
 * and the clips. Open stores the arguments, starts the entrance clip and begins a two-second wait;
 * RefreshUI fills in the texts and pictures and makes the stars. From there the clips call back to
 * show the stars, light the earned ones and close the window. A tap therefore only starts the exit
 * clip.
 */
#include "Scripts/Studio/Staff/Pop_StaffShowcase.h"

#include <algorithm>

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"
#include "Scripts/UI/Cells/RowsOf.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_StaffShowcase)

using ExtendMethods::_ToLanguage;

namespace {

/// What they say when they come, and when they are promoted.
std::string DialogOf(const std::string& job, bool isPromoted) {
    // In each pair the first line is for joining and the second for a promotion. A job that is not
    // listed gets an empty text.
    static const std::map<std::string, std::pair<const char*, const char*>> lines{
        {"Broker", {"StaffShowcase_UI_1005", "StaffShowcase_UI_1006"}},
        {"RoomManager", {"StaffShowcase_UI_1003", "StaffShowcase_UI_1004"}},
        {"Business", {"StaffShowcase_UI_1009", "StaffShowcase_UI_1010"}},
        {"Publicity", {"StaffShowcase_UI_1007", "StaffShowcase_UI_1008"}}};
    auto found = lines.find(job);
    if (found == lines.end()) return "";
    return _ToLanguage(isPromoted ? found->second.second : found->second.first);
}

}  // namespace

void Pop_StaffShowcase::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_StaffShowcase::OnUIBtn_CloseClick});
}

void Pop_StaffShowcase::Open(const OpenData& data) {
    // Its own clips bring it in.
    if (auto* given = std::any_cast<Pop_StaffShowcaseOpenArgs>(&data)) args = *given;
    if (args.staffId.empty()) Log::e("当前界面打开参数中的员工配置id为空");
    // Lowered before the wait begins, so taps during the first two seconds do nothing.
    canClose = false;
    KKTxt_Exit->SetActive(false);
    anim->Play(ClipName("Start"), 0.f);
    MAudioMgr::Instance()->PlaySound("SoundEffect_Victory");
    StartRoutine(WaitToClose());
}

void Pop_StaffShowcase::RefreshUI(const OpenData&) {
    auto* staff = GameDataMgr::StudioStaffCfgs->GetDataById(args.staffId);
    if (!staff) return;
    auto& roles = *GameDataMgr::RoleCfgs;
    const bool isPromoted = args.openStatus == 1;
    KKTxt_Title->SetText(_ToLanguage(isPromoted ? "StaffShowcase_UI_1002" : "StaffShowcase_UI_1001"));
    KKTxt_Name->SetText(roles.GetName(staff->RoleID));
    KKTxt_Story->SetText(roles.GetDes(staff->RoleID));
    KKTxt_Ability->SetText(staff->ConvertJobDutyToString());
    KKTxt_Dialog->SetText(DialogOf(staff->JobType, isPromoted));
    auto painting = LoadAsset<Engine::Sprite>(ABNames::charactericon, roles.GetPainting(staff->RoleID));
    KKImg_Character->SetSprite(painting);
    KKImg_CharacterShadow->SetSprite(painting);
    // The row of stars is built once. A later refresh renews the texts and pictures but leaves the
    // stars as the clips have set them.
    if (!stars.empty()) return;
    auto& table = *GameDataMgr::StudioStaffCfgs;
    RowsOf<Engine::Animator> rows{Star_Templete, Tran_Stars};
    // One star for each stage up to the highest level: a count of 5 runs left from 5 down to 1 and
    // makes five.
    for (int left = table.GetTargetLevelNeedUpStageCount(staff->ID, table.GetStaffMaxLevel(staff->ID));
         left > 0; left--)
        stars.push_back(&rows.Add());
}

std::string Pop_StaffShowcase::ClipName(const char* end) const {
    // With openStatus 1 and "Exit" this gives StaffShowcase_Animation_LevelUpStaff_Exit. Any
    // status other than 1 takes the NewStaff clips.
    return Format("StaffShowcase_Animation_{0}_{1}", args.openStatus == 1 ? "LevelUpStaff" : "NewStaff", end);
}

Routine Pop_StaffShowcase::WaitToClose() {
    co_await Seconds(2);
    canClose = true;
    KKTxt_Exit->SetActive(true);
}

void Pop_StaffShowcase::OnUIBtn_CloseClick() {
    // Taking canClose back with the first tap keeps a second one from starting the exit clip over.
    if (std::exchange(canClose, false)) anim->Play(ClipName("Exit"));
}

// ---- the stars

void Pop_StaffShowcase::ShowNormalStart(int32_t isSync) {
    // Only 1 shows all the stars at once; other values bring them in 0.1 seconds apart.
    if (isSync != 1) {
        StartRoutine(ShowStarsInTurn());
        return;
    }
    for (auto& star : stars) star->Play("StaffShowcase_Star_False");
}

Routine Pop_StaffShowcase::ShowStarsInTurn() {
    for (size_t i = 0; i < stars.size(); i++) {
        stars[i]->Play("NormalStar");
        co_await Seconds(0.1f);
    }
}

// The last ones light up first: their row runs from right to left.
void Pop_StaffShowcase::SetStartShow() {
    const int32_t earned = GameDataMgr::StudioStaffCfgs->GetTargetLevelNeedUpStageCount(
        args.staffId, GameDataMgr::_StudioUserData->GetStaffLevel(args.staffId));
    // With five stars and two earned, index 4 lights up and then index 3. The smaller of the two
    // counts keeps the index inside the row when the level has earned more than there are stars.
    for (size_t i = 0; i < std::min(size_t(earned), stars.size()); i++)
        stars[stars.size() - 1 - i]->Play("StaffShowcase_Star_FalseToTrue");
}

}  // namespace Game
