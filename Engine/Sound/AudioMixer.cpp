/*
 * Builds volume groups and named snapshots from JSON and moves the groups' levels from one mix to
 * another. The constructor reads both lists, then applies the first snapshot through TransitionTo.
 * That gives each group a new ramp, from which its level at a given time is worked out later, so
 * nothing here has to run while a transition is under way.
 */
#include "Engine/Sound/AudioMixer.h"

#include <nlohmann/json.hpp>

#include "Engine/Sound/Sound.h"

namespace Engine {

float AudioSnapshot::VolumeOf(std::string_view path) const {
    for (const auto& [group, volume] : volumes)
        if (group == path) return volume;
    return 1;
}

AudioMixer::AudioMixer(std::string_view text) {
    auto json = nlohmann::ordered_json::parse(text);
    for (const std::string path : json.at("groups")) {
        auto group = std::make_shared<AudioGroup>();
        group->path = path;
        // The last match wins. With parents listed before their children that is the nearest one:
        // "A/B/C" after "A" and "A/B" gets "A/B".
        for (const auto& other : groups)
            if (path.starts_with(other->path + "/")) group->parent = other;
        groups.push_back(std::move(group));
    }
    for (const auto& [name, volumes] : json.at("snapshots").items()) {
        AudioSnapshot& snapshot = snapshots.emplace_back(AudioSnapshot{name, {}});
        for (const auto& [path, volume] : volumes.items()) snapshot.volumes.emplace_back(path, volume);
    }
    // Done after the loop, as a growing vector would move the snapshots. With no length, the ramp
    // is at its goal at once.
    if (!snapshots.empty()) TransitionTo({{&snapshots[0], 1}}, 0);
}

std::shared_ptr<AudioGroup> AudioMixer::FindGroup(std::string_view path) const {
    for (const auto& group : groups)
        if (group->path.find(path) != std::string::npos) return group;
    return nullptr;
}

const AudioSnapshot* AudioMixer::FindSnapshot(std::string_view name) const {
    for (const AudioSnapshot& snapshot : snapshots)
        if (snapshot.name == name) return &snapshot;
    return nullptr;
}

void AudioMixer::TransitionTo(const std::vector<Weighted>& targets, float seconds) {
    float weights = 0;
    for (const Weighted& target : targets) weights += target.weight;
    if (weights <= 0) return;
    Sound& sound = Sound::Current();
    std::lock_guard lock(sound.Lock());
    int64_t now = sound.Now();
    for (const auto& group : groups) {
        float volume = 0;
        for (const Weighted& target : targets)
            volume += target.snapshot->VolumeOf(group->path) * target.weight / weights;
        // Starting from the present level keeps an interrupted transition from jumping. Weights 1
        // and 3 with volumes 0.2 and 1 lead to 0.8.
        group->volume = {group->volume.At(now), volume, now, int64_t(seconds * Sound::Rate)};
    }
}

}  // namespace Engine
