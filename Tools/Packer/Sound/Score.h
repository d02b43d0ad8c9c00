#pragma once
#include <string>
#include <vector>

#include "Engine/Core/OrderedMap.h"
#include "Tools/Packer/Sound/Synth.h"

namespace Packer {

/// Who plays a part, and how it sounds in the mix.
struct Instrument {
    /// The sound font's program, counted from 0; its drum kit of that number when `drums` is set.
    int program = 0;
    bool drums = false;
    /// Played by the synthesiser instead, all layers together.
    std::vector<Layer> synth;

    /// How loud it stands in the mix. At 1 all seem equally loud, whatever their sound.
    float volume = 1, pan = 0, room = 0.2f;
    /// Frequencies between which it is heard.
    float lowest = 30, highest = 16000;
    /// The note around which chords and their steps are laid.
    std::string center = "c4";
    /// How much of its place a note fills, and how long the notes of a chord follow each other (seconds).
    float legato = 0.95f, strum = 0;
    /// How loud a plain note is struck, 0 to 1.
    float force = 0.7f;

    DESCRIBE(Instrument, Plain, program, drums, synth, volume, pan, room, lowest, highest, center, legato,
             strum, force)
};

/// A passage: its chords, bar by bar, and what each instrument plays.
struct Section {
    /// Another section whose chords and parts hold where this one says nothing. "" silences a part.
    std::string like;
    std::string chords;
    Engine::OrderedMap<std::string, std::vector<std::string>> parts;

    DESCRIBE(Section, Plain, like, chords, parts)
};

/// A piece of music that goes round without end.
///
/// A part's line has bars between "|", begun again until the section is full. What stands in a bar shares its
/// time evenly: "e5" a note, "." a rest, "-" holds on, "*" the chord, "1 3 5 7 9" its steps (with ' an octave
/// up, with , one down), "1+5" both at once; ! strikes hard, ? softly. Drums need no spaces: k kick, s snare,
/// r rim, c clap, h hat, p foot hat, o open hat, t v low and high tom, y ride, x crash, m shaker, b
/// tambourine; capitals strike hard.
struct ScoreRecipe {
    /// Beats a minute, beats a bar.
    float tempo = 80;
    int beats = 4;
    /// How late the second of two short notes comes: 0 straight, 0.33 a triplet's swing. Two make
    /// `swingBeats`.
    float swing = 0, swingBeats = 0.5f;
    /// How far from perfect time and force it is played, 0 to 1.
    float human = 0.5f;
    /// A tape that runs unevenly, in hundredths of a halftone; and the frequency above which it is dull.
    float wobble = 0, dull = 14000;
    float roomSize = 0.45f;
    /// How loud it seems, in LUFS.
    float loudness = -22;

    Engine::OrderedMap<std::string, Instrument> instruments;
    Engine::OrderedMap<std::string, Section> sections;
    /// Names of sections in the order they are played.
    std::string form;

    DESCRIBE(ScoreRecipe, Plain, tempo, beats, swing, swingBeats, human, wobble, dull, roomSize, loudness,
             instruments, sections, form)
};

struct Note {
    float seconds, length;
    int key;
    float force;
};

/// What each instrument plays in the whole piece, and how long that takes.
struct Notes {
    std::vector<std::pair<const Instrument*, std::vector<Note>>> parts;
    float seconds = 0;
};

/// Reads the score's notation. Throws std::invalid_argument naming what cannot be read.
Notes ReadNotes(const ScoreRecipe& score);

}  // namespace Packer
