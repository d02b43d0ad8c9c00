#pragma once
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Asks a new player whether the streamer is to be like this.
class Pop_CharacterCreateMakeSure : public PopBase {
public:
    /// The action runs when the player says yes.
    static void Open(Delegate<> action);

private:
    using PopBase::Open;
    void Init(const OpenData& data) override;
    void OnMakeSureClick();

    Delegate<> action;
    Ref<UIButton> UIBtn_Cancel, UIBtn_MakeSure;

    DESCRIBE(Pop_CharacterCreateMakeSure, PopBase, UIBtn_Cancel, UIBtn_MakeSure)
};

}  // namespace Game
