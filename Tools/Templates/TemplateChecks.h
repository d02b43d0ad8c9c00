#pragma once
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Template.h"

namespace Engine {
class Animator;
struct Clip;
struct ClipEvent;
}  // namespace Engine

/// Whether templates fit the game: their references are filled, their texts exist, and their clips move what
/// is there and call what waits. The bundles must be open.
class TemplateChecks {
public:
    TemplateChecks();

    /// What does not fit, each with its file and line.
    std::vector<std::string> Check(const Engine::Template& form);

private:
    void CheckText(Engine::Component& component);
    void CheckSounds(Engine::Component& component);
    void CheckClips(Engine::Animator& animator);
    void CheckEvent(Engine::Animator& animator, const Engine::Clip& clip, const Engine::ClipEvent& event);
    void CheckAwaited(Engine::Component& component);

    /// "Assets/ui/Dialogs/Pop_Warning.xml:3" for "Pop_Warning.xml:3".
    std::string WithFolder(const std::string& place) const;
    /// Where a file first says that; the file alone when it can't be read, nothing when it does not say it.
    std::string LineOf(const std::string& file, const std::string& part) const;
    void Report(const std::string& place, const std::string& what);

    /// Where each source file lies below the project, by name.
    std::unordered_map<std::string, std::string> files;
    /// The file that each clip comes from.
    std::unordered_map<const Engine::Clip*, std::string> clipFiles;
    std::set<std::string, std::less<>> texts, sounds;

    /// What is being checked.
    Engine::Template::Inspection now;
    std::string formFile;
};
