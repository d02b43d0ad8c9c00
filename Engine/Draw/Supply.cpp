#include "Engine/Draw/Supply.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Texture.h"
#include "Engine/System/WorkerPool.h"

namespace Engine {
namespace {

/// Pictures that wait to be unpacked, and how many workers are at it.
struct Queue {
    std::mutex mutex;
    std::deque<std::packaged_task<Picture()>> tasks;
    int workers = 0;

    void Work() {
        std::unique_lock lock(mutex);
        while (!tasks.empty()) {
            auto task = std::move(tasks.front());
            tasks.pop_front();
            lock.unlock();
            task();
            lock.lock();
        }
        --workers;
    }
};

std::future<Picture> Unpack(std::shared_ptr<const PackedPicture> packed, int copy) {
    // Workers may outlast what belongs to this file.
    static auto queue = std::make_shared<Queue>();
    static const int most = std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 6);
    std::packaged_task<Picture()> task([packed = std::move(packed), copy] { return packed->Unpack(copy); });
    auto picture = task.get_future();
    const std::lock_guard lock(queue->mutex);
    queue->tasks.push_back(std::move(task));
    if (queue->workers < most) {
        ++queue->workers;
        WorkerPool::Shared().Run([queue = queue] { queue->Work(); });
    }
    return picture;
}

}  // namespace

Supply& Supply::Shared() {
    static Supply supply;
    return supply;
}

const std::vector<Supply::Source>& Supply::Bring(const DrawList& list) {
    ++now;
    chosen.clear();
    for (auto& batch : list.Batches()) chosen.push_back(Choose(batch));
    if (!wishes.empty()) FulfilWishes();
    sources.clear();
    for (size_t i = 0; i < chosen.size(); ++i) {
        const Texture* texture = list.Batches()[i].texture.get();
        sources.push_back(texture && texture->IsPacked() ? Find(*texture, chosen[i]) : Source{texture, {}});
    }
    return sources;
}

int Supply::Choose(const DrawList::Batch& batch) {
    if (!batch.texture || !batch.texture->IsPacked()) return 0;
    auto& copies = batch.texture->copies;
    const PackedPicture& packed = *batch.texture->Packed();
    int wanted = packed.CopyFor(batch.shrink);
    // What is at hand will do as long as no pixel is left out.
    for (auto& copy : copies)
        if (copy.number == wanted ||
            (copy.number < wanted && PackedPicture::Shrink(batch.shrink, copy.number) <= 2)) {
            copy.lastDrawn = now;
            return copy.number;
        }
    if (copies.empty()) holders.push_back(batch.texture);
    copies.push_back({wanted, nullptr, now});
    wishes.push_back({batch.texture, wanted, Unpack(batch.texture->Packed(), wanted)});
    return wanted;
}

void Supply::FulfilWishes() {
    MakeRoom();
    for (Wish& wish : wishes) {
        const PackedPicture& packed = *wish.texture->Packed();
        Picture picture;
        // A damaged one shows nothing.
        if (!Guard("unpacking a drawing", [&] { picture = wish.picture.get(); }))
            picture = Picture(packed.Width(wish.copy) + 2 * PackedPicture::Gutter,
                              packed.Height(wish.copy) + 2 * PackedPicture::Gutter);
        auto place = Atlas::Shared().Add(std::move(picture));
        place->texture->OnCard();
        for (auto& copy : wish.texture->copies)
            if (copy.number == wish.copy) copy.place = place;
    }
    wishes.clear();
}

void Supply::MakeRoom() {
    /// In bytes: what the fullest screens show, and some more to come back to.
    constexpr size_t Plenty = 64 << 20;
    struct Held {
        uint64_t lastDrawn;
        const Texture* texture;
        int copy;
        size_t bytes;
    };
    size_t all = 0;
    std::vector<Held> unseen;
    for (auto& holder : holders) {
        auto texture = holder.lock();
        if (!texture) continue;
        for (auto& copy : texture->copies) {
            const PackedPicture& packed = *texture->Packed();
            size_t bytes = size_t(packed.Width(copy.number)) * size_t(packed.Height(copy.number)) * 4;
            all += bytes;
            if (copy.lastDrawn != now) unseen.push_back({copy.lastDrawn, texture.get(), copy.number, bytes});
        }
    }
    std::ranges::sort(unseen, {}, &Held::lastDrawn);
    for (const Held& oldest : unseen) {
        if (all <= Plenty) break;
        all -= oldest.bytes;
        std::erase_if(oldest.texture->copies,
                      [&](const Texture::Copy& copy) { return copy.number == oldest.copy; });
    }
    std::erase_if(holders, [](auto& holder) {
        auto texture = holder.lock();
        return !texture || texture->copies.empty();
    });
}

Supply::Source Supply::Find(const Texture& texture, int number) const {
    auto copy = std::ranges::find(texture.copies, number, &Texture::Copy::number);
    const Atlas::Place& place = *copy->place;
    const Texture& page = *place.texture;
    Vec2 share{1 / float(page.Width()), 1 / float(page.Height())};
    constexpr int Gutter = PackedPicture::Gutter;
    return {&page,
            {float(place.left + Gutter) * share.x, float(place.top + Gutter) * share.y},
            {float(texture.Packed()->Width(number)) * share.x,
             float(texture.Packed()->Height(number)) * share.y}};
}

}  // namespace Engine
