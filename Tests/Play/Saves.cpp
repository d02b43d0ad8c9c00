/*
 * Keeps the text of each record from the moment of construction and compares it later: Changed
 * with the records in memory, Lost with the deciphered files on the disk. Differences in moments
 * alone do not count in either.
 */
#include "Tests/Play/Saves.h"

#include <algorithm>
#include <regex>

#include "Scripts/Records/Saves/SLTools.h"
#include "Scripts/Records/Saves/SaveFile.h"
#include "Scripts/Records/Saves/SaveText.h"

using namespace Game;

namespace {

/// Without the moments: some are carried along every second, and saved with what happens next.
std::string Timeless(const std::string& text) {
    // Ten digits that begin with 1, as seconds since 1970 have; longer and shorter numbers stay.
    static const std::regex moment("\\b1\\d{9}\\b");
    return std::regex_replace(text, moment, "a moment");
}

bool IsSame(const std::string& one, const std::string& other) {
    return one == other || Timeless(one) == Timeless(other);
}

}  // namespace

Saves::Saves() {
    for (auto& [file, record] : SLTools::Records()) texts[file] = record->WriteText();
}

std::vector<std::string> Saves::Changed() const {
    std::vector<std::string> changed;
    for (auto& [file, record] : SLTools::Records())
        if (auto known = texts.find(file);
            known == texts.end() || !IsSame(known->second, record->WriteText()))
            changed.push_back(file);
    return changed;
}

std::vector<std::string> Saves::Lost() const {
    std::vector<std::string> lost;
    for (auto& [file, record] : texts) {
        const std::string found = SaveFile(file).Read(SaveFile::Copy::Main);
        // What was never changed was never saved: the next start makes it anew.
        if (found.empty()) continue;
        const std::string text = Timeless(record), kept = Timeless(SaveText::Decipher(found));
        if (kept == text) continue;
        // Ends with the shorter text at the latest, so `from` never lies beyond either. If they
        // part at 200, both excerpts start at 140 and show what led up to it.
        const size_t same = std::ranges::mismatch(kept, text).in1 - kept.begin();
        const size_t from = same > 60 ? same - 60 : 0;
        lost.push_back(file + "\n  was:   " + text.substr(from, 160) +
                       "\n  saved: " + (from < kept.size() ? kept.substr(from, 160) : ""));
    }
    return lost;
}
