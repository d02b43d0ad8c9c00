/*
 * Brings what Dear ImGui draws into the draw list. MakeGuiLetters makes a texture of its font
 * atlas and leaves the pointer as the texture's ID; AddGuiShapes casts that ID back and copies
 * each command as one clipped shape.
 */
#include "Engine/Draw/GuiShapes.h"

#include <imgui.h>

#include "Engine/Draw/Texture.h"

namespace Engine {

std::shared_ptr<Texture> MakeGuiLetters(ImFontAtlas& fonts) {
    unsigned char* pixels;
    int width, height;
    fonts.GetTexDataAsRGBA32(&pixels, &width, &height);
    Picture picture(width, height);
    std::memcpy(picture.pixels.data(), pixels, size_t(width) * height * 4);
    auto texture = Texture::From(std::move(picture));
    // A bare pointer: whoever takes the returned texture has to keep it for as long as the
    // interface is drawn.
    fonts.SetTexID(texture.get());
    fonts.ClearTexData();
    return texture;
}

static Vertex::Rgba ToRgba(ImU32 color) {
    auto part = [&](int shift) { return float(color >> shift & 255) / 255; };
    return ToRgba(Color{part(IM_COL32_R_SHIFT), part(IM_COL32_G_SHIFT), part(IM_COL32_B_SHIFT),
                        part(IM_COL32_A_SHIFT)});
}

void AddGuiShapes(DrawList& list, const ImDrawData& data) {
    const View& view = list.Seen();
    Vec2 pixels{float(view.pixelWidth) / data.DisplaySize.x, float(view.pixelHeight) / data.DisplaySize.y};
    auto toWorld = [&](float x, float y) { return view.ToWorld(Scale({x, y}, pixels)); };
    for (const ImDrawList* shapes : std::span(data.CmdLists, size_t(data.CmdListsCount)))
        for (const ImDrawCmd& command : shapes->CmdBuffer) {
            const ImVec4& clip = command.ClipRect;
            // The interface counts y downwards, so the lower corner comes from the clip's bottom,
            // w.
            Vec2 low = toWorld(clip.x, clip.w), high = toWorld(clip.z, clip.y);
            // Commands without indices must go here, since minmax needs at least one.
            if (high.x <= low.x || high.y <= low.y || command.ElemCount == 0) continue;
            std::span indices(&shapes->IdxBuffer[int(command.IdxOffset)], command.ElemCount);
            // Commands share their corners' buffer, so only the stretch in use is copied. With
            // indices 40 to 43, four corners are reserved and 41 becomes space.first + 1.
            auto [first, last] = std::ranges::minmax(indices);
            list.PushClip({low.x, low.y, high.x - low.x, high.y - low.y});
            DrawList::Space space = list.Reserve(static_cast<const Texture*>(command.GetTexID()),
                                                 last - first + 1, int(indices.size()));
            for (int i = first; i <= last; ++i) {
                const ImDrawVert& from = shapes->VtxBuffer[int(command.VtxOffset) + i];
                *space.vertices++ = {
                    toWorld(from.pos.x, from.pos.y), ToRgba(from.col), {from.uv.x, from.uv.y}};
            }
            for (int index : indices) *space.indices++ = space.first + index - first;
            list.PopClip();
        }
}

}  // namespace Engine
