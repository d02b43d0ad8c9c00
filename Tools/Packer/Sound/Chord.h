#pragma once
#include <string>
#include <vector>

namespace Packer {

/// A chord as a symbol names it: "Dm9", "G13", "Cmaj7/E".
struct Chord {
    /// Pitch classes, 0 is c.
    int root = 0, bass = 0;
    /// Halftones above the root, in the order 1 3 5 7 9 …
    std::vector<int> steps;

    /// Throws std::invalid_argument when nobody knows the symbol.
    explicit Chord(const std::string& symbol);

    /// The key of a step (1, 3, 5, 7, 9, 11, 13) near `center`: the root is the nearest one, the others lie
    /// above it. Steps that the chord lacks come from its octave.
    int Step(int number, int center) const;
    /// The chord laid around `center` so that each hand moves as little as possible from `before`.
    std::vector<int> Voicing(int center, const std::vector<int>& before) const;
};

}  // namespace Packer
