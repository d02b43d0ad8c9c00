#pragma once
#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

#include "Engine/Draw/DrawList.h"

namespace Engine {

/// Pixels in memory, row by row from the top.
struct Picture {
    using Pixel = Vertex::Rgba;

    int width = 0, height = 0;
    std::vector<Pixel> pixels;
    /// Its colours are multiplied by their alpha, as the graphics card wants them.
    bool multiplied = false;

    Picture() = default;
    Picture(int width, int height, Pixel fill = {0, 0, 0, 0})
        : width(width), height(height), pixels(size_t(width) * height, fill) {}

    Pixel& At(int x, int y) { return pixels[size_t(y) * width + x]; }
    Pixel At(int x, int y) const { return pixels[size_t(y) * width + x]; }

    /// Throws std::runtime_error when the bytes are no whole PNG picture. Any thread may decode.
    static Picture FromPng(std::span<const uint8_t> bytes);
    void SavePng(const std::filesystem::path& file) const;
};

}  // namespace Engine
