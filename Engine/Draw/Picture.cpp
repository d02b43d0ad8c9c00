/*
 * Reads and writes PNG pictures through libpng's simplified interface, with four bytes to a pixel.
 */
#include "Engine/Draw/Picture.h"

#include <png.h>

#include <stdexcept>
#include <string>

namespace Engine {

Picture Picture::FromPng(std::span<const uint8_t> bytes) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) {
        png.format = PNG_FORMAT_RGBA;
        Picture picture(int(png.width), int(png.height));
        // On success libpng has let go of its state by itself; the call below is for failures.
        if (png_image_finish_read(&png, nullptr, picture.pixels.data(), 0, nullptr)) return picture;
    }
    png_image_free(&png);
    throw std::runtime_error(std::string("not a PNG picture: ") + png.message);
}

void Picture::SavePng(const std::filesystem::path& file) const {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = png_uint_32(width);
    png.height = png_uint_32(height);
    png.format = PNG_FORMAT_RGBA;
    // The first 0 leaves the bytes as they are, the second says that rows follow without gaps.
    if (!png_image_write_to_file(&png, file.c_str(), 0, pixels.data(), 0, nullptr))
        throw std::runtime_error("cannot write " + file.string() + ": " + png.message);
}

}  // namespace Engine
