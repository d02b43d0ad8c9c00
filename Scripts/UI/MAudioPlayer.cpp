/*
 * Lets scene objects start effects through the audio manager: a fixed clip when enabled or asked,
 * or a random one from a named group.
 */
#include "Scripts/UI/MAudioPlayer.h"

#include "Scripts/Framework/Numbers/RandomPicks.h"
#include "Scripts/UI/MAudioMgr.h"

namespace Game {
FOUND_BY_NAME(MAudioPlayer)
FOUND_BY_NAME(MAudioRandomPlayer)

void MAudioPlayer::Enabled() {
    if (m_PlayOnEnale) PlaySound();
}

void MAudioPlayer::PlaySound() {
    // The exchange tests and sets the flag in one step; disabling the component clears it.
    if (m_PlayOnlyOnceOnEnale && std::exchange(m_PlaySoundFlag, true)) return;
    PlayTargetSound(m_ClipName);
}

void MAudioPlayer::PlayTargetSound(const std::string& clipName) {
    MAudioMgr::Instance()->PlaySound(clipName);
}

void MAudioRandomPlayer::PlaySound(const std::string& groupName) {
    for (auto& info : m_ClipInfo) {
        if (info.GroupName != groupName) continue;
        // Only the first group of that name counts, and an empty one stays silent.
        if (!info.clipNames.empty())
            MAudioMgr::Instance()->PlaySound(ExtendMethods::_GetRandElement(info.clipNames));
        return;
    }
}

}  // namespace Game
