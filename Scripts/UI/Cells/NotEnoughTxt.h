#pragma once
#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// Says how much of some goods the player still lacks; hidden when there is enough. It stands beside the text
/// that it writes.
class NotEnoughTxt : public Component {
public:
    void SetTxt(const std::string& wantedId, int64_t wantedAmount);
    /// The same goods once more, after the player got or spent some.
    void Refresh();

private:
    std::string Text() const;

    std::string itemId;
    int64_t amount = 0;

    DESCRIBE(NotEnoughTxt, Component)
};

}  // namespace Game
