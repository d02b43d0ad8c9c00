/*
 * Asks the player whether to take up a rival's challenge, and charges stamina for it. Opening
 * picks the rival's words and works out the cost from the duel that SoloHelper holds; refreshing
 * puts both on screen. Agreeing charges that same stored cost, so the price shown is the price
 * taken, and then leads on to Pop_Solo.
 */
#include "Scripts/Competition/Duel/Pop_SoloMakeSure.h"

#include "Scripts/Competition/Duel/Pop_Solo.h"
#include "Scripts/Competition/Duel/SoloHelper.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/People/SoloTalkCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_SoloMakeSure)

using ExtendMethods::_ToLanguage;

Ref<Pop_SoloMakeSure> Pop_SoloMakeSure::Open() {
    return PopMgr::Instance()->Open<Pop_SoloMakeSure>();
}

void Pop_SoloMakeSure::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_SoloMakeSure::Close});
    ExtendMethods::SetOnClick(UIBtn_MakeSure, {this, &Pop_SoloMakeSure::OnMakeSureClick});
}

void Pop_SoloMakeSure::Open(const OpenData& data) {
    PopBase::Open(data);
    auto& duel = SoloHelper::Instance();
    talkId = GameDataMgr::SoloTalkCfgs->RandomGetATargetTypeTalk(ESoloTalkType::Start);
    // Nothing is charged while the player is being guided or when no rival row is set. The label
    // and the click both read 0 as free.
    cost = duel.soloOtherCfg && !Neighbours::IsGuiding() ? duel.soloOtherCfg->SoloConsumePower : 0;
    characterSkinCtr->Equip(duel.soloOtherCharacterCostumes);
}

void Pop_SoloMakeSure::RefreshUI(const OpenData&) {
    auto& duel = SoloHelper::Instance();
    KKTxt_Name->SetText(Format(_ToLanguage("Solo_UI_1011"), duel.otherCharacterName));
    KKTxt_Des->SetText(duel.GetTalk(talkId));
    _CustomText->SetText(cost < 1
                             ? _ToLanguage("Common_Button_1014")
                             : Format(_ToLanguage("Common_Resource_1001"),
                                      GameDataMgr::InBagItemCfgs->GetItemIconRes(GoodsID::ID_Power), cost));
}

// Without enough stamina some is offered, and the rival waits.
void Pop_SoloMakeSure::OnMakeSureClick() {
    // A free duel skips ReleasePower altogether. The pop closes whether or not the stamina could
    // be taken, but the duel opens only if it was taken or none was due.
    const bool isPaid = cost < 1 || GameObserverMgr::Instance().livePower->ReleasePower(cost);
    Close();
    if (isPaid) Pop_Solo::Open();
}

}  // namespace Game
