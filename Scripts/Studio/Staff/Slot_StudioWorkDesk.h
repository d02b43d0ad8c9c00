#pragma once
#include "Engine/UI/Image.h"
#include "Scripts/GameView/Slot_Studio.h"
#include "Scripts/GameView/Streamer/StateMachine.h"

namespace Game {

class AutoDeal;
class ChangeCharacterSkinCtr;
class StudioDeskUIGroup;

/// The desk of someone of the staff, who sits there once hired. It gets better with their level. The room
/// manager also deals with comments and gifts from here while a live runs.
class Slot_StudioWorkDesk : public Slot_Studio {
public:
    /// Where someone works; none when no table knows them or while there is no studio.
    static Ref<Slot_StudioWorkDesk> Of(const std::string& staffId);

    void UpdateSlot() override;
    void UpdateSlotToTarget(const std::string& modelName) override;
    void MoveIn() override { UpdateTargetSkin(); }
    void ShowButtons(bool on) override;
    void CheckNeedOpenAutoDeal() override;

    /// Dresses who sits there as the role says.
    void UpdateTargetSkin();
    void SwitchState(EBaseCharacterState state);
    void StartAutoDeal();
    void StopAutoDeal();
    const Ref<StudioDeskUIGroup>& studioDeskUIGroup() const { return m_studioDeskUIGroup; }

private:
    void Created() override;
    void OnBagItemCountChanged(const OnBagGoodsItemCountChangedArgs& args) override;

    /// Nobody can be hired for it yet.
    bool isLocked = false;
    /// The desk that stands there.
    std::string modelName;
    /// Stands there until someone is hired, in this colour while the job is locked.
    Ref<Engine::Image> m_notBuildTran;
    Color m_lockColor;
    Ref<ChangeCharacterSkinCtr> m_ChangeCharacterSkinCtr;
    Ref<BaseFSM> m_characterFsm;
    Ref<StudioDeskUIGroup> m_studioDeskUIGroup;
    /// What the one who sits here does in the live room.
    std::vector<AutoDeal*> autoDeals;

    DESCRIBE_LATER(Slot_StudioWorkDesk, Slot_Studio)
};

}  // namespace Game
