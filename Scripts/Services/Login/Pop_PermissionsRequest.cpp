/*
 * Shows the agreement together with the phone permissions still to be asked for, and goes on when
 * the player has accepted and each request is answered. IfNeedOpen collects what isn't granted,
 * Open keeps what the configuration can explain, and Refresh draws it. OnAcceptClick saves the
 * acceptance and asks the phone. The list waiteRequest drives the rest: each answer takes its name
 * out, and CloseWhenAnswered ends the dialog once the list is empty.
 */
#include "Scripts/Services/Login/Pop_PermissionsRequest.h"

#include <algorithm>

#include "Phone/SimulatedPhone.h"
#include "Scripts/Framework/Controls.h"
#include "Scripts/Framework/Log.h"
#include "Scripts/Framework/Numbers/Conversions.h"
#include "Scripts/Services/BuiltIn.h"

namespace Game {
FOUND_BY_NAME(Sol_PermissionCell)
FOUND_BY_NAME(Pop_PermissionsRequest)

namespace {

Phone::Permissions& PhonePermissions() {
    return Phone::SimulatedPhone::Current().permissions;
}

}  // namespace

void Sol_PermissionCell::Init(const PermissionItem& item) {
    des->SetText(ExtendMethods::_ToLanguage(item.des));
    name->SetText(ExtendMethods::_ToLanguage(item.name));
    icon->SetSprite(Engine::FindAsset<Engine::Sprite>(item.icon));
}

void Pop_PermissionsRequest::IfNeedOpen(const std::vector<std::string>& permissions,
                                        std::shared_ptr<IShowMsg> showMsg,
                                        std::shared_ptr<IPermission> permissionData, Node& parent,
                                        Delegate<> closeAction) {
    if (instance) return;
    // The agreement alone decides. Once it is accepted, permissions that are still not granted
    // don't bring the dialog back.
    if (permissionData->GetIsAgreement() != "0") {
        Log::i("=====>PermissionsRequest:没有需要请求的权限且已同意相关协议和政策");
        return closeAction();
    }
    std::vector<std::string> waiting;
    for (auto& name : permissions) {
        // Names that are empty or already granted need no question. The dialog opens even if none
        // are left, because the agreement itself is still to be accepted.
        if (name.empty() || PhonePermissions().IsGranted(name)) continue;
        Log::i("=====>PermissionsRequest:需要请求权限[" + name + "]");
        waiting.push_back(name);
    }
    instance = OpenBuiltIn<Pop_PermissionsRequest>("Prefab/Pop_PermissionsRequest", parent);
    instance->showMsg = std::move(showMsg);
    instance->permissionData = std::move(permissionData);
    instance->closeAction = std::move(closeAction);
    instance->Open(waiting);
    instance->Refresh();
}

void Pop_PermissionsRequest::Open(const std::vector<std::string>& waiting) {
    // Without the configuration, or for a permission it doesn't explain, nothing is put on the
    // list, and so the phone isn't asked for it either.
    cfg = LoadResource<PermissionCfg>("Cfg/PermissionCfg");
    for (auto& name : waiting)
        if (cfg && cfg->Find(name)) waiteRequest.push_back(name);
}

void Pop_PermissionsRequest::Refresh() {
    // This cell is only the pattern for the others. It stays hidden, and for that reason each
    // clone has to be switched on.
    Sol_PermissionCell->GetNode().SetActive(false);
    for (auto& cell : solPermissionCells) cell->Destroy();
    solPermissionCells.clear();
    std::vector<const PermissionItem*> shown;
    for (auto& name : waiteRequest) {
        // Never null here, since Open has only kept names that cfg finds.
        const PermissionItem* item = cfg->Find(name);
        // Several permissions can share one explanation. If an item lists two of the waiting
        // names, both are asked for, but only one cell is shown.
        if (std::find(shown.begin(), shown.end(), item) != shown.end()) continue;
        shown.push_back(item);
        Node& cell = Sol_PermissionCell->GetNode().Clone(*Tran_PermissionsContent);
        cell.SetActive(true);
        cell.Get<Game::Sol_PermissionCell>()->Init(*item);
        solPermissionCells.push_back(&cell);
    }
    Btn_Permissions->SetInteractable(true);
    Tran_Permission->SetActive(!waiteRequest.empty());
    Tran_Empty->SetActive(waiteRequest.empty());
}

void Pop_PermissionsRequest::Enabled() {
    ExtendMethods::SetOnClick(Btn_Permissions, {this, &Pop_PermissionsRequest::OnAcceptClick});
    ExtendMethods::SetOnClick(Btn_Refuse, {this, &Pop_PermissionsRequest::OnRefuseClick});
    Btn_Log->onClick.Add({this, [this] { logSwitch.Tap(); }});
}

void Pop_PermissionsRequest::Disabled() {
    for (auto& button : {Btn_Permissions, Btn_Refuse, Btn_Log}) button->onClick.Clear();
}

void Pop_PermissionsRequest::OnAcceptClick() {
    // The button is switched off below after the first tap, so that the phone isn't asked twice
    // for the same permissions.
    if (!Btn_Permissions->IsInteractable()) return;
    if (permissionData->GetIsAgreement() == "0") permissionData->SaveAgreement("1");
    Btn_Permissions->SetInteractable(false);
    // The answers may come after the dialog is gone, so the callback holds a Ref and tests it
    // first.
    if (!waiteRequest.empty())
        PhonePermissions().Request(waiteRequest, [self = Ref(this)](const std::string& name, auto) {
            if (self) self->OnAnswer(name);
        });
    // Closes at once when there was nothing to ask for. Otherwise the list still holds names, and
    // the last answer does the closing.
    CloseWhenAnswered();
}

void Pop_PermissionsRequest::OnAnswer(const std::string& permission) {
    // The name goes whether the player agreed or refused, so a refused permission doesn't hold up
    // the game.
    std::erase(waiteRequest, permission);
    CloseWhenAnswered();
}

void Pop_PermissionsRequest::CloseWhenAnswered() {
    if (!waiteRequest.empty()) return;
    // Cleared before closeAction, so that an IfNeedOpen called from there can open a new dialog.
    instance = nullptr;
    GetNode().Destroy();
    closeAction();
}

}  // namespace Game
