#pragma once
#include <string>
#include <vector>

#include "Engine/Core/Methods.h"
#include "Scripts/Game.h"

namespace Game {

/// Plays an effect when it is shown, or when a clip asks it to.
class MAudioPlayer : public Component {
public:
    void PlaySound();
    void PlayTargetSound(const std::string& clipName);

private:
    void Enabled() override;
    void Disabled() override { m_PlaySoundFlag = false; }

    std::string m_ClipName;
    /// Plays when shown; and then no second time until it is shown anew.
    bool m_PlayOnEnale = false, m_PlayOnlyOnceOnEnale = true;
    bool m_PlaySoundFlag = false;

    DESCRIBE(MAudioPlayer, Component, m_ClipName, m_PlayOnEnale, m_PlayOnlyOnceOnEnale)
    OFFERED_METHODS(MAudioPlayer, PlaySound, PlayTargetSound)
};

/// Plays any one of a group of effects.
class MAudioRandomPlayer : public Component {
public:
    struct RandomClipInfo {
        std::string GroupName;
        std::vector<std::string> clipNames;
        DESCRIBE(RandomClipInfo, Engine::Plain, GroupName, clipNames)
    };
    void PlaySound(const std::string& groupName);

private:
    std::vector<RandomClipInfo> m_ClipInfo;

    DESCRIBE(MAudioRandomPlayer, Component, m_ClipInfo)
    OFFERED_METHODS(MAudioRandomPlayer, PlaySound)
};

}  // namespace Game
