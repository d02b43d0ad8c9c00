#pragma once
#include <memory>
#include <vector>

#include "Engine/Sound/AudioClip.h"

namespace Engine {

/// One moment of sound, left and right.
struct Frame {
    float left = 0, right = 0;
};

/// Decodes a clip piece by piece. Reading on from where the last piece ended is fast. It keeps what it needs
/// of the clip, so that another thread may go on reading when the clip is gone.
class ClipReader {
public:
    explicit ClipReader(const AssetRef<AudioClip>& clip);
    ~ClipReader();

    /// `count` frames from `from` on, good until the next call. In a loop the clip repeats for ever, else
    /// silence follows its end.
    const Frame* Read(int64_t from, int count, bool loop);

private:
    struct Vorbis;

    /// Appends up to `count` frames of the clip's own, beginning at `from`. Returns how many.
    int Decode(int64_t from, int count);
    int DecodeSamples(int64_t from, int count);

    AudioClip clip;
    std::shared_ptr<const void> home;
    std::unique_ptr<Vorbis> vorbis;
    std::vector<Frame> window;
    int64_t windowStart = 0;
    bool windowLoops = false;
};

}  // namespace Engine
