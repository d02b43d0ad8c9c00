/*
 * Fills the pages that give or take goods, stamina and trophies. Each Init only registers buttons
 * and labels; the records are touched when one is pressed or drawn. Small factories such as
 * AddItem and Clear return the action for a button, with the goods and the amount stored in it.
 * Stamina mostly goes through its observer, other goods through the bag.
 */
#include "Scripts/Develope/Pages.h"
#include "Scripts/Develope/Pop_DevAddGoods.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/Observers/GameObserverMgr.h"
#include "Scripts/Rules/Observers/LivePowerObServer.h"
#include "Scripts/Tables/GoodsID.h"
#include "Scripts/Tables/InBagItemCfgs.h"

namespace Develope {
namespace {

// Looked up anew at each call, so a button works on the record that is there when it is pressed,
// not on the one from Init.
InBagItemUserData& Items() {
    return *GameDataMgr::_InBagItemUserData;
}
LivePowerObServer& Stamina() {
    return *GameObserverMgr::Instance().livePower;
}

// The action keeps the pointer, not the characters, so the ID must live as long as the button. The
// constants of GoodsID are meant for this.
Delegate<> AddItem(const char* goods, int64_t amount) {
    return [=] { Items().AddItem(goods, amount); };
}
Delegate<> Clear(const char* goods) {
    return [=] { Items().ForceSetItemAmount(goods, 0); };
}
Delegate<> AddTrophies(int32_t amount) {
    return [=] { GameDataMgr::_LiveGameUserData->AddExtraTrophyAmount(amount); };
}
// Asks for exactly as many as the extra amount holds at the moment of the press.
void ClearTrophies() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    games.ReleaseTrophyAmount(games.extraTrophyAmount);
}

void FillStamina() {
    // Without a row for stamina nothing happens. MaxNumber is passed as the new amount, not added
    // to the present one.
    if (auto* row = GameDataMgr::InBagItemCfgs->GetDataById(GoodsID::ID_Power))
        Stamina().ForceSetPowerAmount(row->MaxNumber);
}

void AddAllGoods() {
    // Lives to the end of the function, so it spans the whole loop and not a single item.
    SavedOnce saved;
    for (auto* row : GameDataMgr::InBagItemCfgs->GetListCopy()) Items().AddItem(row->ID, 999999);
}

// Stamina has to know that it must grow again.
void ClearAllGoods() {
    // As in AddAllGoods, declared before the loop so that it covers all the changes.
    SavedOnce saved;
    for (auto* row : GameDataMgr::InBagItemCfgs->GetListCopy())
        row->ID == GoodsID::ID_Power ? Stamina().ForceSetPowerAmount(0)
                                     : Items().ForceSetItemAmount(row->ID, 0);
}

}  // namespace

void DevelopeButtonRegister_CommonItem::Init() {
    AddDelegateButton("体力加满", &FillStamina);
    AddDelegateButton("体力+1", [] { Stamina().AddPower(1); });
    AddDelegateButton("体力-1", [] { Stamina().ReleasePower(1); });
    AddDelegateButton("清除体力", [] { Stamina().ForceSetPowerAmount(0); });
    AddDelegateButton("添加物品界面", [] { Pop_DevAddGoods::Open(); });
    AddDelegateButton("一键所有物品添加999999", &AddAllGoods);
    AddDelegateButton("一键所有物品清0", &ClearAllGoods);
    // The text is asked for at drawing, so a change made by the buttons below shows up by itself.
    // The observer counts in seconds: 300 is shown as 5 minutes.
    AddLabel("当前体力恢复CD", [] { return Format("体力恢复CD:{0}分钟", Stamina().powerCD / 60); });
    // The minutes are copied into each action and turned into seconds there: 2 becomes 120.
    for (int64_t minutes : {2, 3, 4, 5})
        AddDelegateButton(Format("体力恢复CD:{0}分钟", minutes),
                          [=] { Stamina().ForceChangePowerCD(minutes * 60); });
    // The label tells what it really sets.
    AddDelegateButton("体力恢复CD:10分钟", [] { Stamina().ForceChangePowerCD(300); });
    AddDelegateButton("体力恢复CD:根据配置", [] { Stamina().RecoverCfgPowerCD(); });
}

void DevelopeButtonRegister_CoinAndFans::Init() {
    // Shared by coins and fans, so a new amount adds a button to both groups. The page has
    // eighteen buttons, more than the fifteen of one column, and runs on into a second.
    constexpr int64_t amounts[] = {1, 10, 100, 1000, 10000, 1000000};
    for (auto amount : amounts)
        AddDelegateButton(Format("添加金币{0}", amount), AddItem(GoodsID::ID_Coin, amount));
    AddDelegateButton("清除金币", Clear(GoodsID::ID_Coin));
    for (auto amount : amounts)
        AddDelegateButton(Format("添加粉丝{0}", amount), AddItem(GoodsID::ID_Fans, amount));
    AddDelegateButton("清除粉丝", Clear(GoodsID::ID_Fans));
    // Trophies do not lie in the bag, hence their own factory, which takes 32-bit amounts.
    for (int32_t amount : {1, 10, 100})
        AddDelegateButton(Format("增加额外奖杯{0}", amount), AddTrophies(amount));
    AddDelegateButton("清除额外奖杯", &ClearTrophies);
}

void DevelopeButtonRegister_ExtraTrophy::Init() {
    // The same actions as on the page for coins and fans, so a change to AddTrophies or
    // ClearTrophies reaches both pages.
    for (int32_t amount : {1, 10, 100})
        AddDelegateButton(Format("增加额外奖杯{0}", amount), AddTrophies(amount));
    AddDelegateButton("清除额外奖杯", &ClearTrophies);
}

void DevelopeButtonRegister_Potential::Init() {
    for (int64_t amount : {1, 10, 100, 1000})
        AddDelegateButton(Format("添加潜能药水{0}", amount), AddItem(GoodsID::ID_Potential, amount));
}

void DevelopeButtonRegister_ExpBook::Init() {
    // The amount stands in both the caption and the action, from one loop variable, so the two
    // cannot drift apart.
    for (int64_t amount : {1, 10, 100, 1000, 10000, 100000, 1000000})
        AddDelegateButton(Format("添加经验书{0}", amount), AddItem(GoodsID::ID_ExpBook, amount));
    AddDelegateButton("清除经验书", Clear(GoodsID::ID_ExpBook));
}

}  // namespace Develope
