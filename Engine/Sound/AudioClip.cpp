/*
 * Converts a clip from and to its form in a bundle: one line of facts, then the sound itself. The
 * clip only views the asset's bytes, so these must outlive it.
 */
#include "Engine/Sound/AudioClip.h"

#include <sstream>
#include <stdexcept>

namespace Engine {

AudioClip AudioClip::FromAsset(const AssetData& asset) {
    size_t line = asset.data.find('\n');
    std::istringstream facts{std::string(asset.data.substr(0, line))};
    std::string coding;
    AudioClip clip;
    clip.name = asset.name;
    facts >> coding >> clip.rate >> clip.channels >> clip.begin >> clip.end;
    if (!facts || clip.rate <= 0 || clip.channels < 1 || clip.channels > 2 || clip.begin < 0 ||
        clip.end < clip.begin)
        throw std::runtime_error("Sound " + clip.name + " is damaged");
    // Any word but "vorbis" counts as samples.
    clip.coding = coding == "vorbis" ? Coding::Vorbis : Coding::Samples;
    clip.data = asset.data.substr(line + 1);
    // Two bytes per sample: an end of 100 with 2 channels needs 400 bytes.
    if (clip.coding == Coding::Samples && uint64_t(clip.end) * clip.channels * 2 > clip.data.size())
        throw std::runtime_error("Sound " + clip.name + " is cut off");
    return clip;
}

std::string AudioClip::ToAsset() const {
    std::ostringstream text;
    text << (coding == Coding::Vorbis ? "vorbis " : "samples ") << rate << ' ' << channels << ' ' << begin
         << ' ' << end << '\n'
         << data;
    return text.str();
}

}  // namespace Engine
