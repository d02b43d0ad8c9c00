#pragma once
#include <filesystem>

namespace Game {

/// Puts other saves in place of the player's, all at once: a kill at any moment neither loses nor mixes them.
/// The former ones wait beside the new ones until someone accepts those. The next start takes an exchange
/// back that nobody has accepted. No save file may be written meanwhile.
class SaveExchange {
public:
    /// Moves the folder in place of the saves. Throws when it can't; then the saves are as before.
    static void Begin(const std::filesystem::path& folder);
    /// The new saves are the player's from now on; the former ones are kept as an old copy. False when that
    /// fails: then the former ones are back.
    static bool Accept();
    /// The former saves are back. Does nothing when there is no exchange.
    static void TakeBack();
};

}  // namespace Game
