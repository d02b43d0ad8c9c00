#pragma once
#include <future>
#include <memory>
#include <vector>

#include "Engine/Draw/DrawList.h"
#include "Engine/Draw/Picture.h"

namespace Engine {


/// Brings packed pictures to the graphics card when they are drawn, each in the copy that fits. Those that
/// have not been drawn for long make room for others.
class Supply {
public:
    /// The one that everything is drawn from.
    static Supply& Shared();

    /// Where the pixels of a batch lie: its corners' places on the texture, times `scale`, begin at `corner`
    /// of `page`.
    struct Source {
        const Texture* page;
        Vec2 corner, scale{1, 1};
    };
    /// One for each batch of the list. Missing pictures are unpacked by workers; this waits for them, so that
    /// nothing is ever seen empty.
    const std::vector<Source>& Bring(const DrawList& list);

private:
    struct Wish {
        std::shared_ptr<const Texture> texture;
        int copy;
        std::future<Picture> picture;
    };
    /// The number of the copy to draw from, wished for when it is missing.
    int Choose(const DrawList::Batch& batch);
    void FulfilWishes();
    void MakeRoom();
    Source Find(const Texture& texture, int copy) const;

    std::vector<Source> sources;
    std::vector<int> chosen;
    std::vector<Wish> wishes;
    /// Those that have copies on the card.
    std::vector<std::weak_ptr<const Texture>> holders;
    uint64_t now = 0;
};

}  // namespace Engine
