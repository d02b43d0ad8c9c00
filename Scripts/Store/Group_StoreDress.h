/*
 * Joins the costume rail to its data. The tab is the table's source: it is asked for the number of
 * cells, hands each one a costume and the chosen id, and gets the touched cell back, from which it
 * reads the costume and its status. Tab, choice and scroll place are static and outlast the
 * object; the list of costumes belongs to the object and is made anew by SetCurrentTag.
 */
#pragma once
#include "Engine/Motion/Figure.h"
#include "Engine/Motion/Particles.h"
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/Controls/ChangeSkinCtr.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/Controls/UITab.h"

namespace Game {

/// A costume on the rail. Hair shows on a head.
class Sol_StoreDressInfo : public Engine::TableViewCell, AssetUser {
public:
    void InitData(const CostumeCfgsItem& wanted, const std::string& curCostumeId);

    // Null until InitData. Points to the row given there without owning it, so the row must
    // outlive the cell's use of it.
    const CostumeCfgsItem* costume = nullptr;
    // As of the last InitData; it doesn't follow later changes of the wardrobe.
    EStoreCostumeStatus storeCostumeStatus = EStoreCostumeStatus::Lock;

private:
    void ShowPicture(Color tint);

    Ref<UIButton> UIBtn_Dress;
    Ref<KKImage> KKImg_DressIcon;
    Ref<Engine::Figure> SK_Hair;
    Ref<CustomImageText> ImgTxt_Name, ImgTxt_Status;
    Ref<Node> Tran_HighLight;
    Color lockColor;

    DESCRIBE(Sol_StoreDressInfo, TableViewCell, UIBtn_Dress, KKImg_DressIcon, SK_Hair, ImgTxt_Name,
             ImgTxt_Status, Tran_HighLight, lockColor)
};

/// Clothes, hair and wings: touched, the streamer tries them on; bought, they are worn.
class Group_StoreDress : public GroupBase, public Engine::TableViewSource {
public:
    /// What the tabs hold. Kept as long as the game runs, like the chosen costume.
    enum Tag { Clothes, Hair, Wing };
    // Holds a Tag value and serves as an index; SetCurrentTag refuses others.
    static inline int32_t showTag = Clothes;
    static int32_t TagOf(const CostumeCfgsItem& costume);

    // Chooses tab and costume; RefreshUI has to follow to show them.
    void InitData();
    void SetCurrentTag(int32_t type);
    void RefreshUI();
    // Searches only the tab that is open; SelectTo opens the right one first.
    void FocusTo(const std::string& id);
    void SelectTo(const std::string& ID);

    Ref<UIButton> UIBtn_BuyOrDress;

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;
    void tableCellTouched(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void LateUpdate() override;
    void OnTabChanged(bool isOn);
    void RefreshCharacter();
    void RefreshProperties(const CostumeCfgsItem& costume);
    void OnUIBtn_BuyOrDressClick();
    void Wear(const std::string& costumeId);

    // In the order of Tag, by which they are indexed.
    Ref<UITab> Tog_Dress1st, Tog_Dress2nd, Tog_Dress3rd;
    Ref<Engine::Figure> SK_Character;
    Ref<Engine::TableView> TV_Dress;
    Ref<KKText> KKTxt_DressName;
    Ref<Node> Tran_DressStatusBg, Tran_PropertyContent, Tran_Using, Tran_Buy, Tran_Free, Tran_DressNeedConsum;
    /// Fills the room of a costume that has nothing to tell.
    Ref<Node> Rail;
    Ref<CustomImageText> ImgTxt_CurPrice;
    Ref<PropertyChangeTemplete> ChangeInfo_DressProp;
    Ref<GoodsItemsGroup> Tran_DressConsumContent;
    Ref<NotEnoughTxt> ImgTxt_DressBuyNotEnough;
    Ref<Engine::Particles> dressChangeFX;

    // Chosen, not necessarily worn: a costume for sale is only tried on.
    static inline std::string curCostume;
    // Scroll of the rail, copied from it in LateUpdate and set back by RefreshUI.
    static inline float Position = 0;
    std::vector<const CostumeCfgsItem*> costumeCfgsItems;
    // True only while SetCurrentTag switches a tab itself, so that OnTabChanged leaves that alone.
    bool isSettingTab = false;

    DESCRIBE(Group_StoreDress, GroupBase, UIBtn_BuyOrDress, Tog_Dress1st, Tog_Dress2nd, Tog_Dress3rd,
             SK_Character, TV_Dress, KKTxt_DressName, Tran_DressStatusBg, Tran_PropertyContent, Tran_Using,
             Tran_Buy, Tran_Free, Tran_DressNeedConsum, Rail, ImgTxt_CurPrice, ChangeInfo_DressProp,
             Tran_DressConsumContent, ImgTxt_DressBuyNotEnough, dressChangeFX)
};

}  // namespace Game
