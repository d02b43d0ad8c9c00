#pragma once
#include "Scripts/Framework/Neighbours.h"

/// What tables and records ask of the rooms beside them. They answer when they start; until then the answer
/// is the neutral one given here, so that all data works without a window, a phone or a network.
namespace Game::Neighbours {

/// The account that is logged in, "" for none, and whether a provider vouches for it.
inline std::function<std::string()> AccountId = [] { return std::string(); };
inline std::function<bool()> IsAccountLogin = [] { return false; };

/// A second store for save files, by file name.
inline std::function<std::string(const std::string& fileName)> ReadMirror = [](const std::string&) {
    return std::string();
};
inline std::function<void(const std::string& fileName, const std::string& text)> WriteMirror =
    [](const std::string&, const std::string&) {};

/// Whether the packed tables are newer than downloaded ones.
inline std::function<bool()> IsLocalNew = [] { return true; };

}  // namespace Game::Neighbours
