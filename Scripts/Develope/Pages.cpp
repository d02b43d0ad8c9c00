/*
 * Builds one object of each page class, keeps them in a single static vector and then calls Init
 * on each, which adds its buttons. The order of the template arguments is the order of creation
 * and of the Init calls, so a page takes part only if it is listed there, at the place its links
 * should have.
 */
#include "Scripts/Develope/Pages.h"

namespace Develope {
namespace {

// The fold over the comma runs from left to right, so the vector keeps the order of the arguments.
template <class... Page>
std::vector<std::unique_ptr<DevelopeButtonRegister>> Make() {
    std::vector<std::unique_ptr<DevelopeButtonRegister>> pages;
    (pages.push_back(std::make_unique<Page>()), ...);
    return pages;
}

}  // namespace

/// In the order of their links in the panel.
void InitPages() {
    // Their buttons write into them.
    static const auto pages =
        Make<DevelopeButtonRegister_AD, DevelopeButtonRegister_ADStatistic, DevelopeButtonRegister_Character,
             DevelopeButtonRegister_Cloud, DevelopeButtonRegister_CommonItem,
             DevelopeButtonRegister_CoinAndFans, DevelopeButtonRegister_ExtraTrophy,
             DevelopeButtonRegister_Potential, DevelopeButtonRegister_ExpBook, DevelopeButtonRegister_Daily,
             DevelopeButtonRegister_Dialog, DevelopeButtonRegister_FriendChat, DevelopeButtonRegister_GoOut,
             DevelopeButtonRegister_LiveEnergy, DevelopeButtonRegister_LiveRoom,
             DevelopeButtonRegister_LiveRoomQASmallGame,
             DevelopeButtonRegister_LiveRoomReportBarrageSmallGame, DevelopeButtonRegister_OpenSomeUI,
             DevelopeButtonRegister_PK, DevelopeButtonRegister_RandomEvent, DevelopeButtonRegister_Reporter,
             DevelopeButtonRegister_Solo, DevelopeButtonRegister_Studio, DevelopeButtonRegister_System,
             DevelopeButtonRegister_TutorialMission, DevelopeButtonRegister_Weather>();
    // The pages are made on the first call only; a second call would run Init again on the same
    // objects.
    for (auto& page : pages) page->Init();
}

}  // namespace Develope
