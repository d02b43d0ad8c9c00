/*
 * Lists what is still on its way, parcels or downloads, and lets an ad end the wait for one entry.
 * Open picks the page, Reload copies that page's ids from the observers, and the table then asks
 * for a cell per id. A cell looks up its own name, icon and total time, and runs a clock that
 * compares the stored end time with server time. Change events and the end of an ad lead back to
 * Reload, which starts the cells afresh.
 */
#include "Scripts/Missions/Pop_Deliver.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/Observers/DeliverObServers.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Services/Ads/AdsPlayMgr.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_Deliver)
FOUND_BY_NAME(Sol_DeliverCellInfo)

using ExtendMethods::_ToLanguage;

void Pop_Deliver::Open() {
    PopMgr::Instance()->Open<Pop_Deliver>();
}

void Pop_Deliver::Init(const OpenData&) {
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_Deliver::Close});
    for (auto& tab : {Tog_1st, Tog_2nd}) ExtendMethods::SetOnValueChanged(tab, {this, &Pop_Deliver::OnTab});
    TV_CellContent->SetSource(this);
    // Both events lead to Reload whichever page is showing. The listeners stay until OnRecycled
    // removes them.
    MEventCentre::AddListener(this, MEventType::OnGameInDownLoadStatusChanged_NoArgs, &Pop_Deliver::Reload);
    MEventCentre::AddListener(this, MEventType::OnEquipDeliverStatusChangedArgs,
                              &Pop_Deliver::OnParcelsChanged);
}

void Pop_Deliver::OnRecycled() {
    PopBase::OnRecycled();
    MEventCentre::RemoveListener(this);
}

void Pop_Deliver::Open(const OpenData& data) {
    PopBase::Open(data);
    // The cast gives null when the data holds no Common_StringArgs, as when the pop is opened
    // without a page, and the parcels show. A message of "1" selects Downloads.
    auto* page = std::any_cast<Common_StringArgs>(&data);
    showTag = page ? ExtendMethods::_ToInt(page->msg) : Parcels;
}

void Pop_Deliver::RefreshUI(const OpenData&) {
    (showTag == Downloads ? Tog_2nd : Tog_1st)->SetOn(true);
    // Reload is called outright because OnTab does nothing when the tab agrees with showTag, as it
    // does here.
    Reload();
}

void Pop_Deliver::OnTab() {
    int wanted = Tog_2nd->IsOn() ? Downloads : Parcels;
    // A switch can notify both tabs, the one going off and the one coming on. The exchange stores
    // the new page and reports the old one, so the second call finds no difference and does not
    // reload again.
    if (std::exchange(showTag, wanted) != wanted) Reload();
}

void Pop_Deliver::Reload() {
    auto& observers = GameObserverMgr::Instance();
    // This is a copy, so the cell count and the indexes used in setCellData stay in step even if
    // the observer's list changes before the next Reload. It must be replaced before the table
    // reloads.
    ids = showTag == Downloads ? observers.liveGame->gameIDL : observers.liveEquip->equipIDL;
    Nothing->SetActive(ids.empty());
    TV_CellContent->Reload();
}

void Pop_Deliver::setCellData(Engine::TableView&, Engine::TableViewCell& cell) {
    dynamic_cast<Sol_DeliverCellInfo&>(cell).InitData(ids.at(size_t(cell.Index())), showTag == Downloads);
}

// By the time the ad pays, the cell may show something else.
void Pop_Deliver::tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) {
    auto& delivery = dynamic_cast<Sol_DeliverCellInfo&>(cell);
    // An entry whose time is up can stay in the list for a moment, and an ad would gain nothing
    // for it.
    if (delivery.RemainTime() <= 0) return;
    // This refers to the cell's own field, but the lambdas below capture the string by value, so
    // they keep the id that was touched.
    auto& id = delivery.id;
    if (showTag == Downloads)
        AdsPlayMgr::Reward().Play([id] { GameDataMgr::_LiveGameUserData->SetGameEndTimeStampsAsNow(id); },
                                  "立即下载", "", {this, &Pop_Deliver::Reload});
    else
        AdsPlayMgr::Reward().Play(
            [id] { GameDataMgr::_LiveRoomEquipUserData->SetEquipEndTimeStampsAsNow(id); }, "立即到货", "",
            {this, &Pop_Deliver::Reload});
}

// ---- one of them

