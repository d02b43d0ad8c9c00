/*
 * Turns a written score into timed notes for each instrument. ReadNotes walks through the form,
 * resolves each section, builds its Harmony and lets one Player per instrument read its lines
 * against those chords. Players live through the whole form, so their random numbers and last
 * voicing carry over from section to section. Positions are counted in beats and become seconds
 * only when a note is struck.
 */
#include "Tools/Packer/Sound/Score.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <map>
#include <random>
#include <sstream>
#include <stdexcept>

#include "Tools/Packer/Sound/Chord.h"

namespace Packer {

namespace {

std::vector<std::string> Split(const std::string& text, char between) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    // An empty part between two separators is kept, but a separator at the very end adds none:
    // "a|b|" gives two parts.
    for (std::string part; std::getline(stream, part, between);) parts.push_back(part);
    return parts;
}

std::vector<std::string> Words(const std::string& text) {
    std::istringstream stream(text);
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

/// The keys of a sound font's drum kit.
const std::map<char, int> Drums = {{'k', 36}, {'s', 38}, {'r', 37}, {'c', 39}, {'h', 42},
                                   {'p', 44}, {'o', 46}, {'t', 45}, {'v', 48}, {'y', 51},
                                   {'x', 49}, {'m', 70}, {'b', 54}};

/// The harmony of a section, by the beat.
class Harmony {
public:
    Harmony(const std::string& text, int beats) : beats(beats) {
        for (const std::string& bar : Split(text, '|')) {
            auto& chords = bars.emplace_back();
            for (const std::string& symbol : Words(bar)) chords.emplace_back(symbol);
            if (chords.empty()) throw std::invalid_argument("a bar of \"" + text + "\" has no chord");
        }
    }
    int Bars() const { return int(bars.size()); }
    const Chord& At(float beat) const {
        // The beat counts from the start of the section, not of the piece.
        const auto& bar = bars.at(size_t(beat / float(beats)));
        float share = std::fmod(beat, float(beats)) / float(beats);
        // The chords share the bar evenly: of two chords in four beats, the second begins at beat
        // 2. The small addition keeps a beat that rounding left just below a border from getting
        // the chord before.
        return bar[size_t(share * float(bar.size()) + 0.001f)];
    }

private:
    int beats;
    std::vector<std::vector<Chord>> bars;
};

/// Reads the parts of one instrument in the order they are played.
class Player {
public:
    Player(const ScoreRecipe& score, const Instrument& instrument, unsigned seed)
        : score(score), instrument(instrument), center(KeyOf(instrument.center)), random(seed) {}

    void Play(const std::string& line, const Harmony& harmony, float start) {
        std::vector<std::string> bars = Split(line, '|');
        for (int bar = 0; bar < harmony.Bars(); ++bar) {
            // A line with fewer bars than the harmony starts over; bars beyond the harmony are not
            // played. The line must not be empty, which ReadNotes sees to.
            std::vector<std::string> tokens = Tokens(bars[size_t(bar) % bars.size()]);
            // The tokens divide the bar evenly. In four beats, "1 - . 5" strikes 1 at beat 0 for
            // two beats and 5 at beat 3 for one.
            float step = float(score.beats) / float(tokens.size());
            for (size_t i = 0; i < tokens.size(); ++i) {
                if (tokens[i] == "." || tokens[i] == "-") continue;
                // Holding stops at the bar line: a "-" that opens a bar is passed over like a
                // rest.
                size_t held = 1;
                while (i + held < tokens.size() && tokens[i + held] == "-") ++held;
                float beat = float(bar * score.beats) + float(i) * step;
                Strike(tokens[i], harmony.At(beat), start + beat, step * float(held));
            }
        }
    }

    std::vector<Note> notes;

private:
    std::vector<std::string> Tokens(const std::string& bar) const {
        std::vector<std::string> tokens = Words(bar);
        if (instrument.drums) {
            // Drums need no spaces: "k.h" is three tokens, each a single character.
            std::vector<std::string> letters;
            for (const std::string& word : tokens)
                for (char letter : word) letters.emplace_back(1, letter);
            tokens = letters;
        }
        if (tokens.empty()) throw std::invalid_argument("a part has an empty bar: \"" + bar + "\"");
        return tokens;
    }

    void Strike(std::string token, const Chord& chord, float beat, float beats) {
        float force = instrument.force;
        if (instrument.drums && std::isupper(token[0])) force *= 1.3f;
        // Marks add up: "5!!" is struck with 1.25 * 1.25 times the force. They must be gone before
        // Keys reads the token.
        while (token.size() > 1 && (token.back() == '!' || token.back() == '?')) {
            force *= token.back() == '!' ? 1.25f : 0.7f;
            token.pop_back();
        }
        std::vector<int> keys = Keys(token, chord);
        float start = Seconds(beat), late = 0;
        // Taken between two swung times, so a note on the short half of a swung pair is shorter as
        // well.
        float length = (Seconds(beat + beats) - start) * instrument.legato;
        for (int key : keys) {
            // With human at 1, a key strays by at most 12 ms and its force by at most 12 percent.
            float loose = score.human * 0.012f * Chance(),
                  strength = force * (1 + score.human * 0.12f * Chance());
            notes.push_back(
                {std::max(0.f, start + late + loose), length, key, std::clamp(strength, 0.05f, 1.f)});
            // Keys follow one another in the order that Keys gives them: a strum of 0.02 starts
            // three keys at 0, 0.02 and 0.04 s.
            late += instrument.strum;
        }
    }

    std::vector<int> Keys(const std::string& token, const Chord& chord) {
        if (instrument.drums) {
            auto drum = Drums.find(char(std::tolower(token[0])));
            if (drum == Drums.end()) throw std::invalid_argument("\"" + token + "\" is no drum");
            return {drum->second};
        }
        // The voicing is remembered, so that the next "*" moves on from it, even if single keys
        // were played in between.
        if (token == "*") return lastVoicing = chord.Voicing(center, lastVoicing);
        std::vector<int> keys;
        for (std::string part : Split(token, '+')) {
            int octaves = 0;
            // Each ' lifts the part by an octave and each , lowers it: "5'+1," is the fifth an
            // octave up with the bass an octave down.
            while (!part.empty() && (part.back() == '\'' || part.back() == ',')) {
                octaves += part.back() == '\'' ? 1 : -1;
                part.pop_back();
            }
            // Digits alone are a step of the chord; anything else is read as the name of a key and
            // ignores the harmony.
            bool isStep = !part.empty() && std::ranges::all_of(part, [](char c) { return std::isdigit(c); });
            keys.push_back((isStep ? chord.Step(std::stoi(part), center) : KeyOf(part)) + 12 * octaves);
        }
        return keys;
    }

    /// Where a beat lies in time, the swing taken in.
    float Seconds(float beat) const {
        float pair = std::floor(beat / score.swingBeats), share = beat / score.swingBeats - pair;
        // Swing moves the middle of a pair and stretches the halves to fit; the ends stay. With
        // swingBeats 1 and swing 1/3, the middle lies at 2/3, so at tempo 120 beat 0.5 falls at
        // 0.33 s instead of 0.25 s.
        float middle = 0.5f + score.swing / 2;
        share = share < 0.5f ? share * 2 * middle : middle + (share - 0.5f) * 2 * (1 - middle);
        return (pair + share) * score.swingBeats * 60 / score.tempo;
    }

    /// Between -1 and 1, mostly near 0.
    float Chance() {
        auto one = [&] { return float(random()) / float(random.max()); };
        // The sum of two even draws gathers around 1, like the sum of two dice around 7.
        return one() + one() - 1;
    }

    const ScoreRecipe& score;
    const Instrument& instrument;
    int center;
    std::minstd_rand random;
    std::vector<int> lastVoicing;
};

/// The section with everything that it takes over from others.
Section Resolve(const ScoreRecipe& score, const std::string& name, int depth = 0) {
    const Section* section = score.sections.Find(name);
    // The depth limit ends sections that are like each other in a circle.
    if (!section || depth > 9) throw std::invalid_argument("no section \"" + name + "\"");
    if (section->like.empty()) return *section;
    Section whole = Resolve(score, section->like, depth + 1);
    if (!section->chords.empty()) whole.chords = section->chords;
    // An instrument's lines are replaced as a whole, not merged; an empty list silences a part
    // that was taken over.
    for (const auto& [player, lines] : section->parts) whole.parts[player] = lines;
    return whole;
}

}  // namespace

Notes ReadNotes(const ScoreRecipe& score) {
    std::vector<std::pair<const Instrument*, Player>> players;
    std::map<std::string, size_t> places;
    for (const auto& [name, instrument] : score.instruments) {
        places[name] = players.size();
        // The seed is the instrument's position from 1, so the same score gives the same notes
        // each time, while inserting an instrument changes the small deviations of those after it.
        players.emplace_back(&instrument, Player(score, instrument, unsigned(players.size() + 1)));
    }
    float beat = 0;
    for (const std::string& name : Words(score.form)) {
        Section section = Resolve(score, name);
        Harmony harmony(section.chords, score.beats);
        for (const auto& [player, lines] : section.parts) {
            if (!places.contains(player)) throw std::invalid_argument("no instrument \"" + player + "\"");
            // All lines of an instrument start at the same beat and sound together, so its notes
            // are not in order of time across lines.
            for (const std::string& line : lines)
                if (!line.empty()) players[places[player]].second.Play(line, harmony, beat);
        }
        beat += float(harmony.Bars() * score.beats);
    }
    Notes notes;
    notes.seconds = beat * 60 / score.tempo;
    // The instruments are passed on as pointers into the recipe, which has to outlive the notes.
    for (auto& [instrument, player] : players) notes.parts.emplace_back(instrument, std::move(player.notes));
    return notes;
}

}  // namespace Packer
