#pragma once
#include <memory>

#include "Engine/Draw/DrawList.h"
#include "Engine/Draw/Picture.h"
#include "Engine/Draw/Supply.h"

namespace Engine {

class Window;

/// Puts draw lists on the screen, into pictures and into textures. One is open at a time.
class Renderer {
public:
    /// Throws std::runtime_error when the graphics card refuses.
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

    /// The frame as Show would draw it.
    Picture TakePicture(const DrawList& list);
    /// Draws the list into a texture, over nothing. The list's view says how large it is.
    void DrawInto(Texture& canvas, const DrawList& list);

private:
    struct Program;
    /// Draws into the canvas, or on the screen when there is none.
    void Draw(const DrawList& list, const Texture* canvas, Supply::Sharpness sharpness);
    void DrawFrame(const DrawList& list, Supply::Sharpness sharpness);
    /// Sends the corners, with their places on the textures that the batches are drawn from.
    void SendCorners(const DrawList& list, const std::vector<Supply::Source>& sources);
    void Use(const DrawList::Batch& batch);
    void SetEdges(const ClipArea& clip);
    /// The picture in `unbent` as the lens shows it.
    void Bend(const View& view);

    Window& window;
    int width = 0, height = 0;
    uint64_t shownRevision = 0, shownChanges = 0;
    std::unique_ptr<Program> plain, soft, changing;
    const Program* used = nullptr;
    uint32_t buffers[2] = {};
    std::shared_ptr<Texture> white, unbent;
    std::vector<Vertex> corners;
    DrawList bent;
};

}  // namespace Engine
