/*
 * Turns every SVG file and every icons.json entry into one self-contained SVG text, with all
 * borrowed drawings and icons copied in. ComposeDrawings lists the jobs first and then runs them
 * in parallel, each with its own Composer. A file goes through Expand, which copies its tree, and
 * an entry gets a small tree built for it. In both, PutIn walks down and Replace swaps each
 * reference for its part, calling Expand again for drawings within drawings. Mistakes travel as
 * exceptions up to the nearest place that knows a file and line, where they are reported so that
 * the work can go on.
 */
#include "Tools/Packer/Drawings.h"

#include <algorithm>
#include <fstream>
#include <list>
#include <regex>
#include <set>
#include <sstream>

#include "Tools/Packer/Parallel.h"

namespace Packer {

IconSet::IconSet(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error("No icon set at " + file.string());
    set = nlohmann::json::parse(stream);
    std::ifstream characters(file.parent_path() / "chars.json");
    if (!characters) return;
    // These five code points are the skin tone modifiers. A code that contains one anywhere is
    // dropped, so "1f44b-1f3fb" goes and "1f44b" stays.
    const std::regex shade("1f3f[b-f]");
    const nlohmann::json names = nlohmann::json::parse(characters);
    for (const auto& [code, icon] : names.items())
        if (!std::regex_search(code, shade)) emoji[code] = icon;
}

// Looks among the real icons first and then among the aliases. An icon without a measure of its
// own takes that of the set, and 16 if the set gives none either.
std::optional<IconSet::Icon> IconSet::Find(const std::string& name) const {
    const auto& icons = set.at("icons");
    if (auto icon = icons.find(name); icon != icons.end())
        return Icon{icon->at("body"), icon->value("width", set.value("width", 16.f)),
                    icon->value("height", set.value("height", 16.f))};
    auto aliases = set.find("aliases");
    if (aliases == set.end() || !aliases->contains(name)) return std::nullopt;
    const auto& alias = aliases->at(name);
    // The parent may be an alias itself, so the search repeats until it reaches a real icon. Each
    // alias on the way adds its own flip, and two flips cancel out.
    std::optional<Icon> icon = Find(alias.at("parent"));
    if (icon && alias.value("hFlip", false)) {
        std::ostringstream flipped;
        // The matrix maps x to width - x. Mirroring alone would move the icon left of its box, and
        // the shift by the width brings it back: at width 16, x = 3 lands on 13.
        flipped << "<g transform=\"matrix(-1 0 0 1 " << icon->width << " 0)\">" << icon->body << "</g>";
        icon->body = flipped.str();
    }
    return icon;
}

// A name counts as near when one contains the other, so both "arrow" and "arrow-left-bold" find
// "arrow-left". The result is made to be appended to an error message: it brings its own "; near
// it: " and is empty when nothing matches.
std::string IconSet::Suggest(const std::string& name) const {
    std::string near;
    int left = 3;
    for (const auto& [known, icon] : set.at("icons").items())
        if (left > 0 && (known.find(name) != std::string::npos || name.find(known) != std::string::npos)) {
            near += (near.empty() ? "; near it: " : ", ") + known;
            --left;
        }
    return near;
}

namespace {

// A fault in what an author wrote, as opposed to a failure of the program. Throw it only where a
// caller within Composer catches it and adds the file and line.
struct Mistake : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Makes one drawing whole, with the drawings and icons that it puts in.
class Composer {
public:
    Composer(const Content& content, const IconSet& icons, Problems& problems)
        : content(content), icons(icons), problems(problems) {}

    /// The drawing of a file, ready to be rendered. None when it is broken; the reason is reported.
    std::optional<Drawing> FromFile(const Source& source) {
        Drawing drawing{source.bundle, source.name, &source, 1, "", {}, {}, 0};
        pugi::xml_document whole;
        if (!Expand(source, whole)) return std::nullopt;
        pugi::xml_node root = whole.document_element();
        drawing.size = SizeOf(root);
        // Stays 0 when the attribute is absent, which later means the usual density.
        drawing.density = root.attribute("data-density").as_float();
        try {
            drawing.border = ParseSlice(root.attribute("data-slice").as_string(), drawing.size);
        } catch (const Mistake& mistake) {
            // A bad slice is reported but does not stop the drawing, so that further mistakes come
            // to light in the same run.
            problems.Report(source.file, source.LineOf(source.xml.document_element()), mistake.what());
        }
        drawing.svg = Text(whole);
        return drawing;
    }

