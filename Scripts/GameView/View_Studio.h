#pragma once
#include "Scripts/GameView/Slot_Studio.h"
#include "Scripts/GameView/ViewBase.h"
#include "Scripts/GameView/ViewStudioLock.h"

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
    /// Where someone works; none when no table knows them or the room has no such place.
    Ref<Slot_Studio> SlotOf(const std::string& staffId);
    void UpdateAllSlot();
    void UpdateTargetSlot(EStudioEquipType type);
    /// What can be tapped at the desks is there once the player has the studio.
    void UpdateUIGroup();

    /// Somebody could begin a shift, has earned something, or can be hired. Of a closed studio: whether the
    /// player can pay for it; the kind of news then says that it may be opened at all.
    bool CheckHaveNews(std::string& newsType) override;

private:
    void Created() override;
    void Destroyed() override;
    void OnStaffLvChanged(const OnStaffLvChangedArgs& args);
    void OnTrainStatusChanged(const OnCommonStringArgs& args);
    void OnSystemUnlock(const OnCommonStringArgs& args);
    static bool HasStaffNews();

    std::vector<Ref<Slot_Studio>> m_SlotStudioL;
    Ref<ViewStudioLock> _lock;
    bool isInit = false;

    DESCRIBE(View_Studio, ViewBase, _lock)
};

}  // namespace Game
