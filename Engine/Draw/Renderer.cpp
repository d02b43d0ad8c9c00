/*
 * Draws lists of triangles with OpenGL. A frame goes straight to the screen or, when the lens
 * bends or brightens it or the view is coarser than the window, first into a texture that is then
 * drawn over the whole window on a mesh. For each list, Supply first says on which texture each
 * batch's picture lies; then all corners are sent at once, and neighbouring batches that agree
 * share a call. Buffers, corner layout and blending are set once in the constructor and relied on
 * from then on, and `used` has to name the program that is bound.
 */
#include "Engine/Draw/Renderer.h"

#include <SDL.h>

#include <cmath>
#include <cstddef>
#include <numbers>
#include <optional>
#include <stdexcept>

#include "Engine/Draw/Gl.h"
#include "Engine/Draw/Texture.h"
#include "Engine/Draw/Window.h"

namespace Engine {
namespace {

// Moves world places into the card's range of -1 to 1. The world place is passed on as well, since
// soft edges and burning are reckoned in it and not in pixels.
constexpr const char* VertexShader = R"(
    attribute vec2 position;
    attribute vec4 color;
    attribute vec2 uv;
    uniform vec2 center, scale;
    varying vec4 tint;
    varying vec2 at, world;
    void main() {
        tint = color;
        at = uv;
        world = position;
        gl_Position = vec4((position - center) * scale, 0, 1);
    })";

// The blending takes colours as multiplied by alpha, so a plain product of the two is enough.
constexpr const char* PlainShader = R"(
    #ifdef GL_ES
    precision mediump float;
    #endif
    uniform sampler2D texture;
    varying vec4 tint;
    varying vec2 at;
    void main() { gl_FragColor = texture2D(texture, at) * tint; })";

/// For what a clip with soft edges cuts off.
constexpr const char* SoftShader = R"(
    #ifdef GL_ES
    precision highp float;
    #endif
    uniform sampler2D texture;
    uniform vec4 edges, steepness;
    varying vec4 tint;
    varying vec2 at, world;
    void main() {
        vec4 inside = clamp(vec4(world - edges.xy, edges.zw - world) * steepness, 0.0, 1.0);
        gl_FragColor = texture2D(texture, at) * tint * inside.x * inside.y * inside.z * inside.w;
    })";

/// For the few shapes that lose their colour or burn away.
constexpr const char* ChangingShader = R"(
    #ifdef GL_ES
    precision highp float;
    #endif
    uniform sampler2D texture;
    uniform vec4 edges, steepness;
    uniform float grey, silhouette, dissolved;
    uniform vec3 edge;
    varying vec4 tint;
    varying vec2 at, world;

    float random(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }
    float clouds(vec2 p) {
        vec2 cell = floor(p), f = smoothstep(0.0, 1.0, fract(p));
        return mix(mix(random(cell), random(cell + vec2(1, 0)), f.x),
                   mix(random(cell + vec2(0, 1)), random(cell + vec2(1, 1)), f.x), f.y);
    }

    void main() {
        vec4 color = texture2D(texture, at);
        color = mix(color, color.aaaa, silhouette) * tint;
        // What sleeps is paler, too, and a little violet, as the evening is.
        vec3 asleep = mix(vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), color.aaa, 0.4) * vec3(0.92, 0.88, 1.0);
        color.rgb = mix(color.rgb, asleep, grey);
        if (dissolved > 0.0) {
            float left = clouds(world * 5.0) * 0.7 + clouds(world * 16.0) * 0.3 - dissolved * 1.1 + 0.05;
            color.rgb = mix(edge * color.a, color.rgb, smoothstep(0.02, 0.07, left));
            color *= smoothstep(0.0, 0.02, left);
        }
        vec4 inside = clamp(vec4(world - edges.xy, edges.zw - world) * steepness, 0.0, 1.0);
        gl_FragColor = color * inside.x * inside.y * inside.z * inside.w;
    })";

// Fixed numbers, so that one corner layout serves all three programs.
enum Attribute : GLuint { Position, Colour, TextureAt };

/// Limits drawing to the batch's clip. False when nothing is left of it.
bool SetClip(const DrawList::Batch& batch, const View& view, bool onScreen) {
    if (!batch.clipped) {
        gl.Disable(GL_SCISSOR_TEST);
        return true;
    }
    Vec2 low = view.ToPixels({batch.clip.area.x, batch.clip.area.Top()});
    Vec2 high = view.ToPixels({batch.clip.area.Right(), batch.clip.area.y});
    // Areas that share an edge round it to the same pixel, so no gap or overlap shows between
    // them.
    int left = int(std::lround(low.x)), top = int(std::lround(low.y));
    int right = int(std::lround(high.x)), bottom = int(std::lround(high.y));
    if (right <= left || bottom <= top) return false;
    gl.Enable(GL_SCISSOR_TEST);
    // The scissors count rows from the lower edge of the screen. With 1280 rows, an area from row
    // 100 to 300 starts at 980 there, but at 100 in a texture, whose first row is the top one.
    gl.Scissor(left, onScreen ? view.pixelHeight - bottom : top, right - left, bottom - top);
    return true;
}

