/*
 * Plays the opening comic page by page and leaves after the last page or on skip. index moves on
 * only when a page reports its end through OnPerAnimOver, so a tap finds either the page that
 * still moves or the next one due.
 */
#include "Scripts/Start/Window_Comics.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/TempUserData.h"
#include "Scripts/Services/Analytics/MStatistics.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(Window_Comics)

Ref<Window_Comics> Window_Comics::Open() {
    return WindowMgr::Instance()->Open<Window_Comics>(EWindowName::Window_Comics, {}, ABNames::lancher);
}

bool Window_Comics::WasSeen() {
    return GameDataMgr::_TempUserData->Get(saveKey, "False") != "False";
}

void Window_Comics::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Next, {this, &Window_Comics::OnNextClick});
    ExtendMethods::SetOnClick(UIBtn_Skip, {this, &Window_Comics::Leave});
}

void Window_Comics::Open(const OpenData&) {
    MStatistics::OnMission_Fresh_Start(MStatistics::EFresh::新手_漫画);
    index = 0;
    MAudioMgr::Instance()->PlayBGM("BGM_Comics");
    ShowPage();
}

void Window_Comics::ShowPage() {
    if (index < 0 || index >= PageCount) return Log::e(Format("开场漫画未处理的类型:{0}", index));
    std::string page = Format("Comics_Animation_P{0}Start", index + 1);
    // With index 2 the page is Comics_Animation_P3Start. If it still moves it is played from 1,
    // its end; otherwise it begins at 0.
    bool stillMoves = animator->IsIn(page) && animator->Progress() < 1;
    animator->Play(page, stillMoves ? 1.f : 0.f);
    Tran_Tips->SetActive(stillMoves);
}

void Window_Comics::OnPerAnimOver() {
    Tran_Tips->SetActive(true);
    index++;
}

void Window_Comics::OnNextClick() {
    index < PageCount ? ShowPage() : Leave();
}

void Window_Comics::OnClosed() {
    // Skipping ends here too, so a skipped comic also counts as seen.
    GameDataMgr::_TempUserData->Set(saveKey, "True");
    MStatistics::OnLevel(MStatistics::ELevel::看完漫画);
    MAudioMgr::Instance()->PlayBGM("BGM_InGame");
}

}  // namespace Game
