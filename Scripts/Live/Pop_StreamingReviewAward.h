#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct Pop_StreamingReviewAwardArgs {
    int64_t amount = 0;
    /// Runs when the coins were taken.
    Delegate<> onGetAward;
};

/// Tips from viewers who watch old lives: the coins that the room earns by itself, once or doubled by an ad.
class Pop_StreamingReviewAward : public PopBase {
public:
    static Ref<Pop_StreamingReviewAward> Open();
    /// With Pop_StreamingReviewAwardArgs it shows those, also while it is open.
    void RefreshUI(const OpenData& args) override;

private:
    void Init(const OpenData& data) override;
    void RefreshHelpUI();
    void OnUIBtn_GetClick();
    void OnUIBtn_ADGetClick();
    /// The coins are in the bag: they fly, and it closes.
    void Celebrate();

    Ref<CustomImageText> ImgTxt_HelpInfo, ImgTxt_AwardAmount;
    Ref<UIButton> UIBtn_Get, UIBtn_ADGet, UIBtn_Close;
    Pop_StreamingReviewAwardArgs award;

    DESCRIBE(Pop_StreamingReviewAward, PopBase, ImgTxt_HelpInfo, ImgTxt_AwardAmount, UIBtn_Get, UIBtn_ADGet,
             UIBtn_Close)
};

}  // namespace Game
