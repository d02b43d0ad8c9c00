#pragma once
#include "Scripts/GameView/Slot_Base.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class BaseSpeed;
class ChangeCharacterSkinCtr;
class StreamerCharacterFSM;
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

/// The chair, the streamer on it, and the friend who streams along. Both catch fire when the room is sped up.
class Slot_LiveRoomChair : public Slot_LiveRoom {
public:
    /// Dresses the streamer in what is worn now.
    void UpdateCharacterNowSkin();
    Ref<StreamerCharacterFSM> Streamer() const;

    /// Lets that friend join the live.
    void ShowFriend(const std::string& friendId);
    void HideFriend();

private:
    void OnSpeedChanged();

    Ref<ChangeCharacterSkinCtr> m_ChangeCharacterSkinCtr, _FriendCharacter;
    /// How fast the streamer moves.
    Ref<BaseSpeed> animatorSpeed;
    Ref<Node> fire, _FriendFire;

    DESCRIBE_LATER(Slot_LiveRoomChair, Slot_LiveRoom)
};

/// What covers the wall. Where more than one piece does, one of them carries the white board.
class Slot_LiveRoomWall : public Slot_LiveRoom {
    void UpdateSlotToTarget(const std::string& modelName) override;

    /// The place of that piece.
    Ref<Node> showWhiteBoardSlot;

    DESCRIBE(Slot_LiveRoomWall, Slot_LiveRoom, showWhiteBoardSlot)
};

/// A piece that covers the wall.
class LiveRoom_Wall : public Component {
public:
    void ShowWhiteBord() { _whiteBord->SetActive(true); }
    void HideWhiteBord() { _whiteBord->SetActive(false); }

private:
    Ref<Node> _whiteBord;

    DESCRIBE(LiveRoom_Wall, Component, _whiteBord)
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
