#pragma once
#include "Scripts/Guide/FeatureGuide.h"

namespace Game {

/// Waiting can be cut short for an ad. These guides show it where the player waits for the first time, and
/// the first time is free.
class AdGuide : public FeatureGuide {
protected:
    /// Begins over the screen where the player waits.
    bool IsScreenFree() const override { return true; }
    /// Points at the button for the ad until the waiting is over, however that comes; or the button is gone.
    Routine ISkipWait(Ref<UIButton> button, std::string_view row, std::function<bool()> isWaiting);

    DESCRIBE(AdGuide, FeatureGuide)
};

/// The first game that takes a while to download.
class TwelfthGuide : public AdGuide {
    void Enabled() override;
    void Disabled() override;
    void OnPurchaseGameLvUp(const OnPurchaseGameLvUpArgs& args) { gameId = args.goodsID; }
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    bool IsDownloading() const;

    /// Bought or improved last.
    std::string gameId;

    DESCRIBE(TwelfthGuide, AdGuide)
};

/// The first parcel that is on its way for a while.
class ThirteenthGuide : public AdGuide {
    void Enabled() override;
    void Disabled() override;
    void OnAddDecoratSuc(const OnAddDecoratSucArgs& args) { decId = args.ID; }
    bool CheckNeedStartGuide() override;
    Routine OnStartGuide_Loop() override;
    bool IsOnItsWay() const;
    Routine IOpenParcel();

    /// Bought last.
    std::string decId;

    DESCRIBE(ThirteenthGuide, AdGuide)
};

}  // namespace Game
