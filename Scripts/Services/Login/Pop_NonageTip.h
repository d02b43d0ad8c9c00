#pragma once
#include "Scripts/Framework/Time/TimeHelper.h"
#include "Scripts/Services/Login/Authentication.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// The third gate: minors, and players whose age nobody knows, may play from 20:00 to 20:59 on Fridays,
/// weekends and public holidays. At all other times this tip covers the game; its button leaves it.
class Pop_NonageTip : public Component {
public:
    /// The shown tip, or none.
    static inline Ref<Pop_NonageTip> instance;

    /// Calls `closeAction` when the player may play now. From the first call on the rule is also watched
    /// while the game runs.
    static void IfNeedOpen(IAuthentication* player, IServerTime& serverTime, Node& parent,
                           Delegate<> closeAction = {});
    /// The rule for those who are not known to be of age.
    static void IsNotNonageTimeOpen(IServerTime& serverTime, Node& parent, Delegate<> closeAction);
    static Ref<Pop_NonageTip> Open(Node& parent, Delegate<> closeAction);

    /// By the device's clock; 0 for what is no ID number.
    static int32_t CalculateAge(const std::string& idNumber);

private:
    void Enabled() override;
    void Disabled() override;
    void OnKnowClick();

    Ref<UIButton> Btn_Know;
    Delegate<> closeAction;

    DESCRIBE(Pop_NonageTip, Component, Btn_Know)
};

/// Watches the play-time of minors while the game runs: leaving and coming back is reported, and whoever
/// comes back is checked again.
class NonageChecker : public Component {
public:
    static inline Ref<NonageChecker> instance;
    /// The game goes to the background or comes back. Nothing happens before the first check.
    static void OnApplicationPause(bool paused);

private:
    void Created() override { instance = this; }
    DefaultAuthentication defaultAuthentication;
};

/// The links to the notice for minors.
class NonageRequest : public Component {
    void Enabled() override;
    void Disabled() override;
    void OnClickButton();

    Ref<UIButton> m_Button1, m_Button2;
    std::string m_Url1;

    DESCRIBE(NonageRequest, Component, m_Button1, m_Button2, m_Url1)
};

}  // namespace Game
