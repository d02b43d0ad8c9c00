/*
 * Checks that the names inside each figure lead somewhere. A FigureCheck is made for one figure
 * and gathers its bones and slots as it reads them, so that later parts can be compared with them.
 * A wrong name is reported and the check goes on, while a missing or misshapen part throws and
 * ends the check of that figure only.
 */
#include <set>

#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

using nlohmann::ordered_json;

/// Looks through one figure.
struct FigureCheck {
    const Catalog& catalog;
    const Source& source;
    Problems& problems;
    // Filled by Run while it reads; Known is only as good as what has been gathered by then.
    std::set<std::string> bones = {}, slots = {};

    void Wrong(const std::string& name, const std::string& what) const {
        problems.Report(source.file, source.LineOfQuoted(name), what);
    }

    void Drawing(const ordered_json& name) const {
        // A name that is empty or not text, such as null, asks for no drawing.
        if (!name.is_string() || name.get<std::string>().empty()) return;
        if (!catalog.HasSprite(name)) Wrong(name, "no drawing \"" + name.get<std::string>() + "\"");
    }

    void Known(const std::set<std::string>& names, const std::string& name, const char* kind) const {
        if (!names.contains(name)) Wrong(name, std::string("no ") + kind + " \"" + name + "\"");
    }

    // The order matters: slots name bones, and skins and animations name slots, so each set must
    // be full before it is used.
    void Run() {
        const ordered_json& figure = source.json;
        for (const auto& bone : figure.at("bones")) {
            // The parent is looked up before the bone itself is added, so it must stand earlier in
            // the list. An arm listed before its parent body is reported, and so is a bone that is
            // its own parent.
            if (bone.contains("parent")) Known(bones, bone["parent"], "bone before this one is called");
            if (!bones.insert(bone.at("name")).second) Wrong(bone["name"], "a bone exists twice");
        }
        for (const auto& slot : figure.at("slots")) {
            Known(bones, slot.at("bone"), "bone");
            if (slot.contains("drawing")) Drawing(slot["drawing"]);
            if (!slots.insert(slot.at("name")).second) Wrong(slot["name"], "a slot exists twice");
        }
        for (const auto& [skin, parts] : Part(figure, "skins").items())
            for (const auto& [slot, drawing] : parts.items()) {
                Known(slots, slot, "slot");
                Drawing(drawing);
            }
        for (const auto& [name, animation] : Part(figure, "animations").items()) {
            for (const auto& [bone, curves] : Part(animation, "bones").items()) Known(bones, bone, "bone");
            for (const auto& [slot, curves] : Part(animation, "slots").items()) {
                Known(slots, slot, "slot");
                for (const auto& key : Part(curves, "drawing")) Drawing(key.at(1));
            }
        }
    }
};

}  // namespace

/// Every bone, slot and drawing that a figure mentions exists.
void CheckFigures(const Catalog& catalog, Problems& problems) {
    for (const auto& source : catalog.content.Sources()) {
        if (source->kind != Kind::Figure || source->json.is_null()) continue;
        try {
            FigureCheck{catalog, *source, problems}.Run();
        } catch (const nlohmann::json::exception& error) {
            problems.Report(source->file, 0, std::string("not a figure: ") + error.what());
        }
    }
}

}  // namespace Packer
