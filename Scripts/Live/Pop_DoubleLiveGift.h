#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Offers double income for an ad. As long as it lasts, lives may also start by themselves.
class Pop_DoubleLiveGift : public PopBase {
public:
    static Ref<Pop_DoubleLiveGift> Open();
    Ref<Pop_DoubleLiveGift> SetCloseCallBack(Delegate<> action);
    /// A guide makes an offer of its own.
    void OfferFor(int64_t seconds);

    Ref<UIButton> UIBtn_ADGet;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void Refresh() { RefreshUI({}); }
    void OnClosed() override;
    void OnUIBtn_ADGetClick();
    void OnButtonSwitchAutoLiveClick();

    Ref<UIButton> UIBtn_Close, _ButtonSwitchAutoLive;
    Ref<KKText> KKTxt_AdGet;
    Ref<CustomImageText> _Text, _Buff3Text;
    /// On, off, and off without double income.
    Ref<DisplayChildSwitchTool> switchFaces;
    Delegate<> closeCallback;
    /// Seconds that one ad brings.
    int64_t doubleAwardDuration = 0;

    DESCRIBE(Pop_DoubleLiveGift, PopBase, UIBtn_ADGet, UIBtn_Close, _ButtonSwitchAutoLive, KKTxt_AdGet, _Text,
             _Buff3Text, switchFaces)
};

}  // namespace Game
