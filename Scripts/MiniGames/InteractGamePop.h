#pragma once
#include "Scripts/Framework/Events/EventArgs.h"
#include "Scripts/MiniGames/InteractGameHelper.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

/// What the screens of all games with viewers share. The cross closes one at any time, and so does the rating
/// of the live; as long as it is open, the live's energy is seen above it.
class InteractGamePop : public PopBase {
protected:
    // Whoever overrides one of these calls it first.
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void OnClosed() override;
    void OnRecycled() override;

    virtual void OnUIBtn_ConfirmClick() = 0;

    /// How the game stands. Only the helper opens the pop, and it has the right one then.
    template <class Data>
    static std::shared_ptr<Data> NowGame() {
        return std::dynamic_pointer_cast<Data>(InteractGameHelper::Instance().nowGameData());
    }
    void ShowAward(int64_t coins, int64_t fans);
    /// Pays, lets icons fly to the counters, and ends the game. Once: later it does nothing and says false.
    bool Collect(int64_t coins, int64_t fans);
    void OnCloseAnimEnd() { Close(); }

    Ref<KKText> KKTxt_CashNumber, KKTxt_FollowNumber;
    Ref<UIButton> UIBtn_ConfirmButton, UIBtn_Close;

private:
    void OnGameLiveComplete(const OnGeneralArgs&) { Close(); }
    void OnStreamingInfoChanged();

    /// The award is collected, and the pop goes away.
    bool isInClose = false;

    DESCRIBE(InteractGamePop, PopBase, KKTxt_CashNumber, KKTxt_FollowNumber, UIBtn_ConfirmButton, UIBtn_Close)
};

}  // namespace Game
