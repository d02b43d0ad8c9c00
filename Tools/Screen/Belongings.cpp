/*
 * Fills the loaded game records with what a prepared save should contain. Give splits each wish
 * into an id and a number, and GiveThing offers it to one table after another until one knows the
 * id. Each table is paired with a function that writes to the matching record. As everything goes
 * through the global GameDataMgr, its tables and records must be loaded first.
 */
#include "Tools/Screen/Belongings.h"

#include <cstdlib>
#include <stdexcept>

#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Records/Bag.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/FansUserData.h"
#include "Scripts/Records/FriendUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Records/LiveGameUserData.h"
#include "Scripts/Records/LivePlatformUserData.h"
#include "Scripts/Records/LiveRoomEquipUserData.h"
#include "Scripts/Records/StudioUserData.h"
#include "Scripts/Records/SystemUnlock.h"
#include "Scripts/Tables/InBagItemCfgs.h"
#include "Scripts/Tables/Live/LiveGameCfgs.h"
#include "Scripts/Tables/Live/LivePlatformCfgs.h"
#include "Scripts/Tables/Live/LiveRoomEquipCfgs.h"
#include "Scripts/Tables/People/CostumeCfgs.h"
#include "Scripts/Tables/People/FansCfgs.h"
#include "Scripts/Tables/People/FriendCfgs.h"
#include "Scripts/Tables/People/StudioStaffCfgs.h"

using namespace Game;
using Data = GameDataMgr;

namespace {

/// The amount of goods, the level of a game or of someone of the staff; 0 when nothing was said.
using Number = int64_t;

// Sets the amount instead of adding to it. Without a number, or with 0, it is the most that the
// goods allow.
void GiveGoods(const std::string& id, Number amount) {
    Data::_InBagItemUserData->ForceSetItemAmount(id, amount ? amount : Bag::GetGoods(id).MaxCount());
}

// OwnGame adds the game if need be; without a number its level stays as it is.
void GiveGame(const std::string& id, Number level) {
    auto& game = OwnGame(id);
    if (level) game.Level = level;
}

void GiveEquip(const std::string& id, Number) {
    auto& room = *Data::_LiveRoomEquipUserData;
    if (!room.CheckHaveEquip(id)) room.AddANewEquip(id, TimeHelper::GetServerTime(), true);
    // Equipment is put to use even if the player had it before.
    room.ForceUseEquip(id);
}

void GiveCostume(const std::string& id, Number) {
    auto& wardrobe = *Data::_CharacterDressUserData;
    if (!wardrobe.CheckCostumeIsHave(id)) wardrobe.AddCostume(id, true);
}

void GiveStaff(const std::string& id, Number level) {
    // Without a number, staff are given level 1.
    Data::_StudioUserData->SetStaffLevelData(id, 0, level ? level : 1);
}

// Hands every row to `give` for "all", otherwise the row with this id. False means that the table
// does not know the id and another may be tried.
template <class Table, class Give>
bool GiveFrom(Table& table, const std::string& id, Number number, Give give) {
    if (id != "all" && !table->GetConfig(id)) return false;
    for (auto* row : table->DesList())
        if (id == "all" || row->ID == id) give(row->ID, number);
    return true;
}

/// Whether any table knew the thing.
bool GiveThing(const std::string& id, Number number) {
    bool all = id == "all", known = false;
    auto from = [&](auto& table, auto give) {
        // Once a table has known the id, the later ones are passed over, so the order of the calls
        // below decides who gets an id that stands in two. "all" goes through every table.
        if (all || !known) known |= GiveFrom(table, id, number, give);
    };
    from(Data::InBagItemCfgs, GiveGoods);
    from(Data::LiveGameCfgs, GiveGame);
    from(Data::LiveRoomEquipCfgs, GiveEquip);
    from(Data::CostumeCfgs, GiveCostume);
    from(Data::StudioStaffCfgs, GiveStaff);
    // From here on things are either had or not, so the number is ignored.
    from(Data::LivePlatformCfgs, [](auto& id, Number) { Data::_LivePlatformUserData->SignPlatform(id); });
    from(Data::FansCfgs, [](auto& id, Number) { Data::_FansUserData->UnlockFans(id); });
    from(Data::FriendCfgs, [](auto& id, Number) { Data::_FriendUserData->SaveState(id, FriendState::Chat); });
    from(Data::SystemUnlockCfgs, [](auto& id, Number) { Data::_SystemUnlockUserData->SetSystemUnlock(id); });
    return known;
}

}  // namespace

void Belongings::Give() const {
    auto& streamer = *Data::_CharacterUserData;
    // A name is written when one is wished for, or when the save has none and needs this usual
    // one.
    if (!name.empty() || streamer.Name.empty()) streamer.SetCharacterName(name.empty() ? "小播" : name);
    for (auto& thing : things) {
        size_t colon = thing.find(':');
        std::string id = thing.substr(0, colon);
        // 0 stands for no number, and text without leading digits reads as 0 too.
        Number number = colon == thing.npos ? 0 : std::atoll(thing.c_str() + colon + 1);
        // The id is tried as written first. If no table knows "coin" from "coin:5000",
        // "goods_coin" is tried with the same 5000.
        if (!GiveThing(id, number) && !GiveThing("goods_" + id, number))
            throw std::runtime_error("no table knows " + id);
    }
}

LiveGameUserDataArgs& OwnGame(const std::string& id) {
    auto& games = *Data::_LiveGameUserData;
    // Adds a record only if there is none, so this may be called again for the same game; status
    // and end time are set each time.
    if (!games.GetGameDataById(id)) games.AddANewGame(id, TimeHelper::GetServerTime());
    auto& game = *games.GetGameDataById(id);
    game.Status = EStoreGameStatus::AreadyHave;
    game.EndTimeStamp = game.StartTimeStamp;
    return game;
}
