#pragma once
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/Studio/Slot_Studio.h"

namespace Game {

struct OnCommonStringArgs;
struct OnStaffLvChangedArgs;

/// Where the staff works. It is closed until the player opens it.
class View_Studio : public ViewBase {
public:
    /// Furnishes the room the first time.
    void Init() override;

    const std::vector<Ref<Slot_Studio>>& slotStudioL();
    /// The first slot of that job, or none.
    template <class T = Slot_Studio>
    Ref<T> FindSlot(EStudioEquipType type) {
        for (auto& slot : slotStudioL())
            if (slot->equipType() == type) return dynamic_cast<T*>(slot.Get());
        return nullptr;
    }
    void UpdateAllSlot();

private:
    void Created() override;
    void Destroyed() override;
    void OnStaffLvChanged(const OnStaffLvChangedArgs& args);
    void OnSystemUnlock(const OnCommonStringArgs& args);
    void CheckLock();

    std::vector<Ref<Slot_Studio>> m_SlotStudioL;
    /// Covers the room while it is closed.
    Ref<Node> _lock;
    bool isInit = false;

    DESCRIBE(View_Studio, ViewBase, _lock)
};

}  // namespace Game
