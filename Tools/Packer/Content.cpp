/*
 * Reads the assets folder into Sources, which the checks then search. Content lists the files in a
 * fixed order, tells kind, bundle and name from each path, and then reads and parses the files in
 * parallel. Only after that are they entered by name, and bundles with tables come last, as their
 * texts are made by a Tables::Book and not read as they stand. What goes wrong with a file is
 * reported as a problem, and the others are still read.
 */
#include "Tools/Packer/Content.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "Engine/Core/Unicode.h"
#include "Tools/Packer/Parallel.h"

namespace Packer {

namespace fs = std::filesystem;
using nlohmann::ordered_json;

namespace {

/// What a file is goes by its ending; the longest that fits counts.
constexpr std::pair<std::string_view, Kind> Endings[] = {{".figure.json", Kind::Figure},
                                                         {".animator.json", Kind::Animator},
                                                         {".particles.json", Kind::Particles},
                                                         {".sound.json", Kind::Sound},
                                                         {".score.json", Kind::Score},
                                                         {"/icons.json", Kind::Icons},
                                                         {".json", Kind::Text},
                                                         {".txt", Kind::Text},
                                                         {".svg", Kind::Drawing},
                                                         {".xml", Kind::Template}};

/// Walks a text and counts the lines that it passes.
struct CountingReader {
    using difference_type = ptrdiff_t;
    using value_type = char;
    using pointer = const char*;
    using reference = const char&;
    using iterator_category = std::input_iterator_tag;

    reference operator*() const { return *at; }
    // A line break counts once it has been passed, so a problem found on a line still gets that
    // line's number.
    CountingReader& operator++() {
        *line += *at == '\n';
        ++at;
        return *this;
    }
    CountingReader operator++(int) {
        CountingReader before = *this;
        ++*this;
        return before;
    }
    bool operator==(const CountingReader& other) const { return at == other.at; }

    const char* at;
    // A pointer, because the parser works on copies of the reader and all of them must move one
    // count.
    int* line;
};

/// Parses JSON and refuses a key that stands twice in one object, which would silently lose the first.
void ParseJson(Source& source, Problems& problems) {
    int line = 1;
    // One set for each object that is open, the innermost last. So {"a": {"a": 1}} is fine, while
    // {"a": 1, "a": 2} is reported.
    std::vector<std::set<std::string>> keys;
    auto watch = [&](int, ordered_json::parse_event_t event, ordered_json& value) {
        if (event == ordered_json::parse_event_t::object_start) keys.emplace_back();
        if (event == ordered_json::parse_event_t::object_end) keys.pop_back();
        if (event == ordered_json::parse_event_t::key && !keys.back().insert(value.get<std::string>()).second)
            problems.Report(source.file, line,
                            "\"" + value.get<std::string>() + "\" stands twice in one object");
        return true;
    };
    const char* start = source.text.data();
    try {
        source.json = ordered_json::parse(CountingReader{start, &line},
                                          CountingReader{start + source.text.size(), &line}, watch);
    } catch (const ordered_json::parse_error& error) {
        std::string what = error.what();
        // The parser counts bytes from 1 and LineAt from 0; a 0 from the parser must not go below
        // zero.
        problems.Report(source.file, source.LineAt(error.byte ? error.byte - 1 : 0),
                        "bad JSON: " + what.substr(std::min(what.size(), what.rfind(": ") + 2)));
    }
}

void ParseXml(Source& source, Problems& problems) {
    // The added flag keeps white space that is all an element contains, as in <a> </a>, which
    // would otherwise be dropped.
    pugi::xml_parse_result result = source.xml.load_buffer(
        source.text.data(), source.text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result)
        problems.Report(source.file, source.LineAt(result.offset),
                        std::string("bad XML: ") + result.description());
}

bool IsJson(Kind kind, const std::string& file) {
    // Kind::Text stands for .txt as well as .json, so the kind alone doesn't tell.
    return kind != Kind::Drawing && kind != Kind::Template && file.ends_with(".json");
}

void Read(const fs::path& path, Source& source, Problems& problems) {
    std::ifstream stream(path, std::ios::binary);
    source.text.assign(std::istreambuf_iterator<char>(stream), {});
    if (!stream) problems.Report(source.file, 0, "cannot be read");
    // The mark goes before parsing, so that the offsets in error messages fit the text that lines
    // are counted in.
    source.text = std::string(Engine::SkipByteOrderMark(source.text));
    if (IsJson(source.kind, source.file)) ParseJson(source, problems);
    if (source.kind == Kind::Drawing || source.kind == Kind::Template) ParseXml(source, problems);
}

/// Tables in their short form stand beside the schema that tells how to finish them.
bool HasTables(const fs::path& bundle) {
    return fs::exists(bundle / "tables.schema");
}

}  // namespace

int Source::LineAt(ptrdiff_t offset) const {
    offset = std::clamp<ptrdiff_t>(offset, 0, text.size());
    return 1 + std::count(text.begin(), text.begin() + offset, '\n');
}

int Source::LineOf(std::string_view part) const {
    size_t at = text.find(part);
    // The first place counts when the part occurs more than once, and 0 means that it was not
    // found.
    return at == std::string::npos ? 0 : LineAt(at);
}

Content::Content(const fs::path& folder, Problems& problems) {
    std::vector<fs::path> paths;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.is_directory()) bundles.push_back(entry.path().filename());
    // A directory is listed in no particular order; sorting makes sources and problems come out
    // alike on every machine.
    std::ranges::sort(bundles);
    for (const std::string& bundle : bundles) {
        if (HasTables(folder / bundle)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(folder / bundle))
            if (entry.is_regular_file()) paths.push_back(entry.path());
    }
    std::ranges::sort(paths);

