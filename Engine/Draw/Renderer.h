#pragma once
#include <functional>
#include <vector>

#include "Engine/Draw/DrawList.h"
#include "Engine/Draw/Picture.h"

struct SDL_Renderer;

namespace Engine {

class Window;

/// Puts draw lists on the screen, into pictures and into textures. One is open at a time.
class Renderer {
public:
    explicit Renderer(Window& window);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// The screen's size in pixels.
    int Width() const { return width; }
    int Height() const { return height; }

    /// Shows the list. Does nothing when it shows the same as last time; says whether it drew.
    bool Show(const DrawList& list);
    /// Makes the next Show draw in any case, for example when the window was covered.
    void Refresh() { shownRevision = 0; }
    /// Draws on top of every frame, with the same SDL renderer; while it is set, every Show draws.
    std::function<void()> overlay;

    /// The frame as Show would draw it.
    Picture TakePicture(const DrawList& list);
    /// Draws the list into a canvas texture, on nothing.
    void DrawInto(Texture& canvas, const DrawList& list);

    SDL_Renderer* Handle() const { return renderer; }

private:
    void Draw(const DrawList& list);
    void DrawFrame(const DrawList& list);

    SDL_Renderer* renderer;
    int width = 0, height = 0;
    uint64_t shownRevision = 0, shownChanges = 0;
    std::vector<Vertex> pixelVertices;
};

}  // namespace Engine
