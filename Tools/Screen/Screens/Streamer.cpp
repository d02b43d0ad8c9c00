/*
 * Gives the table of screens those of the streamer, writing skill levels and items into the
 * records before the pop that reads them opens.
 */
#include "Scripts/Records/CharacterUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Records/InBagItemUserData.h"
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"
#include "Scripts/Studio/Streamer/Pop_CharacterUpPropLevel.h"
#include "Scripts/Studio/Training/Pop_SmallGameStudio.h"
#include "Tools/Screen/Screens.h"

using namespace Game;

/// The pop that raises a skill which has come to that level.
static void Raise(int64_t level) {
    // The pop is told only which skill it is about, not the level, so the record has to hold the
    // level before Open.
    GameDataMgr::_CharacterUserData->PCLevel = level;
    Pop_CharacterUpPropLevel::Open(ECharacterProperty::PC);
}

static const bool joined = Screens::Join({
    {"Pop_CharacterInfo.finger",
     [] {
         auto& streamer = *GameDataMgr::_CharacterUserData;
         streamer.PCLevel = 5;
         streamer.HandheldLevel = 20;
         // Sets the amount outright, so that the screen shows 1234 whatever the save held.
         GameDataMgr::_InBagItemUserData->ForceSetItemAmount("goods_Potential", 1234);
         Pop_CharacterInfo::Open()->PlayUpLevelFingerGuide(ECharacterProperty::PC);
     }},
    {"Pop_CharacterUpPropLevel.stage", [] { Raise(10); }},
    {"Pop_CharacterUpPropLevel.full", [] { Raise(20); }},
    {"Pop_SmallGameStudioResult", [] { Pop_SmallGameStudio::Open()->TestPop(9); }},
});
