#pragma once
#include "Scripts/Services/IShowMsg.h"
#include "Scripts/Services/Login/PermissionCfg.h"
#include "Scripts/Services/Support/LogSwitch.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"
#include "Scripts/UI/Controls/UIButton.h"

namespace Game {

/// A row that explains what a permission is for.
class Sol_PermissionCell : public Component {
public:
    void Init(const PermissionItem& item);

private:
    Ref<KKText> name, des;
    Ref<KKImage> icon;

    DESCRIBE(Sol_PermissionCell, Component, name, des, icon)
};

/// The first gate: before anything else the player accepts the user agreement and the privacy policy, and
/// then answers the phone about the permissions that the game asks for. Refusing one of those is no obstacle.
class Pop_PermissionsRequest : public Component {
public:
    /// The open dialog, or none.
    static inline Ref<Pop_PermissionsRequest> instance;

    /// Calls `closeAction` once the player has accepted, at once when that was long ago. Does nothing while
    /// the dialog is open.
    static void IfNeedOpen(const std::vector<std::string>& permissions, std::shared_ptr<IShowMsg> showMsg,
                           std::shared_ptr<IPermission> permissionData, Node& parent, Delegate<> closeAction);

private:
    void Enabled() override;
    void Disabled() override;
    void Open(const std::vector<std::string>& waiting);
    void Refresh();
    void OnAcceptClick();
    void OnRefuseClick() { showMsg->ShowMsg("须同意才能进入游戏"); }
    /// Whatever the answer was.
    void OnAnswer(const std::string& permission);
    void CloseWhenAnswered();

    Ref<Game::Sol_PermissionCell> Sol_PermissionCell;
    Ref<Node> Tran_PermissionsContent, Tran_Permission, Tran_Empty;
    Ref<UIButton> Btn_Permissions, Btn_Refuse, Btn_Log;

    std::vector<Ref<Node>> solPermissionCells;
    std::shared_ptr<IShowMsg> showMsg;
    std::shared_ptr<IPermission> permissionData;
    std::unique_ptr<PermissionCfg> cfg;
    /// Permissions that the player has not answered about yet.
    std::vector<std::string> waiteRequest;
    Delegate<> closeAction;
    LogSwitch logSwitch;

    DESCRIBE(Pop_PermissionsRequest, Component, Sol_PermissionCell, Tran_PermissionsContent, Tran_Permission,
             Tran_Empty, Btn_Permissions, Btn_Refuse, Btn_Log)
};

}  // namespace Game
