/*
 * Packs the assets into one file per bundle and does only the work that changed sources call for.
 * Pack reads and checks everything first, then gathers each bundle's assets, drawings and sounds
 * in a Parcel and stamps it with a fingerprint of its sources. Parcels whose stamp equals that of
 * the file on disk drop out. The others render and record in parallel through a cache, and are
 * written only if no problem came up. At the end, files of vanished bundles and unused cache
 * entries are removed.
 */
#include "Tools/Packer/Packer.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <set>
#include <sstream>

#include "Engine/Assets/BundleFile.h"
#include "Tools/Packer/Cache.h"
#include "Tools/Packer/Checks.h"
#include "Tools/Packer/Parallel.h"
#include "Tools/Packer/Portraits.h"
#include "Tools/Packer/Render.h"
#include "Tools/Packer/Sound/Studio.h"

namespace Packer {

namespace fs = std::filesystem;
using Engine::BundleFile;
using Engine::BundleIndex;

namespace {

/// To be counted up when the same sources are rendered or laid out in another way than before.
constexpr std::string_view Edition = "3";
/// The same for sounds.
constexpr std::string_view SoundEdition = "sound 1 ";

/// No drawing gets more pixels than this on a side; a larger one is rendered more coarsely.
constexpr float LargestSide = 1792;

/// A drawing on its way into a bundle. Its key is the fingerprint of all that decides its pixels.
struct Print {
    // Points into the vector of drawings in Pack, which must outlive the print and not grow
    // meanwhile.
    const Drawing* drawing;
    float density;
    std::string key;
    BundleIndex::Drawing entry = {};
    std::string pixels = {};

    Print(const Drawing& drawing, float usualDensity)
        : drawing(&drawing), density(drawing.density > 0 ? drawing.density : usualDensity) {
        // Limits the longer side: a drawing of 1024 by 512 units at density 2 would be 2048 pixels
        // wide, so it gets 1792 / 1024 = 1.75 instead.
        density = std::min(density, LargestSide / std::max(drawing.size.x, drawing.size.y));
        std::ostringstream recipe;
        recipe << Edition << ' ' << density << ' ' << drawing.svg;
        key = Fingerprint(recipe.str());
    }

    // Runs on a worker thread, where an exception must not escape, so failures become problems.
    void Render(const Cache& cache, Problems& problems) {
        try {
            pixels = cache.Get(key, [&] { return RenderAnew(); });
            // The cached text is one line of measures followed by packed pixels. Only the first
            // line break separates them, as the binary part may hold more of that byte.
            size_t firstLine = pixels.find('\n') + 1;
            std::istringstream measures(pixels.substr(0, firstLine));
            int left = 0, top = 0;
            measures >> left >> top >> entry.width >> entry.height;
            pixels.erase(0, firstLine);
            // Name, size and border come from the drawing and not from the cache, whose key does
            // not cover the name or the border.
            entry.name = drawing->name;
            entry.size = drawing->size;
            entry.border = drawing->border;
            float width = entry.width / density, height = entry.height / density;
            // Turns pixels counted from the top left into units from the centre, with y upwards.
            // For a drawing of 100 by 50 at density 2, with 40 by 30 pixels found at left 20 and
            // top 10, the cut is {-40, 5, 20, 15}.
            entry.cut = {left / density - entry.size.x / 2, entry.size.y / 2 - top / density - height, width,
                         height};
        } catch (const std::runtime_error& error) {
            problems.Report(drawing->source->file, drawing->line,
                            "\"" + drawing->name + "\" " + error.what());
        }
    }

    // Writes the format that Render takes apart. When changing it, count up Edition, or old cache
    // entries will be read in the new way.
    std::string RenderAnew() const {
        Rendering rendering = Packer::Render(drawing->svg, drawing->size, density);
        std::ostringstream kept;
        kept << rendering.left << ' ' << rendering.top << ' ' << rendering.width << ' ' << rendering.height
             << '\n'
             << BundleFile::Pack(rendering.copies);
        return kept.str();
    }
};

// An empty answer means that the source is not packed as it is: drawings and icons reach the
// bundle as prints.
std::string_view AssetKind(Kind kind) {
    switch (kind) {
        case Kind::Text:
            return "text";
        case Kind::Template:
            return "template";
        case Kind::Figure:
            return "figure";
        case Kind::Animator:
            return "animator";
        case Kind::Particles:
            return "particles";
        case Kind::Sound:
        case Kind::Score:
            return "sound";
        case Kind::Drawing:
        case Kind::Icons:
            break;
    }
    return "";
}

/// A template without indentation and comments. Its lines stay, so that what does not fit can be found.
std::string CompactTemplate(std::string_view text) {
    // Takes one character at a time, but a comment as a whole, of which only the line breaks
    // remain. Spaces are dropped where a line begins, so "<a>\n  <b/>" becomes "<a>\n<b/>".
    std::string compact;
    while (!text.empty()) {
        size_t length = text.starts_with("<!--") ? text.find("-->") + 3 : std::min<size_t>(1, text.size());
        std::string_view part = text.substr(0, length);
        text.remove_prefix(length);
        if (length > 1) {
            compact.append(size_t(std::ranges::count(part, '\n')), '\n');
        } else if (part != " " || (!compact.empty() && compact.back() != '\n')) {
            compact += part;
        }
    }
    return compact;
}

/// A source without what only its author needs.
std::string Compact(const Source& source) {
    if (source.kind == Kind::Template) return CompactTemplate(source.text);
    return source.file.ends_with(".json") ? source.json.dump() : source.text;
}

/// A sound or score on its way into a bundle, where it takes the place of its recipe.
struct Recording {
    // Remembers an index and not a pointer, because `contents` still grows while recordings are
    // added.
    const Source* source;
    size_t place;
    std::string key;

