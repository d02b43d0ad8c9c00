#include "Engine/Draw/Texture.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "Engine/Draw/Gl.h"

namespace Engine {
namespace {

using Pixel = Picture::Pixel;

/// Colours on the card are multiplied by their alpha: edges stay clean when a drawing is scaled.
void Multiply(std::vector<Pixel>& pixels) {
    for (Pixel& p : pixels) {
        auto times = [&](uint8_t part) { return uint8_t((part * p.a + 127) / 255); };
        p = {times(p.r), times(p.g), times(p.b), p.a};
    }
}

void Divide(std::vector<Pixel>& pixels) {
    for (Pixel& p : pixels) {
        if (p.a == 0 || p.a == 255) continue;
        auto over = [&](uint8_t part) { return uint8_t(std::min(255, (part * 255 + p.a / 2) / p.a)); };
        p = {over(p.r), over(p.g), over(p.b), p.a};
    }
}

/// Drawings often appear at less than half their size. Smaller copies beside the picture keep their edges
/// smooth then; the card is sure to make them only where both sides are powers of two, as on shared pages.
bool HasSmallerCopies(int width, int height, Texture::Filter filter) {
    return filter == Texture::Filter::Smooth && width > 1 && std::has_single_bit(unsigned(width)) &&
           std::has_single_bit(unsigned(height));
}

}  // namespace

std::vector<Texture*> Texture::onCard;
uint64_t Texture::changes = 0;

std::shared_ptr<Texture> Texture::From(Picture picture, Filter filter) {
    std::shared_ptr<Texture> texture(new Texture(picture.width, picture.height, filter));
    texture->Replace(0, 0, std::move(picture));
    return texture;
}

Texture::~Texture() {
    if (!card) return;
    gl.DeleteTextures(1, &card);
    std::erase(onCard, this);
}

void Texture::Replace(int x, int y, Picture part) {
    ++changes;
    waiting.push_back({x, y, std::move(part)});
}

uint32_t Texture::OnCard() const {
    if (card && waiting.empty()) return card;
    bool shrinks = HasSmallerCopies(width, height, filter);
    if (!card) {
        gl.GenTextures(1, &card);
        gl.BindTexture(GL_TEXTURE_2D, card);
        int scaling = filter == Filter::Smooth ? GL_LINEAR : GL_NEAREST;
        for (auto [setting, value] :
             {std::pair{GL_TEXTURE_MIN_FILTER, shrinks ? GL_LINEAR_MIPMAP_NEAREST : scaling},
              {GL_TEXTURE_MAG_FILTER, scaling},
              {GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE},
              {GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE}})
            gl.TexParameteri(GL_TEXTURE_2D, GLenum(setting), value);
        gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        onCard.push_back(const_cast<Texture*>(this));
    }
    gl.BindTexture(GL_TEXTURE_2D, card);
    for (auto& [x, y, picture] : waiting) {
        Multiply(picture.pixels);
        gl.TexSubImage2D(GL_TEXTURE_2D, 0, x, y, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                         picture.pixels.data());
    }
    if (shrinks) gl.GenerateMipmap(GL_TEXTURE_2D);
    waiting = {};
    return card;
}

Picture Texture::Read(int x, int y, int partWidth, int partHeight) const {
    Picture picture(partWidth, partHeight);
    if (card) {
        GLuint frame;
        gl.GenFramebuffers(1, &frame);
        gl.BindFramebuffer(GL_FRAMEBUFFER, frame);
        gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, OnCard(), 0);
        gl.ReadPixels(x, y, partWidth, partHeight, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
        gl.BindFramebuffer(GL_FRAMEBUFFER, 0);
        gl.DeleteFramebuffers(1, &frame);
        Divide(picture.pixels);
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

void Texture::TakeOffCard() {
    Picture picture = Read();
    gl.DeleteTextures(1, &card);
    card = 0;
    waiting.push_back({0, 0, std::move(picture)});
}

}  // namespace Engine
