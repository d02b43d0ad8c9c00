#pragma once
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_GoodsZoomOpenArgs {
    /// A finished text.
    std::string title;
    /// Whether the goods say how many they are.
    bool isShowCount = true;
    std::vector<DefaultGoods> goods;
};

/// Shows many goods in rows, such as all that can be won somewhere:
///
///     PopMgr::Instance()->Open<Pop_GoodsZoom>(Pop_GoodsZoomOpenArgs{_ToLanguage("可能获得"), false, pool});
class Pop_GoodsZoom : public PopBase, public Engine::TableViewSource {
public:
    static Ref<Pop_GoodsZoom> Open();

    int numberOfCellsInTableView(Engine::TableView& table) override;
    void setCellData(Engine::TableView& table, Engine::TableViewCell& cell) override;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& args) override;
    void RefreshUI(const OpenData&) override;
    void OnUIBtn_CloseClick() { Close(); }

    Ref<KKText> KKTxt_Title;
    Ref<UIButton> UIBtn_Close;
    Ref<Engine::TableView> TV_Content;
    /// Shrinks around few rows.
    Ref<Node> Tran_PopBody;
    float fullHeight = 0;
    Pop_GoodsZoomOpenArgs data;

    DESCRIBE(Pop_GoodsZoom, PopBase, KKTxt_Title, UIBtn_Close, TV_Content, Tran_PopBody)
};

/// One row of it.
class Sol_GoodsZoomLayout : public Engine::TableViewCell {
public:
    void InitData(const ListOf<IGoods>& goods, bool isShowNum);

private:
    /// The hidden one that all are copied from.
    Ref<GoodsTemplete> Goods_Templete;
    Ref<Node> Tran_Content;
    std::vector<Ref<GoodsTemplete>> goodsL;

    DESCRIBE(Sol_GoodsZoomLayout, TableViewCell, Goods_Templete, Tran_Content)
};

}  // namespace Game