    void Record(std::vector<std::string>& contents, const Cache& cache, const fs::path& soundFont,
                Problems& problems) const {
        try {
            contents[place] = cache.Get(key, [&] { return RecordSound(*source, soundFont); });
        } catch (const std::exception& error) {
            problems.Report(source->file, 0, error.what());
        }
    }
};

/// One bundle in the making.
struct Parcel {
    // Entry i of `index.assets` describes `contents[i]`, so both must grow together. Drawings
    // follow after all assets, in the order of `prints`.
    std::string name;
    BundleIndex index;
    std::vector<std::string> contents;
    std::vector<Print> prints;
    std::vector<Recording> recordings;

    void Add(const Source& source) {
        std::string_view kind = AssetKind(source.kind);
        if (kind.empty()) return;
        index.assets.push_back({std::string(kind), source.name, {}});
        contents.push_back(Compact(source));
        // The key is made from the compacted recipe, so new indentation in a JSON file does not
        // cause a new recording.
        if (kind == "sound")
            recordings.push_back(
                {&source, contents.size() - 1, Fingerprint(std::string(SoundEdition) + contents.back())});
    }

    // Must run before Record replaces recipes by sound: the stamp speaks of sources, so it can be
    // known and compared before any costly work.
    void Stamp() {
        std::ostringstream all;
        all << Edition << SoundEdition;
        for (size_t i = 0; i < contents.size(); ++i)
            all << index.assets[i].kind << '/' << index.assets[i].name << Fingerprint(contents[i]);
        for (const Print& print : prints) {
            // Name and border go in on their own, since the print's key covers only what decides
            // the pixels.
            const auto& border = print.drawing->border;
            all << print.drawing->name << print.key << border.left << ' ' << border.bottom << ' '
                << border.right << ' ' << border.top;
        }
        index.stamp = Fingerprint(all.str());
    }

    bool IsPackedIn(const fs::path& folder) const {
        try {
            return BundleFile(folder / name).Index().stamp == index.stamp;
        } catch (const std::runtime_error&) {
            // A bundle that is absent or unreadable counts as changed and is written anew.
            return false;
        }
    }

    void Write(const fs::path& folder) {
        std::vector<std::string_view> all(contents.begin(), contents.end());
        for (Print& print : prints) {
            index.drawings.push_back(print.entry);
            all.push_back(print.pixels);
        }
        BundleFile::Write(folder / name, index, all);
    }
};

/// Bundles whose folder is gone must not be found any more.
void DropStrangers(const fs::path& folder, const std::vector<std::string>& bundles) {
    // Goes by file name alone, so whatever else lies in this folder is removed as well.
    std::set<std::string> known(bundles.begin(), bundles.end());
    for (const auto& entry : fs::directory_iterator(folder))
        if (!known.contains(entry.path().filename())) fs::remove(entry);
}

}  // namespace

int Pack(const Settings& settings, Problems& problems) {
    Content content(settings.assets, problems);
    // Portraits are added as drawing sources, so this has to come before the drawings are
    // composed.
    AddPortraits(content);
    std::vector<Drawing> drawings = ComposeDrawings(content, IconSet(settings.icons), problems);
    if (problems.Any()) return 0;
    Catalog catalog(content, drawings);
    for (Check check : AllChecks()) check(catalog, problems);
    if (problems.Any()) return 0;

    std::set<std::string> keys;
    std::vector<Parcel> parcels;
    for (const std::string& bundle : content.Bundles()) {
        Parcel& parcel = parcels.emplace_back(Parcel{bundle, {}, {}, {}, {}});
        for (const auto& source : content.Sources())
            if (source->bundle == bundle) parcel.Add(*source);
        for (const Drawing& drawing : drawings)
            if (drawing.bundle == bundle)
                keys.insert(parcel.prints.emplace_back(drawing, settings.density).key);
        // Keys are gathered for all bundles, also for those that drop out below. Otherwise the
        // cache would lose their entries at the end.
        for (const Recording& recording : parcel.recordings) keys.insert(recording.key);
        parcel.Stamp();
    }
    // Must precede the jobs, which hold references to the parcels and their elements.
    std::erase_if(parcels, [&](const Parcel& parcel) { return parcel.IsPackedIn(settings.bundles); });

    Cache cache(settings.cache);
    // Music takes longest, so it begins.
    std::vector<std::function<void()>> jobs;
    for (Parcel& parcel : parcels)
        for (Recording& recording : parcel.recordings)
            jobs.push_back([&] { recording.Record(parcel.contents, cache, settings.soundFont, problems); });
    for (Parcel& parcel : parcels)
        for (Print& print : parcel.prints) jobs.push_back([&] { print.Render(cache, problems); });
    InParallel(jobs.size(), [&](size_t i) { jobs[i](); });
    if (problems.Any()) return 0;

    fs::create_directories(settings.bundles);
    InParallel(parcels.size(), [&](size_t i) { parcels[i].Write(settings.bundles); });
    DropStrangers(settings.bundles, content.Bundles());
    cache.DropAllBut(keys);
    return int(parcels.size());
}

}  // namespace Packer
