#pragma once
#include "Engine/UI/Slider.h"
#include "Scripts/Store/StoreGameRows.h"
#include "Scripts/UI/Controls/ClickAnyWhereClose.h"

namespace Game {

struct LiveGameUserDataArgs;

/// Whether that is enough for one of its trophies, counted from 0.
bool IsTrophyInReach(const LiveGameCfgsItem& game, size_t trophy);

/// What a live game is: icon, name with its level, popularity, description.
class Group_StoreBaseGameInfo : public GroupBase {
public:
    void InitData(const LiveGameCfgsItem* liveGameCfgsItem);
    void RefreshUI();

private:
    /// The record may be gone after any change of the games.
    const LiveGameUserDataArgs* Record() const;

    Ref<KKImage> KKImg_GameIcon;
    Ref<KKText> KKTxt_GameName, KKTxt_GameDes;
    Ref<CustomImageText> ImgTxt_GameHot, ImgTxt_GameHotDes;
    /// Explains popularity. A game that nobody talks about any more opens it once by itself.
    Ref<ClickAnyWhereClose> UIBtn_HotHelp;
    const LiveGameCfgsItem* cfg = nullptr;
    bool isFirstRefresh = true;

    DESCRIBE(Group_StoreBaseGameInfo, GroupBase, KKImg_GameIcon, KKTxt_GameName, KKTxt_GameDes,
             ImgTxt_GameHot, ImgTxt_GameHotDes, UIBtn_HotHelp)
};

/// What a live game gives and asks for, and how far its trophies are.
class Group_StoreConditionAndProperty : public GroupBase {
public:
    void InitData(const LiveGameCfgsItem* liveGameCfgsItem);
    void RefreshUI();
    /// What must hold to buy the game or to stream it.
    const std::vector<Ref<Game::Sol_StoreGameCondition>>& _CondSolL() const { return condSolL; }

private:
    void SetData();
    void RefreshProperties();
    void RefreshConditions();
    void RefreshTrophies();
    void OnUIBtn_TrophyHelpClick();

    Ref<KKText> KKTxt_ConditionTxt, KKTxt_GameType, KKTxt_NextTrophyTip;
    Ref<KKImage> KKImg_GameType;
    Ref<Game::Sol_StoreGamePropertyChange> Sol_StoreGamePropertyChange;
    Ref<Game::Sol_StoreGameCondition> Sol_StoreGameCondition;
    Ref<Node> Tran_PropertyChangeContent, Tran_ConditionContent;
    /// Earned, and those that the next live would bring.
    Ref<Node> Tran_Trophys1st, Tran_Trophys2nd, Tran_Trophys3rd;
    Ref<Node> Tran_CanGetTrophys1st, Tran_CanGetTrophys2nd, Tran_CanGetTrophys3rd;
    Ref<Node> Tran_LiveGetTrophy, Tran_NextTrophyTip;
    Ref<UIButton> UIBtn_TrophyHelp;

    const LiveGameCfgsItem* cfg = nullptr;
    EStoreGameStatus status = EStoreGameStatus::Lock;
    int64_t curLevel = 0;
    std::vector<Ref<Game::Sol_StoreGameCondition>> condSolL;

    DESCRIBE(Group_StoreConditionAndProperty, GroupBase, KKTxt_ConditionTxt, KKTxt_GameType,
             KKTxt_NextTrophyTip, KKImg_GameType, Sol_StoreGamePropertyChange, Sol_StoreGameCondition,
             Tran_PropertyChangeContent, Tran_ConditionContent, Tran_Trophys1st, Tran_Trophys2nd,
             Tran_Trophys3rd, Tran_CanGetTrophys1st, Tran_CanGetTrophys2nd, Tran_CanGetTrophys3rd,
             Tran_LiveGetTrophy, Tran_NextTrophyTip, UIBtn_TrophyHelp)
};

/// How far the download of a live game is.
class Group_StoreDownLoading : public GroupBase {
public:
    void InitData(const std::string& gameId);

private:
    void Enabled() override;
    void Disabled() override;
    void SetData();
    void RefreshUI();
    void OnTick();
    void OnComeBackInGame();

    Ref<Engine::Slider> Sld_DownLaodingProgress;
    Ref<KKText> KKTxt_DownLaodingProgress, KKTxt_CountDown, KKTxt_DownloadSpeed;
    std::string gameId;
    int64_t waiteTime = 0, totalTime = 0, downLoadSpeed = 0;
    /// The bar stands where the download is; from then on it glides.
    bool isSync = false;
    Engine::Tween glide;

    DESCRIBE(Group_StoreDownLoading, GroupBase, Sld_DownLaodingProgress, KKTxt_DownLaodingProgress,
             KKTxt_CountDown, KKTxt_DownloadSpeed)
};

}  // namespace Game
