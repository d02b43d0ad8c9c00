#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct LiveGameCfgsItem;
struct LiveGameUserDataArgs;

/// One of the player's games, and how strong it is in a battle.
struct LiveGameCEUserDataArgs {
    int64_t ceValue = 0;
    LiveGameUserDataArgs* userData = nullptr;
};

/// A game as a card of the player's collection.
class Sol_PKGameCardCell : public Engine::TableViewCell, protected AssetUser {
public:
    /// Without a table it only shows itself.
    void InitData(const LiveGameCEUserDataArgs& card, const Ref<Engine::TableView>& table);

    LiveGameUserDataArgs* userData = nullptr;
    const LiveGameCfgsItem* cfg = nullptr;

private:
    Ref<UIButton> cellButton;
    Ref<KKImage> KKImg_GameIcon, KKImg_CardPlatformIcon;
    Ref<KKText> KKTxt_CardName, KKTxt_Proficiency, KKTxt_CEValue;

    DESCRIBE(Sol_PKGameCardCell, TableViewCell, cellButton, KKImg_GameIcon, KKImg_CardPlatformIcon,
             KKTxt_CardName, KKTxt_Proficiency, KKTxt_CEValue)
};

/// A row of the collection.
class Sol_PKCardHorizontalLayout : public Engine::TableViewCell {
public:
    static constexpr size_t PerRow = 4;
    void InitData(const std::vector<LiveGameCEUserDataArgs>& cards);
    std::vector<Ref<Game::Sol_PKGameCardCell>> pkGameCardCells;

private:
    /// The hidden one that all are copied from, and what they stand in.
    Ref<Game::Sol_PKGameCardCell> Sol_PKGameCardCell;
    Ref<Node> Tran_Content;

    DESCRIBE(Sol_PKCardHorizontalLayout, TableViewCell, Sol_PKGameCardCell, Tran_Content)
};

/// All the player's cards, the strongest first.
class Group_PKGameCard : public GroupBase, public Engine::TableViewSource {
public:
    void InitData();
    void RefreshUI() { TV_CellContent->Reload(); }

    int numberOfCellsInTableView(Engine::TableView&) override;
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

    Ref<Engine::TableView> TV_CellContent;

private:
    std::vector<LiveGameCEUserDataArgs> liveGameCeUserDataArgsList;

    DESCRIBE(Group_PKGameCard, GroupBase, TV_CellContent)
};

}  // namespace Game
