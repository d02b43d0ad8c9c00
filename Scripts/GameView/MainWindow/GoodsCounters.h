#pragma once
#include "Scripts/Rules/ConsumeHelper.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

struct OnBagGoodsItemCountChangedArgs;

/// Shows how much the player has of some goods. The number rolls to what it becomes, and what the player wins
/// flies here.
class GoodsCounter : public BaseFuncButton {
protected:
    explicit GoodsCounter(const char* goodsId) : goodsId(goodsId) {}
    void Enabled() override;
    void Disabled() override;
    void Refresh();
    void Fly(const Ref<Node>& startTran, Delegate<> callback) {
        FlyCollectFx(startTran, goodsId, std::move(callback));
    }

private:
    /// A tap only clicks.
    void OnClickButton() override {}
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);

    const char* goodsId;
    Ref<KKText> number;
    bool _Synced = false;
    Engine::Tween roll;

    DESCRIBE(GoodsCounter, BaseFuncButton, number)
};

class FBtn_Coin : public FuncButton<FBtn_Coin, GoodsCounter> {
public:
    FBtn_Coin() : FuncButton(GoodsID::ID_Coin) {}
    void UpdateGold() { Refresh(); }
    void FlyCoinToUI(const Ref<Node>& startTran, Delegate<> callback = {}) { Fly(startTran, callback); }
    DESCRIBE(FBtn_Coin, GoodsCounter)
};

class FBtn_Fans : public FuncButton<FBtn_Fans, GoodsCounter> {
public:
    FBtn_Fans() : FuncButton(GoodsID::ID_Fans) {}
    void UpdateFans() { Refresh(); }
    void FlyFansToUI(const Ref<Node>& startTran, Delegate<> callback = {}) { Fly(startTran, callback); }
    DESCRIBE(FBtn_Fans, GoodsCounter)
};

class FBtn_ExpBook : public FuncButton<FBtn_ExpBook, GoodsCounter> {
public:
    FBtn_ExpBook() : FuncButton(GoodsID::ID_ExpBook) {}
    void UpdateAmount() { Refresh(); }
    void FlyExpBookToUI(const Ref<Node>& startTran, Delegate<> callback = {}) { Fly(startTran, callback); }
    DESCRIBE(FBtn_ExpBook, GoodsCounter)
};

/// Lets goods that were won fly to their counter, if they have one in sight.
void FlyToCounter(const std::string& goodsId, const Ref<Node>& startTran);

}  // namespace Game
