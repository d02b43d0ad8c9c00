/*
 * Averages blocks of two by two pixels that lie on the grid of the larger picture.
 */
#include "Engine/Draw/Halve.h"

#include <algorithm>

namespace Engine {

Picture Halve(const Picture& picture, int x, int y, int roomX, int roomY) {
    // At an odd place the first block holds one column only: 5 pixels from x = 3 on become 3
    // columns, made of 1, 2 and 2 pixels.
    const int oddX = x & 1, oddY = y & 1;
    Picture half(std::min((picture.width + oddX + 1) / 2, roomX),
                 std::min((picture.height + oddY + 1) / 2, roomY));
    for (int row = 0; row < half.height; ++row)
        for (int column = 0; column < half.width; ++column) {
            int r = 0, g = 0, b = 0, a = 0, count = 0;
            for (int fromY = std::max(0, row * 2 - oddY);
                 fromY < std::min(picture.height, row * 2 - oddY + 2); ++fromY)
                for (int fromX = std::max(0, column * 2 - oddX);
                     fromX < std::min(picture.width, column * 2 - oddX + 2); ++fromX) {
                    Picture::Pixel p = picture.At(fromX, fromY);
                    r += p.r, g += p.g, b += p.b, a += p.a, ++count;
                }
            // Blocks at the rim hold fewer pixels, hence the count; a sum of 10 over 4 rounds to
            // 3.
            auto mean = [&](int sum) { return uint8_t((sum + count / 2) / count); };
            half.At(column, row) = {mean(r), mean(g), mean(b), mean(a)};
        }
    return half;
}

}  // namespace Engine
