#pragma once
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
}

namespace Game {

/// The bag of an outing. On the way the player looks into it; at the end all that is in it is the player's,
/// once or doubled by an ad. Only here do the goods of an outing reach the records.
class Pop_ActivityGameResult : public PopBase {
public:
    using Collection = OrderedMap<std::string, int32_t>;

    static Ref<Pop_ActivityGameResult> Open();

    Ref<Pop_ActivityGameResult> ShowResult(const Collection& goods);
    void ShowNormal(const Collection& goods);
    /// The player has taken everything.
    void SetOnGetClose(Delegate<> callback) { _OnClose = std::move(callback); }

private:
    /// What an outing pays, however often and in whatever order it is asked for.
    struct Claim {
        std::vector<GoodsItem> goods;
        int64_t timesPaid = 0;
        /// Fills up what was paid to so many times the goods.
        void AddGoods(int64_t times);
    };
    enum Buttons { Result, Look };

    using PopBase::Open;
    void Init(const OpenData& data) override;
    void Show(const Collection& goods, Buttons buttons);
    void OnUIBtn_GetClick();
    void OnUIBtn_ADGetClick();
    void Btn_NormalClose();
    void OnClaimed() { _OnClose(); }

    Ref<GoodsTemplete> _goodsItem;
    Ref<Node> _content, Nothing;
    /// It slides in from the small bag on the screen, and out at the bottom.
    Ref<Node> _backPack;
    Ref<DisplayChildSwitchTool> _DisplayTool;
    Ref<UIButton> UIBtn_Get, UIBtn_ADGet, UIBtn_Close;
    Ref<Engine::Animator> anim;

    std::shared_ptr<Claim> claim;
    Delegate<> _OnClose;

    DESCRIBE_LATER(Pop_ActivityGameResult, PopBase)
};

}  // namespace Game
