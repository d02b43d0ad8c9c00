#include "Tools/Packer/Render.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

#include "Engine/Assets/BundleFile.h"

namespace Packer {

using Engine::Picture;

namespace {

/// The smallest rectangle that holds every visible pixel, one pixel wider where there is room, so that soft
/// edges fade out.
struct Bounds {
    int left, top, right, bottom;

    explicit Bounds(const Picture& picture) : left(picture.width), top(picture.height), right(0), bottom(0) {
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x)
                if (picture.At(x, y).a) {
                    left = std::min(left, x);
                    right = std::max(right, x + 1);
                    top = std::min(top, y);
                    bottom = y + 1;
                }
        if (left >= right) left = top = right = bottom = 0;
        left = std::max(left - 1, 0);
        top = std::max(top - 1, 0);
        right = std::min(right + 1, picture.width);
        bottom = std::min(bottom + 1, picture.height);
    }
};

/// What lies inside the bounds, its edge pixels repeated into the gutter around it.
Picture Cut(const Picture& picture, const Bounds& bounds) {
    const int gutter = Engine::BundleIndex::Gutter;
    Picture cut(bounds.right - bounds.left + 2 * gutter, bounds.bottom - bounds.top + 2 * gutter);
    for (int y = 0; y < cut.height; ++y)
        for (int x = 0; x < cut.width; ++x)
            cut.At(x, y) = picture.At(std::clamp(bounds.left + x - gutter, bounds.left, bounds.right - 1),
                                      std::clamp(bounds.top + y - gutter, bounds.top, bounds.bottom - 1));
    return cut;
}

/// Cairo's pixels carry their colour multiplied by alpha.
Picture FromCairo(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const unsigned char* data = cairo_image_surface_get_data(surface);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            uint32_t argb;
            std::memcpy(&argb, data + size_t(y) * cairo_image_surface_get_stride(surface) + x * 4, 4);
            uint32_t alpha = argb >> 24;
            if (!alpha) continue;
            auto part = [&](int shift) { return uint8_t(((argb >> shift & 255) * 255 + alpha / 2) / alpha); };
            picture.At(x, y) = {part(16), part(8), part(0), uint8_t(alpha)};
        }
    return picture;
}

template <class T, auto Free>
struct Freer {
    void operator()(T* thing) const { Free(thing); }
};

}  // namespace

Rendering Render(const std::string& svg, Engine::Vec2 size, float density) {
    GError* error = nullptr;
    auto fail = [&](const char* what) {
        std::string message = error ? error->message : what;
        g_clear_error(&error);
        throw std::runtime_error("cannot be drawn: " + message);
    };
    std::unique_ptr<RsvgHandle, Freer<void, g_object_unref>> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (!handle) fail("broken SVG");

    int width = int(std::ceil(size.x * density)), height = int(std::ceil(size.y * density));
    std::unique_ptr<cairo_surface_t, Freer<cairo_surface_t, cairo_surface_destroy>> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height));
    std::unique_ptr<cairo_t, Freer<cairo_t, cairo_destroy>> context(cairo_create(surface.get()));
    RsvgRectangle area{0, 0, size.x * density, size.y * density};
    if (!rsvg_handle_render_document(handle.get(), context.get(), &area, &error)) fail("unknown reason");

    Picture whole = FromCairo(surface.get());
    Bounds bounds(whole);
    return {Cut(whole, bounds), bounds.left, bounds.top};
}

}  // namespace Packer
