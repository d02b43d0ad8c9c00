/*
 * Taps the first empty field within reach and types into it, one field a call, until none is
 * empty.
 */
#include "Engine/UI/InputField.h"
#include "Tests/Play/Habits.h"

bool FillInForms::Act() {
    for (auto& thing : Eyes::Things()) {
        if (!thing.isField || !thing.node->Get<Engine::InputField>()->GetText().empty()) continue;
        player.TapAt(thing.place);
        player.Type(thing.name.ends_with("IDnumber") ? "110101199003070011" : "小雨");
        return true;
    }
    return false;
}
