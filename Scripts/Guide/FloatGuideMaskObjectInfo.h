#pragma once
#include "Engine/Scene/Drawable.h"
#include "Scripts/Guide/GuideMask.h"

namespace Game {

/// Another way to raise a thing above the mask, for a step that needs it. It keeps in mind how the thing was
/// when this was made.
class FloatGuideMaskObjectInfo {
public:
    virtual ~FloatGuideMaskObjectInfo() = default;
    virtual void HeilightOn() = 0;
    virtual void HeilightOff() = 0;

protected:
    FloatGuideMaskObjectInfo(const Ref<Node>& target, const Ref<BaseGuideMask>& mask)
        : _Target(target), _Mask(mask) {}
    GuideMask* AsGuideMask() const { return dynamic_cast<GuideMask*>(_Mask.Get()); }

    Ref<Node> _Target;
    Ref<BaseGuideMask> _Mask;
};

/// Hangs it below the mask, and back to its place.
class FloatGuideMaskObjectInfo_RectTransform : public FloatGuideMaskObjectInfo {
public:
    FloatGuideMaskObjectInfo_RectTransform(const Ref<Node>& target, const Ref<BaseGuideMask>& mask)
        : FloatGuideMaskObjectInfo(target, mask),
          _ParentOrigin(target->Parent()),
          Sibling(target->SiblingIndex()) {}
    void HeilightOn() override;
    void HeilightOff() override;

private:
    Ref<Node> _ParentOrigin;
    size_t Sibling;
};

/// Adds the mask's order to those of its parts, which may be sorting groups or single drawings.
template <class Part>
class FloatGuideMaskObjectInfo_Parts : public FloatGuideMaskObjectInfo {
public:
    FloatGuideMaskObjectInfo_Parts(const Ref<Node>& target, const Ref<BaseGuideMask>& mask,
                                   const std::vector<Ref<Part>>& parts)
        : FloatGuideMaskObjectInfo(target, mask) {
        for (auto& part : parts) _Infos.push_back({part, part->GetSorting()});
    }

    void HeilightOn() override {
        for (auto& info : _Infos) {
            if (!info.part) continue;
            info.part->SetSorting({Engine::SortingLayer::UI, info.part->GetSorting().order + _LayerOffset()});
            info.IsHighlightOn = true;
        }
    }
    void HeilightOff() override {
        for (auto& info : _Infos)
            if (std::exchange(info.IsHighlightOn, false) && info.part)
                info.part->SetSorting({info.origin.layer, info.part->GetSorting().order - _LayerOffset()});
    }

private:
    int32_t _LayerOffset() const {
        auto* mask = AsGuideMask();
        return mask ? mask->_LayerOrderBase() : 0;
    }
    struct Info {
        Ref<Part> part;
        Engine::Sorting origin;
        bool IsHighlightOn = false;
    };
    std::vector<Info> _Infos;
};

using FloatGuideMaskObjectInfo_SortingGroup = FloatGuideMaskObjectInfo_Parts<Engine::SortingGroup>;
using FloatGuideMaskObjectInfo_SpriteRenderer = FloatGuideMaskObjectInfo_Parts<Engine::Drawable>;

}  // namespace Game
