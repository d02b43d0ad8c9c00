#pragma once
#include <any>
#include <map>
#include <string>
#include <vector>

#include "Scripts/Framework/KeyText.h"
#include "Scripts/Game.h"

namespace K_SDK {

/// What the ads and the login tell the game.
enum class EventCenterName {
    PlayVideoName,
    PlayInterstitialName,
    RewardComplete,
    RewardClose,
    InterstitialClose,
    AdClose,
    PlayAd,
    UserInfo,
    LoginOut,
    SwitchAccount,
};
DESCRIBE_ENUM(EventCenterName, PlayVideoName, PlayInterstitialName, RewardComplete, RewardClose,
              InterstitialClose, AdClose, PlayAd, UserInfo, LoginOut, SwitchAccount)

/// The plain bus between the service layer and the game, keyed by text; a member of EventCenterName stands
/// for its name. A listener added during a send is called in the same send. Main thread only.
class EventCenter {
public:
    using Action = Delegate<const std::any&>;

    using Name = Game::KeyText<EventCenterName>;

    /// Adds a listener, also one that is there already.
    static void AddEvent(const Ref<Object>& target, const Name& name, Action action);
    /// Makes it the only listener of that name.
    static void SetEvent(const Ref<Object>& target, const Name& name, Action action);
    /// Removes all listeners of the object, under every name.
    static void RemoveEvent(const Ref<Object>& target);
    static void SendEvent(const Name& name, const std::any& args = {});

private:
    struct EventStruct {
        Ref<Object> regTaget;
        Action action;
        bool operator==(const EventStruct&) const = default;
    };
    static std::map<std::string, std::vector<EventStruct>> notifyDic;
};

}  // namespace K_SDK
