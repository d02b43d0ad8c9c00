/*
 * Leaves a fading picture where a node was, by recording what it draws once and replaying that
 * from a new node beside it. Leave makes the recording and starts the tweens and the routine that
 * ends the image; Draw then replays it, moved by its own node and faded by the shade's alpha.
 */
#include "Engine/Motion/Afterimage.h"

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Routines.h"
#include "Engine/Scene/Stage.h"

namespace Engine {
namespace {

uint8_t Faded(uint8_t part, float alpha) {
    return uint8_t(float(part) * alpha + 0.5f);
}

/// Not left to the end of the fading: whoever kills all tweens would leave the image standing.
Routine DestroyWhenFaded(Ref<Node> image) {
    co_await Seconds(Afterimage::Seconds);
    if (image) image->Destroy();
}

}  // namespace

Ref<Afterimage> Afterimage::Leave(const Node& going, float endScale) {
    // The recording is later turned back by the inverse of this transform, and a determinant of 0
    // has none.
    if (!going.IsActiveInTree() || !going.Parent() || going.ToWorld().Determinant() == 0) return nullptr;
    DrawList look;
    Scene::Current().Get<Stage>().DrawAlone(going, look);
    if (look.Batches().empty()) return nullptr;
    Node& node = going.Parent()->AddChild("Afterimage");
    node.SetSiblingIndex(going.SiblingIndex() + 1);
    node.SetLocalPosition(going.LocalPosition());
    node.SetLocalAngle(going.LocalAngle());
    node.SetLocalScale(going.LocalScale());
    auto& image = node.Add<Afterimage>();
    image.look = std::move(look);
    // The new node starts with the same parent and local transform, so its ToWorld times this is
    // the identity at first; what changes afterwards moves the picture.
    image.toOwn = going.ToWorld().Inverse();
    Tween::Scale(node, going.LocalScale() * endScale, Seconds);
    Tween::Alpha(image, 0, Seconds).Eased(Ease::Linear);
    Scene::Current().Get<Routines>().Start(DestroyWhenFaded(&node));
    return &image;
}

void Afterimage::SetActive(Node& node, bool on) {
    // Leave must come first: it returns without an image once the node is inactive.
    if (!on) Leave(node);
    node.SetActive(on);
}

void Afterimage::Draw(DrawList& list, const Color& shade) {
    const Affine moved = GetNode().ToWorld() * toOwn;
    const std::span<const DrawList::Batch> batches = look.Batches();
    for (size_t i = 0; i < batches.size(); i++) {
        const DrawList::Batch& batch = batches[i];
        // A batch's corners reach up to the next one's first vertex: starts at 0 and 4 among 10
        // vertices give 4 and 6 corners.
        const size_t first = size_t(batch.firstVertex), end = i + 1 < batches.size()
                                                                  ? size_t(batches[i + 1].firstVertex)
                                                                  : look.Vertices().size();
        if (batch.clipped) list.PushClip({moved.Around(batch.clip.area), batch.clip.soft});
        list.SetEffect(batch.effect);
        auto space = list.Reserve(batch.texture.get(), int(end - first), batch.indexCount, batch.shrink);
        for (Vertex corner : look.Vertices().subspan(first, end - first)) {
            auto& [r, g, b, a] = corner.color;
            for (uint8_t* part : {&r, &g, &b, &a}) *part = Faded(*part, shade.a);
            corner.position = moved * corner.position;
            *space.vertices++ = corner;
        }
        // Indices move from the recording to the reserved space: 6 in a batch that starts at
        // vertex 4 becomes 22 when the space starts at 20.
        for (int index : look.Indices().subspan(size_t(batch.firstIndex), size_t(batch.indexCount)))
            *space.indices++ = index - batch.firstVertex + space.first;
        if (batch.clipped) list.PopClip();
    }
    list.SetEffect({});
}

}  // namespace Engine
