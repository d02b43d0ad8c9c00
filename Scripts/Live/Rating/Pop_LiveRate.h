#pragma once
#include "Engine/Motion/Tween.h"
#include "Scripts/Rules/Live/LiveScore.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/PopBase.h"

namespace Engine {
class Animator;
class Slider;
}  // namespace Engine

namespace Game {

struct LiveGameUserDataArgs;

/// What a live has brought, and how it scored. However it closes, that pays the live.
class Pop_LiveRate : public PopBase {
public:
    static Ref<Pop_LiveRate> Open();

    Ref<UIButton> UIBtn_Get;

private:
    void Init(const OpenData& data) override;
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void OnClosed() override;

    void OnUIBtn_GetClick() { Collect(0); }
    void OnAvoidLossClick();
    /// Shows what the live has brought, with what was saved from bombs.
    void Collect(int64_t savedCoins);
    void OpenLiveRequestPop();
    /// False once it is rated: a live that starts by itself may do that while the player is looking.
    bool IsLiveWaiting() const;
    void SumBombPrices();

    void RefreshScoreUI();
    void RefreshAwardUI();
    void RefreshGameUI();
    void RunBar();
    void TurnReachedTrophies();
    /// The score has come to its end.
    void StopBar();

    Ref<KKImage> KKImg_GameIcon;
    Ref<KKText> KKTxt_GameName, KKTxt_Proficiency, KKTxt_Hot, KKTxt_TotalScore;
    Ref<Node> KKImg_FireIcon, Tran_KKTextTips, Tran_BombPriceInfoContent;
    Ref<UIButton> UIBtn_JumpToScoreDetail, UIBtn_Close, UIBtn_ADAvoidLoss;
    Ref<Engine::Slider> Sld_TrophyProgress;
    std::vector<Ref<KKText>> KKTxt_Scores;
    std::vector<Ref<Engine::Animator>> Animator_Trophys;
    Ref<CustomImageText> ImgTxt_Coin, ImgTxt_Fans, ImgTxt_LossCoin;
    Color notMeetColor, meetColor;

    /// The live that is rated, by its number.
    int32_t liveCount = 0;
    const LiveGameCfgsItem* cfgGame = nullptr;
    LiveGameUserDataArgs* userDataGame = nullptr;
    LiveScore score;
    int64_t coinAmount = 0, fansAmount = 0, lostToBombs = 0;
    /// The first look has begun.
    bool isSync = false;
    /// Trophies that stand turned already.
    std::vector<bool> isPlayed;
    Engine::Tween barTween, scoreTween;

    DESCRIBE_LATER(Pop_LiveRate, PopBase)
};

}  // namespace Game
