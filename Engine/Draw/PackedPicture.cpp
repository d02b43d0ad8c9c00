#include "Engine/Draw/PackedPicture.h"

#include <algorithm>
#include <cmath>

namespace Engine {

int PackedPicture::Length(int pixels, int copy) {
    return std::max(1, int(std::lround(Shrink(float(pixels), copy))));
}

float PackedPicture::Shrink(float shrink, int copy) {
    return shrink * std::exp2(float(copy) * -0.5f);
}

int PackedPicture::CopyFor(float shrink) const {
    // Between pixels, edges stay clear only when there are some more of them than the screen has. Where the
    // next finer copy would have four times as many, just as many will do.
    const float Sharp = step == 1 ? 1.2f : 0.95f;
    int copy = shrink > Sharp ? int(2 * std::log2(std::min(shrink, 1e6f) / Sharp)) : 0;
    copy = std::min(copy, Copies - 1);
    return copy - copy % step;
}

}  // namespace Engine