    // Runs alongside sources: read[i] is the path of sources[i], so both must grow together.
    std::vector<fs::path> read;
    for (const fs::path& path : paths) {
        std::string below = path.lexically_relative(folder).generic_string();
        // These are skipped before the ending is looked up, or they would be reported as unknown.
        if (path.filename().string().starts_with(".") || path.extension() == ".md") continue;
        // The first hit wins, so in Endings ".figure.json" and its like must stand above ".json".
        auto ending =
            std::ranges::find_if(Endings, [&](auto& ending) { return below.ends_with(ending.first); });
        std::string file = (folder.filename() / below).generic_string();
        if (ending == std::end(Endings)) {
            problems.Report(file, 0, "no one knows this kind of file");
            continue;
        }
        auto source = std::make_unique<Source>();
        source->kind = ending->second;
        source->file = file;
        source->bundle = below.substr(0, below.find('/'));
        source->name = below.substr(source->bundle.size() + 1);
        // The ending can be longer than the name: "/icons.json" has 11 characters and "icons.json"
        // only 10. Taking the smaller number leaves an empty name where the size would wrap
        // around.
        source->name.resize(source->name.size() - std::min(source->name.size(), ending->first.size()));
        if (source->bundle != "Resources" || source->kind == Kind::Drawing)
            source->name.erase(0, source->name.rfind('/') + 1);
        sources.push_back(std::move(source));
        read.push_back(path);
    }
    // Each call writes only to its own source, but all share problems.
    InParallel(sources.size(), [&](size_t i) { Read(read[i], *sources[i], problems); });
    for (const auto& source : sources) byName.emplace(source->name, source.get());
    for (const std::string& bundle : bundles)
        if (HasTables(folder / bundle))
            AddTables(folder / bundle, (folder.filename() / bundle).generic_string(), problems);
}

void Content::Add(std::unique_ptr<Source> source) {
    if (!source) return;
    // Must come before the move, which leaves source empty.
    byName.emplace(source->name, source.get());
    sources.push_back(std::move(source));
}

void Content::AddTables(const fs::path& folder, const std::string& shownFolder, Problems& problems) {
    const Tables::Book book(folder);
    for (const auto& fault : book.Faults())
        problems.Report(shownFolder + "/" + fault.place.file, fault.place.line, fault.text);
    // A book with any fault adds nothing, neither needs nor files.
    if (!book.Faults().empty()) return;
    tableNeeds = book.Needs();
    // The book names its files from its own folder; problems are shown with the path from the
    // assets folder on.
    for (auto& need : tableNeeds) need.place.file = shownFolder + "/" + need.place.file;
    for (auto& [name, text] : book.Files()) {
        auto source = std::make_unique<Source>();
        source->kind = Kind::Text;
        source->file = shownFolder + "/" + name + ".json";
        source->bundle = folder.filename();
        source->name = name;
        source->json = ordered_json::parse(text);
        source->text = text;
        Add(std::move(source));
    }
}

const Source* Content::Find(Kind kind, std::string_view name, std::string_view bundle) const {
    const Source* found = nullptr;
    auto [first, last] = byName.equal_range(std::string(name));
    for (; first != last; ++first) {
        const Source* source = first->second;
        // The first of the right kind is taken, and one from the asked bundle replaces it. If A
        // and B both have a Hall, asking for B gives B's, and asking for C still gives one of the
        // two.
        if (source->kind == kind && (!found || source->bundle == bundle)) found = source;
    }
    return found;
}

}  // namespace Packer
