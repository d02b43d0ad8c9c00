#pragma once
#include <string>
#include <vector>

#include "Scripts/Game.h"

namespace Game {

class ChangeCharacterSkinCtr;

/// The small picture of someone beside a name or a message. Wings would not fit in.
class FriendCharacter : public Component {
public:
    void SetCostumeID(const std::vector<std::string>& costumeIds);
    /// As the streamer looks now.
    void SelfSkin();

private:
    Ref<ChangeCharacterSkinCtr> SK_Character;
    std::vector<std::string> worn;

    DESCRIBE_LATER(FriendCharacter, Component)
};

}  // namespace Game
