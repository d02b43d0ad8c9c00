#pragma once
#include "Engine/UI/ScrollRect.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_VersionUpdateOpenArgs {
    GetVersionInfo getVersionInfo;
};

/// Tells of a new version and what is new in it, and leads to the store.
class Pop_VersionUpdate : public PopBase {
public:
    static Ref<Pop_VersionUpdate> Open();
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

private:
    void Created() override;
    void OnUIBtn_GetClick();
    void OnUIBtn_CloseClick();

    Ref<Node> Tran_PopBody;
    Ref<KKImage> KKImg_TitleBg, KKImg_BodyBg, KKImg_Illustrations;
    Ref<KKText> KKTxt_Title, KKTxt_UpdateTitle, KKTxt_Get;
    Ref<Engine::ScrollRect> Scrr_UpdateMsg;
    Ref<PropertyChangeTemplete> ChangeInfo_Templete;
    Ref<UIButton> UIBtn_Get, UIBtn_Close;

    std::optional<GetVersionInfo> getVersionInfo;
    std::vector<Ref<PropertyChangeTemplete>> propertyChangeTempleteL;

    DESCRIBE(Pop_VersionUpdate, PopBase, Tran_PopBody, KKImg_TitleBg, KKImg_BodyBg, KKImg_Illustrations,
             KKTxt_Title, KKTxt_UpdateTitle, KKTxt_Get, Scrr_UpdateMsg, ChangeInfo_Templete, UIBtn_Get,
             UIBtn_Close)
};

}  // namespace Game
