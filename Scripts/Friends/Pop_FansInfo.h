#pragma once
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/UI/Cells/ConditionTemplete.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Who a devoted fan is and what they do; or what brings them, which for some only an ad reveals.
class Pop_FansInfo : public PopBase {
public:
    static Ref<Pop_FansInfo> Open();
    /// `isLiveOpen`: the player is preparing a live, and is not sent elsewhere.
    void SetData(const FansCfgsItem& fan, bool isLiveOpen);

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void ShowWhoItIs();
    void ShowWhatBringsThem();
    void OnUIBtn_ADClick();
    void OnUIBtn_LiveClick();
    void OnUIBtn_ReviewClick();

    Ref<UIButton> UIBtn_Close, UIBtn_AD, UIBtn_Live, UIBtn_Review;
    Ref<KKImage> KKImg_Icon;
    Ref<KKText> KKTxt_Name, KKTxt_Des, KKTxt_Game;
    Ref<ConditionTemplete> Affect, Condition_1, Condition_2;
    Ref<Node> Tran_Unlock, Tran_GetTip;
    const FansCfgsItem* cfgItem = nullptr;
    bool isLiveOpen = false;

    DESCRIBE(Pop_FansInfo, PopBase, UIBtn_Close, UIBtn_AD, UIBtn_Live, UIBtn_Review, KKImg_Icon, KKTxt_Name,
             KKTxt_Des, KKTxt_Game, Affect, Condition_1, Condition_2, Tran_Unlock, Tran_GetTip)
};

}  // namespace Game
