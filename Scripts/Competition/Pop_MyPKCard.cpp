/*
 * Shows the whole card collection in one pop and a single card in the other. Both report their
 * closing through onClose. The detail pop takes a game's id when it opens and looks the game up
 * again on each refresh, so that the strength it shows is current.
 */
#include "Scripts/Competition/Pop_MyPKCard.h"

#include "Scripts/Competition/Battle/PKHelper.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_MyPKCard)
FOUND_BY_NAME(Pop_MyPKCardDetail)

Ref<Pop_MyPKCard> Pop_MyPKCard::Open() {
    return PopMgr::Instance()->Open<Pop_MyPKCard>();
}

void Pop_MyPKCard::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_MyPKCard::Close});
}

void Pop_MyPKCard::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

// ---- one card

Ref<Pop_MyPKCardDetail> Pop_MyPKCardDetail::Open(const Pop_MyPKCardDetailOpenArgs& args) {
    return PopMgr::Instance()->Open<Pop_MyPKCardDetail>(args);
}

void Pop_MyPKCardDetail::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_MyPKCardDetail::Close});
    // Each of these three ways to more strength also closes this pop.
    for (auto* afterJump :
         {&ceUpJumpGroup->onGoUpProficiency, &ceUpJumpGroup->onGoUpStaffLv, &ceUpJumpGroup->onGoBuyDress})
        *afterJump = {this, &Pop_MyPKCardDetail::Close};
}

void Pop_MyPKCardDetail::Open(const OpenData& data) {
    PopBase::Open(data);
    if (auto* args = std::any_cast<Pop_MyPKCardDetailOpenArgs>(&data)) id = args->id;
}

void Pop_MyPKCardDetail::SetCloseCallBack(Delegate<> action) {
    // Both delegates get the same action, so it may run twice and must bear that.
    onClose = ceUpJumpGroup->onJumpPopClose = std::move(action);
}

void Pop_MyPKCardDetail::RefreshUI(const OpenData&) {
    auto* game = GameDataMgr::_LiveGameUserData->GetGameDataById(id);
    // A game missing from the records has no card to show.
    if (!game) return Close();
    // No table is passed: this card is for show only.
    Sol_PKGameCardCell->InitData({PKHelper::GetNowGameCE(id), game}, nullptr);
    ceUpJumpGroup->Init(id);
}

void Pop_MyPKCardDetail::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

}  // namespace Game
