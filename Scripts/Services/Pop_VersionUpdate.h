/*
 * Holds the state of the dialog that announces a new version. The details travel inside OpenData,
 * are copied into getVersionInfo, and decide from there on the texts, the rows and whether the
 * player may close it.
 */
#pragma once
#include "Engine/UI/ScrollRect.h"
#include "Scripts/Services/UpdateVersionHelper.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/PropertyChangeTemplete.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

// Open looks for exactly this type in its data.
struct Pop_VersionUpdateOpenArgs {
    GetVersionInfo getVersionInfo;
};

/// Tells of a new version and what is new in it, and leads to the store.
class Pop_VersionUpdate : public PopBase {
public:
    static Ref<Pop_VersionUpdate> Open();
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;

private:
    void OnUIBtn_GetClick();
    void OnUIBtn_CloseClick();

    Ref<KKText> KKTxt_Title, KKTxt_UpdateTitle;
    Ref<Engine::ScrollRect> Scrr_UpdateMsg;
    Ref<PropertyChangeTemplete> ChangeInfo_Templete;
    Ref<UIButton> UIBtn_Get, UIBtn_Close;

    // Empty until Open has received its arguments; until then RefreshUI does nothing.
    std::optional<GetVersionInfo> getVersionInfo;
    // The rows on show, kept so that the next refresh can destroy them.
    std::vector<Ref<PropertyChangeTemplete>> propertyChangeTempleteL;

    DESCRIBE(Pop_VersionUpdate, PopBase, KKTxt_Title, KKTxt_UpdateTitle, Scrr_UpdateMsg, ChangeInfo_Templete,
             UIBtn_Get, UIBtn_Close)
};

}  // namespace Game
