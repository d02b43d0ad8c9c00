#include "Scripts/UI/Controls/KKImage.h"

#include <algorithm>
#include <cmath>

namespace Game {
FOUND_BY_NAME(KKImage)
FOUND_BY_NAME(KKGraphicRaycaster)
FOUND_BY_NAME(KKCircleImage)

namespace {

constexpr float FullTurn = 6.2831855f;
/// Of what is not shown in colour.
constexpr Color GRAY_COLOR{60 / 255.f, 60 / 255.f, 60 / 255.f, 1};

/// The corners of the circle in the node's units, the first to the right of its middle.
std::vector<Vec2> Rim(const Rect& area, int corners) {
    std::vector<Vec2> rim;
    for (int i = 0; i < corners; i++) {
        float angle = FullTurn / float(corners) * float(i);
        rim.push_back(area.Center() + Vec2{std::cos(angle), std::sin(angle)} * (area.width / 2));
    }
    return rim;
}

/// Where on its texture a drawing has the point at these shares of its width and height.
Vec2 OnTexture(const Engine::Sprite* drawing, Vec2 share) {
    if (!drawing) return {};
    auto place = [](float at, float size, float cut, float cutSize) {
        return std::clamp(((at - 0.5f) * size - cut) / cutSize, 0.f, 1.f);
    };
    const auto& [size, cut, uv] = std::tie(drawing->size, drawing->cut, drawing->uv);
    return {uv.x + place(share.x, size.x, cut.x, cut.width) * uv.width,
            uv.y + (1 - place(share.y, size.y, cut.y, cut.height)) * uv.height};
}

}  // namespace

void KKCircleImage::DrawShapes(Engine::DrawList& list, const Engine::Affine& toWorld, const Color& shade) {
    Rect area = GetNode().LocalRect();
    const Engine::Sprite* drawing = GetSprite().Get();
    std::vector<Engine::Vertex> corners;
    auto add = [&](Vec2 at, Color color) {
        Vec2 share{(at.x - area.x) / area.width, (at.y - area.y) / area.height};
        corners.push_back(
            {toWorld * at, Engine::ToRgba(color.WithAlpha(shade.a)), OnTexture(drawing, share)});
    };
    add(area.Center(), Engine::Lerp(GRAY_COLOR, Color(), showPercent));
    int shown = showPercent == 0 ? 0 : int(showPercent * float(segements)) + 1;
    std::vector<Vec2> rim = Rim(area, segements);
    rim.push_back(rim.front());
    for (int i = 0; i <= segements; i++) add(rim[size_t(i)], i < shown ? shade : GRAY_COLOR);

    std::vector<int> triangles;
    for (int i = 1; i <= segements; i++)
        triangles.insert(triangles.end(), {i, 0, i == segements ? 1 : i + 1});
    list.AddMesh(drawing ? drawing->texture : nullptr, corners, triangles);
}

// Inside is a point from which a line to the right crosses the rim an odd number of times.
bool KKCircleImage::IsHit(Vec2 world) const {
    if (!accurateRaycast) return Image::IsHit(world);
    Vec2 point = GetNode().FromWorld(world).XY();
    std::vector<Vec2> rim = Rim(GetNode().LocalRect(), segements);
    bool inside = false;
    for (size_t i = 0; i < rim.size(); i++) {
        Vec2 a = rim[i], b = rim[(i + 1) % rim.size()];
        if ((point.y > a.y) == (point.y > b.y)) continue;
        inside ^= point.x < b.x + (a.x - b.x) * (point.y - b.y) / (a.y - b.y);
    }
    return inside;
}

}  // namespace Game
