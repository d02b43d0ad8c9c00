#pragma once
#include "Engine/UI/TableView.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/ImgTxtLoadingAnim.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/RedDot.h"
#include "Scripts/UI/Controls/UIButton.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

struct OnLiveGameStatusChangedArgs;

/// A game on the shelf: what the player can do with it, at a glance.
class Sol_StoreGameInfo : public Engine::TableViewCell, AssetUser {
public:
    void InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& table);
    /// There is no game at this place of the shelf.
    void Clear();

    const LiveGameCfgsItem* cfg = nullptr;
    EStoreGameStatus status = EStoreGameStatus::Lock;

private:
    void Enabled() override;
    void Disabled() override;
    void OnStatusChanged(const OnLiveGameStatusChangedArgs& args);
    void RefreshUI();
    void RefreshTrophies();
    /// The player has done all that the next level asks for.
    bool IsCanUpLevel() const;

    Ref<UIButton> UIBtn_GameItem;
    Ref<KKImage> KKImg_GameIcon;
    Ref<KKText> KKTxt_GameName, KKTxt_Level, KKTxt_Proficiency, KKTxt_AreadyBuy;
    Ref<CustomImageText> ImgTxt_Price, ImgTxt_DownLoading, ImgTxt_UnlockTip, ImgTxt_Hot;
    Ref<Node> Tran_GameLockedMask, Tran_TrophyContent, Tran_ProficiencyBg, Tran_CanUpLevel;
    std::vector<Ref<Node>> trophies, canGetTrophies;
    Ref<RedDot> redDot;

    DESCRIBE(Sol_StoreGameInfo, TableViewCell, UIBtn_GameItem, KKImg_GameIcon, KKTxt_GameName, KKTxt_Level,
             KKTxt_Proficiency, KKTxt_AreadyBuy, ImgTxt_Price, ImgTxt_DownLoading, ImgTxt_UnlockTip,
             ImgTxt_Hot, Tran_GameLockedMask, Tran_TrophyContent, Tran_ProficiencyBg, Tran_CanUpLevel,
             trophies, canGetTrophies, redDot)
};

/// A shelf of games.
class Sol_StoreGameLayout : public Engine::TableViewCell {
public:
    static constexpr size_t PerRow = 4;
    void InitData(const Ref<Sol_StoreGameInfo>& original, const std::vector<const LiveGameCfgsItem*>& games);
    const std::vector<Ref<Sol_StoreGameInfo>>& Cells() const { return solStoreGameInfos; }

private:
    std::vector<Ref<Sol_StoreGameInfo>> solStoreGameInfos;

    DESCRIBE(Sol_StoreGameLayout, TableViewCell)
};

}  // namespace Game
