/*
 * Picks a fixed choice of screenshots from the folder of a tour, arranges them in rows on one
 * sheet and writes it as a JPEG. SaveAlbum fetches each picture by name through PictureOf; a
 * missing picture or a failed write ends in an exception.
 */
#include "Tests/Tour/Album.h"

#include <stdexcept>
#include <string>
#include <vector>

#include "Engine/System/Files.h"
#include "Tools/Screen/Sheet.h"

#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>

namespace fs = std::filesystem;

namespace {

// Each inner list is one row of the album, in this order. The names must equal the ends of the
// file names.
const std::vector<std::vector<std::string>> stations = {
    {"start screen", "all at once in the live room", "the room rushes", "which card to play", "store",
     "what to answer"},
    {"dressed and named", "and the next shift", "a hit 2", "the faster finger", "into the bag",
     "a pair of cards"}};

// Only a view of the text, which must outlive it.
std::span<const uint8_t> Bytes(const std::string& text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

/// A station's picture has its number before its name.
Engine::Picture PictureOf(const std::string& station, const fs::path& tour) {
    // The space before the name makes it match as a whole: "store" does not find a file ending in
    // "restore.png".
    for (auto& entry : fs::directory_iterator(tour))
        if (entry.path().filename().string().ends_with(" " + station + ".png"))
            return Engine::Picture::FromPng(Bytes(*Engine::Files::Read(entry.path())));
    throw std::runtime_error("the tour has no picture of: " + station);
}

}  // namespace

void SaveAlbum(const fs::path& tour, const fs::path& file) {
    constexpr int Width = 1680, Quality = 85;
    std::vector<std::vector<Engine::Picture>> rows;
    for (auto& row : stations) {
        rows.emplace_back();
        for (auto& station : row) rows.back().push_back(PictureOf(station, tour));
    }
    const Engine::Picture album = Arrange(rows, Width);
    // The 4 stands for the bytes per pixel; JPEG has no transparency, so the fourth is ignored.
    // The function returns 0 on failure.
    if (!stbi_write_jpg(file.c_str(), album.width, album.height, 4, album.pixels.data(), Quality))
        throw std::runtime_error("cannot write " + file.string());
}
