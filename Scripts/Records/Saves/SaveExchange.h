#pragma once
#include <filesystem>
#include <string>

namespace Game {

/// Puts other saves in place of the player's, all at once: a kill at any moment neither loses nor mixes them.
/// The others wait beside the player's until someone accepts them; meanwhile the game goes on and saves as
/// always.
class SaveExchange {
public:
    /// Takes the folder over as the saves on offer. Throws when it can't, or when they are another player's.
    static void Offer(const std::filesystem::path& folder);
    /// A record's JSON as it stands among the saves on offer; empty when there is none.
    static std::string ReadOffered(const std::string& fileName);
    /// The saves on offer are the player's from now on, and the former ones are kept as an old copy. Until
    /// the thread that writes saves is started again, none is written. False when it can't be done: then all
    /// is as it was.
    static bool Accept();
    static void Decline();
    /// For the start: takes back what was killed in the middle, and forgets an offer without an answer.
    static void Recover();
};

}  // namespace Game
