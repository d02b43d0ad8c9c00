#pragma once
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Core/Delegate.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Motion/Clips.h"
#include "Engine/Motion/FigureRig.h"
#include "Engine/Scene/Graphic.h"

namespace Engine {

/// A person or creature made of many drawings that moves like one, in rooms and in screens. On a node with a
/// rectangle its whole canvas is fitted in; without one its origin, mostly the feet, stands on the node.
///
/// Several animations play at once, each on its track: body, mouth, eyes, wings. What two of them move
/// follows the higher track. The last picture of an animation that does not loop stays.
class Figure : public Graphic, public ClipMover {
public:
    void SetRig(AssetRef<FigureRig> wanted);
    const AssetRef<FigureRig>& Rig() const { return rig; }

    // ---- animations; one that the rig does not have is logged as a warning and changes nothing
    /// Starts it on this track, blending over from what plays there; the other tracks go on.
    void Play(int track, std::string_view animation, bool loop = false, float speed = 1);
    /// Plays it after what was last asked on this track: so many seconds after that one's start, or at the
    /// end of its pass.
    void Queue(int track, std::string_view animation, bool loop = false, std::optional<float> after = {},
               float speed = 1);
    /// Blends the track out, over that time. It stays empty until something plays on it.
    void PlayNothing(int track, float seconds = 0);
    /// What plays on the track, also when it stands on its last picture; none when it is empty.
    std::string_view Playing(int track) const;
    /// Where in the animation the track is.
    void SetTime(int track, float seconds);
    float Length(std::string_view animation) const;

    /// Once in each pass, with the event's name and text.
    Event<const std::string&, const std::string&> onEvent;
    /// Of all tracks.
    float speed = 1;
    /// How long one animation blends into the next.
    float blend = 0.15f;

    // ---- clothes; done when the call returns, while all tracks go on
    /// Puts a drawing into a slot; none leaves it empty. A slot that does not exist is passed over.
    void Dress(std::string_view slot, AssetRef<Sprite> drawing);
    /// Puts on all drawings of a skin; slots that it does not name keep theirs.
    void Dress(std::string_view skin);
    /// Back to the rig's own drawings.
    void Undress();
    const AssetRef<Sprite>& Drawing(std::string_view slot);

protected:
    void Ready() override;
    void MoveClips(float seconds) override;
    void DrawShapes(DrawList& list, const Affine& toWorld, const Color& shade) override;
    Rect Area() const override;
    bool Covers(const Rect& window) const override;

private:
    using Animation = FigureRig::Animation;
    /// How far a bone is from its rest.
    struct BonePose {
        float angle = 0;
        Vec2 move, scale{1, 1};
    };
    struct SlotPose {
        float alpha = 1;
        /// In place of what is worn there.
        const std::string* drawing = nullptr;
    };
    struct Pose {
        std::vector<BonePose> bones;
        std::vector<SlotPose> slots;
    };
    /// What plays on a track, and what it still blends over from.
    struct Entry {
        const Animation* animation = nullptr;
        bool loop = false;
        float speed = 1;
        Playhead head;
        float age = 0, blend = 0;
        std::unique_ptr<Entry> from;
    };
    struct Wish {
        const Animation* animation;
        bool loop;
        float speed;
        std::optional<float> after;
    };
    struct Track {
        std::unique_ptr<Entry> now;
        std::deque<Wish> queue;
        /// Counts what began on it.
        uint32_t begun = 0;
    };

    void Prepare();
    const Animation* Find(std::string_view animation) const;
    Track& TrackAt(int track);
    static void Begin(Track& track, const Wish& wish, float blend);
    void MoveTrack(size_t place, float seconds);
    bool Tell(size_t place, const std::vector<ClipEvent>& events);
    static void Age(Entry& entry, float seconds);

    static void Apply(Pose& pose, const Entry& entry);
    static void Blend(Pose& pose, const Entry& entry);
    void MakePose();
    const Sprite* DrawingOf(size_t slot);
    void AddBent(DrawList& list, const Affine& toWorld, const Color& shade, const FigureRig::Slot& slot,
                 const Sprite& drawing) const;

    AssetRef<FigureRig> rig;
    /// What it wears and plays when it appears: a skin, and an endless animation on each track.
    std::string skin;
    std::vector<std::string> animations;
    /// Without it, it begins with nothing on: to show a single piece.
    bool dressed = true;

    std::vector<Track> tracks;
    /// What each slot wears.
    std::vector<AssetRef<Sprite>> worn;
    /// What animations hold up in place of it.
    std::unordered_map<const std::string*, AssetRef<Sprite>> shown;

    Pose pose;
    /// From the canvas at rest to where each bone has taken it.
    std::vector<Affine> bones;
    bool poseIsOld = true;

    DESCRIBE(Figure, Graphic, rig, skin, animations, dressed, speed, blend)
};

}  // namespace Engine
