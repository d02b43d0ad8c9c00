#pragma once
#include "Engine/UI/Slider.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

/// What the label of a progress says: nothing, "33.33%", "3/10", or the time that is left.
enum class ESldShowModle { None, PercentRation, RealData, Timer1 };
DESCRIBE_ENUM(ESldShowModle, None, PercentRation, RealData, Timer1)

/// How far something has come: a slider with a label.
class SldTemplete : public Component {
public:
    void SetProgressValue(float cur, float total);
    void SetSldShowModle(ESldShowModle mode);
    /// Where nothing is asked for, all is reached.
    float progress() const { return totalValue > 0 ? curValue / totalValue : 1; }

private:
    void RefreshUI();
    std::string Label() const;

    ESldShowModle showModle = ESldShowModle::None;
    Ref<Engine::Slider> progressSld;
    Ref<KKText> progressTxt;
    float curValue = 0, totalValue = 0;

    DESCRIBE(SldTemplete, Component, showModle, progressSld, progressTxt)
};

}  // namespace Game
