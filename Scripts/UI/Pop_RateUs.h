#pragma once
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// Asks the player to rate the game in the store, or to tell what is wrong.
class Pop_RateUs : public PopBase {
public:
    /// Opens the game's page in the store that it came from.
    static void OpenRateUsWeb();

private:
    void Open(const OpenData& data) override;
    void Enabled() override;
    void Disabled() override;
    void OnComplain() { m_ComplainPage->SetActive(true); }
    void OnRate();
    void OnSubmitComplain();
    void OnClose() { Close(); }

    Ref<UIButton> m_ComplainButton, m_RateButton, m_SubmitComplain, m_Close;
    Ref<Node> m_ComplainPage;

    DESCRIBE(Pop_RateUs, PopBase, m_ComplainButton, m_RateButton, m_SubmitComplain, m_Close, m_ComplainPage)
};

}  // namespace Game
