/*
 * A tap on this button opens the platform pop.
 */
#include "Scripts/Competition/FBtn_Platform.h"

#include "Scripts/Competition/Pop_Platform.h"

namespace Game {
FOUND_BY_NAME(FBtn_Platform)

void FBtn_Platform::OnClickButton() {
    Pop_Platform::Open();
}

}  // namespace Game
