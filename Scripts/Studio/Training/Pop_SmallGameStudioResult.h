#pragma once
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Scripts/Tables/GoodsItem.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Goods that rise from their place when the player takes them.
class StudioResultItem : public Component, protected AssetUser {
public:
    void SetDate(const GoodsItem& goods);
    void Rise();

private:
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Amount;

    DESCRIBE(StudioResultItem, Component, KKImg_Icon, KKTxt_Amount)
};

/// What a training has won: up to three chests, and their goods, twice as many for an ad.
class Pop_SmallGameStudioResult : public PopBase {
public:
    static Ref<Pop_SmallGameStudioResult> Open();
    Ref<Pop_SmallGameStudioResult> SetData(const std::vector<GoodsItem>& awards, int32_t score);
    Ref<Pop_SmallGameStudioResult> SetOnCloseCallBack(Delegate<> action);

    // ---- its opening
    void OpenChests();
    void AllowClose() { canClose = true; }

private:
    /// Lives on while an ad that may double it runs.
    struct Prize {
        std::vector<GoodsItem> goods;
        /// How many times the player has got them.
        int64_t paid = 0;
    };

    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnUIBtn_GetClick();
    void OnUIBtn_DoubleClick();
    /// Pays only what is missing to that.
    static void GetDebrisAmount(Prize& prize, bool isDouble);
    void Leave();

    Ref<UIButton> UIBtn_Get, UIBtn_Double;
    std::vector<Ref<Node>> Boxes;
    std::vector<Ref<Engine::Animator>> Animator_Boxes;
    std::vector<Ref<GoodsTemplete>> Goods;
    /// One on each of the goods.
    std::vector<Ref<StudioResultItem>> Taken;

    std::shared_ptr<Prize> prize;
    bool canClose = false;
    Delegate<> onClose;

    DESCRIBE(Pop_SmallGameStudioResult, PopBase, UIBtn_Get, UIBtn_Double, Boxes, Animator_Boxes, Goods, Taken)
    METHODS(Pop_SmallGameStudioResult, OpenChests, AllowClose)
};

}  // namespace Game
