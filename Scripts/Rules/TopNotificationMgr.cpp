/*
 * Turns the ids of finished or newly unlocked live games and live room pieces into banners at the
 * top of the screen. An id is looked up in its table for icon and name, the texts are translated,
 * and the banner opens once the icon has loaded. The checks for first unlocks walk a whole table,
 * record what they find in the player's data and then announce the batch with one banner. They
 * need the tables and the player's records to be in place.
 */
#include "Scripts/Rules/TopNotificationMgr.h"

#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Rules/ConditionHelper.h"
#include "Scripts/Rules/Neighbours.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"

namespace Game {

using ExtendMethods::_ToLanguage;

void BaseTopNotification::Show(ABNames icons, const std::string& icon, const char* titleKey,
                               const char* textKey, const std::string& nameId, int32_t amount) {
    std::string title = _ToLanguage(titleKey);
    // nameId is a language key too, so it is translated before it goes into the text.
    std::string text = Format(_ToLanguage(textKey), _ToLanguage(nameId), amount);
    // Captures by value, because the load may finish after this method has returned and its
    // strings are gone.
    auto open = [=](const AssetRef<Engine::Sprite>& sprite) {
        Neighbours::OpenNotification(sprite, title, text);
    };
    AssetBundleMgr::Instance().LoadAssetAsync<Engine::Sprite>(icons, icon, {this, open});
}

// ---- live games

void TopNotificationLiveGame::Tell(const std::string& gameId, const char* titleKey, const char* textKey,
                                   int32_t amount) {
    // An id without a row in the table is passed over silently.
    if (auto* row = GameDataMgr::LiveGameCfgs->GetDataByID(gameId))
        Show(ABNames::livegameicon, row->ItemIcon, titleKey, textKey, row->NameID, amount);
}

void TopNotificationLiveGame::OnLiveGameIsDone(const std::string& gameId) {
    Tell(gameId, "Notice_UI_1007", "Notice_UI_1008");
}
void TopNotificationLiveGame::OnGameIsUnlock(const std::string& gameId) {
    Tell(gameId, "Notice_UI_1005", "Notice_UI_1006");
}
void TopNotificationLiveGame::OnMoreGameIsUnlock(const std::string& gameId, int32_t amount) {
    Tell(gameId, "Notice_UI_1005", "Notice_UI_1010", amount);
}

// A game counts when the player's data still has it as a first unlock and the conditions in its
// row are met; both must hold.
void TopNotificationLiveGame::CheckGameIsFirstUnlock() {
    auto& games = *GameDataMgr::_LiveGameUserData;
    std::vector<std::string> found;
    for (auto* row : GameDataMgr::LiveGameCfgs->DesList())
        if (games.CheckGameIsFirstUnlock(row->ID) && ConditionHelper::IsMeetConditions(row->Unlock))
            found.push_back(row->ID);
    if (found.empty()) return;
    games.AddUnlockLiveGame(found);
    // The first game in table order lends its name and icon: with three found, the banner names
    // that one and gives 3 as the amount.
    found.size() > 1 ? OnMoreGameIsUnlock(found.front(), int32_t(found.size()))
                     : OnGameIsUnlock(found.front());
}

// ---- pieces for the live room

void TopNotificationLiveRoomEquip::Tell(const std::string& equipId, const char* titleKey, const char* textKey,
                                        int32_t amount) {
    if (auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(equipId))
        Show(ABNames::roomequipicon, row->ItemIcon, titleKey, textKey, row->NameID, amount);
}

void TopNotificationLiveRoomEquip::OnEquipIsDone(const std::string& roomEquipId) {
    auto* row = GameDataMgr::LiveRoomEquipCfgs->GetDataById(roomEquipId);
    if (row && row->DeliverSecond > 0) Tell(roomEquipId, "Notice_UI_1003", "Notice_UI_1004");
}
void TopNotificationLiveRoomEquip::OnEquipIsUnlock(const std::string& roomEquipId) {
    Tell(roomEquipId, "Notice_UI_1001", "Notice_UI_1002");
}
void TopNotificationLiveRoomEquip::OnMoreEquipIsUnlock(const std::string& roomEquipId, int32_t amount) {
    Tell(roomEquipId, "Notice_UI_1001", "Notice_UI_1009", amount);
}

std::vector<std::string> TopNotificationLiveRoomEquip::CheckHaveFirstUnlock() {
    auto& equips = *GameDataMgr::_LiveRoomEquipUserData;
    std::vector<std::string> found;
    for (auto* row : GameDataMgr::LiveRoomEquipCfgs->GetAllData())
        if (equips.CheckEquipIsFirstUnlock(row->ID) && ConditionHelper::IsMeetConditions(row->Unlocks))
            found.push_back(row->ID);
    if (!found.empty()) equips.AddUnlockLiveRoomEquip(found);
    return found;
}

void TopNotificationLiveRoomEquip::CheckEquipIsFirstUnlock(bool isAddDefault) {
    // Must run before isAddDefault is looked at: starting pieces are recorded too, only without a
    // banner, so that a later check does not announce them as new.
    auto found = CheckHaveFirstUnlock();
    if (found.empty() || isAddDefault) return;
    found.size() > 1 ? OnMoreEquipIsUnlock(found.front(), int32_t(found.size()))
                     : OnEquipIsUnlock(found.front());
}

// ---- the manager

void TopNotificationMgr::Init() {
    liveRoomEquip = std::make_unique<TopNotificationLiveRoomEquip>();
    liveGame = std::make_unique<TopNotificationLiveGame>();
}

// Leaves both pointers null until the next Init, so nothing may be announced through them in
// between.
void TopNotificationMgr::Clear() {
    liveRoomEquip = nullptr;
    liveGame = nullptr;
}

}  // namespace Game
