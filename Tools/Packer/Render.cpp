/*
 * Turns an SVG into cropped pictures at several sizes. Render draws the whole once, finds the
 * visible part through Bounds and cuts it out, then draws that same part again for each smaller
 * copy instead of shrinking pixels. Each drawing goes onto its own Canvas, which must be finished
 * before its pixels are read.
 */
#include "Tools/Packer/Render.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "Engine/Draw/PackedPicture.h"

namespace Packer {

using Engine::Picture;

namespace {

// The release function is part of the type, so a unique_ptr with this deleter needs nothing but
// the pointer.
template <class T, auto Free>
struct Freer {
    void operator()(T* thing) const { Free(thing); }
};

/// What cairo draws on. A pixel is one number: alpha, then the colour multiplied by it.
class Canvas {
public:
    Canvas(int width, int height)
        : width(width),
          height(height),
          surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {}

    cairo_surface_t* Surface() { return surface.get(); }
    void Finish() {
        // Cairo may hold drawing back until the flush, so it comes before the pixels are read.
        // They belong to the surface and are null when it could not be made.
        cairo_surface_flush(surface.get());
        pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get()));
        if (!pixels) throw std::runtime_error("is too large");
    }
    // Four-byte pixels leave no padding at the end of a cairo row, so the width serves as the
    // stride.
    uint32_t At(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    const int width, height;

private:
    std::unique_ptr<cairo_surface_t, Freer<cairo_surface_t, cairo_surface_destroy>> surface;
    const uint32_t* pixels = nullptr;
};

/// The smallest rectangle that holds every visible pixel, one pixel wider where there is room, so that soft
/// edges fade out.
struct Bounds {
    int left, top, right = 0, bottom = 0;

    Bounds(int width, int height) : left(0), top(0), right(width), bottom(height) {}

    explicit Bounds(const Canvas& canvas) : left(canvas.width), top(canvas.height) {
        for (int y = 0; y < canvas.height; ++y)
            for (int x = 0; x < canvas.width; ++x)
                if (canvas.At(x, y) >> 24) {
                    left = std::min(left, x);
                    right = std::max(right, x + 1);
                    top = std::min(top, y);
                    bottom = y + 1;
                }
        // With nothing visible, the steps below turn these zeros into one transparent pixel. Cut
        // then still has a pixel to clamp to, and Render does not divide by zero.
        if (left >= right) left = top = right = bottom = 0;
        left = std::max(left - 1, 0);
        top = std::max(top - 1, 0);
        right = std::min(right + 1, canvas.width);
        bottom = std::min(bottom + 1, canvas.height);
    }
};

/// What lies inside the bounds, its edge pixels repeated into the gutter around it.
Picture Cut(const Canvas& canvas, const Bounds& bounds) {
    constexpr int Gutter = Engine::PackedPicture::Gutter;
    Picture picture(bounds.right - bounds.left + 2 * Gutter, bounds.bottom - bounds.top + 2 * Gutter);
    picture.multiplied = true;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            uint32_t argb = canvas.At(std::clamp(bounds.left + x - Gutter, bounds.left, bounds.right - 1),
                                      std::clamp(bounds.top + y - Gutter, bounds.top, bounds.bottom - 1));
            // The number reads 0xAARRGGBB: 0x80402010 becomes red 0x40, green 0x20, blue 0x10,
            // alpha 0x80.
            auto part = [&](int shift) { return uint8_t(argb >> shift); };
            picture.At(x, y) = {part(16), part(8), part(0), part(24)};
        }
    return picture;
}

}  // namespace

Rendering Render(const std::string& svg, Engine::Vec2 size, float density) {
    GError* error = nullptr;
    auto fail = [&](const char* what) {
        // The text is copied first, because clearing the error frees it.
        std::string message = error ? error->message : what;
        g_clear_error(&error);
        throw std::runtime_error("cannot be drawn: " + message);
    };
    std::unique_ptr<RsvgHandle, Freer<void, g_object_unref>> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (!handle) fail("broken SVG");

    // Draws the whole, scaled, so that this point of it lies in the upper left corner.
    auto draw = [&](Canvas& canvas, Engine::Vec2 corner, double scaleX, double scaleY) {
        std::unique_ptr<cairo_t, Freer<cairo_t, cairo_destroy>> context(cairo_create(canvas.Surface()));
        // Cairo applies the later call to a point first, so the corner counts in pixels of the
        // whole drawing: with corner 10 and scale 0.5, x = 30 lands on (30 - 10) * 0.5 = 10.
        cairo_scale(context.get(), scaleX, scaleY);
        cairo_translate(context.get(), -corner.x, -corner.y);
        RsvgRectangle area{0, 0, size.x * density, size.y * density};
        if (!rsvg_handle_render_document(handle.get(), context.get(), &area, &error)) fail("unknown reason");
        canvas.Finish();
    };
    Canvas whole(int(std::ceil(size.x * density)), int(std::ceil(size.y * density)));
    draw(whole, {}, 1, 1);
    const Bounds bounds(whole);
    const int width = bounds.right - bounds.left, height = bounds.bottom - bounds.top;
    Rendering rendering{{Cut(whole, bounds)}, bounds.left, bounds.top, width, height};
    for (int copy = 1; copy < Engine::PackedPicture::Copies; ++copy) {
        Canvas smaller(Engine::PackedPicture::Length(width, copy),
                       Engine::PackedPicture::Length(height, copy));
        // The scale comes from the canvas size in whole pixels, separately for each axis, so that
        // the cropped part fills the canvas exactly.
        draw(smaller, {float(bounds.left), float(bounds.top)}, double(smaller.width) / width,
             double(smaller.height) / height);
        // The full bounds are kept here: trimming again could shift a smaller copy against the
        // first.
        rendering.copies.push_back(Cut(smaller, Bounds(smaller.width, smaller.height)));
    }
    return rendering;
}

}  // namespace Packer
