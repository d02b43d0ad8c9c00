#pragma once
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// Fetches one text by GET.
class WWWRequest : public Component {
public:
    /// Ends when the answer is there; `onReadResult` got its text, empty when it failed.
    static Routine IRequest(std::string url, Delegate<const std::string&> onReadResult);
};

}  // namespace Game
