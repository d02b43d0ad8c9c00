#pragma once
#include <string>
#include <vector>

#include "Tools/Economy/Diary.h"

/// What the guides are to teach, laid beside what the player has reached.
namespace Lessons {

/// The guides that the player has been through, with the minutes of play until then.
std::string Met(const Economy::Diary& reached);

/// Guides that ended without the thing that they lead to.
std::vector<std::string> Wasted(const Economy::Diary& reached);

/// Guides that did not come, though there was an occasion and time enough. Minutes are those of play until
/// now; whoever leaves in the middle of things may miss one that is asked for only once.
std::vector<std::string> Missed(const Economy::Diary& reached, double minutes, bool leavesInTheMiddle);

}  // namespace Lessons
