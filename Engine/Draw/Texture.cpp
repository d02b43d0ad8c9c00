/*
 * Keeps the pixels of a texture in memory until something needs them on the graphics card, then
 * creates the texture there and writes the waiting patches in order. Colours are multiplied by
 * their alpha on the way up and divided again when read back. A write only queues a patch, so a
 * texture can be made and filled before it exists on the card. Destroyed textures leave their
 * names in a list, to be deleted together later.
 */
#include "Engine/Draw/Texture.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "Engine/Draw/Gl.h"
#include "Engine/Draw/Halve.h"

namespace Engine {
namespace {

using Pixel = Picture::Pixel;

/// Colours on the card are multiplied by their alpha: edges stay clean when a drawing is scaled.
void Multiply(Picture& picture) {
    // The flag keeps a picture from being multiplied twice, which would darken its edges. With
    // alpha 128 a part of 200 becomes 100.
    if (std::exchange(picture.multiplied, true)) return;
    for (Pixel& p : picture.pixels) {
        auto times = [&](uint8_t part) { return uint8_t((part * p.a + 127) / 255); };
        p = {times(p.r), times(p.g), times(p.b), p.a};
    }
}

void Divide(Picture& picture) {
    picture.multiplied = false;
    for (Pixel& p : picture.pixels) {
        // At alpha 0 there is nothing to divide by, and at 255 nothing changes. Between them
        // rounding loses a little: 100 at alpha 128 comes back as 199, not 200.
        if (p.a == 0 || p.a == 255) continue;
        auto over = [&](uint8_t part) { return uint8_t(std::min(255, (part * 255 + p.a / 2) / p.a)); };
        p = {over(p.r), over(p.g), over(p.b), p.a};
    }
}

/// The part of the picture from (x, y) on that `into` has room for.
void CopyPart(const Picture& picture, int x, int y, Picture& into) {
    for (int row = 0; row < into.height; ++row)
        std::copy_n(&picture.pixels[size_t(y + row) * picture.width + x], into.width, &into.At(0, row));
}

}  // namespace

std::vector<uint32_t> Texture::dropped;
uint64_t Texture::changes = 0;

std::shared_ptr<Texture> Texture::From(Picture picture, Filter filter) {
    std::shared_ptr<Texture> texture(new Texture(picture.width, picture.height, filter));
    texture->Replace(0, 0, std::move(picture));
    return texture;
}

std::shared_ptr<Texture> Texture::Blank(int width, int height, Filter filter) {
    return std::shared_ptr<Texture>(new Texture(width, height, filter));
}

std::shared_ptr<Texture> Texture::From(std::shared_ptr<const PackedPicture> packed) {
    auto texture = Blank(packed->Width(), packed->Height());
    texture->packed = std::move(packed);
    return texture;
}

Texture::~Texture() {
    // Deleting needs a current GL context, which the last owner may not have, so the name is only
    // noted for `FreeDropped`.
    if (card) dropped.push_back(card);
}

void Texture::FreeDropped() {
    gl.DeleteTextures(GLsizei(dropped.size()), dropped.data());
    dropped.clear();
}

void Texture::Replace(int x, int y, Picture part) {
    if (packed) throw std::logic_error("A packed texture can't be written to");
    ++changes;
    waiting.push_back({x, y, std::move(part)});
}

void Texture::MakeRoom(const Picture* whole) const {
    constexpr GLenum MaxLevel = 0x813D;  // not named by every header
    gl.GenTextures(1, &card);
    gl.BindTexture(GL_TEXTURE_2D, card);
    const int scaling = filter == Filter::Sharp ? GL_NEAREST : GL_LINEAR;
    for (auto [setting, value] :
         {std::pair<GLenum, GLint>{GL_TEXTURE_MIN_FILTER,
                                   SmallerCopies() ? GL_LINEAR_MIPMAP_NEAREST : scaling},
          {GL_TEXTURE_MAG_FILTER, scaling},
          {GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE},
          {GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE},
          {MaxLevel, SmallerCopies()}})
        gl.TexParameteri(GL_TEXTURE_2D, setting, value);
    for (int level = 0; level <= SmallerCopies(); ++level)
        gl.TexImage2D(GL_TEXTURE_2D, level, GL_RGBA, std::max(1, width >> level),
                      std::max(1, height >> level), 0, GL_RGBA, GL_UNSIGNED_BYTE,
                      whole ? whole->pixels.data() : nullptr);
    // Memory made without a picture has undefined contents, so each level is cleared; the patches
    // may cover only parts of it.
    if (whole) return;
    gl.Disable(GL_SCISSOR_TEST);
    gl.ClearColor(0, 0, 0, 0);
    for (int level = 0; level <= SmallerCopies(); ++level) {
        GlCanvas canvas(card, level);
        gl.Clear(GL_COLOR_BUFFER_BIT);
    }
}

void Texture::Upload(Patch patch) const {
    auto& [x, y, picture] = patch;
    Multiply(picture);
    for (int level = 0;; ++level) {
        gl.TexSubImage2D(GL_TEXTURE_2D, level, x, y, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                         picture.pixels.data());
        if (level == SmallerCopies()) return;
        // The next level may have no pixel for a patch at the edge: a texture 5 wide becomes 2
        // wide, so a patch at x = 4 would start at 2, where no room is left.
        int roomX = std::max(1, width >> (level + 1)) - x / 2,
            roomY = std::max(1, height >> (level + 1)) - y / 2;
        if (roomX <= 0 || roomY <= 0) return;
        picture = Halve(picture, x, y, roomX, roomY);
        x /= 2;
        y /= 2;
    }
}

uint32_t Texture::OnCard() const {
    if (card && waiting.empty()) return card;
    if (!card) {
        Patch* first = waiting.empty() ? nullptr : &waiting.front();
        bool isWhole = first && first->picture.width == width && first->picture.height == height;
        // A first patch that covers everything goes up as the texture is created, without
        // clearing. `MakeRoom` would hand the same pixels to each level, so smaller copies rule
        // this out.
        if (isWhole && !SmallerCopies()) {
            Multiply(first->picture);
            MakeRoom(&first->picture);
            waiting.erase(waiting.begin());
        } else {
            MakeRoom(nullptr);
        }
    }
    gl.BindTexture(GL_TEXTURE_2D, card);
    for (Patch& patch : waiting) Upload(std::move(patch));
    waiting = {};
    return card;
}

Picture Texture::Read(int x, int y, int partWidth, int partHeight) const {
    Picture picture(partWidth, partHeight);
    if (packed) {
        CopyPart(packed->Unpack(0), x + PackedPicture::Gutter, y + PackedPicture::Gutter, picture);
        Divide(picture);
        return picture;
    }
    // `OnCard` writes the waiting patches first, so the loop below then finds none. Before the
    // texture is on the card, the patches alone are pasted in order, later ones over earlier.
    if (card) {
        GlCanvas canvas(OnCard());
        gl.ReadPixels(x, y, partWidth, partHeight, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
        Divide(picture);
    }
    for (const Patch& patch : waiting) {
        int left = std::max(x, patch.x), right = std::min(x + partWidth, patch.x + patch.picture.width);
        int top = std::max(y, patch.y), bottom = std::min(y + partHeight, patch.y + patch.picture.height);
        for (int row = top; row < bottom && left < right; ++row)
            std::copy_n(&patch.picture.pixels[size_t(row - patch.y) * patch.picture.width + (left - patch.x)],
                        right - left, &picture.At(left - x, row - y));
    }
    return picture;
}

}  // namespace Engine
