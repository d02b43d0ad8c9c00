/*
 * Registers TouchDown so that it can be found by name.
 */
#include "Scripts/UI/TouchDown.h"

namespace Game {
FOUND_BY_NAME(TouchDown)
}
