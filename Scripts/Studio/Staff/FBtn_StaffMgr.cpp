#include "Scripts/Studio/Staff/FBtn_StaffMgr.h"

#include "Scripts/Studio/Staff/Pop_StaffMgr.h"

namespace Game {
FOUND_BY_NAME(FBtn_StaffMgr)

void FBtn_StaffMgr::OnClickButton() {
    Pop_StaffMgr::Open();
}

}  // namespace Game
