/*
 * Lets the player spend items from the bag on the proficiency of one game. The caller names the
 * game with SetGameID; Open lists the items and selects the first, and a touch in the table moves
 * the selection. Using an item changes bag and record at once, while the display follows when the
 * flying icon arrives. If the game can then rise a stage, this popup gives way to the one for
 * that.
 */
#include "Scripts/Live/Pop_ProficiencyPropAdd.h"

#include "Engine/Motion/Particles.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Live/Pop_ProficiencyUpStage.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/ProficiencyCfgs.h"
#include "Scripts/UI/MAudioMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Sol_ProficiencyPropAddProp)
FOUND_BY_NAME(Pop_ProficiencyPropAdd)

using Engine::Tween;
using ExtendMethods::_ToLanguage;

DESCRIBED(Pop_ProficiencyPropAdd, PopBase, UIBtn_Close, UIBtn_Use, UIBtn_AreadyMax, KKImg_GameIcon,
          KKImg_CurPropIcon, KKTxt_GameName, KKTxt_ProficiencyLevel, KKTxt_CurPropName, KKTxt_CurPropDes,
          KKTxt_CurPropAffect, KKTxt_CurPropGetType, Tran_UpLevelFX, TV_Prop)

Ref<Pop_ProficiencyPropAdd> Pop_ProficiencyPropAdd::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_ProficiencyPropAdd>();
}

// While the id is empty, RefreshGameUI leaves name, icon and buttons alone, and OnUIBtn_UseClick
// refuses to spend anything.
Ref<Pop_ProficiencyPropAdd> Pop_ProficiencyPropAdd::SetGameID(const std::string& id) {
    gameId = id;
    return this;
}

Ref<Pop_ProficiencyPropAdd> Pop_ProficiencyPropAdd::SetCloseCallBack(Delegate<> action) {
    onClose = std::move(action);
    return this;
}

void Pop_ProficiencyPropAdd::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_ProficiencyPropAdd::Close});
    ExtendMethods::SetOnClick(UIBtn_Use, {this, &Pop_ProficiencyPropAdd::OnUIBtn_UseClick});
    // The popup itself feeds the table through setCellData, so this must be set before RefreshUI
    // reloads it.
    TV_Prop->SetSource(this);
}

void Pop_ProficiencyPropAdd::Open(const OpenData& data) {
    PopBase::Open(data);
    // Read at each opening, so the selection starts at the first item again. Without items curItem
    // is null, which RefreshPropUI and OnUIBtn_UseClick check for.
    allItemL = GameDataMgr::InBagItemCfgs->GetDataByIDPreFix("gameprop_");
    curItem = allItemL.empty() ? nullptr : allItemL.front();
}

void Pop_ProficiencyPropAdd::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

// ---- what it shows

void Pop_ProficiencyPropAdd::RefreshUI(const OpenData&) {
    RefreshGameUI();
    RefreshPropUI();
    TV_Prop->Reload();
}

void Pop_ProficiencyPropAdd::RefreshGameUI() {
    auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(gameId);
    // A game without a record counts as 0 points.
    const int64_t points = record ? record->Proficiency : 0;
    KKTxt_ProficiencyLevel->SetText(Format(_ToLanguage("StoreGame_UI_1037"), points));
    if (gameId.empty()) return;
    if (auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(gameId)) {
        KKTxt_GameName->SetText(_ToLanguage(game->NameID));
        LoadAssetAsync<Engine::Sprite>(ABNames::livegameicon, game->ItemIcon, KKImg_GameIcon->AwaitSprite());
    }
    // Exactly one of the two buttons shows: the one to use an item, or the one that says the
    // maximum is reached.
    const bool isFull = points >= GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue();
    UIBtn_Use->GetNode().SetActive(!isFull);
    UIBtn_AreadyMax->SetActive(isFull);
}

void Pop_ProficiencyPropAdd::RefreshPropUI() {
    if (!curItem) return;
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, curItem->IconResName, KKImg_CurPropIcon->AwaitSprite());
    auto show = [](auto& label, const std::string& key) {
        if (!key.empty()) label->SetText(_ToLanguage(key));
    };
    show(KKTxt_CurPropName, curItem->NameID);
    show(KKTxt_CurPropDes, curItem->DescriptionID);
    show(KKTxt_CurPropAffect, curItem->AffectDescriptionID);
    show(KKTxt_CurPropGetType, curItem->AccessDescriptionID);
}

