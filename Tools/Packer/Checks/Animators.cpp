/*
 * Checks animators in two steps. First CheckOne compares the names in layers, transitions and
 * curves with what the file and the catalog hold, and reports each miss at its line. Only a file
 * that passes is then given to the engine's own reader, whose exceptions become a problem too.
 */
#include "Engine/Motion/Clip.h"
#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

using nlohmann::ordered_json;

void CheckOne(const Catalog& catalog, const Source& source, Problems& problems) {
    const ordered_json& animator = source.json;
    const ordered_json& clips = Part(animator, "clips");
    const ordered_json& parameters = Part(animator, "parameters");
    auto known = [&](const ordered_json& names, const std::string& name, const char* kind) {
        if (!names.contains(name))
            problems.Report(source.file, source.LineOfQuoted(name),
                            std::string("no ") + kind + " \"" + name + "\"");
    };
    for (const auto& layer : Part(animator, "layers")) {
        // Where at() is used the part is required: without it an exception ends the check of this
        // file and is reported below. What may be left out is fetched with Part or asked for
        // first.
        const ordered_json& states = layer.at("states");
        if (layer.contains("default")) known(states, layer["default"], "state");
        for (const auto& [name, state] : states.items())
            if (state.contains("clip")) known(clips, state["clip"], "clip");
        for (const auto& transition : Part(layer, "transitions")) {
            if (transition.contains("from")) known(states, transition["from"], "state");
            known(states, transition.at("to"), "state");
            for (const auto& [parameter, value] : Part(transition, "when").items())
                known(parameters, parameter, "parameter");
        }
    }
    for (const auto& [name, clip] : clips.items())
        for (const auto& [path, keys] : Part(clip, "curves").items()) {
            // Only curves that change a drawing hold names to look up; the name is the second item
            // of each key, and an empty one is allowed.
            if (!path.ends_with(":sprite")) continue;
            for (const auto& key : keys)
                if (std::string sprite = key.at(1); !sprite.empty() && !catalog.HasSprite(sprite))
                    problems.Report(source.file, source.LineOfQuoted(sprite),
                                    "no drawing \"" + sprite + "\"");
        }
}

}  // namespace

/// Every state, clip, parameter and drawing that an animator mentions exists.
void CheckAnimators(const Catalog& catalog, Problems& problems) {
    for (const auto& source : catalog.content.Sources()) {
        // After a parse error the JSON stays null, and that was reported when the file was read.
        if (source->kind != Kind::Animator || source->json.is_null()) continue;
        try {
            // The count before the check shows afterwards whether this file added a problem.
            size_t known = problems.All().size();
            CheckOne(catalog, *source, problems);
            // What the names don't tell, the engine finds.
            if (problems.All().size() == known) Engine::AnimatorStates::FromJson(source->text);
        } catch (const std::exception& error) {
            problems.Report(source->file, 0, std::string("not an animator: ") + error.what());
        }
    }
}

}  // namespace Packer
