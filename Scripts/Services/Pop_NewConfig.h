#pragma once
#include "Scripts/Services/CheckNewConfig.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/DisplayObjectGroup.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/Controls/UIProgressBar.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// For developers: offers newer tables, downloads them and lets the game go on with them.
class Pop_NewConfig : public PopBase {
public:
    static Ref<Pop_NewConfig> Open();
    void Init(const OpenData& data) override;

private:
    /// Its pages, by their place.
    enum Page { Offer, Done, Failed, Loading };

    void Btn_Down();
    void DownState(const ConfigDownState& state);
    void Btn_DownSuc();
    Routine Reload();

    Ref<CustomImageText> _Text;
    Ref<DisplayChildSwitchTool> _Display;
    Ref<UIProgressBar> Bar_Files;
    Ref<UIButton> UIBtn_Down, UIBtn_Retry, UIBtn_Reload, UIBtn_Close;

    DESCRIBE(Pop_NewConfig, PopBase, _Text, _Display, Bar_Files, UIBtn_Down, UIBtn_Retry, UIBtn_Reload,
             UIBtn_Close)
};

}  // namespace Game
