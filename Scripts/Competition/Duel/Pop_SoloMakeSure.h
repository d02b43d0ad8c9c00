#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

class ChangeCharacterSkinCtr;

/// A rival challenges the player to a duel. Turned down, he waits.
class Pop_SoloMakeSure : public PopBase {
public:
    static Ref<Pop_SoloMakeSure> Open();
    Ref<UIButton> UIBtn_MakeSure;

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnMakeSureClick();

    Ref<UIButton> UIBtn_Close;
    Ref<KKText> KKTxt_Name, KKTxt_Des;
    Ref<CustomImageText> _CustomText;
    Ref<ChangeCharacterSkinCtr> characterSkinCtr;
    /// What the rival says.
    std::string talkId;
    /// Stamina.
    int64_t cost = 0;

    DESCRIBE(Pop_SoloMakeSure, PopBase, UIBtn_MakeSure, UIBtn_Close, KKTxt_Name, KKTxt_Des, _CustomText,
             characterSkinCtr)
};

}  // namespace Game
