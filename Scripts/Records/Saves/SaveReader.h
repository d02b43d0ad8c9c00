#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "Scripts/Tables/Storable.h"

namespace Game {

/// Who may have saved a record that is loaded.
enum class SaveOwner {
    Anyone,
    /// This account, or this device.
    ThisPlayer,
};

/// Finds the newest copy of a save that is whole and belongs to the player.
class SaveReader {
public:
    /// Makes the record from a text; none when the text holds none.
    using Parse = std::function<ILoadable*(std::string_view json)>;

    SaveReader(std::string fileName, SaveOwner owner, Parse parse)
        : fileName(std::move(fileName)), owner(owner), parse(std::move(parse)) {}

    /// False when no copy will do.
    bool Load() const;

    /// Whether this account saved it, or this device; what bears no stamp is anyone's.
    static bool BelongsToPlayer(const ILoadable& record);

    /// Some record belongs to another player. Stays set as long as the process lives.
    static inline bool signError = false;

private:
    bool LoadUserDataFromString(const std::string& text, const char* complaint) const;
    ILoadable* Read(const std::string& text) const;
    bool MayTake(const ILoadable& record) const;
    void TellOfLoss(bool isMainThere) const;

    std::string fileName;
    SaveOwner owner;
    Parse parse;
};

}  // namespace Game