    /// The drawing of one line in an icons.json.
    std::optional<Drawing> FromIcon(const Source& source, const std::string& name,
                                    const nlohmann::ordered_json& entry) {
        Drawing drawing{source.bundle, name, &source, source.LineOfQuoted(name), "", {}, {}, 0};
        try {
            // An icon with a backdrop shrinks to 0.7 by default so that the backdrop shows around
            // it; without one it fills the square.
            float size = entry.value("size", 96.f),
                  fit = entry.value("fit", entry.contains("back") ? 0.7f : 1.f);
            drawing.size = {size, size};
            pugi::xml_document whole;
            pugi::xml_node root = NewRoot(whole, drawing.size);
            // SVG paints in document order, so the backdrop has to be appended before the icon to
            // lie behind it.
            if (entry.contains("back")) {
                pugi::xml_node back = root.append_child("use");
                back.append_attribute("data-drawing") = entry["back"].get<std::string>().c_str();
                Place(back, {0, 0, size, size});
            }
            pugi::xml_node use = root.append_child("use");
            use.append_attribute("data-icon") = entry.at("icon").get<std::string>().c_str();
            // Centres the icon: at size 96 and fit 0.7 the margin is 14.4 on each side and the
            // icon measures 67.2.
            float margin = size * (1 - fit) / 2;
            Place(use, {margin, margin, size * fit, size * fit});
            // Rewritten as "from:to,from:to", the form in which a <use> in a file gives it. It
            // must be in place before PutIn, which reads the attribute and then removes the <use>.
            if (entry.contains("recolor")) {
                std::string recolor;
                for (const auto& [from, to] : entry["recolor"].items())
                    recolor += (recolor.empty() ? "" : ",") + from + ":" + to.get<std::string>();
                use.append_attribute("data-recolor") = recolor.c_str();
            }
            PutIn(root, source, drawing.line);
            drawing.svg = Text(whole);
            return drawing;
        } catch (const Mistake& mistake) {
            problems.Report(source.file, drawing.line, mistake.what());
        } catch (const nlohmann::json::exception& error) {
            problems.Report(source.file, drawing.line, "\"" + name + "\" " + error.what());
        }
        return std::nullopt;
    }

private:
    // The result is what gets rendered and also part of the fingerprint in the cache, so a change
    // to this format makes all drawings render anew.
    static std::string Text(const pugi::xml_document& document) {
        std::ostringstream stream;
        document.save(stream, "", pugi::format_raw | pugi::format_no_declaration);
        return stream.str();
    }

    static pugi::xml_node NewRoot(pugi::xml_document& document, Engine::Vec2 size) {
        pugi::xml_node root = document.append_child("svg");
        root.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
        Place(root, {0, 0, size.x, size.y});
        return root;
    }

    static void Place(pugi::xml_node node, Engine::Rect place) {
        node.append_attribute("x") = place.x;
        node.append_attribute("y") = place.y;
        node.append_attribute("width") = place.width;
        node.append_attribute("height") = place.height;
    }

    static Engine::Vec2 SizeOf(pugi::xml_node svg) {
        Engine::Vec2 size{svg.attribute("width").as_float(), svg.attribute("height").as_float()};
        if (size.x <= 0 || size.y <= 0) throw Mistake("a drawing needs a width and a height");
        return size;
    }

    // Takes exactly four numbers. Anything after them is refused, as are negative ones and borders
    // that together exceed the drawing.
    static Engine::Sprite::Border ParseSlice(const std::string& text, Engine::Vec2 size) {
        if (text.empty()) return {};
        std::istringstream numbers(text);
        float left, top, right, bottom;
        if (!(numbers >> left >> top >> right >> bottom) || !(numbers >> std::ws).eof() || left < 0 ||
            top < 0 || right < 0 || bottom < 0 || left + right > size.x || top + bottom > size.y)
            throw Mistake("data-slice wants \"left top right bottom\" within the drawing, not \"" + text +
                          "\"");
        // The order changes here: the text says left, top, right, bottom, but Border wants left,
        // bottom, right, top. "4 8 5 2" becomes {4, 2, 5, 8}.
        return {left, bottom, right, top};
    }

