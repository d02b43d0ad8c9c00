#pragma once
#include "Engine/Room/TouchSelection.h"
#include "Scripts/GameView/Slot_LiveRoom.h"
#include "Scripts/GameView/ViewBase.h"

namespace Game {

/// The room that the streamer lives and streams in, with the equipment that the player uses. During a live
/// taps on the room speed it up, and many of them make the whole room rush.
class View_LiveRoom : public ViewBase {
public:
    /// The name of the routine that leads a new player in, with DelayCallAction.
    static constexpr const char* Opening = "View_LiveRoom.Opening";

    void Init() override;
    void Open() override;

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
    void RefreshClickAddSpeed();

    /// Things that are there once the player has the studio.
    std::vector<Ref<Node>> _ViewStudioLockObjs;

private:
    void Created() override;
    void Destroyed() override;
    void LateUpdate() override;
    void OnEquipChanged(const OnLiveRoomEquipChangedArgs& args);
    void OnLiveChanged();
    void OnEndImmediatelyChanged();
    void DressStaff();
    void PlayLiveEndFx();
    static Routine LeadIn();

    /// As it was when it last changed.
    ELiveStatus liveStatus{};

    // ---- taps that speed a live up
    void OnTapped(Vec2 place);
    void SetFire(bool on);

    /// The whole room.
    Ref<Engine::TouchSelectable> addLiveSpeed;
    /// How hot the taps have made the room, in seconds that it takes to cool down.
    float addSpeedPlayFireTime = 0;
    float clickAddSpeedInterval = 0, lastClickAddSpeedTime = -1;
    bool isShowFire = false;

    // ---- the end of a live
    /// The staff that helps to finish it at once, in the order of their jobs.
    Ref<Node> EndImmediatelyCharacter;
    Ref<Node> LiveEndFx;

    std::vector<Ref<Slot_LiveRoom>> m_SlotLiveRoomL;

    DESCRIBE(View_LiveRoom, ViewBase, _ViewStudioLockObjs, addLiveSpeed, EndImmediatelyCharacter, LiveEndFx)
};

}  // namespace Game
