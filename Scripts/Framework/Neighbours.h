#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "Engine/Core/Delegate.h"

/// What the framework asks of the rooms that are built upon it. Each of them puts its answer here when it
/// starts; until then the answer is the neutral one given here.
namespace Game::Neighbours {

enum class Language { Current, Chinese, English };

/// The text of a language key. The language manager answers.
inline std::function<std::string(std::string_view key, Language)> GetText =
    [](std::string_view key, Language) { return std::string(key); };

/// The handler that plays a sound at a click, always the same one for a name. The audio manager answers.
inline std::function<Engine::Delegate<>(const std::string& soundName)> GetOnButtonClickAction =
    [](const std::string&) { return Engine::Delegate<>(); };

/// Reports an event with its parameters. Analytics answers.
inline std::function<void(const std::string& name, const std::map<std::string, std::string>& parameters)>
    OnEvent = [](const std::string&, const std::map<std::string, std::string>&) {};

/// The distribution channel in the settings of the services. The SDK entry answers.
inline std::function<std::string()> ChannelName = [] { return std::string(); };

/// The id that analytics gave this device. Analytics answers.
inline std::function<std::string()> GetAnalyticsId = [] { return std::string(); };

}  // namespace Game::Neighbours
