#pragma once
#include <memory>
#include <vector>

#include "Engine/Draw/Picture.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace Engine {

/// A picture that sprites are drawn from. It moves to the graphics card when it is first drawn; whoever is
/// still to draw it keeps it alive, so it may be let go at any moment of a frame.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    enum class Filter : uint8_t { Smooth, Sharp };

    static std::shared_ptr<Texture> From(Picture picture, Filter filter = Filter::Smooth);
    /// An empty one to draw into (see Renderer::DrawInto).
    static std::shared_ptr<Texture> Canvas(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }

    /// Overwrites the pixels from (x, y) on, counted from the top left.
    void Replace(int x, int y, Picture part);
    /// The pixels as they are now. Slow once the texture is on the card.
    Picture Read() const;
    /// The same picture without its colours, for controls that are switched off. Made when first asked for.
    const Texture* Grey() const;

private:
    friend class Renderer;
    struct Patch {
        int x, y;
        Picture picture;
    };

    Texture(int width, int height, Filter filter, bool canvas);
    SDL_Texture* OnCard() const;
    /// How everything is blended: see ToRgba.
    static int Blending();
    void TakeOffCard();

    int width, height;
    Filter filter;
    bool canvas;
    mutable std::vector<Patch> waiting;
    mutable SDL_Texture* card = nullptr;
    mutable std::shared_ptr<Texture> grey;

    /// The card of the one open renderer, and what lies on it.
    static SDL_Renderer* renderer;
    static std::vector<Texture*> onCard;
    /// Counts every change of pixels, so that an unchanged frame can be told.
    static uint64_t changes;
};

}  // namespace Engine
