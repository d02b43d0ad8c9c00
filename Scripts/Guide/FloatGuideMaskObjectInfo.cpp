/*
 * Hangs the target below the mask's highlight parent, or below the mask's own node when it is no
 * GuideMask, and later restores parent and sibling index.
 */
#include "Scripts/Guide/FloatGuideMaskObjectInfo.h"

namespace Game {

void FloatGuideMaskObjectInfo_RectTransform::HeilightOn() {
    auto* mask = AsGuideMask();
    if (_Target && _Mask) _Target->SetParent(mask ? *mask->HighlightParent() : _Mask->GetNode());
}

void FloatGuideMaskObjectInfo_RectTransform::HeilightOff() {
    if (!_Target || !_ParentOrigin) return;
    _Target->SetParent(*_ParentOrigin);
    _Target->SetSiblingIndex(Sibling);
}

}  // namespace Game
