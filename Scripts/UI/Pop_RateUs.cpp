/*
 * Offers two ways out: rating, which opens the store's page, and complaining, which uncovers a
 * further page with its own submit button. Both end by closing the pop. The buttons are bound only
 * while the pop is enabled.
 */
#include "Scripts/UI/Pop_RateUs.h"

#include "Engine/System/Browser.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/Framework/Web/Addresses.h"
#include "Scripts/UI/UIMgr.h"

namespace Game {
FOUND_BY_NAME(Pop_RateUs)

void Pop_RateUs::OpenRateUsWeb() {
    auto& addresses = Addresses::Current();
    // One channel has its own address; all others share the second.
    Engine::Browser::Open(Tools::GetChannelID() == ChannelID::C_IOS ? addresses.ratingApple
                                                                    : addresses.rating);
}

void Pop_RateUs::Open(const OpenData& data) {
    PopBase::Open(data);
    // The page may still show from before, so each opening hides it.
    m_ComplainPage->SetActive(false);
}

// These four make no sound.
void Pop_RateUs::Enabled() {
    PopBase::Enabled();
    m_ComplainButton->onClick.Set({this, &Pop_RateUs::OnComplain});
    m_RateButton->onClick.Set({this, &Pop_RateUs::OnRate});
    m_SubmitComplain->onClick.Set({this, &Pop_RateUs::OnSubmitComplain});
    m_Close->onClick.Set({this, &Pop_RateUs::OnClose});
}

void Pop_RateUs::Disabled() {
    PopBase::Disabled();
    // Must name the same four buttons as Enabled, or one keeps its handler.
    for (auto& button : {m_ComplainButton, m_RateButton, m_SubmitComplain, m_Close}) button->onClick.Clear();
}

void Pop_RateUs::OnRate() {
    OpenRateUsWeb();
    // Last, because closing destroys the pop.
    Close();
}

void Pop_RateUs::OnSubmitComplain() {
    UIMgr::ShowMessageCenter("Msg_RateUs_ThanksReport");
    Close();
}

}  // namespace Game
