#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class VerticalGroup;
}

namespace Game {

/// Offers something for watching an advertisement. The caller says what the button does, sets the texts and
/// shows them with RefreshUI; the pop stays open until someone closes it.
class Pop_CommonSingleAD : public PopBase {
public:
    using Sprite = Engine::AssetRef<Engine::Sprite>;

    static Ref<Pop_CommonSingleAD> Open();

    // Language keys.
    Ref<Pop_CommonSingleAD> SetTitle(std::string_view key);
    Ref<Pop_CommonSingleAD> SetTip(std::string_view key);
    Ref<Pop_CommonSingleAD> SetAdBtnTxt(std::string_view key);
    /// A finished text, for the line under the button.
    Ref<Pop_CommonSingleAD> SetAdBtnDownTxt(std::string text);
    Ref<Pop_CommonSingleAD> SetIllustrationsSprite(Sprite sprite);
    Ref<Pop_CommonSingleAD> SetADBtnStandByEffect(UIStandby effect);
    Ref<Pop_CommonSingleAD> SetAdClickCallBack(Delegate<> action);
    Ref<Pop_CommonSingleAD> SetOnCloseCallBack(Delegate<> action);

    void RefreshUI();
    void RefreshUI(const OpenData&) override { RefreshUI(); }

    Ref<UIButton> UIBtn_ADGet;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnClosed() override;
    /// It does not listen for another language.
    void Enabled() override { RefreshUI(); }
    void Disabled() override {}
    void Update() override;
    void OnADClick() { onAdBtnClick(); }
    void OnCloseClick() { Close(); }
    void ArrangeAround();

    /// The ribbon stands on the upper edge of the body, the cross below it.
    Ref<Node> KKImg_TitleBg;
    Ref<KKText> KKTxt_Title, KKTxt_AdGet;
    Ref<KKImage> KKImg_BodyBg, KKImg_Illustrations;
    Ref<CustomImageText> ImgTxt_Tip, ImgTxt_ButtonDownDes;
    Ref<UIButton> UIBtn_Close;
    Sprite defaultIllustrations;

    Delegate<> onClose, onAdBtnClick;
    std::string title, tip, adBtnTxt, adBtnDownTxt;
    UIStandby adBtnStandBy = UIStandby::None;
    Sprite illustrationsSprite;
    int32_t updateCount = -1;

    DESCRIBE(Pop_CommonSingleAD, PopBase, KKImg_TitleBg, KKTxt_Title, KKImg_BodyBg, KKImg_Illustrations,
             ImgTxt_Tip, UIBtn_ADGet, KKTxt_AdGet, ImgTxt_ButtonDownDes, UIBtn_Close, defaultIllustrations)
};

}  // namespace Game
