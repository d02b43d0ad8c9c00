#pragma once
#include "Engine/UI/Slider.h"
#include "Scripts/Studio/Staff/StaffDetailGroups.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Someone of the staff: here they are hired and rise from level to level. Opened with their id.
class Pop_StaffDetail : public PopBase {
public:
    static Ref<Pop_StaffDetail> Open();
    void SetData(const Common_StringArgs& staff);
    void SetOnCloseCallBack(Delegate<> action) { onClose = std::move(action); }

    // ---- for guides and ways
    Ref<UIButton> UIBtn_Uplevel, UIBtn_ADFillCD;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { UpdateUI(); }
    void OnClosed() override;
    void UpdateUI();
    void RefreshButtons();
    void ShowPrice(const StaffStep& step);
    void ShowRest();

    void OnUIBtn_UplevelClick();
    void OnUIBtn_ADFillCoinClick();
    void OnUIBtn_ADFillCDClick();
    void OnRaised();

    Ref<KKText> KKTxt_Title, KKTxt_Uplevel, KKTxt_Free;
    Ref<UIButton> UIBtn_Close, UIBtn_ADFillCoin;
    Ref<CustomImageText> ImgTxt_Price, ImgTxt_CD;
    Ref<NotEnoughTxt> ImgTxt_NotEnoughTip;
    Ref<Engine::Slider> Sld_CD;
    Ref<Node> Tran_AreadyMax;
    Ref<Game::Group_BaseStaffInfo> Group_BaseStaffInfo;
    Ref<Game::Group_StaffPropertyAndCond> Group_StaffPropertyAndCond;

    std::string cfgId;
    /// The bar stands where the rest is; from then on it glides.
    bool isSync = false;
    Engine::Tween glide;
    Delegate<> onClose;

    DESCRIBE(Pop_StaffDetail, PopBase, UIBtn_Uplevel, UIBtn_ADFillCD, KKTxt_Title, KKTxt_Uplevel, KKTxt_Free,
             UIBtn_Close, UIBtn_ADFillCoin, ImgTxt_Price, ImgTxt_CD, ImgTxt_NotEnoughTip, Sld_CD,
             Tran_AreadyMax, Group_BaseStaffInfo, Group_StaffPropertyAndCond)
};

}  // namespace Game
