#pragma once
#include "Engine/Draw/Picture.h"

namespace Engine {

/// A picture that waits, packed, until it is seen. It has copies of several sizes, each with half as many
/// pixels as the one before, so that on any screen one of them needs little scaling.
class PackedPicture {
public:
    static constexpr int Copies = 8;
    /// Around each copy, so that neighbours on a texture never shine through.
    static constexpr int Gutter = 1;

    /// `width` and `height` are those of the first copy. Of pictures with a `step` only every so many copies
    /// exist.
    PackedPicture(int width, int height, int step = 1) : width(width), height(height), step(step) {}
    virtual ~PackedPicture() = default;

    int Width(int copy = 0) const { return Length(width, copy); }
    int Height(int copy = 0) const { return Length(height, copy); }
    /// How long a side of that many pixels is in a copy.
    static int Length(int pixels, int copy);

    /// The smallest copy that is still sharp where so many pixels of the first go to one of the screen.
    int CopyFor(float shrink) const;
    /// How many pixels of the copy then go to one of the screen.
    static float Shrink(float shrink, int copy);

    /// The copy with its gutter, which repeats its edge; multiplied by alpha. Any thread may ask. Throws
    /// std::runtime_error when it is damaged.
    virtual Picture Unpack(int copy) const = 0;

private:
    int width, height, step;
};

}  // namespace Engine
