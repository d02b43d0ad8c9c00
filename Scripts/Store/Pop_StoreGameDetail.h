#pragma once
#include "Scripts/Rules/Live/LiveScreens.h"
#include "Scripts/Store/GameDetailGroups.h"
#include "Scripts/UI/Cells/NotEnoughTxt.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct GameLVsItem;
struct OnLiveGameStatusChangedArgs;

/// A live game: here it is bought, downloaded, raised a level and played live.
class Pop_StoreGameDetail : public PopBase {
public:
    static Ref<Pop_StoreGameDetail> Open();
    void SetData(const Pop_StoreGameDetailOpenArgs& args);

    /// Whether the game can be paid, and whether all else holds. If wanted the player is told why not.
    bool CheckConsum(bool showMsg) const;
    bool CheckCondition(bool showMsg) const;

    Ref<UIButton> UIBtn_Buy, UIBtn_UpLevel, UIBtn_ADDown, UIBtn_Live;

private:
    void Init(const OpenData& data) override;
    void RefreshUI(const OpenData&) override { Refresh(); }
    void OnClosed() override;
    void Enabled() override;
    void Disabled() override;
    void Refresh();
    void RefreshOwned();
    void RefreshOffer();
    void OnStatusChanged(const OnLiveGameStatusChangedArgs& args);

    void OnUIBtn_CloseClick() { Close(); }
    void OnUIBtn_BuyClick();
    void OnUIBtn_ADFillCoinClick();
    void OnUIBtn_ADDownClick();
    void OnUIBtn_UpLevelClick();
    void OnUIBtn_LiveClick();
    void StartLive();

    const LiveGameUserDataArgs* Record() const;
    /// The row of the level that the player has, or of buying the game.
    const GameLVsItem* Level() const;
    const GameLVsItem* NextLevel() const;
    bool IsDownloading() const;

    Ref<KKText> KKTxt_Title, KKTxt_UnlockUpLevel;
    Ref<UIButton> UIBtn_Close, UIBtn_ADFillCoin;
    Ref<CustomImageText> ImgTxt_Buy, ImgTxt_ConsumePower, ImgTxt_DownLoadTime;
    Ref<NotEnoughTxt> ImgTxt_NotEnoughTip;
    Ref<Node> Tran_UpLevelOrLive, Tran_AeaadyMax;
    Ref<Game::Group_StoreBaseGameInfo> Group_StoreBaseGameInfo;
    Ref<Game::Group_StoreConditionAndProperty> Group_StoreConditionAndProperty;
    Ref<Game::Group_StoreDownLoading> Group_StoreDownLoading;

    Pop_StoreGameDetailOpenArgs args;
    const LiveGameCfgsItem* cfg = nullptr;

    DESCRIBE(Pop_StoreGameDetail, PopBase, UIBtn_Buy, UIBtn_UpLevel, UIBtn_ADDown, UIBtn_Live, KKTxt_Title,
             KKTxt_UnlockUpLevel, UIBtn_Close, UIBtn_ADFillCoin, ImgTxt_Buy, ImgTxt_ConsumePower,
             ImgTxt_DownLoadTime, ImgTxt_NotEnoughTip, Tran_UpLevelOrLive, Tran_AeaadyMax,
             Group_StoreBaseGameInfo, Group_StoreConditionAndProperty, Group_StoreDownLoading)
};

}  // namespace Game
