#pragma once
#include "Scripts/UI/Controls/KKImage.h"
#include "Scripts/UI/Controls/KKText.h"

namespace Game {

enum class ProgressBarDirection { LeftToRight, RightToLeft };
DESCRIBE_ENUM(ProgressBarDirection, LeftToRight, RightToLeft)

/// A bar that shows how far something has come, with a label.
class UIProgressBar : public Component {
public:
    void SetProgress(float cur, float max);
    /// The label says both in whole numbers.
    void SetProgress(float cur, float max, bool isBigNum);
    void SetProgress(float share, const std::string& text);
    void SetProgress(float cur, float max, const std::string& text);
    void SetActive(bool on);

private:
    void Created() override { _Width = GetNode().Size().x; }
    void ShowFill();

    Ref<KKImage> _FillImage;
    Ref<KKText> _Text;
    ProgressBarDirection _Direction = ProgressBarDirection::LeftToRight;
    float _Cur = 0, _Max = 1, _Width = 0;

    DESCRIBE(UIProgressBar, Component, _FillImage, _Text, _Direction, _Cur, _Max)
};

}  // namespace Game
