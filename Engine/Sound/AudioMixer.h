#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/OrderedMap.h"

namespace Engine {

/// A value on its way from one level to another. Time is counted in frames of the output.
struct Ramp {
    float from = 1, to = 1;
    int64_t start = 0, length = 0;

    float At(int64_t time) const {
        if (time >= start + length) return to;
        return time <= start ? from : from + (to - from) * float(time - start) / float(length);
    }
};

/// Sounds that are made louder or softer together: "Master/Music" is one, and part of "Master".
struct AudioGroup {
    std::string path;
    std::shared_ptr<const AudioGroup> parent;
    Ramp volume;

    float VolumeAt(int64_t time) const { return volume.At(time) * (parent ? parent->VolumeAt(time) : 1); }
};

/// The levels of all groups under one name.
struct AudioSnapshot {
    std::string name;
    /// By group path; groups that are not named are at 1.
    std::vector<std::pair<std::string, float>> volumes;

    float VolumeOf(std::string_view path) const;
};

/// The groups that sounds are routed to, and the snapshots between which their levels move.
class AudioMixer {
public:
    /// Reads {"groups": ["Master", "Master/Music"], "snapshots": {"Quiet": {"Master/Music": 0.2}}}. The first
    /// snapshot holds from the start.
    explicit AudioMixer(std::string_view json);

    /// The first group whose path contains `path`, or none.
    std::shared_ptr<AudioGroup> FindGroup(std::string_view path) const;
    /// The snapshot of that name, or null.
    const AudioSnapshot* FindSnapshot(std::string_view name) const;

    struct Weighted {
        const AudioSnapshot* snapshot;
        float weight;
    };
    /// Moves all groups to the weighted mean of the snapshots within `seconds`.
    void TransitionTo(const std::vector<Weighted>& snapshots, float seconds);

private:
    std::vector<std::shared_ptr<AudioGroup>> groups;
    std::vector<AudioSnapshot> snapshots;
};

}  // namespace Engine