/// The mesh that a bent picture is drawn on.
constexpr int Columns = 24, Rows = 42;

}  // namespace

// A linked pair of the common vertex shader and one fragment shader, with the places of its
// uniforms. It owns the program on the card, so it needs the context from first to last.
struct Renderer::Program {
    GLuint id = gl.CreateProgram();
    GLint center, scale, edges, steepness, grey, silhouette, dissolved, edge;

    explicit Program(const char* fragmentShader) {
        for (auto [kind, source] :
             {std::pair{GL_VERTEX_SHADER, VertexShader}, {GL_FRAGMENT_SHADER, fragmentShader}}) {
            GLuint shader = gl.CreateShader(GLenum(kind));
            gl.ShaderSource(shader, 1, &source, nullptr);
            gl.CompileShader(shader);
            gl.AttachShader(id, shader);
            gl.DeleteShader(shader);
        }
        // Takes effect only at linking, so it has to come before.
        gl.BindAttribLocation(id, Position, "position");
        gl.BindAttribLocation(id, Colour, "color");
        gl.BindAttribLocation(id, TextureAt, "uv");
        gl.LinkProgram(id);
        GLint linked = 0;
        gl.GetProgramiv(id, GL_LINK_STATUS, &linked);
        // A shader that did not compile cannot link either, so this one check covers all steps.
        if (!linked) {
            char log[1000] = "";
            gl.GetProgramInfoLog(id, sizeof log, nullptr, log);
            throw std::runtime_error(std::string("the graphics card refuses a shader: ") + log);
        }
        center = gl.GetUniformLocation(id, "center");
        scale = gl.GetUniformLocation(id, "scale");
        edges = gl.GetUniformLocation(id, "edges");
        steepness = gl.GetUniformLocation(id, "steepness");
        grey = gl.GetUniformLocation(id, "grey");
        silhouette = gl.GetUniformLocation(id, "silhouette");
        dissolved = gl.GetUniformLocation(id, "dissolved");
        edge = gl.GetUniformLocation(id, "edge");
    }
    ~Program() { gl.DeleteProgram(id); }
};

