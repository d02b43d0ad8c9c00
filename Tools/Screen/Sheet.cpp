/*
 * Puts pictures together into one sheet on white ground. Arrange first finds a single height that
 * suits every row, then shrinks all pictures to it, and last pastes them row by row with a gap
 * between. Pictures are only ever made smaller, never larger.
 */
#include "Tools/Screen/Sheet.h"

#include <algorithm>

using Engine::Picture;

namespace {

constexpr int Gap = 12, MostHeight = 2400;

/// Each new pixel is the mean of those that it covers.
Picture Shrunk(const Picture& source, int height) {
    // Nothing is enlarged. Below this line the new picture is no larger than the source in either
    // direction, so each new pixel covers at least one old one and count is never 0.
    if (height >= source.height) return source;
    Picture small(std::max(1, source.width * height / source.height), height);
    for (int y = 0; y < small.height; y++) {
        for (int x = 0; x < small.width; x++) {
            // Where one range ends the next begins, so no pixel is skipped or counted twice: 5
            // columns shrunk to 2 give 0 to 2 and 2 to 5.
            int left = x * source.width / small.width, right = (x + 1) * source.width / small.width,
                top = y * source.height / small.height, bottom = (y + 1) * source.height / small.height;
            uint32_t r = 0, g = 0, b = 0, count = uint32_t((right - left) * (bottom - top));
            for (int row = top; row < bottom; row++)
                for (int column = left; column < right; column++) {
                    auto pixel = source.At(column, row);
                    r += pixel.r, g += pixel.g, b += pixel.b;
                }
            small.At(x, y) = {uint8_t(r / count), uint8_t(g / count), uint8_t(b / count), 255};
        }
    }
    return small;
}

// Copies whole rows without clipping, so the picture has to fit into the sheet at that place.
void Paste(Picture& sheet, const Picture& picture, int left, int top) {
    for (int y = 0; y < picture.height; y++)
        std::copy_n(&picture.pixels[size_t(y) * picture.width], picture.width, &sheet.At(left, top + y));
}

}  // namespace

Picture Arrange(const std::vector<std::vector<Picture>>& rows, int mostWidth) {
    if (rows.size() == 1 && rows[0].size() == 1) return rows[0][0];
    // The widest row, and all rows together, decide how high a picture may be.
    float height = float(MostHeight) / float(rows.size()) - Gap;
    for (auto& row : rows) {
        float widths = 0;
        for (auto& picture : row) {
            // Sums the widths that the pictures would have at height 1; times the height, this is
            // the width of the row without its gaps.
            widths += float(picture.width) / float(picture.height);
            height = std::min(height, float(picture.height));
        }
        // Five pictures of 720x1280 have widths of 2.8125, so with 2400 to fill the height may be
        // (2400 - 60) / 2.8125 = 832.
        height = std::min(height, float(mostWidth - Gap * int(row.size())) / widths);
    }
    std::vector<std::vector<Picture>> small;
    int width = 0;
    for (auto& row : rows) {
        // Starts one gap below zero to cancel the gap added before the first picture: two that are
        // 720 wide need 1452.
        int right = -Gap;
        auto& line = small.emplace_back();
        for (auto& picture : row) right += Gap + line.emplace_back(Shrunk(picture, int(height))).width;
        width = std::max(width, right);
    }
    Picture sheet(width, int(rows.size()) * (int(height) + Gap) - Gap, {255, 255, 255, 255});
    for (int row = 0, top = 0; row < int(small.size()); row++, top += int(height) + Gap)
        for (int left = 0; auto& picture : small[size_t(row)]) {
            Paste(sheet, picture, left, top);
            left += picture.width + Gap;
        }
    return sheet;
}
