/*
 * Looks for names in a template that lead nowhere: texts, sounds, animated targets and methods
 * called by clips. The constructor gathers which files, texts, sounds and clips exist. Check then
 * inspects one template, walks through its components and lets the single checks report into the
 * shared state now, whose problems it returns. Each call replaces that state, so one object
 * handles one template at a time. LineOf and WithFolder turn names into the file and line to look
 * at.
 */
#include "Tools/Templates/TemplateChecks.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Methods.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Scene/Node.h"
#include "Engine/System/Files.h"
#include "Scripts/UI/Controls/LanguageTextComponent.h"
#include "Scripts/UI/MAudioPlayer.h"

using namespace Engine;
namespace fs = std::filesystem;

namespace {

using SoundGroups = std::vector<Game::MAudioRandomPlayer::RandomClipInfo>;

/// The keys of all texts in a table, however deep they stand.
void AddTexts(const nlohmann::json& part, std::set<std::string, std::less<>>& keys) {
    // Having both a Chinese column and an ID is what marks a text; the names of the lists and
    // objects around it do not matter.
    if (part.is_object() && part.contains("Chinese") && part.contains("ID")) keys.insert(part["ID"]);
    if (part.is_structured())
        for (auto& inner : part) AddTexts(inner, keys);
}

/// Whether a clip of an animator beside the component calls the method.
bool IsCalled(const Component& component, std::string_view method) {
    for (auto& beside : component.GetNode().Components())
        if (auto* animator = dynamic_cast<Animator*>(beside.get()))
            for (auto& clip : animator->AllClips())
                for (auto& event : clip->events)
                    if (event.method == method) return true;
    return false;
}

/// A described field that only the component itself sees otherwise.
template <class T>
const T& Read(Component& component, std::string_view field) {
    // T must be exactly the type of the field, because the cast from its bare address cannot check
    // it.
    return *static_cast<const T*>(FindType(typeid(component))->Find(field)->address(&component));
}

}  // namespace

TemplateChecks::TemplateChecks() {
    for (auto& entry : fs::recursive_directory_iterator(fs::path(SOURCES) / "Assets")) {
        std::string file = fs::relative(entry.path(), SOURCES);
        // Resources are called with their folders.
        constexpr std::string_view resources = "Assets/Resources/";
        // Assets/Resources/UI/a.png is entered as UI/a.png, but Assets/Icons/b.png as b.png alone.
        // Of two files with the same key, the one met last stays.
        files[file.starts_with(resources) ? file.substr(resources.size())
                                          : entry.path().filename().string()] = file;
    }
    // Only bundles open by now are seen, so they have to be opened before this object is made.
    for (Bundle* bundle : Bundle::Opened()) {
        for (auto name : bundle->Names("text"))
            if (bundle->Name() == "gamedatas" && name.find("Language") != name.npos)
                AddTexts(nlohmann::json::parse(bundle->Load<TextAsset>(name)->text), texts);
        for (auto name : bundle->Names("sound")) sounds.emplace(name);
        for (auto name : bundle->Names("animator"))
            for (auto& clip : bundle->Load<AnimatorStates>(name)->clips)
                clipFiles[clip.get()] = std::string(name) + ".animator.json";
    }
}

std::vector<std::string> TemplateChecks::Check(const Template& form) {
    now = form.Inspect();
    formFile = form.Name() + ".xml";
    // Report adds the folder to later problems itself, so only those that Inspect brought need it
    // here.
    for (auto& problem : now.problems) problem = WithFolder(problem);
    for (auto* component : now.node->GetAllBelow<Component>(true)) {
        CheckText(*component);
        CheckSounds(*component);
        CheckAwaited(*component);
        if (auto* animator = dynamic_cast<Animator*>(component)) CheckClips(*animator);
    }
    return std::move(now.problems);
}

void TemplateChecks::CheckText(Component& component) {
    auto* label = dynamic_cast<Game::LanguageTextComponent*>(&component);
    if (!label || label->LanguageID().empty() || texts.contains(label->LanguageID())) return;
    // A shared control got it from whoever uses it: that is where to look.
    std::string key = label->LanguageID(), place = now.places.at(&component);
    // The component's own file is tried first, then the template. The first that contains the key
    // gets the report; if neither does, none is made.
    for (auto& file : {place.substr(0, place.find(':')), formFile})
        if (std::string line = LineOf(file, key); !line.empty()) return Report(line, "no text " + key);
}

