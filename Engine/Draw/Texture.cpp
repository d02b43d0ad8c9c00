#include "Engine/Draw/Texture.h"

#include <SDL.h>

#include <algorithm>
#include <cassert>
#include <stdexcept>
#include <string>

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

Picture WithoutColors(Picture picture) {
    for (Pixel& p : picture.pixels) {
        auto light = uint8_t((p.r * 77 + p.g * 150 + p.b * 29) >> 8);
        p = {light, light, light, p.a};
    }
    return picture;
}

}  // namespace

SDL_Renderer* Texture::renderer = nullptr;
std::vector<Texture*> Texture::onCard;
uint64_t Texture::changes = 0;

Texture::Texture(int width, int height, Filter filter, bool canvas)
    : width(width), height(height), filter(filter), canvas(canvas) {}

std::shared_ptr<Texture> Texture::From(Picture picture, Filter filter) {
    std::shared_ptr<Texture> texture(new Texture(picture.width, picture.height, filter, false));
    texture->Replace(0, 0, std::move(picture));
    return texture;
}

std::shared_ptr<Texture> Texture::Canvas(int width, int height) {
    std::shared_ptr<Texture> texture(new Texture(width, height, Filter::Smooth, true));
    texture->Replace(0, 0, Picture(width, height));
    return texture;
}

int Texture::Blending() {
    static const SDL_BlendMode mode = SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
        SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    return mode;
}

Texture::~Texture() {
    if (!card) return;
    SDL_DestroyTexture(card);
    std::erase(onCard, this);
}

void Texture::Replace(int x, int y, Picture part) {
    ++changes;
    if (grey) grey->Replace(x, y, WithoutColors(part));
    waiting.push_back({x, y, std::move(part)});
}

SDL_Texture* Texture::OnCard() const {
    assert(renderer);
    if (!card) {
        card = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32,
                                 canvas ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height);
        if (!card) throw std::runtime_error(std::string("no room for a texture: ") + SDL_GetError());
        SDL_SetTextureBlendMode(card, SDL_BlendMode(Blending()));
        SDL_SetTextureScaleMode(card, filter == Filter::Smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
        onCard.push_back(const_cast<Texture*>(this));
    }
    for (Patch& patch : waiting) {
        Multiply(patch.picture.pixels);
        SDL_Rect area{patch.x, patch.y, patch.picture.width, patch.picture.height};
        SDL_UpdateTexture(card, &area, patch.picture.pixels.data(), area.w * 4);
    }
    waiting = {};
    return card;
}

Picture Texture::Read() const {
    Picture picture(width, height);
    if (!card) {
        for (const Patch& patch : waiting)
            for (int row = 0; row < patch.picture.height; ++row)
                std::copy_n(&patch.picture.pixels[size_t(row) * patch.picture.width], patch.picture.width,
                            &picture.At(patch.x, patch.y + row));
        return picture;
    }
    SDL_Texture* source = OnCard();
    SDL_Texture* before = SDL_GetRenderTarget(renderer);
    SDL_Texture* copy =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
    SDL_SetRenderTarget(renderer, copy);
    SDL_SetTextureBlendMode(source, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(renderer, source, nullptr, nullptr);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.pixels.data(), width * 4);
    SDL_SetTextureBlendMode(source, SDL_BlendMode(Blending()));
    SDL_SetRenderTarget(renderer, before);
    SDL_DestroyTexture(copy);
    Divide(picture.pixels);
    return picture;
}

const Texture* Texture::Grey() const {
    if (!grey) {
        grey = From(WithoutColors(Read()), filter);
    }
    return grey.get();
}

void Texture::TakeOffCard() {
    Picture picture = Read();
    SDL_DestroyTexture(card);
    card = nullptr;
    waiting.push_back({0, 0, std::move(picture)});
}

}  // namespace Engine
