#pragma once
#include <map>
#include <string>
#include <string_view>

#include "Engine/Core/Delegate.h"
#include "Scripts/Framework/Neighbour.h"

/// What the framework asks of the rooms that are built upon it. Each of them puts its answer here when it
/// starts; until then the answer is the neutral one given here.
namespace Game::Neighbours {

enum class Language { Current, Chinese, English };

/// The text of a language key.
inline Neighbour<std::string(std::string_view key, Language)> GetText{
    "GetText", "LanguageMgr", [](std::string_view key, Language) { return std::string(key); }};

/// The handler that plays a sound at a click, always the same one for a name.
inline Neighbour<Engine::Delegate<>(const std::string& soundName)> GetOnButtonClickAction{
    "GetOnButtonClickAction", "MAudioMgr"};

/// Reports an event with its parameters.
inline Neighbour<void(const std::string& name, const std::map<std::string, std::string>& parameters)> OnEvent{
    "OnEvent", "MStatistics"};

/// The distribution channel in the settings of the services.
inline Neighbour<std::string()> ChannelName{"ChannelName", "KSDKSetting"};

/// The id that analytics gave this device.
inline Neighbour<std::string()> GetAnalyticsId{"GetAnalyticsId", "MStatistics"};

/// Covers the screen, and calls back when all is covered; and shows it again.
inline Neighbour<void(Engine::Delegate<> onFadeIn)> PlayTransition{
    "PlayTransition", "UITransitions", [](Engine::Delegate<> onFadeIn) { onFadeIn(); }};
inline Neighbour<void()> HideTransition{"HideTransition", "UITransitions"};

}  // namespace Game::Neighbours
