/*
 * Moves the view to the warehouse, or opens the goods pop with as many entries as wanted, to see
 * how it copes with few and with many.
 */
#include "Scripts/GameView/Navigation/BaseSceneNode.h"
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/GameView/ViewMgr.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/UI/Cells/Pop_GoodsZoom.h"
#include "Scripts/UI/PopMgr.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

static void ShowGoods(size_t count, const std::string& amount) {
    std::vector<DefaultGoods> goods;
    auto rows = GameDataMgr::InBagItemCfgs->GetListCopy();
    // Starts again at the first row when the table runs out: with 20 rows, entry 20 is row 0
    // again. The table must not be empty.
    for (size_t i = 0; i < count; i++) goods.emplace_back(rows[i % rows.size()]->ID, amount);
    // An empty amount also turns off the flag for amounts.
    PopMgr::Instance()->Open<Pop_GoodsZoom>(Pop_GoodsZoomOpenArgs{"可能获得", !amount.empty(), goods});
}

static const bool joined = Screens::Join({
    {"Warehouse", [] { ViewMgr::Instance()->Find<ViewBase>(EGameView::View_Warehouse)->sceneNode->Focus(); }},
    {"Pop_GoodsZoom", [] { ShowGoods(11, ""); }},
    {"Pop_GoodsZoom.many", [] { ShowGoods(62, "1250000"); }},
});
