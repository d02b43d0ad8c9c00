/*
 * Measures and sets loudness and packs finished sounds as assets. SetLoudness measures a wave,
 * multiplies it by the gain that GainFor derives, and bends what comes out too high. EncodeEffect
 * stores 16-bit samples directly, whereas EncodeMusic extends a loop at both ends and sends it
 * through the Vorbis encoder, whose packets OggPages gathers into bytes.
 */
#include "Tools/Packer/Sound/Master.h"

#include <ebur128.h>
#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "Engine/Sound/AudioClip.h"

namespace Packer {

using Engine::AudioClip;
using Engine::Frame;

namespace {

/// Collects the pages of an Ogg stream.
struct OggPages {
    ogg_stream_state stream;
    std::string bytes;

    OggPages() { ogg_stream_init(&stream, 1); }
    ~OggPages() { ogg_stream_clear(&stream); }
    void Take(bool all) {
        ogg_page page;
        // Pageout yields a page once enough data has gathered; flush also forces out a page that
        // is not full. The page points into the stream's own memory, so its bytes are copied
        // before the next call.
        while (all ? ogg_stream_flush(&stream, &page) : ogg_stream_pageout(&stream, &page)) {
            bytes.append(reinterpret_cast<char*>(page.header), size_t(page.header_len));
            bytes.append(reinterpret_cast<char*>(page.body), size_t(page.body_len));
        }
    }
};

std::string EncodeVorbis(const Wave& wave) {
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state coder;
    vorbis_block block;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 2, long(Rate), 0.45f);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&coder, &info);
    vorbis_block_init(&coder, &block);

    OggPages pages;
    ogg_packet packets[3];
    vorbis_analysis_headerout(&coder, &comment, &packets[0], &packets[1], &packets[2]);
    for (ogg_packet& packet : packets) ogg_stream_packetin(&pages.stream, &packet);
    // Vorbis wants the sound to start on a fresh page, so the headers are flushed by themselves.
    pages.Take(true);

    constexpr size_t step = 4096;
    // The encoder must be told of the end by a write of 0 frames. With 8192 frames, the <= allows
    // a third round whose count is 0; with 5000, the second round writes 904 and then the 0
    // itself.
    for (size_t at = 0; at <= wave.size(); at += step) {
        size_t count = std::min(step, wave.size() - at);
        float** buffer = vorbis_analysis_buffer(&coder, int(step));
        for (size_t i = 0; i < count; ++i) {
            buffer[0][i] = wave[at + i].left;
            buffer[1][i] = wave[at + i].right;
        }
        vorbis_analysis_wrote(&coder, int(count));
        if (count < step && count > 0) vorbis_analysis_wrote(&coder, 0);
        while (vorbis_analysis_blockout(&coder, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&coder, &packet);) {
                ogg_stream_packetin(&pages.stream, &packet);
                pages.Take(false);
            }
        }
    }
    pages.Take(true);
    // Taken down in reverse order, since the block refers to the coder and the coder to the info.
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&coder);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return pages.bytes;
}

}  // namespace

float LoudnessOf(const Wave& wave, Measure measure) {
    struct Free {
        void operator()(ebur128_state* state) const { ebur128_destroy(&state); }
    };
    std::unique_ptr<ebur128_state, Free> state(
        ebur128_init(2, unsigned(Rate), EBUR128_MODE_M | EBUR128_MODE_I));
    double loudness = 0;
    if (measure == Measure::Whole) {
        // Frames lie in memory as left, right, left, right, which is the interleaved order the
        // library reads; the count is in frames, not floats.
        ebur128_add_frames_float(state.get(), &wave[0].left, wave.size());
        ebur128_loudness_global(state.get(), &loudness);
        return float(loudness);
    }
    // A moment is 0.4 s; silence around a short sound lets each be looked at.
    Wave padded(size_t(Rate * 0.4f));
    padded.insert(padded.end(), wave.begin(), wave.end());
    padded.resize(padded.size() + size_t(Rate * 0.4f));
    // This start lies below the limit in GainFor, so a silent sound is not amplified.
    double loudest = -100;
    constexpr auto step = size_t(Rate / 50);
    // The window moves on by a fiftieth of a second. A remainder shorter than that is dropped, but
    // it lies within the silence added at the end.
    for (size_t at = 0; at + step <= padded.size(); at += step) {
        ebur128_add_frames_float(state.get(), &padded[at].left, step);
        if (ebur128_loudness_momentary(state.get(), &loudness) == EBUR128_SUCCESS)
            loudest = std::max(loudest, loudness);
    }
    return float(loudest);
}

float GainFor(float from, float to) {
    // Twenty decibels are a factor of ten: from -26 to -20 gives 10^0.3, about 2.
    return from > -90 ? std::pow(10.f, (to - from) / 20) : 1;
}

void SetLoudness(Wave& wave, float loudness, Measure measure) {
    // LoudnessOf takes the address of the first frame, so there has to be one.
    if (wave.empty()) return;
    float gain = GainFor(LoudnessOf(wave, measure), loudness);
    constexpr float knee = 0.7f, highest = 0.95f;
    // What would be too high is bent, not cut: short peaks lose their point, nothing else changes.
    auto bend = [](float sample) {
        float loud = std::abs(sample);
        if (loud <= knee) return sample;
        // The curve leaves the knee without a corner and does not pass 0.95: a sample of 1.2
        // becomes 0.7 + 0.25 * tanh(2), about 0.94.
        return std::copysign(knee + (highest - knee) * std::tanh((loud - knee) / (highest - knee)), sample);
    };
    for (Frame& frame : wave) frame = {bend(frame.left * gain), bend(frame.right * gain)};
}

std::string EncodeEffect(const Wave& wave) {
    AudioClip clip;
    clip.channels = 2;
    // Counted in frames, while samples holds two numbers for each.
    clip.end = int64_t(wave.size());
    std::vector<int16_t> samples;
    for (const Frame& frame : wave)
        for (float sample : {frame.left, frame.right})
            samples.push_back(int16_t(std::lround(sample * 32767)));
    clip.data = {reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(int16_t)};
    return clip.ToAsset();
}

std::string EncodeMusic(const Wave& loop) {
    // A loop of 10 s is coded as 10.5 s: its last quarter second, the loop, its first quarter
    // second. Begin and end then mark 0.25 s and 10.25 s. A loop shorter than a quarter second
    // lends its whole length to each side.
    const size_t around = std::min(loop.size(), size_t(Rate / 4));
    Wave wave(loop.end() - ptrdiff_t(around), loop.end());
    wave.insert(wave.end(), loop.begin(), loop.end());
    wave.insert(wave.end(), loop.begin(), loop.begin() + ptrdiff_t(around));
    AudioClip clip;
    clip.coding = AudioClip::Coding::Vorbis;
    clip.channels = 2;
    clip.begin = int64_t(around);
    clip.end = int64_t(around + loop.size());
    std::string bytes = EncodeVorbis(wave);
    clip.data = bytes;
    return clip.ToAsset();
}

}  // namespace Packer
