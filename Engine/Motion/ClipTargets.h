#pragma once
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Node;
struct Clip;

/// The properties below a node that clips move, each with the value that it has in the template.
class ClipTargets {
public:
    ClipTargets();
    ~ClipTargets();

    /// Finds what the clips move.
    void Find(Node& root, const std::vector<std::shared_ptr<Clip>>& clips);
    /// The curves of a clip that move nothing here, as they are written: "Leaf:scale.x".
    std::vector<std::string> Missing(const Clip& clip) const;
    /// Shows the clip as it is at that time.
    void Pose(const Clip& clip, float time);
    /// Gives back their template's values to those that the old clip moves and the new one does not.
    void Restore(const Clip* old, const Clip* next);

private:
    struct Target;
    struct Threads {
        const Clip* clip;
        /// The place in `targets` of each of the clip's tracks, or -1.
        std::vector<int> places;
    };
    int Connect(Node& root, const std::string& path, const std::string& property);
    const std::vector<int>& PlacesOf(const Clip* clip) const;

    std::vector<Target> targets;
    std::vector<Threads> threads;
};

}  // namespace Engine
