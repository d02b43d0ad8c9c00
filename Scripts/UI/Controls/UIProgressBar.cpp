/*
 * Turns a current value and a maximum into a share, and shows it by the fill or the width of an
 * image. The overloads with a label go through the numeric one, except the one that takes a ready
 * share: it sets the image directly and leaves the stored values alone.
 */
#include "Scripts/UI/Controls/UIProgressBar.h"

#include <algorithm>

namespace Game {
FOUND_BY_NAME(UIProgressBar)

void UIProgressBar::SetProgress(float cur, float max) {
    _Max = max;
    // The upper bound is kept from falling below 0, since clamp needs ordered bounds.
    _Cur = std::clamp(cur, 0.f, std::max(max, 0.f));
    ShowFill();
}

void UIProgressBar::SetProgress(float cur, float max, bool) {
    // The casts cut fractions off, so 12.9 of 20 reads 12/20.
    SetProgress(cur, max, Format("{0}/{1}", int64_t(cur), int64_t(max)));
}

void UIProgressBar::SetProgress(float share, const std::string& text) {
    _FillImage->SetFill(share);
    if (_Text) _Text->SetText(text);
}

void UIProgressBar::SetProgress(float cur, float max, const std::string& text) {
    SetProgress(cur, max);
    if (_Text) _Text->SetText(text);
}

void UIProgressBar::SetActive(bool on) {
    if (GetNode().IsActiveInTree() != on) GetNode().SetActive(on);
}

// A drawing of the filled kind is cut, any other becomes narrower.
void UIProgressBar::ShowFill() {
    if (!_FillImage) return;
    bool backwards = _Direction == ProgressBarDirection::RightToLeft;
    // From left to right, 30 of 120 gives 0.25, and 50 of a full width of 200. A maximum of 0
    // gives 0 instead of a division by zero.
    float share = _Max > 0 ? (backwards ? _Max - _Cur : _Cur) / _Max : 0;
    if (_FillImage->IsFilled()) return _FillImage->SetFill(share);
    Node& fill = _FillImage->GetNode();
    if (_Width <= 0) _Width = GetNode().Size().x;
    fill.SetSize({share * _Width, fill.Size().y});
}

}  // namespace Game
