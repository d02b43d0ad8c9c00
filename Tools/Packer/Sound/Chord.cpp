/*
 * Reads chord symbols and finds keys for them. The constructor looks the quality up in a table of
 * halftone steps; Step then picks a single key, while Voicing tries many layouts of the chord and
 * keeps the cheapest.
 */
#include "Tools/Packer/Sound/Chord.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "Tools/Packer/Sound/Synth.h"

namespace Packer {

namespace {

struct Quality {
    std::string_view symbol;
    std::vector<int> steps;
};

// Step looks a number up at place number / 2, so the fifth has to stay at place 2. That is why
// "5", which has no third, holds 7 twice.
const Quality Qualities[] = {
    {"", {0, 4, 7}},
    {"m", {0, 3, 7}},
    {"5", {0, 7, 7}},
    {"6", {0, 4, 7, 9}},
    {"m6", {0, 3, 7, 9}},
    {"69", {0, 4, 7, 9, 14}},
    {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}},
    {"9", {0, 4, 7, 10, 14}},
    {"m9", {0, 3, 7, 10, 14}},
    {"maj9", {0, 4, 7, 11, 14}},
    {"m11", {0, 3, 7, 10, 14, 17}},
    {"13", {0, 4, 7, 10, 14, 21}},
    {"add9", {0, 4, 7, 14}},
    {"madd9", {0, 3, 7, 14}},
    {"sus2", {0, 2, 7}},
    {"sus4", {0, 5, 7}},
    {"7sus4", {0, 5, 7, 10}},
    {"9sus4", {0, 5, 7, 10, 14}},
    {"dim", {0, 3, 6}},
    {"dim7", {0, 3, 6, 9}},
    {"m7b5", {0, 3, 6, 10}},
    {"aug", {0, 4, 8}},
    {"7b9", {0, 4, 7, 10, 13}},
    {"7#5", {0, 4, 8, 10}},
    {"7b13", {0, 4, 7, 10, 14, 20}},
    {"maj7#11", {0, 4, 7, 11, 14, 18}},
};

/// The key of a pitch class that lies nearest to `center`.
int Nearest(int pitchClass, int center) {
    // The second + 12 lifts the negative remainders of C++. Around 60, class 2 gives 62, and class
    // 9 gives 9 above, which is more than 6, hence 57.
    int above = ((pitchClass - center) % 12 + 12) % 12;
    return center + (above > 6 ? above - 12 : above);
}

}  // namespace

Chord::Chord(const std::string& symbol) {
    // No quality in the table starts with # or b, so such a second character belongs to the root.
    // "Cmaj7/E" splits into C, "maj7" and the bass E.
    size_t letters = symbol.size() > 1 && (symbol[1] == '#' || symbol[1] == 'b') ? 2 : 1;
    size_t slash = std::min(symbol.find('/'), symbol.size());
    std::string quality = symbol.substr(std::min(letters, slash), slash - std::min(letters, slash));
    auto known = std::ranges::find(Qualities, quality, &Quality::symbol);
    if (symbol.empty() || symbol[0] < 'A' || symbol[0] > 'G' || known == std::end(Qualities))
        throw std::invalid_argument("\"" + symbol + "\" is no chord that is known here");
    root = bass = KeyOf(symbol.substr(0, letters) + "0") % 12;
    if (slash < symbol.size()) bass = KeyOf(symbol.substr(slash + 1) + "0") % 12;
    steps = known->steps;
}

int Chord::Step(int number, int center) const {
    int base = Nearest(number == 1 ? bass : root, center);
    // The 9 of a "m7" has place 4 among four steps, so it wraps to place 0, an octave up.
    size_t place = size_t(number) / 2;
    if (place < steps.size()) return base + steps[place];
    return base + steps[place % steps.size()] + 12;
}

std::vector<int> Chord::Voicing(int center, const std::vector<int>& before) const {
    // The bass plays the root; from five notes on, the fifth is left out as well.
    std::vector<int> classes;
    // Dm9 keeps the classes 5, 0 and 4; chords of three steps keep their root.
    for (size_t i = steps.size() > 3 ? 1 : 0; i < steps.size(); ++i)
        if (steps.size() < 5 || i != 2) classes.push_back((root + steps[i]) % 12);

    std::vector<int> best;
    float least = std::numeric_limits<float>::max();
    for (size_t lowest = 0; lowest < classes.size(); ++lowest)
        for (int base : {center - 12, center - 6, center}) {
            std::vector<int> keys;
            int key = base;
            // Each key is the next one upwards of its class, and key++ keeps a class from landing
            // on the key just taken. From 48, the classes 5, 0, 4 become 53, 60, 64.
            for (size_t i = 0; i < classes.size(); ++i) {
                int next = classes[(lowest + i) % classes.size()];
                key += ((next - key) % 12 + 12) % 12;
                keys.push_back(key++);
            }
            std::ranges::sort(keys);
            float middle = float(keys.front() + keys.back()) / 2, cost = std::abs(middle - float(center));
            // A halftone at the bottom grates; wide hands are hard to reach.
            if (keys.size() > 1 && keys[1] - keys[0] == 1) cost += 4;
            cost += std::max(0.f, float(keys.back() - keys.front()) - 14);
            for (int key : keys) {
                // Each key costs its distance to the closest key of the chord before; the first
                // chord has none and pays nothing for movement.
                int move = before.empty() ? 0 : 99;
                for (int old : before) move = std::min(move, std::abs(old - key));
                cost += float(move);
            }
            if (cost < least) least = cost, best = keys;
        }
    return best;
}

}  // namespace Packer
