#pragma once
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Engine {
class Animator;
}

namespace Game {

/// The bubble over the PC with the coins that the room has earned by itself. It blushes when no more fit.
class FBtn_LRPlaceAward : public FuncButton<FBtn_LRPlaceAward> {
public:
    /// Also while it is hidden: then it only counts. It hides when there are none.
    void RefreshUI();

private:
    void OnClickButton() override;

    Ref<KKText> KKTxt_Amount, KKTxt_CashArrivedNumber;
    Ref<KKImage> KKImage_AFKdialog;
    Ref<Engine::Animator> anim;
    /// The coins that it shows, and how many of them are new.
    int64_t amount = 0, addAmount = 0;

    DESCRIBE_LATER(FBtn_LRPlaceAward, BaseFuncButton)
};

}  // namespace Game
