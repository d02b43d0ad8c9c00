#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Engine {
class Preferences;
}

namespace Phone {

struct Device;

/// The runtime permissions of the game: which the player has granted, and asking for more.
class Permissions {
public:
    enum class Answer { Granted, Denied, DeniedForever, None };
    using Listener = std::function<void(const std::string& permission, Answer answer)>;

    /// What the player allows in the phone's settings rather than when the game asks.
    static constexpr const char* Notifications = "android.permission.POST_NOTIFICATIONS";

    /// Grants are remembered in the phone's memory.
    Permissions(const Device& device, Engine::Preferences& memory) : device(device), memory(memory) {}

    bool IsGranted(const std::string& permission) const;
    void Grant(const std::string& permission, bool granted);

    /// Asks the player for all of them. The answers come one by one, each in a later frame.
    void Request(const std::vector<std::string>& permissions, Listener onAnswer);
    void Update();

    /// How the player answers; Granted where nothing is said.
    std::map<std::string, Answer> script;

private:
    struct Question {
        std::string permission;
        Listener onAnswer;
    };

    const Device& device;
    Engine::Preferences& memory;
    std::deque<Question> questions;
};

}  // namespace Phone
