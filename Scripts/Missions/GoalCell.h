#pragma once
#include <functional>

#include "Engine/UI/TableView.h"
#include "Scripts/UI/Cells/SldTemplete.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// A goal in a list: what to do, how far the player has come and what it pays. One button claims it; another
/// leads there, or tells more.
class GoalCell : public Engine::TableViewCell {
public:
    /// Something in the cell has changed the list.
    Delegate<> onCellClick;

protected:
    struct Award {
        std::string goodsId, icon, amount;
    };
    struct Look {
        std::string title, description;
        float progress = 0, target = 0;
        bool isComplete = false, isClaimed = false;
        /// Whether it says that the goal is on its way, and whether it has the other button.
        bool isGoingOn = false, hasOther = false;
        std::vector<Award> awards;
    };

    /// The row of the goal. The cell keeps no record: a new day may end it.
    std::string id;

    void Show(const Look& look);
    virtual bool Claim() = 0;
    virtual void OnOther() = 0;

private:
    void Created() override;
    void OnUIBtn_GetClick();

    /// The one goal above the list has a ground of its own.
    Ref<Engine::Image> Dot;
    Ref<KKText> KKTxt_Title, KKTxt_Des;
    Ref<SldTemplete> SldTmp;
    Ref<CustomImageText> ImgTxt_Award;
    Ref<Node> GoingOn, AreadyGet;
    Ref<UIButton> UIBtn_Get, UIBtn_Other;
    Ref<RedDot> _RedDot;
    std::vector<Award> awards;

    DESCRIBE(GoalCell, TableViewCell, Dot, KKTxt_Title, KKTxt_Des, SldTmp, ImgTxt_Award, GoingOn, AreadyGet,
             UIBtn_Get, UIBtn_Other, _RedDot)
};

}  // namespace Game
