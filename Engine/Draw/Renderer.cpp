#include "Engine/Draw/Renderer.h"

#include <SDL.h>

#include <stdexcept>

#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {

static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) &&
              offsetof(Vertex, uv) == offsetof(SDL_Vertex, tex_coord));

Renderer::Renderer(Window& window) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2,opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    renderer = SDL_CreateRenderer(window.Handle(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE);
    if (!renderer) throw std::runtime_error(std::string("cannot draw: ") + SDL_GetError());
    SDL_GetRendererOutputSize(renderer, &width, &height);
    Texture::renderer = renderer;
}

Renderer::~Renderer() {
    for (Texture* texture : Texture::onCard) texture->TakeOffCard();
    Texture::onCard.clear();
    Texture::renderer = nullptr;
    SDL_DestroyRenderer(renderer);
}

void Renderer::Draw(const DrawList& list) {
    const View& view = list.Seen();
    const Vec2 corner = view.ToWorld({0, 0});
    const float scale = view.PixelsPerUnit();
    pixelVertices.resize(list.Vertices().size());
    for (size_t i = 0; i < pixelVertices.size(); ++i) {
        const Vertex& from = list.Vertices()[i];
        pixelVertices[i] = {{(from.position.x - corner.x) * scale, (corner.y - from.position.y) * scale},
                            from.color,
                            from.uv};
    }
    SDL_SetRenderDrawBlendMode(renderer, SDL_BlendMode(Texture::Blending()));
    for (const DrawList::Batch& batch : list.Batches()) {
        if (batch.clipped) {
            Vec2 upperLeft = view.ToPixels({batch.clip.x, batch.clip.Top()});
            Vec2 lowerRight = view.ToPixels({batch.clip.Right(), batch.clip.y});
            SDL_Rect area{int(std::lround(upperLeft.x)), int(std::lround(upperLeft.y)), 0, 0};
            area.w = int(std::lround(lowerRight.x)) - area.x;
            area.h = int(std::lround(lowerRight.y)) - area.y;
            if (area.w <= 0 || area.h <= 0) continue;
            SDL_RenderSetClipRect(renderer, &area);
        } else {
            SDL_RenderSetClipRect(renderer, nullptr);
        }
        SDL_RenderGeometry(renderer, batch.texture ? batch.texture->OnCard() : nullptr,
                           reinterpret_cast<const SDL_Vertex*>(&pixelVertices[batch.firstVertex]),
                           batch.vertexCount, &list.Indices()[batch.firstIndex], batch.indexCount);
    }
    SDL_RenderSetClipRect(renderer, nullptr);
}

void Renderer::DrawFrame(const DrawList& list) {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    Draw(list);
    if (overlay) overlay();
}

bool Renderer::Show(const DrawList& list) {
    uint64_t revision = list.Revision();
    if (!overlay && revision == shownRevision && Texture::changes == shownChanges) return false;
    DrawFrame(list);
    SDL_RenderPresent(renderer);
    shownRevision = revision;
    shownChanges = Texture::changes;
    return true;
}

Picture Renderer::TakePicture(const DrawList& list) {
    DrawFrame(list);
    Picture picture(width, height);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, picture.pixels.data(), width * 4);
    for (Picture::Pixel& pixel : picture.pixels) pixel.a = 255;
    return picture;
}

void Renderer::DrawInto(Texture& canvas, const DrawList& list) {
    SDL_SetRenderTarget(renderer, canvas.OnCard());
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    Draw(list);
    SDL_SetRenderTarget(renderer, nullptr);
    ++Texture::changes;
}

}  // namespace Engine
