#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Engine/Assets/Bundle.h"

namespace Engine {

/// A sound or a piece of music out of a bundle. Short ones are plain samples, music is decoded while it
/// plays.
struct AudioClip {
    enum class Coding { Samples, Vorbis };

    static constexpr std::string_view AssetKind = "sound";
    static AudioClip FromAsset(const AssetData& asset);
    /// What FromAsset reads: a line of facts, then the sound.
    std::string ToAsset() const;

    std::string name;
    Coding coding = Coding::Samples;
    int rate = 44100, channels = 1;
    /// The part to be played, in samples per channel. What lies around it only helps the coding to meet the
    /// loop's ends smoothly.
    int64_t begin = 0, end = 0;
    /// 16 bit samples, channels side by side; or an Ogg Vorbis file.
    std::string_view data;

    int64_t Frames() const { return end - begin; }
    float Length() const { return float(Frames()) / float(rate); }
};

}  // namespace Engine