void Sol_DeliverCellInfo::InitData(const std::string& deliveryId, bool isDownload) {
    // The id and the kind come first, because ShowIcon, ShowClock and RemainTime all read them.
    id = deliveryId;
    isGame = isDownload;
    ExtendMethods::SetOnClick(UIBtn_AD, {this, &Sol_DeliverCellInfo::Touch});
    UIBtn_AD->SetMeaning(id);
    KKTxt_AdBtn->SetText(_ToLanguage(isGame ? "Express_Button_1004" : "Express_Button_1003"));
    KKImg_SldIcon->SetSprite(
        LoadAsset<Engine::Sprite>(ABNames::ui, isGame ? "Download_icon" : "Delivery_icon"));
    // The van drives to the right.
    KKImg_SldIcon->GetNode().SetLocalScale({isGame ? 1.f : -1.f, 1});
    // Cells are reused, so the last entry's total must not linger. If no row or record is found it
    // stays 0, and Share then shows a full bar.
    totalTime = 0;
    std::string name, icon;
    if (isGame) {
        auto* game = GameDataMgr::LiveGameCfgs->GetDataByID(id);
        auto* record = GameDataMgr::_LiveGameUserData->GetGameDataById(id);
        if (game) name = game->NameID, icon = game->ItemIcon;
        // A download's length depends on the level in the player's record, while a parcel's comes
        // straight from its table row.
        if (record) totalTime = GameDataMgr::_LiveGameUserData->GetGameDownLoadTime(id, record->Level);
    } else if (auto* piece = GameDataMgr::LiveRoomEquipCfgs->GetDataById(id)) {
        name = piece->NameID, icon = piece->ItemIcon, totalTime = piece->DeliverSecond;
    }
    // An entry without a table row shows its raw id instead of a name.
    KKTxt_Name->SetText(name.empty() ? id : _ToLanguage(name));
    ShowIcon(isGame ? ABNames::livegameicon : ABNames::roomequipicon, icon);
    ShowClock();
}

// The icon stays hidden until its sprite arrives, so a reused cell does not show the previous
// picture. The callback remembers the id it was asked for and drops a sprite that comes after the
// cell has moved on to another entry.
void Sol_DeliverCellInfo::ShowIcon(const ABName& bundle, const std::string& icon) {
    KKImg_Icon->SetEnabled(false);
    auto show = [this, shown = id](const AssetRef<Engine::Sprite>& sprite) {
        if (id != shown) return;
        KKImg_Icon->SetSprite(sprite);
        KKImg_Icon->SetEnabled(true);
    };
    LoadAssetAsync<Engine::Sprite>(bundle, icon, {this, show});
}

// Seconds until the entry arrives, never below 0. With an end of 1000 and a server time of 940 it
// gives 60. A missing record counts as an end of 0 and so as arrived.
int64_t Sol_DeliverCellInfo::RemainTime() const {
    auto* game = isGame ? GameDataMgr::_LiveGameUserData->GetGameDataById(id) : nullptr;
    auto* piece = isGame ? nullptr : GameDataMgr::_LiveRoomEquipUserData->GetEquipDataById(id);
    int64_t end = game ? game->EndTimeStamp : piece ? piece->EndTimeStamp : 0;
    return std::max<int64_t>(0, end - TimeHelper::GetServerTime());
}

// With a total of 200 and 50 seconds left the bar stands at 0.75. The test for a total of 0 avoids
// a division by zero and gives 1.
float Sol_DeliverCellInfo::Share(int64_t remain) const {
    return totalTime > 0 ? 1 - float(remain) / float(totalTime) : 1;
}

void Sol_DeliverCellInfo::ShowClock() {
    constexpr const char* Clock = "StartCD";
    // A reused cell may still run the clock and the slide of its last entry, and two of them would
    // fight over the same bar. Both end before the bar jumps to its new place and a fresh clock
    // starts.
    StopRoutine(Clock);
    move.Kill();
    Sld_Progress->SetValue(Share(RemainTime()));
    StartRoutine(StartCD(), Clock);
}

Routine Sol_DeliverCellInfo::StartCD() {
    int64_t remain;
    // The body runs at least once, so an entry that has already arrived still gets its button
    // hidden and its time shown as zero.
    do {
        remain = RemainTime();
        // What has come is cleared away in a moment.
        UIBtn_AD->SetActive(remain > 0);
        ImgTxt_CD->SetText("<sprite=Timer_icon/>" + Tools::FormatTime1(int32_t(remain), true));
        // The bar glides to where it should stand a second from now, so it moves smoothly between
        // ticks. With a total of 100 and 40 left it slides from 0.6 to 0.61. The max keeps the
        // last target at 1.
        move = Engine::Tween::Property(*Sld_Progress, &Engine::Slider::Value, &Engine::Slider::SetValue,
                                       Share(std::max<int64_t>(0, remain - 1)), 1)
                   .Eased(Engine::Ease::Linear);
        co_await Seconds(1);
    } while (remain > 0);
}

void Sol_DeliverCellInfo::Disabled() {
    // The tween drives the slider by itself, so it has to be ended when the cell goes out of use.
    move.Kill();
}

}  // namespace Game
