/*
 * Fills the two Ways hooks for the streamer's card at start, so callers can open it, or open it
 * pointing at a skill, without including its header.
 */
#include "Scripts/Framework/StartRoad.h"
#include "Scripts/Studio/Streamer/Pop_CharacterInfo.h"
#include "Scripts/UI/Ways.h"

namespace Game {
namespace {

void OpenWays() {
    Ways::OpenCharacterInfo = [] { Pop_CharacterInfo::Open(); };
    Ways::OpenCharacterSkill = [](ECharacterProperty skill) {
        if (auto card = Pop_CharacterInfo::Open()) card->PlayUpLevelFingerGuide(skill);
    };
}

const bool joined = StartRoad::Join("Streamer.Init", OpenWays);

}  // namespace
}  // namespace Game
