/*
 * Declares the pop that sells a piece of equipment and follows it until it is in use, with the
 * arguments for opening it. The screen has no state of its own for the stage reached: Record,
 * Status and SecondsLeft derive it from the user's data whenever something is drawn or clicked.
 */
#pragma once
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct LiveRoomEquipUserDataArgs;
struct OnEquipDeliverStatusChangedArgs;

struct Pop_LiveStoreBuyEquipOpenArgs {
    // The ID under which LiveRoomEquipCfgs finds the piece. If it is empty, an error is logged and
    // nothing is shown.
    std::string equipId;
    // Runs after the pop has closed, whether or not something was bought; the equipment list
    // refreshes itself this way.
    Delegate<> closeCallBack = {};
};

/// A piece for the live room, from the store to its place: bought, delivered, unpacked, put up.
class Pop_LiveStoreBuyEquip : public PopBase {
public:
    static Ref<Pop_LiveStoreBuyEquip> Open();
    // Call it right after Open, which leaves the pop without a piece.
    void SetData(const Pop_LiveStoreBuyEquipOpenArgs& args);

    Ref<UIButton> UIBtn_Buy, UIBtn_UseOrSign, UIBtn_AD, UIBtn_ADFillCoin;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { Refresh(); }
    void OnClosed() override;
    void Enabled() override;
    void Disabled() override;

    void Refresh();
    void RefreshLists();
    void RefreshBottom();
    void RefreshShortfall();
    void CountDown();
    void OnDeliverStatusChanged(const OnEquipDeliverStatusChangedArgs&);

    void OnUIBtn_CloseClick() { Close(); }
    void OnUIBtn_BuyClick();
    void OnUIBtn_ADClick();
    void OnUIBtn_UseOrSignClick();
    void OnUIBtn_ADFillCoinClick();
    bool IsMeetCondition(bool isShowMsg) const;

    const LiveRoomEquipUserDataArgs* Record() const;
    EStoreRoomEquipStatus Status() const;
    int64_t SecondsLeft() const;

    Ref<UIButton> UIBtn_Close;
    Ref<KKText> KKTxt_EquipName, KKTxt_EquipDes, KKTxt_UseOrSign;
    Ref<KKImage> KKImg_EquipIcon;
    Ref<Node> Tran_EquipAffectContent, Tran_ConditionAndConsum, Tran_KKTextConsum, Tran_ConditionContent,
        Tran_Wait, Tran_InUse;
    /// The hidden line that effects and conditions are copied from.
    Ref<ConditionTemplete> Sol_StoreEquipAffectOrCondition;
    /// What it costs besides the coins.
    Ref<GoodsItemsGroup> Tran_ConsumContent;
    Ref<CustomImageText> ImgTxt_Tip, ImgTxt_Price, ImgTxt_EquipCountDown;

    // Points into the configuration and is not owned here. Null until SetData finds the piece, so
    // whatever may run earlier has to test it.
    const LiveRoomEquipCfgsItem* cfgData = nullptr;
    Delegate<> closeCallBack;

    DESCRIBE(Pop_LiveStoreBuyEquip, PopBase, UIBtn_Buy, UIBtn_UseOrSign, UIBtn_AD, UIBtn_Close,
             UIBtn_ADFillCoin, KKTxt_EquipName, KKTxt_EquipDes, KKTxt_UseOrSign, KKImg_EquipIcon,
             Tran_EquipAffectContent, Tran_ConditionAndConsum, Tran_KKTextConsum, Tran_ConditionContent,
             Tran_Wait, Tran_InUse, Sol_StoreEquipAffectOrCondition, Tran_ConsumContent, ImgTxt_Tip,
             ImgTxt_Price, ImgTxt_EquipCountDown)
};

}  // namespace Game
