/*
 * Shows the fans of the config table in a scrolling table with up to three to a row, and opens the
 * details of the one that is tapped. The window cuts the list into rows when it opens and serves
 * as the table view's source, so the view asks it for one row at a time. Each item reads from the
 * shared fan records whether its fan is unlocked.
 */
#include "Scripts/Friends/Pop_Fans.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Lists.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Friends/Pop_FansInfo.h"
#include "Scripts/GameView/MainWindow/Window_Main.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/RoleCfgs.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Fans_CollectionItem)
FOUND_BY_NAME(Fans_CollectionCell)
FOUND_BY_NAME(Pop_Fans)
FOUND_BY_NAME(FBtn_FansCollection)

DESCRIBED(Fans_CollectionItem, Component, KKImg_Icon, KKTxt_Name, Dot)

Ref<Pop_Fans> Pop_Fans::Open() {
    if (auto window = Window_Main::Get(); window && window->Group_Setting->isShow)
        window->Group_Setting->Hide();
    return PopMgr::Instance()->Open<Pop_Fans>();
}

void Pop_Fans::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Fans::Close});
}

void Pop_Fans::Open(const OpenData& data) {
    PopBase::Open(data);
    GameDataMgr::_FansUserData->Check(false);
    // The rows must be ready before SetSource, as the number of cells is the size of splitDatas.
    splitDatas = ExtendMethods::_CastSplit(GameDataMgr::FansCfgs->GetListCopy(), 3);
    TV_Fans->SetSource(this);
}

void Pop_Fans::RefreshUI(const OpenData&) {
    KKTxt_Count->SetText(Format(ExtendMethods::_ToLanguage("已解锁:"),
                                GameDataMgr::_FansUserData->UnlockCount(),
                                GameDataMgr::FansCfgs->GetListCopy().size()));
    TV_Fans->Reload();
}

void Pop_Fans::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Fans_CollectionCell&>(cell).SetData(splitDatas.at(size_t(cell.Index())));
}

void Fans_CollectionCell::SetData(const std::vector<const FansCfgsItem*>& fans) {
    for (size_t i = 0; i < Items.size(); i++) {
        // A short row hides what it doesn't fill: with two fans and three items, items 0 and 1
        // show and item 2 is hidden. Switching on as well as off lets the same cell serve a full
        // row later.
        Items[i]->GetNode().SetActive(i < fans.size());
        if (i < fans.size()) Items[i]->SetData(*fans[i]);
    }
}

// ---- one fan

void Fans_CollectionItem::SetData(const FansCfgsItem& fan) {
    // Only a pointer into the config table is kept, for Refresh and OnClick to read later, so the
    // entry has to outlive this item.
    cfg = &fan;
    ExtendMethods::SetOnClick(Ref(Get<UIButton>()), {this, &Fans_CollectionItem::OnClick});
    Dot->Tag(fan.ID);
    Refresh();
}

void Fans_CollectionItem::Refresh() {
    const bool isHere = GameDataMgr::_FansUserData->IsUnlock(cfg->ID);
    auto& roles = *GameDataMgr::RoleCfgs;
    KKTxt_Name->SetText(isHere ? roles.GetName(cfg->RoleID) : "? ? ?");
    KKImg_Icon->SetGrey(!isHere);
    LoadAssetAsync<Engine::Sprite>(ABNames::charactericon, roles.GetIcon(cfg->RoleID),
                                   KKImg_Icon->AwaitSprite());
}

void Fans_CollectionItem::OnClick() {
    auto& fans = *GameDataMgr::_FansUserData;
    auto* record = fans.Find(cfg->ID);
    // Only a fan who is unlocked and still marked as new changes the record, so later taps don't
    // save again.
    if (record && record->IsUnlock == 1 && record->NewTag == 1) {
        record->NewTag = 0;
        fans.SaveData();
        Refresh();
    }
    if (auto info = Pop_FansInfo::Open()) info->SetData(*cfg, false);
}

}  // namespace Game
