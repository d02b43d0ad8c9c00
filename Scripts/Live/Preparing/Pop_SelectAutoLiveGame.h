#pragma once
#include "Scripts/Live/Preparing/LiveGameCell.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Lets the player pick the game for lives that start by themselves, or stop them. Only games that need
/// neither a friend nor a costume are there, the most talked about first.
class Pop_SelectAutoLiveGame : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_SelectAutoLiveGame> Open();
    Ref<Pop_SelectAutoLiveGame> SetCloseCall(Delegate<> callback);

    int numberOfCellsInTableView(Engine::TableView&) override { return int(currentGames.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void Refresh() { RefreshUI({}); }
    void OnClosed() override;
    void OnCloseAutoLiveClick();

    Ref<UIButton> UIBtn_Close, UIBtn_CloseAutoLive;
    /// Stands in its place while there is nothing to stop.
    Ref<Node> UIBtn_CantCloseAutoLive;
    Ref<Engine::TableView> TV_Game;
    Ref<PropertyChangeTemplete> ChangeInfo_1, ChangeInfo_2;
    std::vector<LiveGameRow::Games> currentGames;
    Delegate<> oncloseCall;

    DESCRIBE(Pop_SelectAutoLiveGame, PopBase, UIBtn_Close, UIBtn_CloseAutoLive, UIBtn_CantCloseAutoLive,
             TV_Game, ChangeInfo_1, ChangeInfo_2)
};

}  // namespace Game