void TemplateChecks::CheckSounds(Component& component) {
    auto check = [&](const std::string& name) {
        if (!name.empty() && !sounds.contains(name)) Report(now.places.at(&component), "no sound " + name);
    };
    if (dynamic_cast<Game::MAudioPlayer*>(&component)) check(Read<std::string>(component, "m_ClipName"));
    if (dynamic_cast<Game::MAudioRandomPlayer*>(&component))
        for (auto& group : Read<SoundGroups>(component, "m_ClipInfo"))
            std::ranges::for_each(group.clipNames, check);
}

/// A clip may name a sound, or a group of which any one sounds.
void TemplateChecks::CheckEvent(Animator& animator, const Clip& clip, const ClipEvent& event) {
    auto wrong = [&](const std::string& part, const std::string& what) {
        Report(LineOf(clipFiles.at(&clip), part), "clip " + clip.name + ": " + what);
    };
    bool isHeard = false;
    for (auto& component : animator.GetNode().Components()) {
        auto* type = FindType(typeid(*component));
        // Each component of the node that has the method hears the event, and what the text means
        // depends on the listener: a sound for PlayTargetSound of a player, a group for whatever
        // method of a random player.
        if (!type || !FindMethod(*type, event.method)) continue;
        isHeard = true;
        if (dynamic_cast<Game::MAudioPlayer*>(component.get()) && event.method == "PlayTargetSound" &&
            !sounds.contains(event.text))
            wrong(event.text, "no sound " + event.text);
        if (dynamic_cast<Game::MAudioRandomPlayer*>(component.get()) &&
            std::ranges::none_of(Read<SoundGroups>(*component, "m_ClipInfo"),
                                 [&](auto& group) { return group.GroupName == event.text; }))
            wrong(event.text, "no group of sounds " + event.text);
    }
    if (!isHeard) wrong(event.method, "nobody on " + animator.GetNode().name + " hears " + event.method);
}

void TemplateChecks::CheckClips(Animator& animator) {
    ClipTargets targets;
    targets.Find(animator.GetNode(), animator.AllClips());
    for (auto& clip : animator.AllClips()) {
        // Only the part of the curve's name before the first dot is searched for in the clip's
        // file: Icon.alpha looks for Icon.
        for (auto& curve : targets.Missing(*clip))
            Report(LineOf(clipFiles.at(clip.get()), curve.substr(0, curve.find('.'))),
                   "clip " + clip->name + " finds no " + curve + " in " + animator.GetNode().name);
        for (auto& event : clip->events) CheckEvent(animator, *clip, event);
    }
}

void TemplateChecks::CheckAwaited(Component& component) {
    // Climbs to the base types, so that a method awaited by a base is demanded of the derived
    // component too.
    for (auto* type = FindType(typeid(component)); type; type = type->base)
        for (auto& method : MethodsOf(*type))
            if (method.awaited && !IsCalled(component, method.name))
                Report(now.places.at(&component), std::string(type->name) + " waits for " +
                                                      std::string(method.name) + ", which no clip calls");
}

// ---- where it is written

std::string TemplateChecks::WithFolder(const std::string& place) const {
    // Main.xml:12 splits into Main.xml and :12, and only the first part is replaced. Without a
    // colon the whole place is the file.
    size_t colon = std::min(place.find(':'), place.size());
    auto file = files.find(place.substr(0, colon));
    return file == files.end() ? place : file->second + place.substr(colon);
}

std::string TemplateChecks::LineOf(const std::string& file, const std::string& part) const {
    auto text = Files::Read(fs::path(SOURCES) / WithFolder(file));
    // An unreadable file gives its bare name, a part that is not in it an empty string, which
    // CheckText needs to go on to the next file. Otherwise the line is 1 plus the line breaks
    // before the first match.
    if (!text) return file;
    size_t found = text->find(part);
    if (found == text->npos) return "";
    return file + ":" + std::to_string(1 + std::count(text->begin(), text->begin() + ptrdiff_t(found), '\n'));
}

void TemplateChecks::Report(const std::string& place, const std::string& what) {
    now.problems.push_back(WithFolder(place) + ": " + what);
}
