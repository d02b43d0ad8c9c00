/*
 * Shows an offer whose contents are first stored and then drawn. Opening fills in defaults, the
 * setters replace them, and RefreshUI copies the result to the controls and fits ribbon and cross
 * around the body. So setters belong after the opening and before RefreshUI.
 */
#include "Scripts/UI/Pop_CommonSingleAD.h"

#include "Engine/UI/LayoutGroup.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/UI/PopMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_CommonSingleAD)

using ExtendMethods::_ToLanguage;
using Self = Ref<Pop_CommonSingleAD>;

Self Pop_CommonSingleAD::Open() {
    return PopMgr::Instance()->OpenToSet<Pop_CommonSingleAD>();
}

Self Pop_CommonSingleAD::SetTitle(std::string_view key) {
    title = _ToLanguage(key);
    return this;
}
Self Pop_CommonSingleAD::SetTip(std::string_view key) {
    tip = _ToLanguage(key);
    return this;
}
Self Pop_CommonSingleAD::SetAdBtnTxt(std::string_view key) {
    adBtnTxt = _ToLanguage(key);
    return this;
}
Self Pop_CommonSingleAD::SetAdBtnDownTxt(std::string text) {
    adBtnDownTxt = std::move(text);
    return this;
}
Self Pop_CommonSingleAD::SetIllustrationsSprite(Sprite sprite) {
    illustrationsSprite = std::move(sprite);
    return this;
}
Self Pop_CommonSingleAD::SetADBtnStandByEffect(UIStandby effect) {
    adBtnStandBy = effect;
    return this;
}
Self Pop_CommonSingleAD::SetAdClickCallBack(Delegate<> action) {
    onAdBtnClick = std::move(action);
    return this;
}
Self Pop_CommonSingleAD::SetOnCloseCallBack(Delegate<> action) {
    onClose = std::move(action);
    return this;
}

void Pop_CommonSingleAD::Init(const OpenData&) {
    // Bound to methods that read the delegates at the tap, so callbacks can be set or replaced
    // later without binding again.
    ExtendMethods::SetOnClick(UIBtn_ADGet, {this, &Pop_CommonSingleAD::OnADClick});
    ExtendMethods::SetOnClick(UIBtn_Close, {this, &Pop_CommonSingleAD::OnCloseClick});
}

void Pop_CommonSingleAD::Open(const OpenData& data) {
    PopBase::Open(data);
    updateCount = 1;
    // A pop that is opened again must not run the actions of its last caller.
    onClose = onAdBtnClick = {};
    title = tip = adBtnTxt = "测试";
    adBtnDownTxt.clear();
    illustrationsSprite = defaultIllustrations;
}

void Pop_CommonSingleAD::OnClosed() {
    PopBase::OnClosed();
    onClose();
}

// Once more in the frame after the opening, when all texts can find their size.
void Pop_CommonSingleAD::Update() {
    // From 1, the first call only counts down to 0; the second refreshes and leaves -1, at which
    // the counter rests until the next opening.
    if (updateCount >= 0 && updateCount-- == 0) RefreshUI();
}

void Pop_CommonSingleAD::RefreshUI() {
    // An empty text leaves its control as it is.
    if (!title.empty()) KKTxt_Title->SetText(_ToLanguage(title));
    if (!tip.empty()) ImgTxt_Tip->SetText(_ToLanguage(tip));
    if (!adBtnTxt.empty()) KKTxt_AdGet->SetText(_ToLanguage(adBtnTxt));
    bool hasLine = !adBtnDownTxt.empty();
    if (hasLine) ImgTxt_ButtonDownDes->SetText(_ToLanguage(adBtnDownTxt));
    auto* column = KKImg_BodyBg->Get<Engine::VerticalGroup>();
    auto padding = column->Padding();
    // Without a line under the button, the body gets a wider lower margin.
    padding.bottom = hasLine ? 5 : 20;
    column->SetPadding(padding);
    if (illustrationsSprite) KKImg_Illustrations->SetSprite(illustrationsSprite);
    // Comes after texts, picture and padding, since these decide the height that is measured.
    ArrangeAround();
    UIBtn_ADGet->ChangeStandbyEffect(adBtnStandBy);
}

void Pop_CommonSingleAD::ArrangeAround() {
    Node& body = KKImg_BodyBg->GetNode();
    // The new contents count only after a rebuild; without it the size read next could be the old
    // one.
    Engine::Layout::RebuildNow(body);
    float half = body.Size().y / 2, y = body.LocalPosition().y;
    // A body 400 high at y 30 has its edges at 230 and -170. The cross goes 60 below the lower
    // one, to -230; a ribbon 80 high goes to 270, so that it rests on the upper one.
    UIBtn_Close->GetNode().SetLocalPosition({0, -(half - y + 60)});
    KKImg_TitleBg->SetLocalPosition({0, half + y + KKImg_TitleBg->Size().y / 2});
}

}  // namespace Game
