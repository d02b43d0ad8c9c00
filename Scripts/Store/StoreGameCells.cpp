#include "Scripts/Store/StoreGameCells.h"

#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Store/GameDetailGroups.h"
#include "Scripts/UI/Cells/PriceText.h"

namespace Game {
FOUND_BY_NAME(Sol_StoreGameInfo)
FOUND_BY_NAME(Sol_StoreGameLayout)

using ExtendMethods::_ToLanguage;

void Sol_StoreGameInfo::InitData(const LiveGameCfgsItem& game, const Ref<Engine::TableView>& table) {
    cfg = &game;
    SetTable(table);
    ExtendMethods::SetOnClick(UIBtn_GameItem, {this, &Sol_StoreGameInfo::Touch});
    UIBtn_GameItem->GetNode().SetActive(true);
    if (auto key = FromText<RedDotTypes>(game.GetRedDotTypeByType())) redDot->Tag(*key, game.ID);
    RefreshUI();
}

void Sol_StoreGameInfo::Clear() {
    cfg = nullptr;
    redDot->Tag("");
    UIBtn_GameItem->GetNode().SetActive(false);
}

void Sol_StoreGameInfo::Enabled() {
    MEventCentre::AddListener(this, MEventType::OnLiveGameStatusChangedArgs,
                              &Sol_StoreGameInfo::OnStatusChanged);
}

void Sol_StoreGameInfo::Disabled() {
    MEventCentre::RemoveListener(this);
}

void Sol_StoreGameInfo::OnStatusChanged(const OnLiveGameStatusChangedArgs& args) {
    if (cfg && args.id == cfg->ID) RefreshUI();
}

bool Sol_StoreGameInfo::IsCanUpLevel() const {
    auto& games = *GameDataMgr::_LiveGameUserData;
    const int64_t next = games.GetGameLevel(cfg->ID) + 1;
    if (status != EStoreGameStatus::AreadyHave || next > GameDataMgr::LiveGameCfgs->GetMaxLevel(cfg->ID))
        return false;
    auto* level = GameDataMgr::LiveGameCfgs->GetTargetLevelData(cfg->ID, next);
    return level && ConditionHelper::IsMeetConditions(level->LiveLvUpUnlock) &&
           games.CheckGameCanUpLevel(cfg->ID);
}

void Sol_StoreGameInfo::RefreshUI() {
    using Status = EStoreGameStatus;
    auto& games = *GameDataMgr::_LiveGameUserData;
    auto* record = games.GetGameDataById(cfg->ID);
    status = games.GetGameStatus(cfg->ID);
    const bool isLocked = status == Status::Lock, isForSale = status == Status::NotBuy,
               isHere = status == Status::AreadyHave || status == Status::InUpLevel,
               canUpLevel = IsCanUpLevel();

    Tran_GameLockedMask->SetActive(isLocked);
    KKTxt_GameName->SetText(isLocked ? "？？？" : _ToLanguage(cfg->NameID));
    KKImg_GameIcon->SetSprite(LoadAsset<Engine::Sprite>(ABNames::livegameicon, cfg->ItemIcon));

    std::string unlock;
    for (auto& condition : cfg->Unlock)
        if (isLocked && FromText<EConditionType>(condition.Type) == EConditionType::NeedTrophyAmount)
            unlock = Format(_ToLanguage("StoreGame_UI_1023"), condition.GetMainConditionValue());
    ImgTxt_UnlockTip->GetNode().SetActive(isLocked);
    ImgTxt_UnlockTip->SetText(unlock);
    Tran_TrophyContent->SetActive(!isLocked);

    ImgTxt_Price->GetNode().SetActive(isForSale);
    if (auto* offer = isForSale ? GameDataMgr::LiveGameCfgs->GetBuyData(cfg->ID) : nullptr)
        ImgTxt_Price->SetText(PriceText(offer->Price));

    ImgTxt_DownLoading->GetNode().SetActive(status == Status::AreadyBuyNotHave ||
                                            status == Status::InUpLevel);
    KKTxt_AreadyBuy->GetNode().SetActive(status == Status::AreadyHave && !canUpLevel);
    KKTxt_Level->GetNode().SetActive(isHere && !canUpLevel);
    Tran_ProficiencyBg->SetActive(isHere);
    Tran_CanUpLevel->SetActive(canUpLevel);
    if (record) {
        KKTxt_Level->SetText(std::to_string(record->Level));
        KKTxt_Proficiency->SetText(Format(_ToLanguage("StoreGame_UI_1037"), record->Proficiency));
    }
    const int64_t hot = record ? record->hot : 0;
    ImgTxt_Hot->SetText(LiveGameCfgs::HotToString(hot));
    RefreshTrophies();
}

void Sol_StoreGameInfo::RefreshTrophies() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    const bool isOwned = games.GetGameDataById(cfg->ID);
    const size_t earned = isOwned ? size_t(games.GetGameTrophyCount(cfg->ID)) : 0;
    for (size_t i = 0; i < trophies.size(); i++) {
        trophies[i]->SetActive(i < earned);
        canGetTrophies[i]->SetActive(isOwned && i >= earned && IsTrophyInReach(*cfg, i));
    }
}

void Sol_StoreGameLayout::InitData(const Ref<Sol_StoreGameInfo>& original,
                                   const std::vector<const LiveGameCfgsItem*>& games) {
    while (solStoreGameInfos.size() < PerRow) {
        Node& cell = original->GetNode().Clone(GetNode());
        cell.SetActive(true);
        solStoreGameInfos.push_back(cell.Get<Sol_StoreGameInfo>());
    }
    for (size_t i = 0; i < PerRow; i++)
        if (i < games.size())
            solStoreGameInfos[i]->InitData(*games[i], Table());
        else
            solStoreGameInfos[i]->Clear();
}

}  // namespace Game
