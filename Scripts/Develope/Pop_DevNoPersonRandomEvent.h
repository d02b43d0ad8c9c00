#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/RandomEventCfgs.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Develope {

using namespace Game;

/// An event, and how often it can still come today.
class Sol_DevNoPersonRandomEventCell : public Engine::TableViewCell {
public:
    void InitData(const RandomEventCfgsItem& cfg);

private:
    Ref<UIButton> UIBtn_NoOnePerSon;
    Ref<KKText> KKTxt_Name;

    DESCRIBE(Sol_DevNoPersonRandomEventCell, TableViewCell, UIBtn_NoOnePerSon, KKTxt_Name)
};

/// Lets a random event happen now. It opens with the type of the events that it lists. For developers.
class Pop_DevNoPersonRandomEvent : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_DevNoPersonRandomEvent> Open();

    int numberOfCellsInTableView(Engine::TableView&) override { return int(cfgs.size()); }
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { TV_Content->Reload(); }

    Ref<UIButton> UIBtn_Close;
    Ref<Engine::TableView> TV_Content;
    std::string type;
    RandomEventCfgs::Events cfgs;

    DESCRIBE(Pop_DevNoPersonRandomEvent, PopBase, UIBtn_Close, TV_Content)
};

}  // namespace Develope
