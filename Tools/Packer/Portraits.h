#pragma once
#include "Tools/Packer/Content.h"

namespace Packer {

/// Draws everyone in RoleCfgs from the pieces that they wear: the friend in a list is the friend in the room.
///
/// The frames "Portrait_Icon" and "Portrait_Painting" say where the person stands: `<use data-person="…"/>`
/// names the figure. A frame's data-colors take turns in the place of the first of them. Portraits that
/// somebody drew by hand are left alone.
void AddPortraits(Content& content);

}  // namespace Packer
