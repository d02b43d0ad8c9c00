#pragma once
#include "Scripts/Outings/Group_TrafficInfo.h"
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
class Particles;
}  // namespace Engine

namespace Game {

/// The workshop: the vehicle's next level, what that changes and what it costs.
class Pop_CarUp : public PopBase {
public:
    static Ref<Pop_CarUp> Open();

    /// When it has closed. The garage opens in any case.
    Delegate<> onClose;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;
    void RefreshUpLevelInfoUI(const GoOutTrafficCfgsItem& next);
    void OnUIBtn_UplevelClick();
    void OnUIBtn_CloseClick();
    void OnUIBtn_GoOutClick();

    Ref<Group_TrafficInfo> Tran_TrafficInfo;
    Ref<Node> Tran_AreadyMax, Tran_UpLevelInfo;
    Ref<Node> Tran_ChangeInfoContent, Tran_ConsumContent;
    Ref<PropertyChangeTemplete> ChangeInfo_Templete;
    Ref<GoodsTemplete> Goods_Templete;
    Ref<CustomImageText> ImgTxt_Price;
    Ref<NotEnoughTxt> ImgTxt_NotEnough;
    Ref<UIButton> UIBtn_Uplevel, UIBtn_Close, UIBtn_GoOut;
    /// A new vehicle arrives with a bang, one that only got better with a gleam.
    Ref<Engine::Particles> Partic_RoomItemExchange;
    Ref<Engine::Animator> Animator_UpLevel;

    DESCRIBE_LATER(Pop_CarUp, PopBase)
};

}  // namespace Game
