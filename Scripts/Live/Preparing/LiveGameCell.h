#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct LiveGameUserDataArgs;
struct OnLiveGameStatusChangedArgs;

/// One of the player's games in a list to choose from: what it is called, its trophies, and how hot it is.
class LiveGameCell : public Engine::TableViewCell, protected AssetUser {
public:
    const LiveGameCfgsItem* cfg = nullptr;
    /// None for a game that was not bought.
    LiveGameUserDataArgs* userData = nullptr;

    virtual void InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& tableView);
    /// There is no game for this place.
    virtual void ShowEmpty() { GetNode().SetActive(false); }

protected:
    void ShowGame();
    virtual void ShowRecord();

    Ref<KKText> KKTxt_GameName;
    Ref<KKImage> KKImg_GameIcon;
    Ref<CustomImageText> ImgTxt_HotValue;
    Ref<UIButton> selectBtn;

private:
    /// Those that were won, and those that the next live would win.
    std::vector<Ref<Node>> Tran_Trophys, Tran_CanGetTrophys;

    DESCRIBE(LiveGameCell, TableViewCell, KKTxt_GameName, KKImg_GameIcon, ImgTxt_HotValue, selectBtn,
             Tran_Trophys, Tran_CanGetTrophys)
};

/// A game for the next live, or at the end of the list the way to the store.
class Sol_SelectGameInfo : public LiveGameCell {
public:
    void InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& tableView) override;
    /// Whether nothing but its price keeps it from the next level.
    bool IsUnlockUpLevel() const;

    Ref<Node> Tran_GoShop;

private:
    void Enabled() override;
    void Disabled() override;
    void OnGameStatusChanged(const OnLiveGameStatusChangedArgs& args);
    void ShowRecord() override;

    /// Tran_Mask lies over a game that is on its way.
    Ref<Node> Tran_GameInfo, Tran_Mask, Go_CanUpGradeTxt;
    Ref<KKText> KKTxt_ProficiencyInfo;

    DESCRIBE(Sol_SelectGameInfo, LiveGameCell, Tran_GoShop, Tran_GameInfo, Tran_Mask, Go_CanUpGradeTxt,
             KKTxt_ProficiencyInfo)
};

/// A game for lives that start by themselves. The chosen one is marked.
class Sol_SelectAutoLiveGameInfo : public LiveGameCell {
public:
    void InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& tableView) override;

    /// Its frame stays.
    void ShowEmpty() override { Tran_Content->SetActive(false); }

private:
    Ref<Node> Tran_Content, Tran_HighLight, Go_CanUpGradeTxt;

    DESCRIBE(Sol_SelectAutoLiveGameInfo, LiveGameCell, Tran_Content, Tran_HighLight, Go_CanUpGradeTxt)
};

/// Up to four games side by side: one row of a list.
class LiveGameRow : public Engine::TableViewCell {
public:
    static constexpr size_t Places = 4;
    using Games = std::vector<const LiveGameCfgsItem*>;
    /// Cut into rows, the last of which may be shorter.
    static std::vector<Games> Cut(const Games& games);

    void InitData(const Games& games);
    /// The place of that game's cell, or none.
    Ref<LiveGameCell> Find(const std::string& gameId) const;

    std::vector<Ref<LiveGameCell>> cells;

private:
    /// The hidden one that all are copied from, and what they stand in.
    Ref<LiveGameCell> pre;
    Ref<Node> Tran_Content;

    DESCRIBE(LiveGameRow, TableViewCell, pre, Tran_Content)
};

}  // namespace Game
