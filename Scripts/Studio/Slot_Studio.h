#pragma once
#include "Engine/UI/Image.h"
#include "Scripts/GameView/Slot_Base.h"
#include "Scripts/Tables/GameEnums.h"

namespace Game {

class ChangeCharacterSkinCtr;
struct OnBagGoodsItemCountChangedArgs;
struct StudioStaffCfgsItem;

/// A place in the studio that belongs to one job.
class Slot_Studio : public Slot_Base {
public:
    EStudioEquipType equipType() const { return m_EquipType; }

private:
    EStudioEquipType m_EquipType = EStudioEquipType::Broker;

    DESCRIBE(Slot_Studio, Slot_Base, m_EquipType)
};

/// The desk of someone of the staff, who sits there once hired. It gets better with their level.
class Slot_StudioWorkDesk : public Slot_Studio {
public:
    void UpdateSlot() override;
    void UpdateSlotToTarget(const std::string& modelName) override;
    /// Dresses who sits there as the role says.
    void UpdateTargetSkin();

private:
    void Created() override;
    void Destroyed() override;
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args);

    /// Nobody can be hired for it yet.
    bool isLocked = false;
    /// Stands there until someone is hired, in this colour while the job is locked.
    Ref<Engine::Image> m_notBuildTran;
    Color m_lockColor;
    Ref<ChangeCharacterSkinCtr> m_ChangeCharacterSkinCtr;

    DESCRIBE_LATER(Slot_StudioWorkDesk, Slot_Studio)
};

}  // namespace Game
