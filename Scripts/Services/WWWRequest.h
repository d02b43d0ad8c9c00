#pragma once
#include <limits>
#include <string>

#include "Scripts/Game.h"

namespace Game {

/// Fetches one text by GET.
class WWWRequest : public Component {
public:
    /// Ends when the answer is there; `onReadResult` got its text, empty when it failed or took longer than
    /// the patience. Without one it may take as long as it needs.
    static Routine IRequest(std::string url, Delegate<const std::string&> onReadResult,
                            double patience = std::numeric_limits<double>::infinity());
};

}  // namespace Game
