/*
 * Listens for the event that a save's signature is wrong, and answers it with a notice whose
 * button leaves the game. Init and Clear belong together as the start and end of listening.
 */
#include "Scripts/Services/ReceiveEventPop.h"

#include "Scripts/Framework/Events/MEventCentre.h"
#include "Scripts/Framework/Tools.h"
#include "Scripts/UI/Pop_CommonWarning.h"

namespace Game {

void ReceiveEventPop::Init() {
    MEventCentre::AddListener(MEventType::OnUserDataSignError, {this, &ReceiveEventPop::OnUserDataSignError});
}
void ReceiveEventPop::Clear() {
    // Names the same object and method as Init did.
    MEventCentre::RemoveListener(MEventType::OnUserDataSignError,
                                 {this, &ReceiveEventPop::OnUserDataSignError});
}

void ReceiveEventPop::OnUserDataSignError() {
    if (auto notice = Pop_CommonWarning::OpenDataSignTip())
        notice->SetBtnClickAction([] { Tools::ExitGame(); });
}

}  // namespace Game
