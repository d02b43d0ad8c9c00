#pragma once
#include "Engine/UI/InputField.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Gives the streamer another name, for an ad. Each opening asks for one of its own.
class Pop_ChangeName : public PopBase {
public:
    static Ref<Pop_ChangeName> Open();

private:
    void Init(const OpenData& data) override;
    /// With a Delegate<> that hears of the new name.
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData& data) override;
    void OnUIBtn_ADClick();
    void OnADWatched();
    void OnUIBtn_SureClick();

    Ref<UIButton> UIBtn_Close, UIBtn_AD, UIBtn_Sure, UIBtn_Cancel;
    Ref<Node> KKTxt_Tip;
    Ref<Engine::InputField> Inpt_Name;
    bool canChangeName = false;
    Delegate<> onChangeName;

    DESCRIBE(Pop_ChangeName, PopBase, UIBtn_Close, UIBtn_AD, UIBtn_Sure, UIBtn_Cancel, KKTxt_Tip, Inpt_Name)
};

}  // namespace Game
