#pragma once
#include "Engine/UI/InputField.h"
#include "Scripts/Services/Login/Authentication.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// The second gate before the first start: the player's real name and ID number, checked by the relay.
/// Whoever has passed once never sees it again.
class Pop_Authentication : public Component {
public:
    /// The open dialog, or none.
    static inline Ref<Pop_Authentication> instance;
    /// What the white list last said.
    static inline bool isInWhiteList = false;

    /// Calls `closeAction` once the player's name is known, at once when it already is. Does nothing while
    /// the dialog is open.
    static void IfNeedOpen(std::shared_ptr<IAuthentication> saveAuthentication, Node& parent,
                           Delegate<> closeAction);

    /// Tells the relay that a known player came or went.
    static void LoginReport(IAuthentication* player) { Report(player, 1, "防沉迷 上线成功"); }
    static void OutReport(IAuthentication* player) { Report(player, 0, "防沉迷 下线成功"); }

    /// Whether region, birth date and check character of a national ID number fit.
    static bool CheckChinaIDCardNumberFormat(const std::string& idNumber);
    /// False for a player who has never passed.
    static bool CheckAuthenticationIsLegal(const std::string& name, const std::string& idNumber,
                                           const std::string& pi, std::string& message);
    static bool IsChinese(std::string_view text);

private:
    static void Report(IAuthentication* player, int32_t behaviorType, const char* line);
    static bool AskWhiteList(const std::string& idNumber, const std::string& name);

    void Enabled() override;
    void Disabled() override;
    void OnNameEdited(const std::string& text) { name = text; }
    void OnIDnumberEdited(const std::string& text) { idNumber = text; }

    void OnCheckClick();
    void OnAnswer(const ResponseData& answer);
    Routine AskAgain();
    void Refuse();
    void Pass();

    Ref<UIButton> Btn_IDcheck;
    Ref<Engine::InputField> Inpt_Name, Inpt_IDnumber;

    std::string name, idNumber;
    std::shared_ptr<IAuthentication> saveAuthentication;
    Delegate<> closeAction;
    int32_t requestCount = 0;

    DESCRIBE(Pop_Authentication, Component, Btn_IDcheck, Inpt_Name, Inpt_IDnumber)
};

}  // namespace Game
