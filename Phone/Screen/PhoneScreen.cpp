/*
 * Each frame first moves the phone on, then stops or resumes the game's time, and last brings the
 * views in line with the open dialogs. Views are matched to dialogs by id: those without a dialog
 * are destroyed, and missing ones are made from the template for their kind. They all hang under
 * one root node on the main camera.
 */
#include "Phone/Screen/PhoneScreen.h"

#include <algorithm>

#include "Engine/Assets/Resources.h"
#include "Engine/Scene/Stage.h"
#include "Engine/Scene/Template.h"
#include "Engine/UI/EventSystem.h"
#include "Phone/SimulatedPhone.h"

namespace Phone {
namespace {

using Engine::Node;

constexpr Engine::Vec2 SmallestLayout{640, 1138};
constexpr int AboveEverything = 20000;

std::string TemplateOf(const PendingDialog& dialog) {
    switch (dialog.kind) {
        case PendingDialog::Kind::Progress:
            return "Phone/Progress";
        case PendingDialog::Kind::Web:
            return "Phone/WebPage";
        case PendingDialog::Kind::Ad:
            // Each ad brings the name of its own template; the kinds not listed here share the
            // question's.
            return dialog.look;
        default:
            return "Phone/Question";
    }
}

}  // namespace

void PhoneScreen::Step(Engine::Scene& scene) {
    SimulatedPhone& phone = SimulatedPhone::Current();
    float seconds = scene.Time().realDelta;
    phone.Update(seconds);
    // After the phone's update, which may have opened or closed dialogs.
    HoldGame(scene, phone.dialogs.LeavesGame());

    std::erase_if(shown, [&](const Shown& one) {
        // A view can also vanish while its dialog is still open. Its entry is dropped then, and
        // the loop below makes a new one.
        if (one.view && phone.dialogs.Find(one.dialog)) return false;
        if (one.view) one.view->GetNode().Destroy();
        return true;
    });
    if (phone.dialogs.Empty()) return;
    Node* place = Root();
    if (!place) return;  // nothing can be seen yet
    for (const PendingDialog& dialog : phone.dialogs.All()) {
        auto view = std::ranges::find(shown, dialog.id, &Shown::dialog);
        if (view == shown.end()) {
            auto form = Engine::Resources::Load<Engine::Template>(TemplateOf(dialog));
            shown.push_back({dialog.id, form->Instantiate(*place).Get<PhoneDialog>()});
            view = shown.end() - 1;
        }
        view->view->Show(dialog);
        view->view->Move(dialog, seconds);
    }
}

void PhoneScreen::HoldGame(Engine::Scene& scene, bool away) {
    // Only a change gets past here. Otherwise a second frame away would store the scale 0 as the
    // game's own, and time would stay stopped after the return.
    if (std::exchange(isHeld, away) == away) return;
    if (away) heldScale = scene.Time().scale;
    scene.SetTimeScale(away ? 0 : heldScale);
}

/// Hangs on the camera, as large as the screen.
Node* PhoneScreen::Root() {
    Engine::Camera* camera = Engine::Camera::Main();
    // Without a camera this is the root made earlier, or null when there is none yet.
    if (!camera) return root.Get();
    Engine::View view = camera->GetView();
    if (!root) {
        Engine::Vec2 pixels{float(view.pixelWidth), float(view.pixelHeight)};
        // The larger ratio wins, so neither side gets shorter than the smallest layout: 1280 by
        // 1138 pixels give 0.5 and 1, and the layout becomes 1280 by 1138 units.
        float unitsPerPixel = std::max(SmallestLayout.x / pixels.x, SmallestLayout.y / pixels.y);
        Node& made = camera->GetNode().AddChild("Phone", pixels * unitsPerPixel);
        made.Add<Engine::Canvas>().SetSorting({Engine::SortingLayer::UI, AboveEverything});
        made.Add<Engine::Raycaster>();
        root = &made;
    }
    // The game fits its camera to the screen only when it has loaded: the phone may ask something before.
    root->SetLocalScale(view.height / root->Size().y);
    return root.Get();
}

}  // namespace Phone
