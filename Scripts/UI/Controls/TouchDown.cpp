/*
 * Holds only the FOUND_BY_NAME line for TouchDown, whose methods are all inline.
 */
#include "Scripts/UI/Controls/TouchDown.h"

namespace Game {
FOUND_BY_NAME(TouchDown)
}
