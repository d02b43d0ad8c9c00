/*
 * Holds the one screen size that all callers share, as last set.
 */
#include "Engine/Draw/Screen.h"

namespace Engine {
namespace {
ScreenPixels screen;
}

ScreenPixels ScreenSize() {
    return screen;
}
void SetScreenSize(ScreenPixels size) {
    screen = size;
}

}  // namespace Engine
