/*
 * Decides which copy of each packed picture is drawn and has workers unpack it. Bring picks a copy
 * for every batch, waits for those that nothing can stand in for, and says where on the atlas each
 * lies; Receive takes over what became ready between frames, and Foresee asks ahead. A copy is
 * listed without a place while it is on its way and gets one in Fulfil. `now` counts the lists
 * drawn, and MakeRoom drops copies by the age this gives them. Only the queue is guarded by a
 * mutex; all else belongs to the thread that draws.
 */
#include "Engine/Draw/Supply.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <deque>
#include <mutex>

#include "Engine/Core/Log.h"
#include "Engine/Draw/Texture.h"
#include "Engine/System/Memory.h"
#include "Engine/System/WorkerPool.h"

namespace Engine {
namespace {

/// Pictures that wait to be unpacked, and how many workers are at it.
struct Queue {
    std::mutex mutex;
    std::deque<std::packaged_task<Picture()>> tasks;
    int workers = 0;

    // The count falls under the same lock that found the queue empty, so whoever adds a task sees
    // the right count and starts a worker if there are too few.
    void Work() {
        std::unique_lock lock(mutex);
        while (!tasks.empty()) {
            auto task = std::move(tasks.front());
            tasks.pop_front();
            lock.unlock();
            // What it throws is kept in the future and comes out in Fulfil.
            task();
            lock.lock();
        }
        --workers;
    }
};

std::future<Picture> Unpack(std::shared_ptr<const PackedPicture> packed, int copy) {
    // Workers may outlast what belongs to this file.
    static auto queue = std::make_shared<Queue>();
    // One core is left for drawing: 4 cores give 3 workers, 16 give 6, and an unknown number,
    // reported as 0, gives 1.
    static const int most = std::clamp(int(std::thread::hardware_concurrency()) - 1, 1, 6);
    std::packaged_task<Picture()> task([packed = std::move(packed), copy] {
        Picture picture = packed->Unpack(copy);
        // The driver will want as much again for its own copy, while a frame waits.
        WarmMemory(size_t(picture.width) * size_t(picture.height) * 4);
        return picture;
    });
    auto picture = task.get_future();
    const std::lock_guard lock(queue->mutex);
    queue->tasks.push_back(std::move(task));
    if (queue->workers < most) {
        ++queue->workers;
        WorkerPool::Shared().Run([queue = queue] { queue->Work(); });
    }
    return picture;
}

/// Whether a copy does where another one is wanted: as long as no pixel is left out.
bool WillDo(int copy, int wanted, float shrink) {
    // Lower numbers are larger copies. At a shrink of 2.5 and a step of 1, copy 2 is wanted; copy
    // 1 puts 1.77 of its pixels on one of the screen and will do, copy 0 with 2.5 will not.
    return copy == wanted || (copy < wanted && PackedPicture::Shrink(shrink, copy) <= 2);
}

size_t BytesOf(const Texture& texture, int copy) {
    return size_t(texture.Packed()->Width(copy)) * size_t(texture.Packed()->Height(copy)) * 4;
}

}  // namespace

Supply& Supply::Shared() {
    static Supply supply;
    return supply;
}

const std::vector<Supply::Source>& Supply::Bring(const DrawList& list, Sharpness sharpness) {
    ++now;
    chosen.clear();
    // All are chosen before any is waited for, so that workers can unpack them side by side.
    for (auto& batch : list.Batches()) chosen.push_back(Choose(batch, sharpness));
    // Wishes that can wait stay in front in their order; the urgent ones at the end are taken out
    // together.
    auto urgent = std::stable_partition(wishes.begin(), wishes.end(),
                                        [](const Wish& wish) { return wish.urgency != Urgency::Now; });
    if (urgent != wishes.end()) {
        MakeRoom(Urgency::Now);
        // What goes makes room for what comes.
        Texture::FreeDropped();
    }
    std::for_each(urgent, wishes.end(), [this](Wish& wish) { Fulfil(wish); });
    wishes.erase(urgent, wishes.end());
    sources.clear();
    for (size_t i = 0; i < chosen.size(); ++i) {
        const Texture* texture = list.Batches()[i].texture.get();
        sources.push_back(texture && texture->IsPacked() ? Find(*texture, chosen[i]) : Source{texture, {}});
    }
    return sources;
}

void Supply::Receive() {
    const uint64_t changes = Texture::changes;
    bool isBetter = false;
    /// In bytes: more would be felt in a single frame.
    constexpr size_t AtOnce = 2 << 20;
    size_t taken = 0;
    // Checked before each one, so the last may go beyond the limit, and one larger than it still
    // gets through.
    for (size_t i = 0; i < wishes.size() && taken < AtOnce;) {
        if (wishes[i].picture.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
            ++i;
            continue;
        }
        Wish wish = std::move(wishes[i]);
        wishes.erase(wishes.begin() + ptrdiff_t(i));
        taken += BytesOf(*wish.texture, wish.copy);
        isBetter |= wish.urgency == Urgency::Better;
        Fulfil(wish);
    }
    if (isBetter)
        MakeRoom(Urgency::Now);
    else
        Texture::changes = changes;
}

void Supply::Foresee(const DrawList& list) {
    /// Workers have enough to do with these, and the card takes them over within a frame.
    constexpr size_t AtOnce = 2;
    /// In bytes: stays free, or the next that is drawn would drive out what was just unpacked.
    constexpr size_t Reserve = 8 << 20;
    for (auto& batch : list.Batches()) {
        if (!batch.texture || !batch.texture->IsPacked()) continue;
        const int wanted = batch.texture->Packed()->CopyFor(batch.shrink);
        auto& copies = batch.texture->copies;
        auto known = std::ranges::find_if(
            copies, [&](const Texture::Copy& copy) { return WillDo(copy.number, wanted, batch.shrink); });
        if (known != copies.end()) {
            // Counts as half of Foreseen old: it outlives what was not drawn for longer, but goes
            // before what is on the screen.
            known->lastDrawn = std::max(known->lastDrawn, now - Foreseen / 2);
        } else if (wishes.size() < AtOnce &&
                   MakeRoom(Urgency::Soon, BytesOf(*batch.texture, wanted) + Reserve)) {
            Want(batch.texture, wanted, Urgency::Soon);
        }
    }
}

int Supply::Choose(const DrawList::Batch& batch, Sharpness sharpness) {
    if (!batch.texture || !batch.texture->IsPacked()) return 0;
    const int wanted = batch.texture->Packed()->CopyFor(batch.shrink);
    Texture::Copy *fitting = nullptr, *standIn = nullptr;
    for (auto& copy : batch.texture->copies) {
        // Prefers a copy that has its place to one still on its way.
        if (WillDo(copy.number, wanted, batch.shrink) && (!fitting || copy.place)) fitting = &copy;
        // Larger pixels than these would be noticed even for a moment.
        if (copy.place && PackedPicture::Shrink(batch.shrink, copy.number) > 0.4f &&
            (!standIn || std::abs(copy.number - wanted) < std::abs(standIn->number - wanted)))
            standIn = &copy;
    }
    if (fitting && fitting->place) {
        fitting->lastDrawn = now;
        return fitting->number;
    }
    if (sharpness == Sharpness::Full) standIn = nullptr;
    if (standIn) standIn->lastDrawn = now;
    // Has to be read before Want, which may add to the copies and leave both pointers dangling.
    const int drawn = standIn ? standIn->number : fitting ? fitting->number : wanted;
    Want(batch.texture, fitting ? fitting->number : wanted, standIn ? Urgency::Better : Urgency::Now);
    return drawn;
}

void Supply::Want(const std::shared_ptr<const Texture>& texture, int copy, Urgency urgency) {
    for (Wish& wish : wishes) {
        if (wish.texture != texture) continue;
        // What grows needs each copy for a moment only: the next is chosen when this one is there.
        if (wish.copy != copy && urgency != Urgency::Now) return;
        if (wish.copy != copy) continue;
        // A wish only gets more urgent, never less.
        wish.urgency = std::max(wish.urgency, urgency);
        if (urgency != Urgency::Soon)
            for (auto& known : texture->copies)
                if (known.number == copy) known.lastDrawn = now;
        return;
    }
    // A texture is among the holders as long as it has copies, so the first one adds it.
    if (texture->copies.empty()) holders.push_back(texture);
    texture->copies.push_back(
        {copy, BytesOf(*texture, copy), nullptr, urgency == Urgency::Soon ? now - Foreseen / 2 : now});
    wishes.push_back({texture, copy, Unpack(texture->Packed(), copy), urgency});
}

void Supply::Fulfil(Wish& wish) {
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

bool Supply::MakeRoom(Urgency urgency, size_t coming) {
    /// In bytes: what the fullest screens show, and some more to come back to.
    constexpr size_t Plenty = 32 << 20;
    // A copy drawn in the current list has an age of 0 and is not dropped; for a forecast the age
    // has to reach Foreseen.
    const uint64_t unseenFor = urgency == Urgency::Soon ? Foreseen : 1;
    struct Held {
        uint64_t lastDrawn;
        const Texture* texture;
        int copy;
        size_t bytes;
    };
    size_t all = coming;
    std::vector<Held> unseen;
    for (auto& holder : holders) {
        auto texture = holder.lock();
        if (!texture) continue;
        for (auto& copy : texture->copies) {
            // Copies on their way count too, but only those with a place can go.
            all += copy.bytes;
            if (copy.place && copy.lastDrawn + unseenFor <= now)
                unseen.push_back({copy.lastDrawn, texture.get(), copy.number, copy.bytes});
        }
    }
    std::ranges::sort(unseen, {}, &Held::lastDrawn);
    for (const Held& oldest : unseen) {
        // With 30 MB held and 6 coming, the oldest go until at least 4 are gone.
        if (all <= Plenty) break;
        all -= oldest.bytes;
        std::erase_if(oldest.texture->copies,
                      [&](const Texture::Copy& copy) { return copy.number == oldest.copy; });
    }
    std::erase_if(holders, [](auto& holder) {
        auto texture = holder.lock();
        return !texture || texture->copies.empty();
    });
    return all <= Plenty;
}

Supply::Source Supply::Find(const Texture& texture, int number) const {
    auto copy = std::ranges::find(texture.copies, number, &Texture::Copy::number);
    // Expects that the copy has its place, which Choose and Bring see to.
    const Atlas::Place& place = *copy->place;
    const Texture& page = *place.texture;
    Vec2 share{1 / float(page.Width()), 1 / float(page.Height())};
    constexpr int Gutter = PackedPicture::Gutter;
    // Starts behind the gutter: a copy placed at 99 on a page 1000 wide begins at 100 / 1000 =
    // 0.1.
    return {&page,
            {float(place.left + Gutter) * share.x, float(place.top + Gutter) * share.y},
            {float(texture.Packed()->Width(number)) * share.x,
             float(texture.Packed()->Height(number)) * share.y}};
}

}  // namespace Engine
