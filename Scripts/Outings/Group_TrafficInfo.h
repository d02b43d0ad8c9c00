#pragma once
#include "Scripts/Tables/GoOutTrafficCfgs.h"
#include "Scripts/UI/Controls/CustomImageText.h"
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/UGUIBase.h"

namespace Game {

/// The player's vehicle: picture, level, name and range.
class Group_TrafficInfo : public GroupBase {
public:
    /// Leaves everything as it is when there is no row.
    void Refresh(const GoOutTrafficCfgsItem* row);

private:
    Ref<KKImage> KKImg_TrafficIcon;
    Ref<KKText> KKTxt_TrafficLv, KKTxt_TrafficName;
    Ref<CustomImageText> ImgTxt_Mileage;

    DESCRIBE(Group_TrafficInfo, GroupBase, KKImg_TrafficIcon, KKTxt_TrafficLv, KKTxt_TrafficName,
             ImgTxt_Mileage)
};

}  // namespace Game
