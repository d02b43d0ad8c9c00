/*
 * Grants are kept as entries in the phone's memory, and requests wait in a queue from which Update
 * takes one at a time. The script decides each answer, and a granted one is stored before the
 * listener hears of it.
 */
#include "Phone/Permissions.h"

#include "Engine/Core/Log.h"
#include "Engine/System/Preferences.h"
#include "Phone/Device.h"

namespace Phone {

bool Permissions::IsGranted(const std::string& permission) const {
    // Only the presence of the entry counts, not its text.
    return device.platform != RuntimePlatform::Android || memory.Find(permission).has_value();
}

void Permissions::Grant(const std::string& permission, bool granted) {
    granted ? memory.Set(permission, "granted") : memory.Remove(permission);
}

void Permissions::Request(const std::vector<std::string>& permissions, Listener onAnswer) {
    // An empty list queues nothing, so its listener is never called.
    for (const std::string& permission : permissions) questions.push_back({permission, onAnswer});
}

void Permissions::Update() {
    if (questions.empty()) return;
    const Question question = std::move(questions.front());
    // Removed before the listener runs, as that may ask for more.
    questions.pop_front();
    const auto scripted = script.find(question.permission);
    const Answer answer = scripted == script.end() ? Answer::Granted : scripted->second;
    if (answer == Answer::Granted) Grant(question.permission, true);
    // With None the question is dropped without a word to the listener.
    if (answer == Answer::None || !question.onAnswer) return;
    Engine::Guard("a permission's answer", [&] { question.onAnswer(question.permission, answer); });
}

}  // namespace Phone
