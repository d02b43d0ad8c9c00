#pragma once
#include "Scripts/GameView/Slot_LiveRoom.h"
#include "Scripts/GameView/ViewBase.h"

namespace Game {

/// The room that the streamer lives and streams in, with the equipment that the player uses.
class View_LiveRoom : public ViewBase {
public:
    void Init() override;

    /// The slots, from the back of the room to the front.
    const std::vector<Ref<Slot_LiveRoom>>& slotLiveRoomL();
    /// The first slot of that kind of equipment, or none.
    template <class T = Slot_LiveRoom>
    Ref<T> FindSlot(ELiveRoomEquipType type) {
        for (auto& slot : slotLiveRoomL())
            if (slot->equipType() == type) return dynamic_cast<T*>(slot.Get());
        return nullptr;
    }

    void UpdateAllSlot();
    void UpdateTargetSlot(ELiveRoomEquipType type);
    /// Dresses the streamer in what is worn now.
    void UpdateCharacter();

private:
    void Created() override;
    void Destroyed() override;
    void OnEquipChanged(const OnLiveRoomEquipChangedArgs& args);

    std::vector<Ref<Slot_LiveRoom>> m_SlotLiveRoomL;

    DESCRIBE(View_LiveRoom, ViewBase)
};

}  // namespace Game