    /// Copies a drawing's tree into `whole`, put-ins included. False when it is broken.
    bool Expand(const Source& source, pugi::xml_document& whole) {
        // `open` holds the drawings being expanded right now, outermost first. If A puts in B and
        // B puts in A, the second Expand of A throws here, before the try, so the mistake is
        // reported at the <use> in B that closes the circle. The same drawing twice side by side
        // is fine, as it is popped in between.
        if (std::ranges::find(open, &source) != open.end())
            throw Mistake("\"" + source.name + "\" would contain itself");
        pugi::xml_node root = source.xml.document_element();
        if (!root) return false;
        open.push_back(&source);
        bool good = false;
        try {
            if (std::string_view(root.name()) != "svg") throw Mistake("not an SVG drawing");
            SizeOf(root);
            pugi::xml_node copy = whole.append_copy(root);
            // Replace may give the root another width and height. Without a viewBox that would
            // crop the content or leave it small in a corner instead of scaling it.
            if (!copy.attribute("viewBox")) {
                Engine::Vec2 size = SizeOf(root);
                std::ostringstream box;
                box << "0 0 " << size.x << ' ' << size.y;
                copy.append_attribute("viewBox") = box.str().c_str();
            }
            // Must come before PutIn: now the tree holds only the drawing's own colours, so what
            // it puts in keeps its own unless its <use> recolours it.
            Recolored(copy, copy.attribute("data-recolor").as_string(), "the drawing");
            PutIn(copy, source, 0, root);
            good = true;
        } catch (const Mistake& mistake) {
            problems.Report(source.file, source.LineOf(root), mistake.what());
        }
        open.pop_back();
        return good;
    }

    /// Replaces each <use data-icon> and <use data-drawing> below `node` by what it names. `original` is the
    /// same node in the file, for line numbers.
    void PutIn(pugi::xml_node node, const Source& source, int line, pugi::xml_node original = {}) {
        // The copy's nodes do not know their place in the file, so the original tree is walked in
        // step with it. For an icons.json entry there is no original, and `line` serves for all
        // nodes.
        pugi::xml_node next, nextOriginal = original.first_child();
        for (pugi::xml_node child = node.first_child(); child; child = next) {
            // Taken before the child is handled, since Replace removes the child from the tree. It
            // also skips the group that Replace inserts, whose content is finished already.
            next = child.next_sibling();
            int childLine = nextOriginal ? source.LineOf(nextOriginal) : line;
            try {
                if (child.attribute("data-icon") || child.attribute("data-drawing"))
                    Replace(child, source);
                else
                    PutIn(child, source, line, nextOriginal);
            } catch (const Mistake& mistake) {
                problems.Report(source.file, childLine, mistake.what());
            }
            nextOriginal = nextOriginal.next_sibling();
        }
    }

    // Builds the part in a document of its own, adjusts its root to what the <use> asks for, and
    // then puts it in the place of the <use>. An icon name wins over a drawing name if both are
    // given.
    void Replace(pugi::xml_node use, const Source& source) {
        std::string iconName = use.attribute("data-icon").as_string();
        std::string drawingName = use.attribute("data-drawing").as_string();
        pugi::xml_document part;
        if (!iconName.empty()) {
            std::optional<IconSet::Icon> icon = icons.Find(iconName);
            if (!icon) throw Mistake("no icon \"" + iconName + "\"" + icons.Suggest(iconName));
            std::ostringstream svg;
            svg << "<svg width=\"" << icon->width << "\" height=\"" << icon->height << "\" viewBox=\"0 0 "
                << icon->width << ' ' << icon->height << "\">" << icon->body << "</svg>";
            part.load_string(svg.str().c_str());
        } else {
            const Source* other = content.Find(Kind::Drawing, drawingName, source.bundle);
            if (!other) throw Mistake("no drawing \"" + drawingName + "\"");
            if (!Expand(*other, part)) return;
        }
        pugi::xml_node root = part.document_element();
        // Ids must be unique in the whole drawing, though the same part may come in several times.
        // Inner parts are finished first, so they get the lower number and are prefixed again
        // along with the part around them.
        PrefixIds(root, "p" + std::to_string(++partCount) + "-");
        Recolored(root, use.attribute("data-recolor").as_string(), iconName + drawingName);
        // Shows a section of the part: "0 0 8 16" on an icon of 16 by 16 gives its left half.
        if (use.attribute("data-view")) Set(root, "viewBox", use.attribute("data-view").value());
        for (const char* name : {"x", "y", "width", "height", "preserveAspectRatio"})
            if (use.attribute(name)) Set(root, name, use.attribute(name).value());

        // What else the <use> says (opacity, transform, …) holds for the part as a whole.
        pugi::xml_node group = use.parent().insert_child_before("g", use);
        static const std::set<std::string_view> ours = {"x", "y", "width", "height", "preserveAspectRatio"};
        for (pugi::xml_attribute attribute : use.attributes())
            if (!ours.contains(attribute.name()) && !std::string_view(attribute.name()).starts_with("data-"))
                group.append_copy(attribute);
        group.append_copy(root);
        use.parent().remove_child(use);
    }

