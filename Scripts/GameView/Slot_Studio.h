#pragma once
#include "Scripts/GameView/Slot_Base.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

struct OnBagGoodsItemCountChangedArgs;

/// A place in the studio that belongs to one job. The room tells it what happens; whoever works there answers
/// as far as it concerns them.
class Slot_Studio : public Slot_Base {
public:
    EStudioEquipType equipType() const { return m_EquipType; }

    void UpdateSlot() override {}
    void UpdateSlotToTarget(const std::string& /*modelName*/) override {}
    /// The room opens for the first time.
    virtual void MoveIn() {}
    /// What can be tapped here is there once the player has the studio.
    virtual void ShowButtons(bool /*on*/) {}
    /// A live may be running that someone here can help with.
    virtual void CheckNeedOpenAutoDeal() {}

protected:
    // Whoever overrides one of these calls it first.
    void Created() override;
    void Destroyed() override;
    virtual void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs&) {}

private:
    EStudioEquipType m_EquipType = EStudioEquipType::Broker;

    DESCRIBE(Slot_Studio, Slot_Base, m_EquipType)
};

}  // namespace Game
