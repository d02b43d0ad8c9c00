#pragma once
#include "Scripts/UI/Cells/GoodsTemplete.h"
#include "Scripts/UI/Cells/SldTemplete.h"
#include "Scripts/UI/PopBase.h"

namespace Game {

struct TutorialMissionCfgsItem;

/// Pays a mission of the tutorial, and goes on to the next.
class GetTutorialMissionAwards {
public:
    explicit GetTutorialMissionAwards(const std::string& missionID);
    /// False when the mission is not done yet.
    bool ClaimAwards();

private:
    const TutorialMissionCfgsItem* missionCfg;
};

/// The tutorial's present mission: what it asks for, how far the player has come, what it pays. Its button
/// claims that, or leads the player to where there is something to do.
class Pop_TutorialMission : public PopBase {
public:
    static void Open();
    /// Whether the player has so few fans that a hand helps.
    static bool IsForBeginners();
    /// Shows that mission.
    void SetID(const std::string& targetID);

    Ref<UIButton> _Button;

private:
    void Open(const OpenData& data) override;
    void RefreshUI(const OpenData&) override;
    void Init(const OpenData& data) override;
    void UpdateData();
    void OnClickButton();
    void Claim();
    void GoDo();

    Ref<KKText> _Name, _ButtonText;
    Ref<SldTemplete> _SldTemplete;
    Ref<GoodsItemsGroup> _GoodsAward;
    Ref<UIButton> UIBtn_Close;
    /// Null after the last.
    const TutorialMissionCfgsItem* _MissionCfg = nullptr;
    bool _CanClaim = false;

    DESCRIBE(Pop_TutorialMission, PopBase, _Name, _ButtonText, _SldTemplete, _GoodsAward, _Button,
             UIBtn_Close)
};

}  // namespace Game
