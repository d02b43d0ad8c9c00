/*
 * Lets the player pay goods to carry a game over a proficiency stage, which is worth one point.
 * Open takes the game and the callback, and SetData works out the price into consums. RefreshUI
 * draws that list and the click handler checks and spends the same one, so SetData has to run
 * before both. After a payment the pop either stays for another stage or closes, handing over to
 * Pop_ProficiencyPropAdd if points can still be gained.
 */
#include "Scripts/Live/Pop_ProficiencyUpStage.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_ProficiencyUpStage)

using ExtendMethods::_ToLanguage;

namespace {

// Null when the game has no record, which each caller here tests for.
LiveGameUserDataArgs* RecordOf(const std::string& gameId) {
    return GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
}

}  // namespace

Ref<Pop_ProficiencyUpStage> Pop_ProficiencyUpStage::Open() {
    return PopMgr::Instance()->Open<Pop_ProficiencyUpStage>();
}

void Pop_ProficiencyUpStage::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_ProficiencyUpStage::Close});
    ExtendMethods::SetOnClick(UIBtn_UpStage, {this, &Pop_ProficiencyUpStage::OnUIBtn_UpStageClick});
}

void Pop_ProficiencyUpStage::Open(const OpenData& args) {
    PopBase::Open(args);
    // Opened without these arguments, the pop keeps the game and callback it already has.
    if (auto* given = std::any_cast<Pop_ProficiencyUpStageOpenArgs>(&args)) {
        gameId = given->gameId;
        onClose = given->onClose;
    }
    SetData();
}

void Pop_ProficiencyUpStage::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

// The level that the points stand at the end of names the price.
void Pop_ProficiencyUpStage::SetData() {
    consums.clear();
    auto* record = RecordOf(gameId);
    const auto& levels = *GameDataMgr::ProficiencyCfgs;
    // A game without a record is priced as if it had 0 points.
    auto* stage = levels.GetDataByLevel(levels.GetLevel(record ? record->Proficiency : 0));
    if (!stage) return;
    // Each entry is split at its first colon: "wood:20" would become the goods "wood" and the
    // amount "20". An entry without a colon is left out.
    for (auto& price : stage->ConsumeInfo)
        if (size_t colon = price.find(':'); colon != price.npos)
            consums.emplace_back(price.substr(0, colon), price.substr(colon + 1));
}

void Pop_ProficiencyUpStage::RefreshUI(const OpenData&) {
    auto* record = RecordOf(gameId);
    const int64_t points = record ? record->Proficiency : 0;
    // Shows the single point that the click handler will add: at 40 points it reads 40 and 41.
    ChangeInfo_Templete->InitData({_ToLanguage("熟练度:") + ToText(points), ToText(points + 1)});
    Goods_Templete->GetNode().SetActive(false);
    // Cells of the last refresh go first, or a second call, as after a payment, would pile new
    // ones on top of them.
    for (auto& shown : goods) shown->GetNode().Destroy();
    goods.clear();
    for (auto& price : consums) {
        Node& copy = Goods_Templete->GetNode().Clone(*Tran_ConsumeContent);
        // The copy comes from a hidden template, so it has to be switched on itself.
        copy.SetActive(true);
        goods.push_back(copy.Get<GoodsTemplete>());
        goods.back()->InitData(price, false);
    }
}

void Pop_ProficiencyUpStage::OnUIBtn_UpStageClick() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    auto& bag = *GameDataMgr::_InBagItemUserData;
    const int64_t most = GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue();
    auto* record = RecordOf(gameId);
    if (!record || !record->IsHave()) return UIMgr::ShowMessageCenter("还未购买该游戏");
    if (record->Proficiency >= most) return UIMgr::ShowMessageCenter("熟练度已达到最高");
    if (!bag.CheckConsum(consums)) return UIMgr::ShowMessageCenter("道具不足");
    // Goods leave the bag only after every refusal above was passed, and the point is added only
    // if taking them worked.
    if (!bag.ReleaseItem(consums)) return UIMgr::ShowMessageCenter("道具扣除失败");
    games.AddProficiency(gameId, 1);
    MAudioMgr::Instance()->PlaySound("SoundEffect_SoloAwaken");
    if (games.CheckGameCanUpStage(gameId)) {
        // The new stage has its own price, and RefreshUI only draws what consums holds.
        SetData();
        return RefreshUI({});
    }
    // At the maximum no goods can help any more, so the pop then closes without a successor.
    if (record->Proficiency < most)
        Pop_ProficiencyPropAdd::Open()->SetGameID(gameId)->SetCloseCallBack(onClose)->RefreshUI();
    Close();
}

}  // namespace Game
