/*
 * Turns a clip, Vorbis or plain 16-bit samples, into stereo float frames on demand. Read keeps a
 * window of decoded frames, drops those before the wanted start and has Decode append the missing
 * ones. For Vorbis data the decoder fetches its bytes from memory through callbacks, and seeks
 * only when the wanted frame is not the next one.
 */
#include "Engine/Sound/ClipReader.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <stdexcept>

namespace Engine {

/// A Vorbis file that lies in memory.
struct ClipReader::Vorbis {
    // The decoder keeps `this` for its callbacks, so the object must stay at its address. The
    // bytes are viewed, not copied, and must outlive it.
    explicit Vorbis(std::string_view bytes) : bytes(bytes) {
        ov_callbacks callbacks{Read, Seek, nullptr, Tell};
        if (ov_open_callbacks(this, &file, nullptr, 0, callbacks) != 0)
            throw std::runtime_error("a sound is no Vorbis file");
    }
    ~Vorbis() { ov_clear(&file); }

    static size_t Read(void* to, size_t size, size_t count, void* self) {
        auto& file = *static_cast<Vorbis*>(self);
        size_t length = std::min(size * count, file.bytes.size() - file.at);
        std::memcpy(to, file.bytes.data() + file.at, length);
        file.at += length;
        // Counts whole elements as fread does; 0 tells the decoder that the data has ended.
        return length / size;
    }
    static int Seek(void* self, ogg_int64_t offset, int whence) {
        auto& file = *static_cast<Vorbis*>(self);
        ogg_int64_t size = ogg_int64_t(file.bytes.size());
        ogg_int64_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? ogg_int64_t(file.at) : size;
        // The end itself is a valid place. A refused seek leaves the position as it was.
        if (base + offset < 0 || base + offset > size) return -1;
        file.at = size_t(base + offset);
        return 0;
    }
    static long Tell(void* self) { return long(static_cast<Vorbis*>(self)->at); }

    std::string_view bytes;
    size_t at = 0;
    OggVorbis_File file{};
    /// The next frame that the decoder gives.
    int64_t next = 0;
};

ClipReader::ClipReader(const AssetRef<AudioClip>& source) : clip(*source), home(source.Home()) {
    if (clip.coding == AudioClip::Coding::Vorbis) vorbis = std::make_unique<Vorbis>(clip.data);
}

ClipReader::~ClipReader() = default;

const Frame* ClipReader::Read(int64_t from, int count, bool loop) {
    int64_t windowEnd = windowStart + int64_t(window.size());
    // Frames past the clip's end differ with `loop`, silence or a repeat, so a change of it makes
    // the window useless. Starting exactly at the window's end is still reading on.
    if (from < windowStart || from > windowEnd || loop != windowLoops) {
        window.clear();
        windowLoops = loop;
    } else {
        window.erase(window.begin(), window.begin() + (from - windowStart));
    }
    windowStart = from;
    int64_t length = clip.Frames();
    while (int(window.size()) < count) {
        int64_t at = from + int64_t(window.size());
        if (loop && length > 0) at %= length;
        int wanted = int(std::min<int64_t>(count - int64_t(window.size()), length - at));
        // Past the end, in an empty clip or when decoding fails, the rest becomes zero frames,
        // which also ends the loop. A looped read of 30 frames from 990 in a clip of 1000 decodes
        // 10, wraps to 0 and decodes 20.
        if (wanted <= 0 || Decode(clip.begin + at, wanted) <= 0) window.resize(count);
    }
    return window.data();
}

int ClipReader::Decode(int64_t from, int count) {
    if (!vorbis) return DecodeSamples(from, count);
    if (vorbis->next != from && ov_pcm_seek(&vorbis->file, from) != 0) return 0;
    float** channels = nullptr;
    long got;
    do got = ov_read_float(&vorbis->file, &channels, count, nullptr);
    while (got == OV_HOLE);
    if (got <= 0) return 0;
    // The decoder may give fewer frames than asked, so Read calls again. With one channel both
    // sides take channel 0.
    for (long i = 0; i < got; i++) window.push_back({channels[0][i], channels[clip.channels - 1][i]});
    vorbis->next = from + got;
    return int(got);
}

int ClipReader::DecodeSamples(int64_t from, int count) {
    const char* at = clip.data.data() + from * clip.channels * int64_t(sizeof(int16_t));
    for (int i = 0; i < count; i++) {
        int16_t sample[2];
        // Copied because the bytes need not be aligned for int16_t. There is room for one or two
        // channels.
        std::memcpy(sample, at, sizeof(int16_t) * size_t(clip.channels));
        at += sizeof(int16_t) * size_t(clip.channels);
        if (clip.channels == 1) sample[1] = sample[0];
        window.push_back({float(sample[0]) / 32768.f, float(sample[1]) / 32768.f});
    }
    return count;
}

}  // namespace Engine
