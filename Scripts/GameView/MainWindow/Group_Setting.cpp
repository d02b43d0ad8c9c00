/*
 * Slides the settings in and out and switches between the buttons and the list of other games.
 * Show and Hide both go through StartSlide, and slideIsPlaying keeps a second slide from starting
 * until the first is complete. RefreshUI derives the visible page from showState, while the table
 * asks this class for its rows, which come from the list that Started loads.
 */
#include "Scripts/GameView/MainWindow/Group_Setting.h"

#include "Engine/System/Browser.h"
#include "Engine/System/WebAddress.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Rules/MLocalNotificationMgr.h"

namespace Game {
FOUND_BY_NAME(Group_Setting)
FOUND_BY_NAME(Sol_MoreGameItem)

using Engine::Sequence;
using Engine::TableView;
using Engine::TableViewCell;
using Engine::Tween;

void Group_Setting::Started() {
    ExtendMethods::SetOnClick(UIBtn_HideSetting, {this, &Group_Setting::Hide});
    ExtendMethods::SetOnClick(UIBtn_ReturnSetting, {this, &Group_Setting::OnUIBtn_ReturnSettingClick});
    moreGameUrlItems = GameDataMgr::MoreGameUrlCfgs->GetAllMoreGameUrlItems();
    // If Show has run before this, the parts that it switched on must stay.
    if (!isShow) OnHidden();
}

// ---- the slide

void Group_Setting::Show() {
    showState = Buttons;
    if (slideIsPlaying) return;
    // These parts are switched on before the slide so that they are seen while they move in;
    // OnHidden switches the same three off again.
    GetNode().Get<Engine::Canvas>()->SetOverrides(true);
    Tran_SettingBodyBg->SetActive(true);
    UIBtn_HideSetting->GetNode().SetActive(true);
    StartSlide(true);
    RefreshUI();
}

void Group_Setting::Hide() {
    // OnHidden waits for the end of the slide, or the body would vanish before it has moved out.
    if (!slideIsPlaying) StartSlide(false).Call({this, &Group_Setting::OnHidden});
}

/// What leads goes first: on the way in the button, on the way out the body.
Sequence Group_Setting::StartSlide(bool in) {
    struct Piece {
        Node &moves, &shown, &hidden;
    };
    Piece title{*FBtn_Setting, *Tran_SettingTitleShow, *Tran_SettingTitleHide};
    Piece body{*Tran_SettingBodyBg, *Tran_SettingBodyShow, *Tran_SettingBodyHide};
    auto move = [in](const Piece& piece) {
        // Each piece is first put on its starting mark, so the slide does not depend on where the
        // piece stood. The marks are read anew for each slide.
        piece.moves.SetLocalPosition((in ? piece.hidden : piece.shown).LocalPosition());
        return Tween::LocalPosition(piece.moves, (in ? piece.shown : piece.hidden).LocalPosition(), 0.3f);
    };
    isShow = in;
    slideIsPlaying = true;
    Sequence slide;
    // The two joined tweens run beside the first, the last of them 0.1 seconds behind. On the way
    // in the title moves from 0 to 0.3 seconds and the body from 0.1 to 0.4, so the whole slide
    // takes 0.4 seconds.
    slide.Append(move(in ? title : body))
        .Join(Tween::Alpha(*UIBtn_HideSetting->Get<KKImage>(), in ? 0.59f : 0, 0.3f))
        .Join(move(in ? body : title).Delayed(0.1f));
    slide.OnComplete({this, [this] { slideIsPlaying = false; }});
    return slide;
}

void Group_Setting::OnHidden() {
    GetNode().Get<Engine::Canvas>()->SetOverrides(false);
    Tran_SettingBodyBg->SetActive(false);
    UIBtn_HideSetting->GetNode().SetActive(false);
    RefreshUI();
}

// ---- the pages

void Group_Setting::ShowMoreGame() {
    showState = MoreGames;
    RefreshUI();
}

void Group_Setting::OnUIBtn_ReturnSettingClick() {
    showState = Buttons;
    RefreshUI();
}

void Group_Setting::RefreshUI() {
    TV_MoreGame->SetSource(this);
    TV_MoreGame->Reload();
    TV_MoreGame->GetNode().SetActive(showState == MoreGames);
    UIBtn_ReturnSetting->GetNode().SetActive(showState == MoreGames);
    Tran_ButtonGroup->SetActive(showState == Buttons);
    // Asked at each refresh, so the button and the red points follow when the player's choice has
    // changed.
    bool lacksReminders = !MLocalNotificationMgr::GetIsOpenNotification();
    FBtn_Notice->SetActive(lacksReminders);
    MLocalNotificationMgr::SetAllRedPoint(lacksReminders);
}

int Group_Setting::numberOfCellsInTableView(TableView&) {
    // At most 8 rows: 12 games give 8, 3 give 3, and an empty list gives none. The count never
    // exceeds the list, which keeps the cell indices below valid.
    return int(std::min<size_t>(moreGameUrlItems.size(), 8));
}

void Group_Setting::setCellData(TableView&, TableViewCell& cell) {
    auto* row = dynamic_cast<Sol_MoreGameItem*>(&cell);
    if (!row) return Log::e("对象不是'Sol_MoreGameItem'类型");
    row->InitData(moreGameUrlItems.at(size_t(cell.Index())));
}

void Group_Setting::tableCellTouched(TableView&, TableViewCell& cell) {
    if (!dynamic_cast<Sol_MoreGameItem*>(&cell)) return Log::e("对象不是'Sol_MoreGameItem'类型");
    auto& game = moreGameUrlItems.at(size_t(cell.Index()));
    Engine::Browser::Open(Engine::WebAddress::Resolve(Addresses::Current().maker, game.Url));
}

void Sol_MoreGameItem::InitData(const MoreGameUrlItem& item) {
    // The row's button only passes its tap on to the cell; the page is opened in
    // Group_Setting::tableCellTouched.
    ExtendMethods::SetOnClick(UIBtn_GetGame, {this, &Sol_MoreGameItem::Touch});
    KKTxt_GameName->SetText(ExtendMethods::_ToLanguage(item.GameName));
    LoadAssetAsync<Engine::Sprite>(ABNames::moregameicon, item.IconResName, KKImg_GameIcon->AwaitSprite());
    // With an offsetFactor of 10, row 0 has its icon at x = -138 and its name at -46, and row 2
    // has them at -158 and -66. The places are worked out from constants, so filling the same cell
    // again does not add up the shifts.
    float shift = offsetFactor * float(Index());
    KKImg_GameIcon->GetNode().SetLocalPosition({-138 - shift, -51});
    KKTxt_GameName->GetNode().SetLocalPosition({-46 - shift, -35});
}

}  // namespace Game
