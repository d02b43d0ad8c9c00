/*
 * Builds single interface cells from XML inside a played game and compares what they show with the
 * contents of the bag. Make puts a cell on the popup layer, the test changes amounts through bag,
 * and Read lets a moment pass before it takes the text. ColorOf reads at once, so it belongs after
 * a Read or an explicit refresh.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Template.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/Cells/SldTemplete.h"
#include "Tests/Scripts/PlayedGame.h"

namespace Game {
namespace {

struct CellsTest : testing::Test {
    PlayedGame game;
    // Bound while the fixture is constructed, so it has to stay below game, which is set up first.
    InBagItemUserData& bag = *GameDataMgr::_InBagItemUserData;

    template <class T>
    T& Make(const std::string& xml) {
        // The outermost node of the XML must carry a T, since the result of Get is dereferenced
        // unchecked.
        return *Engine::Template("Test", xml).Instantiate(*UIMgr::Instance->m_PopContent).Get<T>();
    }
    std::string Read(const std::string& name) {
        game.player.Wait(0.05f);
        return game.player.Read(name);
    }
    Color ColorOf(const std::string& name) { return game.player.Find(name)->Get<KKText>()->GetColor(); }
};

TEST_F(CellsTest, GoodsSayHowMuchAndWhetherThePlayerCanPay) {
    const Color enough{96 / 255.f, 200 / 255.f, 253 / 255.f}, notEnough{1, 97 / 255.f, 155 / 255.f};
    auto& cell = Make<GoodsTemplete>("<Use template='Goods_Cell' name='Cell'/>");
    bag.ForceSetItemAmount("goods_coin", 37);
    cell.InitData(DefaultGoods("goods_coin", "100"), true);
    // The bag holds 37 of the 100 that are needed, so both numbers show, in the colour for too
    // little.
    EXPECT_EQ(Read("Cell/KKTxt_GoodAmount"), "37/100");
    EXPECT_EQ(ColorOf("KKTxt_GoodAmount"), notEnough);
    // The switch shows after RefreshUI. Without the check the colour is that for enough, though 37
    // is still less than 100.
    cell.SetNeedCheckEnough(false);
    cell.RefreshUI();
    EXPECT_EQ(ColorOf("KKTxt_GoodAmount"), enough);

    cell.InitData2(DefaultGoods("goods_nobody_knows", "5"), true);
    EXPECT_FALSE(game.player.Sees("KKImg_GoodIcon"));
    game.player.Tap("Cell");
    EXPECT_FALSE(game.player.Sees("detaile")) << "there is nothing to tell";
    // Setting up the cell and tapping it log the unknown goods once in total.
    EXPECT_EQ(game.log.Take().size(), 1u);
}

TEST_F(CellsTest, ATapTellsWhatGoodsAreGoodForUntilTheNextPress) {
    // Opposite corners of the screen: the note has to move inwards from the upper left as well as
    // from the lower right.
    for (Vec2 corner : {Vec2{-250, 450}, Vec2{250, -450}}) {
        auto& cell = Make<GoodsTemplete>("<Use template='Goods_Cell' name='Cell'/>");
        cell.GetNode().SetAnchored(corner);
        cell.InitData2(DefaultGoods("goods_coin", "1"), true);
        game.player.Tap("Cell");
        EXPECT_EQ(Read("detaile/nameTxt"), "金币");
        game.player.Wait(0.5f);
        Rect note = game.player.Find("detaile")->WorldRect(), screen = UIMgr::Instance->GetNode().WorldRect();
        EXPECT_GE(note.x, screen.x);
        EXPECT_GE(note.y, screen.y);
        EXPECT_LE(note.x + note.width, screen.x + screen.width);
        EXPECT_LE(note.y + note.height, screen.y + screen.height);

        // Other goods change first, and the note must go on counting coins. The coins differ by
        // round, 250 and then 750.
        bag.ForceSetItemAmount("goods_fans", 7);
        bag.ForceSetItemAmount("goods_coin", int64_t(500 + corner.x));
        EXPECT_EQ(Read("curHaveTxt"), "当前拥有:" + std::to_string(int64_t(500 + corner.x)));
        // The cell itself keeps the plain amount and does not turn into owned and needed.
        EXPECT_EQ(Read("KKTxt_GoodAmount"), "1");
        // Only a press, with the finger still down: the note closes before the release.
        game.player.PressAt({0, 0});
        game.player.Wait(0.05f);
        EXPECT_FALSE(game.player.Sees("detaile"));
        game.player.Release();
        cell.GetNode().Destroy();
    }
}

TEST_F(CellsTest, AProgressSaysHowFar) {
    struct Case {
        ESldShowModle mode;
        float cur, total;
        const char* label;
    };
    auto& progress = Make<SldTemplete>("<Use template='Progress' name='Progress'/>");
    using enum ESldShowModle;
    // A share below one percent loses its leading zero, RealData rounds 2.6 to 3, and Timer1 drops
    // the fraction of 65.9 seconds. None empties the label while the slider still moves.
    for (auto& [mode, cur, total, label] :
         {Case{PercentRation, 1, 3, "33.33%"}, Case{PercentRation, 1, 200, ".50%"},
          Case{PercentRation, 5, 0, "100.00%"}, Case{RealData, 2.6f, 10, "3/10"},
          Case{Timer1, 65.9f, 100, "1分5秒"}, Case{None, 1, 2, ""}}) {
        progress.SetSldShowModle(mode);
        progress.SetProgressValue(cur, total);
        EXPECT_EQ(Read("Progress/progressTxt"), label);
        // A total of zero counts as finished, which also avoids dividing by it.
        EXPECT_FLOAT_EQ(progress.Get<Engine::Slider>()->Value(), total > 0 ? cur / total : 1);
    }
}

TEST_F(CellsTest, LinesSayWhatIsMissing) {
    auto& tip = Make<NotEnoughTxt>("<Use template='ImgTxt' name='Tip' is='NotEnoughTxt'/>");
    bag.ForceSetItemAmount("goods_coin", 60);
    tip.SetTxt("goods_coin", 100);
    EXPECT_EQ(game.player.Find("Tip")->Get<CustomImageText>()->GetText(), "<sprite=Cash_icon/>金币还差40");
    bag.ForceSetItemAmount("goods_coin", 100);
    // Refresh uses the goods and the need given to SetTxt. With 100 of 100 nothing is missing and
    // the tip hides.
    tip.Refresh();
    EXPECT_FALSE(game.player.Sees("Tip"));

    auto& lines = Make<UIConditionGroup>(R"(
<VerticalGroup name="Lines" is="UIConditionGroup" size="430 200" _Layout="this" _VisibleNode="Line">
  <Use template="Condition_Line" name="Line" active="false"/>
</VerticalGroup>)");
    lines.SetText(std::vector<std::string>{"Common_Button_1001", "", "Common_Button_1002"});
    // The second call replaces the lines of the first instead of adding to them. The strings are
    // keys, and the line shows the text behind the key.
    lines.SetText(std::vector<std::string>{"Common_Button_1003"});
    EXPECT_EQ(lines.GetNode().ChildCount(), 2u) << "the hidden line and one more";
    EXPECT_EQ(Read("Lines/ImgTxt_Unlock"), "知道了");
}

}  // namespace
}  // namespace Game
