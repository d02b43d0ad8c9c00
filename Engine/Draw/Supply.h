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
    /// A picture that is kept shows all as sharp as it can be. On the screen, what grows may be drawn from
    /// the copy at hand for the few frames until a worker has unpacked the better one.
    enum class Sharpness : uint8_t { Full, AtHand };
    /// One for each batch of the list. Missing pictures are unpacked by workers; this waits for them, so that
    /// nothing is ever seen empty.
    const std::vector<Source>& Bring(const DrawList& list, Sharpness sharpness = Sharpness::Full);

    /// Has workers unpack what the list shows, a little at a time, as long as that takes no room from what
    /// was seen of late. Whoever still wants the rest asks again.
    void Foresee(const DrawList& list);
    /// Takes over what workers have unpacked meanwhile. It counts as a change only where the screen gets
    /// clearer by it.
    void Receive();

private:
    /// Better: another copy is drawn until it comes. Now: the frame waits for it.
    enum class Urgency : uint8_t { Soon, Better, Now };
    struct Wish {
        std::shared_ptr<const Texture> texture;
        int copy;
        std::future<Picture> picture;
        Urgency urgency;
    };
    /// What is only foreseen takes the room of what was not drawn for so many pictures, and is the first to
    /// go when more is needed.
    static constexpr uint64_t Foreseen = 3600;
    /// The number of the copy to draw from, wished for when it is missing.
    int Choose(const DrawList::Batch& batch, Sharpness sharpness);
    void Want(const std::shared_ptr<const Texture>& texture, int copy, Urgency urgency);
    void Fulfil(Wish& wish);
    /// Ends the copies that are longest out of sight until all others, and so many bytes more, have room.
    /// False when they still have none.
    bool MakeRoom(Urgency urgency, size_t coming = 0);
    Source Find(const Texture& texture, int copy) const;

    std::vector<Source> sources;
    std::vector<int> chosen;
    std::vector<Wish> wishes;
    /// Those that have copies on the card, or on their way there.
    std::vector<std::weak_ptr<const Texture>> holders;
    uint64_t now = Foreseen;
};

}  // namespace Engine