void Pop_ProficiencyPropAdd::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    auto* item = allItemL.at(size_t(cell.Index()));
    // Comparing pointers is enough, since curItem is taken from the same list, directly or through
    // a cell's cfg.
    dynamic_cast<Sol_ProficiencyPropAddProp&>(cell).InitData(item == curItem, *item);
}

void Pop_ProficiencyPropAdd::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    curItem = dynamic_cast<Sol_ProficiencyPropAddProp&>(cell).cfg;
    // Redraws the whole table and not just this cell, because the cell selected before has to lose
    // its mark.
    RefreshUI();
}

void Sol_ProficiencyPropAddProp::InitData(bool isSelect, const InBagItemCfgsItem& item) {
    // Kept for tableCellTouched, which reads the new selection from the cell.
    cfg = &item;
    ExtendMethods::SetOnClick(UIBtn_Prop, {this, &Sol_ProficiencyPropAddProp::Touch});
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, item.IconResName, KKImg_PropIcon->AwaitSprite());
    KKTxt_Amount->SetText(ToText(GameDataMgr::_InBagItemUserData->GetAmountById(item.ID)));
    // Both looks are set explicitly, because a cell that was marked may be filled again for an
    // item that is not.
    KKImg_PropBgHightLight->SetColor(isSelect ? select : disSelect);
    Tran_Arrow->SetActive(isSelect);
}

// ---- using one

void Pop_ProficiencyPropAdd::OnUIBtn_UseClick() {
    if (gameId.empty()) return Log::e("未设置游戏id");
    if (!curItem) return Log::e("当前无道具配置数据");
    auto& games = *GameDataMgr::_LiveGameUserData;
    auto& bag = *GameDataMgr::_InBagItemUserData;
    auto* record = games.GetGameDataById(gameId);
    // A record alone is not enough; the game must also be owned.
    if (!record || !record->IsHave()) return UIMgr::ShowMessageCenter("还未购买该游戏");
    if (record->Proficiency >= GameDataMgr::ProficiencyCfgs->GetMaxProficiencyValue())
        return UIMgr::ShowMessageCenter("熟练度已达到最高");
    // The last one is still on its way, and leads to a stage that has its price.
    if (games.CheckGameCanUpStage(gameId)) return;
    // The item is taken before points are added, and each failure returns at once, so points come
    // only for an item that has left the bag.
    if (!bag.CheckConsum(curItem->ID, 1)) return UIMgr::ShowMessageCenter("道具不足");
    if (!bag.ReleaseItem(curItem->ID, 1)) return UIMgr::ShowMessageCenter("道具扣除失败");
    // Added before the icon flies, so the points do not depend on the animation reaching its end.
    games.AddProficiency(gameId, EngineExtensions::ToLong(curItem->SingleValue));
    FlyProp();
    MEventCentre::Broadcast(MEventType::OnUseProficiencyProp_NoArgs);
}

void Pop_ProficiencyPropAdd::FlyProp() {
    // A copy flies, so the icon in the description stays where it is. The callback holds a
    // reference to the copy and destroys it on arrival.
    Ref<Node> flown = &KKImg_CurPropIcon->GetNode().Clone(GetNode());
    flown->SetWorldPosition(UIBtn_Use->GetNode().WorldPosition());
    Tween::Position(*flown, KKTxt_ProficiencyLevel->GetNode().WorldPosition(), 0.5f)
        .OnComplete({this, [this, flown] { OnPropArrived(flown); }});
}

void Pop_ProficiencyPropAdd::OnPropArrived(const Ref<Node>& flown) {
    flown->Destroy();
    Tran_UpLevelFX->Play();
    MAudioMgr::Instance()->PlaySound("SoundEffect_PerfectNote");
    // Only now do the new points and the smaller amount in the bag appear, together with the
    // effect and the sound.
    RefreshUI();
    // Checked after the points are in. If no stage can be reached yet, the popup stays open for
    // the next item.
    if (!GameDataMgr::_LiveGameUserData->CheckGameCanUpStage(gameId)) return;
    PopMgr::Instance()->Open<Pop_ProficiencyUpStage>(Pop_ProficiencyUpStageOpenArgs{gameId, onClose});
    Close();
}

}  // namespace Game
