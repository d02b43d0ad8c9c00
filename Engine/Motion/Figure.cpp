/*
 * Plays a rig's animations on numbered tracks and draws its slots in the resulting pose. MoveClips
 * advances the tracks and only marks the pose as old; DrawShapes has MakePose work it out when it
 * is needed, later tracks over earlier ones. A track has one current entry, which owns the entry
 * it blends over from, and a queue of wishes to follow. Listeners called on the way may play
 * something else or change the rig, so the moving code checks after each event whether its entry
 * still plays.
 */
#include "Engine/Motion/Figure.h"

#include <algorithm>
#include <cmath>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Node.h"

namespace Engine {
FOUND_BY_NAME(Figure)

namespace {

float Smooth(float t) {
    // AddBent counts on this clamp for rows outside the soft zone.
    t = std::clamp(t, 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

Affine Shift(Vec2 by) {
    return {1, 0, 0, 1, by.x, by.y};
}

}  // namespace

void Figure::Ready() {
    GetScene().Get<Clips>().Add(*this);
    Prepare();
}

// Orders may come before it was ever shown.
void Figure::Prepare() {
    // A size that differs from the rig's slots means that SetRig has not run for this rig yet.
    if (rig && worn.size() != rig->slots.size()) SetRig(rig);
}

void Figure::SetRig(AssetRef<FigureRig> wanted) {
    rig = std::move(wanted);
    // Entries and the keys of shown are addresses within the old rig.
    tracks.clear();
    shown.clear();
    // Has to come before Dress and Play: both call Prepare, which would enter SetRig again as long
    // as worn does not match the slots.
    Undress();
    if (!rig) return;
    if (!skin.empty()) Dress(skin);
    for (size_t track = 0; track < animations.size(); track++) Play(int(track), animations[track], true);
}

// ---- animations

const Figure::Animation* Figure::Find(std::string_view name) const {
    const Animation* found = rig ? rig->FindAnimation(name) : nullptr;
    if (!found)
        WriteLog(LogKind::Warning, "the figure " + GetNode().name + " has no animation " + std::string(name));
    return found;
}

// Growing moves the tracks in memory, so a Track reference must not be kept across calls that may
// add one.
Figure::Track& Figure::TrackAt(int track) {
    if (size_t(track) >= tracks.size()) tracks.resize(size_t(track) + 1);
    return tracks[size_t(track)];
}

void Figure::Begin(Track& track, const Wish& wish, float blend) {
    auto entry = std::make_unique<Entry>();
    entry->animation = wish.animation;
    entry->loop = wish.loop;
    entry->speed = wish.speed;
    // An entry without animation still shows something while it blends out.
    bool shows = track.now && (track.now->animation || track.now->from);
    if (shows && blend > 0) {
        entry->blend = blend;
        // The old entry brings its own from along, so a blend that is interrupted goes on from the
        // mixture and does not jump.
        entry->from = std::move(track.now);
    }
    track.now = std::move(entry);
    // Tell compares this count, which notices even the same animation started anew.
    track.begun++;
}

void Figure::Play(int place, std::string_view name, bool loop, float itsSpeed) {
    Prepare();
    const Animation* animation = Find(name);
    // An unknown name changes nothing: what plays goes on, and so does its queue.
    if (!animation) return;
    Track& track = TrackAt(place);
    track.queue.clear();
    Begin(track, {animation, loop, itsSpeed, {}}, blend);
    poseIsOld = true;
}

void Figure::Queue(int place, std::string_view name, bool loop, std::optional<float> after, float itsSpeed) {
    Prepare();
    const Animation* animation = Find(name);
    if (!animation) return;
    Track& track = TrackAt(place);
    // Gives the wish something to wait on: a silent entry counts as over at once, and its age
    // measures the wish's delay.
    if (!track.now) Begin(track, {nullptr, false, 1, {}}, 0);
    track.queue.push_back({animation, loop, itsSpeed, after});
}

// A silent entry leaves the pose of the lower tracks as it is, so blending to it fades this track
// out. With 0 seconds it is gone at once.
void Figure::PlayNothing(int place, float seconds) {
    Track& track = TrackAt(place);
    track.queue.clear();
    Begin(track, {nullptr, false, 1, {}}, seconds);
    poseIsOld = true;
}

std::string_view Figure::Playing(int track) const {
    if (size_t(track) >= tracks.size() || !tracks[size_t(track)].now) return {};
    const Animation* animation = tracks[size_t(track)].now->animation;
    return animation ? animation->name : std::string_view();
}

void Figure::SetTime(int track, float seconds) {
    // An empty answer also covers a missing track and a silent entry, so the entry and its
    // animation exist below.
    if (Playing(track).empty()) return;
    Entry& entry = *tracks[size_t(track)].now;
    // Replaces the whole head, so a finished animation runs again and its first move is by
    // nothing.
    entry.head = {.time = std::clamp(seconds, 0.f, entry.animation->length)};
    poseIsOld = true;
}

float Figure::Length(std::string_view animation) const {
    const Animation* found = Find(animation);
    return found ? found->length : 0;
}

void Figure::MoveClips(float seconds) {
    for (size_t track = 0; track < tracks.size() && IsRunning(); track++) {
        const Entry* entry = tracks[track].now.get();
        if (!entry) continue;
        // Once finished and blended over, an entry no longer alters the picture. It still has to
        // be moved, because its age may make a queued wish due.
        if (entry->from || (entry->animation && !entry->head.finished)) {
            poseIsOld = true;
            MarkChanged();
        }
        MoveTrack(track, seconds * std::max(speed, 0.f));
    }
}

void Figure::MoveTrack(size_t place, float seconds) {
    // Animations that take no time must not follow each other for ever.
    constexpr int MostPasses = 1000;
    // Each round spends part of the seconds on the current entry. With 0.3 to spend and a wish due
    // in 0.1, the entry gets 0.1, the wish begins, and the next round gives it the other 0.2.
    for (int i = 0; i < MostPasses; i++) {
        Entry& entry = *tracks[place].now;
        const Animation* animation = entry.animation;
        if (entry.head.fresh) seconds = 0;
        // Up to the end of the pass, or to the moment when the next one is due.
        auto due = tracks[place].queue.empty() ? std::nullopt : tracks[place].queue.front().after;
        bool isDue = due && *due - entry.age <= seconds;
        float step = isDue ? std::max(*due - entry.age, 0.f) : seconds, left = 0;
        // A silent or finished entry skips this with left at 0, so the whole step only makes it
        // older.
        if (animation && !entry.head.finished) {
            left = step;
            auto events =
                entry.head.Move(left, entry.speed, animation->length, entry.loop, animation->events);
            // After false the entry may be gone, so nothing of it is touched.
            if (!Tell(place, events)) return;
        }
        entry.head.fresh = false;
        Age(entry, step - left);
        // Rounding could leave the age a hair short of the due moment, and the wish would not
        // begin in this round.
        if (isDue && left == 0) entry.age = std::max(entry.age, *due);
        seconds -= step - left;

        auto& queue = tracks[place].queue;
        bool isOver = !animation || entry.head.atEnd;
        // A wish with a time waits for the entry's age, one without for the end of a pass.
        if (!queue.empty() && (queue.front().after ? entry.age >= *queue.front().after : isOver)) {
            // A copy, as pop_front destroys the original.
            Wish next = queue.front();
            queue.pop_front();
            Begin(tracks[place], next, blend);
            // A fresh entry would set the remaining seconds to 0.
            tracks[place].now->head.fresh = false;
        } else if (seconds <= 0 || (entry.head.finished && queue.empty())) {
            return;
        }
    }
}

// An entry grows older, and with it what it blends over from; nobody hears that one's events any more.
void Figure::Age(Entry& entry, float seconds) {
    entry.age += seconds;
    if (!entry.from) return;
    // Frees the whole chain behind it. Begin sets from only with a blend above 0, so Blend can
    // divide by it.
    if (entry.age >= entry.blend) {
        entry.from = nullptr;
        return;
    }
    Entry& old = *entry.from;
    // Move writes its remainder into what it is given, and Age below needs the full time.
    float left = seconds;
    if (old.animation) old.head.Move(left, old.speed, old.animation->length, old.loop, {});
    Age(old, seconds);
}

// False when one of the events ended what played.
bool Figure::Tell(size_t place, const std::vector<ClipEvent>& events) {
    uint32_t begun = tracks[place].begun;
    // Holds the rig while listeners run, as one of them may call SetRig.
    AssetRef<FigureRig> held = rig;
    for (auto& event : events) {
        Guard(GetNode().name, [&] { onEvent.Raise(event.method, event.text); });
        if (!IsRunning() || place >= tracks.size() || tracks[place].begun != begun) return false;
    }
    return true;
}

// ---- clothes

void Figure::Dress(std::string_view slot, AssetRef<Sprite> drawing) {
    Prepare();
    int place = rig ? rig->FindSlot(slot) : -1;
    if (place < 0) return;
    worn[size_t(place)] = std::move(drawing);
    // Clothes are read when drawing, so the pose need not be made again.
    MarkChanged();
}

void Figure::Dress(std::string_view name) {
    Prepare();
    const FigureRig::Skin* found = rig ? rig->FindSkin(name) : nullptr;
    if (!found) {
        WriteLog(LogKind::Warning, "the figure " + GetNode().name + " has no skin " + std::string(name));
        return;
    }
    // Slots that the skin does not name keep what they wear.
    for (auto& [slot, drawing] : found->drawings) worn[size_t(slot)] = FindAsset<Sprite>(drawing);
    MarkChanged();
}

void Figure::Undress() {
    worn.clear();
    if (!rig) return;
    // Empty slots get a null, since places in worn are those of the slots and Prepare compares the
    // sizes.
    for (auto& slot : rig->slots)
        worn.push_back(dressed && !slot.drawing.empty() ? FindAsset<Sprite>(slot.drawing) : nullptr);
    poseIsOld = true;
    MarkChanged();
}

const AssetRef<Sprite>& Figure::Drawing(std::string_view slot) {
    Prepare();
    static const AssetRef<Sprite> none;
    int place = rig ? rig->FindSlot(slot) : -1;
    // The reference points into worn and ends with the next Undress or SetRig.
    return place < 0 || worn.empty() ? none : worn[size_t(place)];
}

// ---- the pose

void Figure::Apply(Pose& pose, const Entry& entry) {
    if (!entry.animation) return;
    float time = entry.head.time;
    auto move = [time](float& part, const Curve& curve) {
        // A part without a curve keeps what the lower tracks gave it.
        if (!curve.Empty()) part = curve.At(time);
    };
    for (auto& moves : entry.animation->bones) {
        BonePose& bone = pose.bones[size_t(moves.bone)];
        move(bone.angle, moves.angle);
        move(bone.move.x, moves.x);
        move(bone.move.y, moves.y);
        move(bone.scale.x, moves.scaleX);
        move(bone.scale.y, moves.scaleY);
    }
    for (auto& moves : entry.animation->slots) {
        SlotPose& slot = pose.slots[size_t(moves.slot)];
        move(slot.alpha, moves.alpha);
        auto& keys = moves.drawings.keys;
        if (!keys.empty()) slot.drawing = &keys[moves.drawings.PlaceAt(time)].second;
    }
}

// Bones glide over; drawings change at once, for half a face is none.
void Figure::Blend(Pose& pose, const Entry& entry) {
    if (!entry.from) return Apply(pose, entry);
    // Both sides set out from the pose of the lower tracks: next gets the new entry, pose the old
    // one, which may be a blend itself. Halfway through, the share is 0.5, so angles of 10 and 30
    // give 20.
    Pose next = pose;
    Apply(next, entry);
    Blend(pose, *entry.from);
    float share = Smooth(entry.age / entry.blend);
    for (size_t i = 0; i < pose.bones.size(); i++) {
        BonePose &from = pose.bones[i], &to = next.bones[i];
        from.angle += (to.angle - from.angle) * share;
        from.move = Lerp(from.move, to.move, share);
        from.scale = Lerp(from.scale, to.scale, share);
    }
    pose.slots = std::move(next.slots);
}

void Figure::MakePose() {
    if (!std::exchange(poseIsOld, false)) return;
    // Starts from rest each time, or the moves of the last pose would stay in parts that no curve
    // touches now.
    pose.bones.assign(rig->bones.size(), {});
    pose.slots.clear();
    for (auto& slot : rig->slots) pose.slots.push_back({slot.alpha});
    for (auto& track : tracks)
        if (track.now) Blend(pose, *track.now);
    bones.resize(rig->bones.size());
    for (size_t i = 0; i < bones.size(); i++) {
        auto& bone = rig->bones[i];
        auto& now = pose.bones[i];
        // Brings the joint to the origin, turns and scales there, and puts it back with its move
        // added. With no move, no turn and a scale of 1 nothing changes.
        bones[i] = Affine::From(bone.at + now.move, now.angle, now.scale) * Shift(-bone.at);
        // The parent's matrix must be finished already, so parents stand before their children in
        // the rig.
        if (bone.parent >= 0) bones[i] = bones[size_t(bone.parent)] * bones[i];
    }
}

// ---- the picture

Rect Figure::Area() const {
    if (!rig) return GetNode().LocalRect();
    if (!GetNode().HasRect()) return rig->canvas;
    Rect area = GetNode().LocalRect();
    Vec2 size = rig->canvas.Size();
    // The smaller ratio keeps the canvas whole: 100 by 200 in a field of 300 by 300 is scaled by
    // 1.5 to 150 by 300, centered across.
    size = size * std::min(area.width / size.x, area.height / size.y);
    return {area.Center().x - size.x / 2, area.y, size.x, size.y};
}

bool Figure::Covers(const Rect& window) const {
    // Wings and arms may reach beyond the canvas.
    Rect area = Area();
    // Half the size more on each side: 0 to 100 becomes -50 to 150.
    Rect reach{area.x - area.width / 2, area.y - area.height / 2, area.width * 2, area.height * 2};
    return GetNode().ToWorld().Around(reach).Overlaps(window);
}

const Sprite* Figure::DrawingOf(size_t slot) {
    const std::string* name = pose.slots[slot].drawing;
    if (!name) return worn[slot].Get();
    // Keyed by the name's address, so each is looked up once until the rig changes, even if
    // nothing was found.
    auto [found, isNew] = shown.try_emplace(name);
    if (isNew) found->second = FindAsset<Sprite>(*name);
    return found->second.Get();
}

void Figure::DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) {
    if (!rig) return;
    MakePose();
    Rect area = Area();
    float scale = area.width / rig->canvas.width;
    // Takes the canvas corner to the corner of the area. One scale does for both directions, as
    // Area keeps the proportions.
    Affine fit{scale, 0, 0, scale, area.x - rig->canvas.x * scale, area.y - rig->canvas.y * scale};
    Affine canvas = toWorld * fit;
    for (size_t i = 0; i < rig->slots.size(); i++) {
        auto& slot = rig->slots[i];
        const Sprite* drawing = pose.slots[i].alpha > 0 ? DrawingOf(i) : nullptr;
        if (!drawing || drawing->cut.width <= 0) continue;
        Color color = shade.WithAlpha(shade.a * pose.slots[i].alpha);
        // Drawings are measured from the middle of the canvas and joints from its origin, hence
        // the shift by its center here and in AddBent.
        if (slot.bend >= 0)
            AddBent(list, canvas, color, slot, *drawing);
        else
            list.AddSprite(*drawing, canvas * bones[size_t(slot.bone)] * Shift(rig->canvas.Center()), color);
    }
}

// A limb in one piece. Around the joint, each row turns a little more than the one above it.
void Figure::AddBent(DrawList& list, const Affine& toWorld, const Color& shade, const FigureRig::Slot& slot,
                     const Sprite& drawing) const {
    constexpr float Softness = 26;
    constexpr int Rows = 12;
    Vec2 joint = rig->bones[size_t(slot.bend)].at, center = rig->canvas.Center();
    const BonePose& bend = pose.bones[size_t(slot.bend)];
    const Rect &cut = drawing.cut, &uv = drawing.uv;
    // Room for the top, the Rows + 1 heights around the joint and the bottom.
    float heights[Rows + 3], top = cut.Top() + center.y, bottom = cut.y + center.y;
    int count = 0;
    heights[count++] = top;
    for (int i = 0; i <= Rows; i++) {
        // Runs down from 26 above the joint to 26 below it; i = 3 gives 13 above.
        float height = joint.y + Softness * (1 - 2 * float(i) / Rows);
        // Heights outside the drawing are left out, so they always fall from top to bottom. A
        // drawing far from the joint is a single strip.
        if (height < top && height > bottom) heights[count++] = height;
    }
    heights[count++] = bottom;

    Affine upper = toWorld * bones[size_t(slot.bone)];
    Vertex::Rgba color = ToRgba(shade);
    // Two vertices for each height and two triangles for each strip between them.
    DrawList::Space space = list.Reserve(drawing, upper, count * 2, (count - 1) * 6);
    for (int i = 0; i < count; i++) {
        // 0 above the soft zone, 0.5 at the joint and 1 below the zone, where the limb has the
        // full bend.
        float share = Smooth((joint.y + Softness - heights[i]) / (2 * Softness));
        Affine turn =
            upper *
            Affine::From(joint + bend.move * share, bend.angle * share, Lerp(Vec2{1, 1}, bend.scale, share)) *
            Shift(-joint);
        float left = cut.x + center.x, v = uv.y + (top - heights[i]) / cut.height * uv.height;
        space.vertices[i * 2] = {turn * Vec2{left, heights[i]}, color, {uv.x, v}};
        space.vertices[i * 2 + 1] = {turn * Vec2{left + cut.width, heights[i]}, color, {uv.x + uv.width, v}};
        if (i == 0) continue;
        int corner = space.first + (i - 1) * 2;
        // Corners 0 and 1 are the upper row, 2 and 3 the lower one; the two triangles share the
        // edge from 0 to 3.
        for (int offset : {0, 1, 3, 0, 3, 2}) *space.indices++ = corner + offset;
    }
}

}  // namespace Engine
