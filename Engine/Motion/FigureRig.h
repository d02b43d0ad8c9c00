#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Core/Math.h"
#include "Engine/Motion/Clip.h"

namespace Engine {

/// What a figure is made of: bones, the drawings that hang on them, sets of drawings to put on, and its
/// moves. All drawings lie on one canvas, where each has its place while the figure rests.
struct FigureRig {
    static constexpr std::string_view AssetKind = "figure";
    /// Throws std::runtime_error saying what does not fit.
    static FigureRig FromJson(std::string_view text);

    struct Bone {
        std::string name;
        /// Comes before it; -1 for a first one.
        int parent = -1;
        /// From the canvas's origin, y up.
        Vec2 at;
    };
    struct Slot {
        std::string name;
        int bone = 0;
        /// The bone that the part of the drawing below its joint follows, or -1.
        int bend = -1;
        std::string drawing;
        float alpha = 1;
    };
    struct Skin {
        std::string name;
        /// By slot.
        std::vector<std::pair<int, std::string>> drawings;
    };
    /// Curves are empty where the animation leaves a part alone.
    struct BoneMoves {
        int bone;
        Curve angle, x, y, scaleX, scaleY;
    };
    struct SlotMoves {
        int slot;
        Curve alpha;
        Steps<std::string> drawings;
    };
    struct Animation {
        std::string name;
        float length = 0;
        std::vector<BoneMoves> bones;
        std::vector<SlotMoves> slots;
        std::vector<ClipEvent> events;
    };

    /// The canvas around its origin, y up.
    Rect canvas;
    std::vector<Bone> bones;
    /// From back to front.
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    std::vector<Animation> animations;

    /// Each -1 or null when there is none of that name.
    int FindSlot(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;
    const Animation* FindAnimation(std::string_view name) const;
};

}  // namespace Engine