Renderer::Renderer(Window& window)
    : window(window),
      plain(std::make_unique<Program>(PlainShader)),
      soft(std::make_unique<Program>(SoftShader)),
      changing(std::make_unique<Program>(ChangingShader)),
      white(Texture::From(Picture(1, 1, {}))) {
    SDL_GL_GetDrawableSize(window.Handle(), &width, &height);
    gl.GenBuffers(2, buffers);
    // Both stay bound: the layout below refers to the first, and SendCorners fills whichever are
    // bound.
    gl.BindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    gl.BindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    for (Attribute attribute : {Position, Colour, TextureAt}) gl.EnableVertexAttribArray(attribute);
    auto offset = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
    constexpr GLsizei step = sizeof(Vertex);
    gl.VertexAttribPointer(Position, 2, GL_FLOAT, false, step, offset(offsetof(Vertex, position)));
    gl.VertexAttribPointer(Colour, 4, GL_UNSIGNED_BYTE, true, step, offset(offsetof(Vertex, color)));
    gl.VertexAttribPointer(TextureAt, 2, GL_FLOAT, false, step, offset(offsetof(Vertex, uv)));
    gl.Enable(GL_BLEND);
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Renderer::~Renderer() {
    gl.DeleteBuffers(2, buffers);
}

void Renderer::Draw(const DrawList& list, const Texture* canvas, Supply::Sharpness sharpness) {
    const View& view = list.Seen();
    const std::vector<Supply::Source>& sources = Supply::Shared().Bring(list, sharpness);
    // Whatever moves to the card later would end the drawing into the canvas.
    for (const auto& source : sources) (source.page ? *source.page : *white).OnCard();
    std::optional<GlCanvas> into;
    if (canvas) into.emplace(canvas->OnCard());
    // The screen's rows count from below, those of textures from the top.
    const bool onScreen = !canvas;
    gl.ClearColor(0, 0, 0, onScreen ? 1 : 0);
    gl.Viewport(0, 0, view.pixelWidth, view.pixelHeight);
    // Clearing obeys the scissors, too; a clip left from the last list would spare the rest.
    gl.Disable(GL_SCISSOR_TEST);
    gl.Clear(GL_COLOR_BUFFER_BIT);
    SendCorners(list, sources);
    // In a view 10 units high y is 0.2, so a corner 5 units above the centre lands at 1, the rim.
    const float x = 2 * view.PixelsPerUnit() / float(view.pixelWidth), y = 2 / view.height;
    // Uniforms belong to their program, so each gets the view. The plain one comes last and stays
    // bound, which is what `used` then says.
    for (const auto& program : {&changing, &soft, &plain}) {
        gl.UseProgram((*program)->id);
        gl.Uniform2f((*program)->center, view.center.x, view.center.y);
        gl.Uniform2f((*program)->scale, x, onScreen ? y : -y);
    }
    used = plain.get();

    std::span<const DrawList::Batch> batches = list.Batches();
    // Only neighbours are joined, as the order decides what covers what: pages A, A, B, A take
    // three calls. Their indices have to follow each other without a gap, since one call draws a
    // single run.
    for (size_t i = 0, next; i < batches.size(); i = next) {
        const DrawList::Batch& first = batches[i];
        auto goesAlong = [&](size_t other) {
            const DrawList::Batch& batch = batches[other];
            return sources[other].page == sources[i].page && batch.clipped == first.clipped &&
                   batch.clip == first.clip && batch.effect == first.effect;
        };
        int indexCount = first.indexCount;
        for (next = i + 1; next < batches.size() && goesAlong(next); ++next)
            indexCount += batches[next].indexCount;
        if (!SetClip(first, view, onScreen)) continue;
        Use(first);
        gl.BindTexture(GL_TEXTURE_2D, (sources[i].page ? *sources[i].page : *white).OnCard());
        // With an index buffer bound, this is an offset in bytes: index 6 starts at 24.
        gl.DrawElements(GL_TRIANGLES, indexCount, GL_UNSIGNED_INT,
                        reinterpret_cast<const void*>(size_t(first.firstIndex) * sizeof(int)));
    }
}

void Renderer::SendCorners(const DrawList& list, const std::vector<Supply::Source>& sources) {
    corners.assign(list.Vertices().begin(), list.Vertices().end());
    for (size_t i = 0; i < sources.size(); ++i) {
        const auto& [page, corner, scale] = sources[i];
        if (scale == Vec2{1, 1}) continue;
        size_t end =
            i + 1 < sources.size() ? size_t(list.Batches()[i + 1].firstVertex) : list.Vertices().size();
        // A place of 0.5 on a picture that begins at 0.25 and takes half the page becomes 0.25 +
        // 0.5 * 0.5 = 0.5.
        for (size_t at = size_t(list.Batches()[i].firstVertex); at < end; ++at)
            corners[at].uv = corner + Scale(corners[at].uv, scale);
    }
    // Sending anew instead of overwriting lets the card finish an earlier frame from the old
    // memory.
    gl.BufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Vertex)), corners.data(),
                  GL_STREAM_DRAW);
    gl.BufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.Indices().size_bytes()), list.Indices().data(),
                  GL_STREAM_DRAW);
}

void Renderer::Use(const DrawList::Batch& batch) {
    const Effect& effect = batch.effect;
    const ClipArea& clip = batch.clip;
    const bool fades = clip.soft != ClipArea::Softness{};
    // The changing program fades edges as well, so an effect decides first; the plain one does the
    // least work.
    const Program* wanted = effect != Effect{} ? changing.get() : fades ? soft.get() : plain.get();
    // Switches only when needed, but the uniforms below are set each time, since clip or effect
    // may differ under the same program.
    if (wanted != used) gl.UseProgram(wanted->id);
    used = wanted;
    if (used == plain.get()) return;
    SetEdges(clip);
    if (used == soft.get()) return;
    gl.Uniform1f(used->grey, effect.grey);
    gl.Uniform1f(used->silhouette, effect.silhouette);
    gl.Uniform1f(used->dissolved, effect.dissolved);
    gl.Uniform3f(used->edge, effect.edge.r, effect.edge.g, effect.edge.b);
}

/// An edge that does not fade is left to the scissors: it lies where it changes nothing.
void Renderer::SetEdges(const ClipArea& clip) {
    constexpr float Far = 1e4f;
    const auto& [area, soft] = clip;
    auto edge = [](float at, float width, float away) { return width > 0 ? at : away; };
    // An edge 20 units wide gets 0.05, so that 10 units inside it half the colour is left. A hard
    // one gets 1 and, being far away, is clamped to full.
    auto steep = [](float width) { return width > 0 ? 1 / width : 1; };
    gl.Uniform4f(used->edges, edge(area.x, soft.left, -Far), edge(area.y, soft.bottom, -Far),
                 edge(area.Right(), soft.right, Far), edge(area.Top(), soft.top, Far));
    gl.Uniform4f(used->steepness, steep(soft.left), steep(soft.bottom), steep(soft.right), steep(soft.top));
}

