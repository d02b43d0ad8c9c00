#pragma once
#include <string>

#include "Scripts/UI/Controls/CustomImageText.h"

namespace Game {

/// What something was, and what it becomes.
struct PropertyChangeInfo {
    std::string pre, last;
};

/// A line that shows an old value, an arrow and a new one; a single value stands alone.
class PropertyChangeTemplete : public Component {
public:
    void InitData(const PropertyChangeInfo& info);

    PropertyChangeInfo changeInfo;

private:
    Ref<Node> Tran_Dot, Tran_NextIcon;
    Ref<CustomImageText> ImgTxt_CurBuff, ImgTxt_NextBuff;
    bool isShowDot = true;

    DESCRIBE(PropertyChangeTemplete, Component, Tran_Dot, ImgTxt_CurBuff, Tran_NextIcon, ImgTxt_NextBuff,
             isShowDot)
};

}  // namespace Game
