/*
 * Turns an AdOffer into an open pop: texts, picture and callbacks are set first, then RefreshUI is
 * called once for all of them.
 */
#include "Scripts/Services/Ads/AdOffer.h"

#include "Scripts/Services/Ads/AdsPlayMgr.h"

namespace Game {

Ref<Pop_CommonSingleAD> OfferAd(AdOffer offer) {
    auto pop = Pop_CommonSingleAD::Open();
    pop->SetTitle(offer.title)
        ->SetTip(offer.tip)
        ->SetAdBtnTxt(offer.button)
        ->SetAdBtnDownTxt(offer.line)
        ->SetADBtnStandByEffect(offer.standby)
        ->SetOnCloseCallBack(offer.onClose);
    if (!offer.illustration.empty())
        pop->SetIllustrationsSprite(
            AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::ui, offer.illustration));
    // Copies what it needs, because the offer is gone by the time of a tap. An empty mayWatch lets
    // every tap through.
    pop->SetAdClickCallBack([pop, label = offer.label, mayWatch = offer.mayWatch, pay = offer.pay] {
        if (!mayWatch || mayWatch())
            AdsPlayMgr::Reward().Play(pay, label, "", {pop, &Pop_CommonSingleAD::Close});
    });
    pop->RefreshUI();
    return pop;
}

}  // namespace Game
