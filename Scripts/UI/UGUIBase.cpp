/*
 * Lets an element hear of language changes only while it is enabled.
 */
#include "Scripts/UI/UGUIBase.h"

#include "Scripts/Framework/Events/MEventCentre.h"

namespace Game {
FOUND_BY_NAME(GroupBase)
FOUND_BY_NAME(UGUIBase)

void UGUIBase::Enabled() {
    MEventCentre::AddListener(MEventType::OnLanguageChanged_NoArgs,
                              CallBack<>(this, &UGUIBase::OnLanguageChanged));
}

void UGUIBase::Disabled() {
    // An override of Disabled must call this one, or the listener stays behind.
    MEventCentre::RemoveListener(MEventType::OnLanguageChanged_NoArgs,
                                 CallBack<>(this, &UGUIBase::OnLanguageChanged));
}

}  // namespace Game
