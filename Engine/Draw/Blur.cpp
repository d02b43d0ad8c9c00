#include "Engine/Draw/Blur.h"

#include <array>
#include <cmath>

#include "Engine/Draw/Texture.h"

namespace Engine {
namespace {

using Light = std::array<float, 4>;

/// Replaces each of `count` pixels, `step` apart, by the mean of those around it. The ends go on for ever.
void Smear(Light* line, int count, int step, int reach, std::vector<Light>& copy) {
    for (int i = 0; i < count; ++i) copy[i] = line[i * step];
    auto at = [&](int i) -> const Light& { return copy[std::clamp(i, 0, count - 1)]; };
    Light sum{};
    for (int i = -reach; i <= reach; ++i)
        for (int part = 0; part < 4; ++part) sum[part] += at(i)[part];
    for (int i = 0; i < count; ++i)
        for (int part = 0; part < 4; ++part) {
            line[i * step][part] = sum[part] / float(2 * reach + 1);
            sum[part] += at(i + reach + 1)[part] - at(i - reach)[part];
        }
}

/// Three plain means in a row look like light through a lens.
void Blur(Picture& picture, int reach) {
    const int width = picture.width, height = picture.height;
    std::vector<Light> lights;
    for (Picture::Pixel p : picture.pixels) {
        float a = float(p.a) / 255;
        lights.push_back({float(p.r) * a, float(p.g) * a, float(p.b) * a, float(p.a)});
    }
    std::vector<Light> copy(size_t(std::max(width, height)));
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height; ++y) Smear(&lights[size_t(y) * width], width, 1, reach, copy);
        for (int x = 0; x < width; ++x) Smear(&lights[x], height, width, reach, copy);
    }
    for (size_t i = 0; i < lights.size(); ++i) {
        const Light& light = lights[i];
        auto part = [&](int which) {
            return uint8_t(std::clamp(light[which] * 255 / std::max(light[3], 1.f) + 0.5f, 0.f, 255.f));
        };
        picture.pixels[i] = {part(0), part(1), part(2), uint8_t(std::clamp(light[3] + 0.5f, 0.f, 255.f))};
    }
}

}  // namespace

AssetRef<Sprite> Blurred(const Sprite& sprite, float radius) {
    const Texture& page = *sprite.texture;
    auto pixels = [](float share, int all) { return int(std::lround(share * float(all))); };
    Picture picture =
        page.Read(pixels(sprite.uv.x, page.Width()), pixels(sprite.uv.y, page.Height()),
                  pixels(sprite.uv.width, page.Width()), pixels(sprite.uv.height, page.Height()));
    // A smear that reaches r pixels, three times over, spreads light about as far as a radius of 2r.
    Blur(picture, std::max(1, int(radius * float(picture.width) / sprite.cut.width / 2)));
    auto texture = Texture::From(std::move(picture));
    Sprite blurred = sprite;
    blurred.texture = texture.get();
    blurred.uv = {0, 0, 1, 1};
    return AssetRef<Sprite>::Make(std::move(blurred), texture);
}

}  // namespace Engine
