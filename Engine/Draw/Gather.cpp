#include "Engine/Draw/Gather.h"

#include <algorithm>
#include <numeric>

#include "Engine/Draw/Halve.h"
#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

/// Every second copy has sides half as long: in these, what begins at multiples of the grid keeps its place.
constexpr int Step = 2, Grid = 8;

struct Piece {
    std::shared_ptr<const PackedPicture> packed;
    /// Which of its copies is the finest here.
    int copy = 0;
    int x = 0, y = 0;

    int Width() const { return packed->Width(copy); }
    int Height() const { return packed->Height(copy); }

    /// Where the drawing itself has no copy so small, one is made of the next.
    Picture Unpack(int smaller) const {
        int made = copy + smaller, halvings = 0;
        for (; made >= PackedPicture::Copies; made -= Step) ++halvings;
        Picture picture = packed->Unpack(made);
        constexpr int Gutter = PackedPicture::Gutter;
        while (halvings-- > 0) picture = Halve(picture, Gutter, Gutter, picture.width, picture.height);
        return picture;
    }
};

/// Pieces on one picture.
class GatheredPicture : public PackedPicture {
public:
    GatheredPicture(int width, int height, std::vector<Piece> pieces)
        : PackedPicture(width, height, Step), pieces(std::move(pieces)) {}

    Picture Unpack(int copy) const override {
        Picture all(Width(copy) + 2 * Gutter, Height(copy) + 2 * Gutter);
        all.multiplied = true;
        for (const Piece& piece : pieces) {
            Picture part = piece.Unpack(copy);
            int left = Gutter + (piece.x >> copy / Step), top = Gutter + (piece.y >> copy / Step);
            int width = std::min(part.width - 2 * Gutter, all.width - left);
            int height = std::min(part.height - 2 * Gutter, all.height - top);
            for (int row = 0; row < height; ++row)
                std::copy_n(&part.At(Gutter, row + Gutter), width, &all.At(left, top + row));
        }
        return all;
    }

private:
    std::vector<Piece> pieces;
};

/// Places them in rows, the tallest first. Returns the height of all rows; more than any texture has when one
/// is too wide.
int Arrange(std::vector<Piece>& pieces, int side) {
    std::vector<Piece*> order;
    for (Piece& piece : pieces) order.push_back(&piece);
    std::ranges::stable_sort(order, std::greater(), &Piece::Height);
    // Between neighbours, so that neither shines through at the other's edge.
    constexpr int Padding = 2;
    auto room = [](int length) { return (length + Padding + Grid - 1) / Grid * Grid; };
    int left = 0, top = 0, bottom = 0;
    for (Piece* piece : order) {
        int width = room(piece->Width());
        if (width > side) return INT32_MAX;
        if (left + width > side) left = 0, top = bottom;
        piece->x = left;
        piece->y = top;
        bottom = std::max(bottom, top + room(piece->Height()));
        left += width;
    }
    return bottom;
}

}  // namespace

std::vector<AssetRef<Sprite>> Gather(const std::vector<AssetRef<Sprite>>& drawings, int side) {
    auto isPiece = [](const AssetRef<Sprite>& drawing) {
        return drawing && drawing->texture && drawing->texture->IsPacked() && drawing->uv == Rect{0, 0, 1, 1};
    };
    std::vector<Piece> pieces;
    for (auto& drawing : drawings)
        if (isPiece(drawing)) pieces.push_back({drawing->texture->Packed()});
    if (pieces.empty()) return drawings;
    int height = Arrange(pieces, side);
    for (; height > side; height = Arrange(pieces, side)) {
        auto largest = std::ranges::max_element(
            pieces, {}, [](const Piece& piece) { return piece.Width() * piece.Height(); });
        if (++largest->copy == PackedPicture::Copies) return drawings;
    }

    auto texture = Texture::From(std::make_shared<GatheredPicture>(side, height, pieces));
    std::vector<AssetRef<Sprite>> gathered = drawings;
    auto piece = pieces.begin();
    for (auto& drawing : gathered) {
        if (!isPiece(drawing)) continue;
        Sprite moved = *drawing;
        moved.texture = texture.get();
        Vec2 share{1 / float(side), 1 / float(height)};
        moved.uv = {float(piece->x) * share.x, float(piece->y) * share.y, float(piece->Width()) * share.x,
                    float(piece->Height()) * share.y};
        drawing = AssetRef<Sprite>::Make(std::move(moved), texture);
        ++piece;
    }
    return gathered;
}

}  // namespace Engine
