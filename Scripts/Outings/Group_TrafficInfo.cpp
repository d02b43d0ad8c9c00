/*
 * Fills the vehicle panel from one table row, putting level and range into translated formats and
 * looking up the name by its id.
 */
#include "Scripts/Outings/Group_TrafficInfo.h"

#include "Scripts/Framework/Numbers/Conversions.h"

namespace Game {
FOUND_BY_NAME(Group_TrafficInfo)

using ExtendMethods::_ToLanguage;

void Group_TrafficInfo::Refresh(const GoOutTrafficCfgsItem* row) {
    if (!row) return;
    KKTxt_TrafficLv->SetText(Format(_ToLanguage("Activity_UI_1002"), row->Level));
    KKTxt_TrafficName->SetText(_ToLanguage(row->NameID));
    ImgTxt_Mileage->SetText(Format(_ToLanguage("Activity_UI_1003"), row->Mileage));
    // The picture is loaded asynchronously, apart from the texts.
    LoadAssetAsync<Engine::Sprite>(ABNames::ui, row->IconRes, KKImg_TrafficIcon->AwaitSprite());
}

}  // namespace Game
