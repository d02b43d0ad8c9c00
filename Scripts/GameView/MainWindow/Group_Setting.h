#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/MoreGameUrlCfgs.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// The settings: they slide in from the side, led by the button that calls them, and have a second page with
/// the maker's other games.
class Group_Setting : public GroupBase, public Engine::TableViewSource {
public:
    /// Shown, or on its way in.
    bool isShow = false;

    /// Nothing while it slides.
    void Show();
    void Hide();
    void ShowMoreGame();
    void RefreshUI();

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    enum Page { Buttons, MoreGames };

    void Started() override;
    void OnUIBtn_ReturnSettingClick();
    void OnHidden();
    Engine::Sequence StartSlide(bool in);

    /// Dims all that lies beneath; a tap there closes the settings.
    Ref<UIButton> UIBtn_HideSetting;
    Ref<Node> Tran_SettingBodyBg, FBtn_Setting;
    /// Where the button and the body stand in and out of sight. They move within the group, which may move,
    /// too.
    Ref<Node> Tran_SettingTitleShow, Tran_SettingBodyShow, Tran_SettingTitleHide, Tran_SettingBodyHide;

    // ---- the pages
    Ref<Node> Tran_ButtonGroup;
    /// Only for a player who does not allow reminders yet.
    Ref<Node> FBtn_Notice;
    Ref<Engine::TableView> TV_MoreGame;
    Ref<UIButton> UIBtn_ReturnSetting;
    Page showState = Buttons;
    std::vector<MoreGameUrlItem> moreGameUrlItems;

    bool slideIsPlaying = false;

    DESCRIBE(Group_Setting, GroupBase, UIBtn_HideSetting, Tran_SettingBodyBg, FBtn_Setting,
             Tran_SettingTitleShow, Tran_SettingBodyShow, Tran_SettingTitleHide, Tran_SettingBodyHide,
             Tran_ButtonGroup, FBtn_Notice, TV_MoreGame, UIBtn_ReturnSetting)
};

/// Another game of the maker. A tap opens its page.
class Sol_MoreGameItem : public Engine::TableViewCell, protected AssetUser {
public:
    void InitData(const MoreGameUrlItem& item);

private:
    Ref<KKImage> KKImg_GameIcon;
    Ref<KKText> KKTxt_GameName;
    Ref<UIButton> UIBtn_GetGame;
    /// How far each row stands to the left of the one above.
    float offsetFactor = 0;

    DESCRIBE(Sol_MoreGameItem, TableViewCell, KKImg_GameIcon, KKTxt_GameName, UIBtn_GetGame, offsetFactor)
};

}  // namespace Game
