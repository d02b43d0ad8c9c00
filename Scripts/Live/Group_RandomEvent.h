#pragma once
#include "Scripts/Rules/AwardOrPunishmentHelper.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/FuncButton.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/UGUIBase.h"

namespace Engine {
class Animator;
}

namespace Game {

struct RandomEventCfgsItem;
struct RandomEventOptionsResult;

/// The card of something that has happened at the streamer's door: what it is, two ways to take it, and how
/// that went.
class Group_RandomEvent : public GroupBase {
public:
    void RefreshUI();
    /// Shows that a new one waits, unless one is open.
    void OnNewNoPersonRandomEvent_NoArgs();
    /// Begins with the one that waits.
    void OnUIBtn_NewRandomEventClick();
    bool IsOpen() const { return isInEvent; }

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    void OpenEvent();
    void OnOption1Click() { SelectOption(0); }
    void OnOption2Click() { SelectOption(1); }
    void SelectOption(size_t index);
    void DealSelectOption();
    /// Takes the punishments, and forgets those that the player has too little for.
    void ExcutePunishment();
    void OnUIBtn_ResultClick();
    void OnUIBtn_CloseClick();
    void EndEvent();

    void ShowOptions();
    void ShowResult();
    std::string AwardsLine() const;

    Ref<UIButton> UIBtn_NewRandomEvent, UIBtn_Option1, UIBtn_Option2, UIBtn_Result, UIBtn_Close;
    Ref<KKText> KKTxt_Option1, KKTxt_Option2, KKTxt_Title, KKTxt_Content, KKTxt_ResultMsg;
    Ref<CustomImageText> ImgTxt_Result;
    /// What the awards stand on.
    Ref<Node> Tran_Result;
    Ref<Engine::Animator> anim;

    /// The event on the card, and what the player has chosen; empty for none.
    std::string eventId, selectOptionId;
    bool isInEvent = false;
    const RandomEventCfgsItem* cfg = nullptr;
    /// None until the choice has been dealt with.
    const RandomEventOptionsResult* result = nullptr;
    AwardOrPunishmentHelper::Infos _awardOrPunishmentInfoL;

    DESCRIBE_LATER(Group_RandomEvent, GroupBase)
};

/// Leads to that card. It comes when there is something new.
class FBtn_RandomEvent : public FuncButton<FBtn_RandomEvent> {
public:
    void RefreshUI();
    bool IsEventOpen() const { return groupRandomEvent->IsOpen(); }

private:
    void Enabled() override;
    void Disabled() override;
    void OnClickButton() override;
    void OnNewNoPersonRandomEvent_NoArgs();

    Ref<Engine::Animator> anim;
    Ref<Group_RandomEvent> groupRandomEvent;

    DESCRIBE_LATER(FBtn_RandomEvent, BaseFuncButton)
};

}  // namespace Game