void Renderer::DrawFrame(const DrawList& list, Supply::Sharpness sharpness) {
    Texture::FreeDropped();
    const View& view = list.Seen();
    const Lens& lens = view.lens;
    const bool isCoarse = view.pixelWidth < width && view.pixelHeight < height;
    // With nothing to bend or stretch, the texture is given back and the frame drawn directly.
    if (lens.flash <= 0 && lens.ripple <= 0 && !isCoarse) {
        unbent.reset();
        return Draw(list, nullptr, sharpness);
    }
    if (!unbent || unbent->Width() != view.pixelWidth)
        unbent = Texture::Blank(view.pixelWidth, view.pixelHeight, Texture::Filter::Linear);
    Draw(list, unbent.get(), sharpness);
    Bend(view);
    Draw(bent, nullptr, sharpness);
}

/// Rings run outwards; the picture's rim stands still. It is drawn over the whole window, whatever its size.
void Renderer::Bend(const View& view) {
    const Lens& lens = view.lens;
    bent.Clear({.pixelWidth = width, .pixelHeight = height});
    const Rect area = bent.Seen().Visible();
    DrawList::Space space = bent.Reserve(unbent.get(), (Columns + 1) * (Rows + 1), Columns * Rows * 6);
    for (int row = 0; row <= Rows; ++row)
        for (int column = 0; column <= Columns; ++column) {
            Vec2 at{float(column) / Columns, float(row) / Rows};
            Vec2 fromCenter = at - Vec2{0.5f, 0.5f};
            // 1 in the middle and 0 along all four sides, where fromCenter is 0.5 and 1 - 4 * 0.25
            // is 0.
            float rim = (1 - 4 * fromCenter.x * fromCenter.x) * (1 - 4 * fromCenter.y * fromCenter.y);
            // Three rings to a picture's length; a phase greater by 1 moves each ring out to the
            // next one's place.
            float wave = std::sin((Length(fromCenter) * 3 - lens.phase) * 2 * std::numbers::pi_v<float>);
            // Without a ripple `seen` is `at`, and the mesh only stretches the picture.
            Vec2 seen = at + fromCenter * (wave * rim * lens.ripple * 0.15f);
            *space.vertices++ = {{area.x + at.x * area.width, area.Top() - at.y * area.height}, {}, seen};
        }
    for (int row = 0; row < Rows; ++row)
        for (int column = 0; column < Columns; ++column) {
            int corner = space.first + row * (Columns + 1) + column;
            // Two triangles to a cell: with 25 corners in a row, 26 on is the lower right one and
            // 25 on the lower left.
            for (int offset : {0, 1, Columns + 2, 0, Columns + 2, Columns + 1})
                *space.indices++ = corner + offset;
        }
    bent.AddRect(area, {}, Color{}.WithAlpha(lens.flash));
}

bool Renderer::Show(const DrawList& list) {
    uint64_t revision = list.Revision();
    // Comes before the comparison, as a better copy that arrives counts as a change and has the
    // same list drawn again.
    Supply::Shared().Receive();
    if (revision == shownRevision && Texture::changes == shownChanges) return false;
    DrawFrame(list, Supply::Sharpness::AtHand);
    SDL_GL_SwapWindow(window.Handle());
    // Where nobody waits for the picture, frames that are still to be drawn would pile up in memory.
    if (window.OffScreen()) gl.Finish();
    shownRevision = revision;
    // Read after drawing, since textures that came in meanwhile are already in the picture.
    shownChanges = Texture::changes;
    return true;
}

Picture Renderer::TakePicture(const DrawList& list) {
    // Full sharpness lets no other copy stand in, so the frame may wait for unpacking.
    DrawFrame(list, Supply::Sharpness::Full);
    Picture upsideDown(width, height), picture(width, height);
    // Read before any swap, while the back buffer still holds the frame. OpenGL hands out the
    // lowest row first, hence the copying below.
    gl.ReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    for (int y = 0; y < height; ++y) std::copy_n(&upsideDown.At(0, height - 1 - y), width, &picture.At(0, y));
    return picture;
}

void Renderer::DrawInto(Texture& canvas, const DrawList& list) {
    Draw(list, &canvas, Supply::Sharpness::Full);
    // Drawing reached the largest size only; the smaller ones are made from it.
    if (canvas.SmallerCopies()) {
        gl.BindTexture(GL_TEXTURE_2D, canvas.OnCard());
        gl.GenerateMipmap(GL_TEXTURE_2D);
    }
    // The list on the screen may be the same while a canvas it shows is not; this has the next
    // Show draw.
    ++Texture::changes;
}

}  // namespace Engine
