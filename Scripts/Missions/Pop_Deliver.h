#pragma once
#include "Engine/Motion/Tween.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/TableView.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/Controls/UITab.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct OnEquipDeliverStatusChangedArgs;

/// What is on its way to the player: parcels on one page, downloads on the other. An ad ends the wait for one
/// of them. It opens on the page whose number it is given.
class Pop_Deliver : public PopBase, public Engine::TableViewSource {
public:
    static void Open();

    int numberOfCellsInTableView(Engine::TableView&) override { return int(ids.size()); }
    void setCellData(Engine::TableView&, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView&, Engine::TableViewCell& cell) override;

private:
    enum Page { Parcels, Downloads };

    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnRecycled() override;
    void OnTab();
    void OnParcelsChanged(const OnEquipDeliverStatusChangedArgs&) { Reload(); }
    void Reload();

    Ref<UIButton> UIBtn_Close;
    Ref<UITab> Tog_1st, Tog_2nd;
    Ref<Engine::TableView> TV_CellContent;
    Ref<Node> Nothing;
    int showTag = Parcels;
    std::vector<std::string> ids;

    DESCRIBE(Pop_Deliver, PopBase, UIBtn_Close, Tog_1st, Tog_2nd, TV_CellContent, Nothing)
};

/// One of them, with its clock.
class Sol_DeliverCellInfo : public Engine::TableViewCell, protected AssetUser {
public:
    std::string id;

    void InitData(const std::string& deliveryId, bool isGame);
    int64_t RemainTime() const;

private:
    void Disabled() override;
    void ShowIcon(const ABName& bundle, const std::string& icon);
    void ShowClock();
    Routine StartCD();
    /// How far it has come when so many seconds remain.
    float Share(int64_t remain) const;

    Ref<KKImage> KKImg_Icon, KKImg_SldIcon;
    Ref<KKText> KKTxt_Name;
    Ref<Engine::Slider> Sld_Progress;
    Ref<CustomImageText> ImgTxt_CD;
    Ref<UIButton> UIBtn_AD;
    Ref<KKText> KKTxt_AdBtn;
    bool isGame = false;
    int64_t totalTime = 0;
    Engine::Tween move;

    DESCRIBE(Sol_DeliverCellInfo, TableViewCell, KKImg_Icon, KKImg_SldIcon, KKTxt_Name, Sld_Progress,
             ImgTxt_CD, UIBtn_AD, KKTxt_AdBtn)
};

}  // namespace Game