    // Turns the parser's invalid_argument into a Mistake, so that callers have one type to catch.
    // A colour that does not occur is a mistake too, as the recolouring would silently do nothing.
    static void Recolored(pugi::xml_node node, const std::string& recolor, const std::string& what) {
        try {
            std::string missing = SwapColors(node, ParseRecolor(recolor));
            if (!missing.empty()) throw Mistake("no colour " + missing + " in " + what);
        } catch (const std::invalid_argument& error) {
            throw Mistake(error.what());
        }
    }

    static void Set(pugi::xml_node node, const char* name, const char* value) {
        pugi::xml_attribute attribute = node.attribute(name);
        (attribute ? attribute : node.append_attribute(name)) = value;
    }

    const Content& content;
    const IconSet& icons;
    Problems& problems;
    std::vector<const Source*> open;
    int partCount = 0;
};

}  // namespace

std::vector<Drawing> ComposeDrawings(const Content& content, const IconSet& icons, Problems& problems) {
    struct Job {
        const Source* source;
        const nlohmann::ordered_json* entry;
        std::string name;
    };
    std::vector<Job> jobs;
    // A list, because jobs keep pointers to these entries and a list does not move its elements
    // when it grows.
    std::list<nlohmann::ordered_json> emoji;
    for (const auto& source : content.Sources()) {
        if (source->kind == Kind::Drawing) jobs.push_back({source.get(), nullptr, source->name});
        if (source->kind == Kind::Icons)
            for (const auto& [name, entry] : source->json.items()) {
                if (name != "Emoji_*") {
                    jobs.push_back({source.get(), &entry, name});
                    continue;
                }
                for (const auto& [code, icon] : icons.Emoji()) {
                    // Each emoji gets a copy of the "Emoji_*" entry with its own icon, so size,
                    // fit, backdrop and recolouring hold for all of them.
                    nlohmann::ordered_json& own = emoji.emplace_back(entry);
                    own["icon"] = icon;
                    jobs.push_back({source.get(), &own, "Emoji_" + code});
                }
            }
    }
    // Sized beforehand so that each worker writes only to its own slot. The order of the drawings
    // then follows the jobs and not the timing of the threads.
    std::vector<std::optional<Drawing>> made(jobs.size());
    InParallel(jobs.size(), [&](size_t i) {
        // A fresh Composer for each job keeps `open` and the part numbers apart between threads.
        // Numbers that start anew also make the SVG text, and with it the cache key, independent
        // of the other drawings.
        Composer composer(content, icons, problems);
        const Job& job = jobs[i];
        made[i] =
            job.entry ? composer.FromIcon(*job.source, job.name, *job.entry) : composer.FromFile(*job.source);
    });

    std::vector<Drawing> drawings;
    // Keeps pointers into `drawings`, so it may be filled only once that vector has stopped
    // growing.
    std::map<std::string, const Drawing*> seen;
    for (auto& drawing : made)
        if (drawing) drawings.push_back(std::move(*drawing));
    for (const Drawing& drawing : drawings) {
        auto [first, fresh] = seen.emplace(drawing.bundle + "/" + drawing.name, &drawing);
        if (!fresh)
            problems.Report(drawing.source->file, drawing.line,
                            "\"" + drawing.name + "\" is drawn already in " + first->second->source->file);
    }
    return drawings;
}

}  // namespace Packer
