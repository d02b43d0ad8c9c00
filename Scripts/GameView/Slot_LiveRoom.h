#pragma once
#include "Scripts/GameView/Slot_Base.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct OnLiveRoomEquipChangedArgs;

/// The place of one kind of equipment in the live room.
class Slot_LiveRoom : public Slot_Base {
public:
    ELiveRoomEquipType equipType() const { return m_EquipType; }
    /// Shows the piece that the player uses there.
    void UpdateSlot() override;
    /// A cloud that hides the moment of change.
    void PlayEquipChangeFX();

private:
    ELiveRoomEquipType m_EquipType = ELiveRoomEquipType::Floor;

    DESCRIBE(Slot_LiveRoom, Slot_Base, m_EquipType)
};

/// The chair, and the streamer on it.
class Slot_LiveRoomChair : public Slot_LiveRoom {
public:
    /// Dresses the streamer in what is worn now.
    void UpdateCharacterNowSkin();

private:
    Ref<ChangeCharacterSkinCtr> m_ChangeCharacterSkinCtr;

    DESCRIBE_LATER(Slot_LiveRoomChair, Slot_LiveRoom)
};

/// Lends the room something to sit on, and the like, until the player has bought the first piece.
class LiveRoomLevle0EquipCtrl : public Component {
    void Enabled() override;
    void Disabled() override;
    void OnEquipChanged(const OnLiveRoomEquipChangedArgs&) { CheckNeedHideLevel0(); }
    void CheckNeedHideLevel0();

    Ref<Node> level0Go;
    std::vector<ELiveRoomEquipType> liveRoomEquipTypes;

    DESCRIBE(LiveRoomLevle0EquipCtrl, Component, level0Go, liveRoomEquipTypes)
};

}  // namespace Game
