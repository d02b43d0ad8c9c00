/*
 * Turns the words of the command line into a Wishes, which the rest of the tool only reads. The
 * constructor sorts the words and hands each option with its value to Take, which checks it and
 * fills the matching field. Whatever can't be read ends in an std::invalid_argument that names
 * option and value, so mistakes show before any game starts. What the player does is kept as steps
 * in the order given.
 */
#include "Tools/Screen/Wishes.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Scripts/Tables/GameEnums.h"

// Printed as it stands. The sizes, options and defaults named here are written a second time in
// ReadSize, Take and the fields of Wishes, so a change there needs one here.
const char* const Wishes::Help =
    R"(screen NAME [FILE.png] [option=value …]
Opens a screen of the game as it really is, over the live room: in a window, or as a picture.

    build/screen Pop_Warning
    build/screen Pop_Warning all.png size=phone,tall,tablet language=Chinese,German
    build/screen Pop_Warning sheet.png tap=UIBtn_Cancel frames=8 every=0.05

  size=tablet        phone (720x1280), tall (1080x2400), tablet (1536x2048) or any, such as 800x1280
  language=German    also English Russian French Japanese Korean. Several sizes and languages make one picture
  with=TEXT          what the screen is opened with, such as an id
what the player does, in this order, a second after each other:
  tap=NAME           or names on the way down to it: tap=Pop_Warning/UIBtn_Cancel
  drag=NAME:-200,0   type=TEXT   wait=SECONDS   open=SCREEN
what the picture shows:
  frames=8 every=0.1 moments side by side, from the last deed on. Otherwise the screen a second later
  tree=yes           also writes down all that can be seen, by name
whose game it is:
  own=coin:5000,PC_Game_1003   anything by its id, with an amount or a level. own=all has everything
  name=TEXT          of the streamer
  save=FOLDER        a copy of these saves (those of ./run --profile FOLDER) instead of a new player's
  guides=yes         with the guides running

screen               names all screens
)";

namespace {

std::vector<std::string> Split(const std::string& text) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    // Two commas in a row give an empty part, which ReadSize then refuses; a comma at the very end
    // adds none.
    for (std::string part; std::getline(stream, part, ',');) parts.push_back(part);
    return parts;
}

// Only builds the exception; the caller throws it.
std::invalid_argument NotUnderstood(const std::string& option, const std::string& value) {
    return std::invalid_argument("not understood: " + option + "=" + value + ". screen --help tells more");
}

float ReadNumber(const std::string& option, const std::string& value) {
    char rest;
    float number;
    // The %c catches anything after the number: "8" reads one value, "8x" two and is refused.
    // Written as !(number > 0), the test also refuses what is not a number at all, besides zero
    // and less.
    if (std::sscanf(value.c_str(), "%f%c", &number, &rest) != 1 || !(number > 0))
        throw NotUnderstood(option, value);
    return number;
}

Engine::ScreenPixels ReadSize(const std::string& text) {
    static const std::map<std::string, Engine::ScreenPixels> named{
        {"phone", {720, 1280}}, {"tall", {1080, 2400}}, {"tablet", {1536, 2048}}};
    if (auto found = named.find(text); found != named.end()) return found->second;
    Engine::ScreenPixels size;
    char rest;
    // As in ReadNumber, a third value means leftovers: 800x1280 passes, 800x1280px doesn't. Both
    // sides must lie between 100 and 8192.
    if (std::sscanf(text.c_str(), "%dx%d%c", &size.width, &size.height, &rest) != 2 ||
        std::min(size.width, size.height) < 100 || std::max(size.width, size.height) > 8192)
        throw NotUnderstood("size", text);
    return size;
}

}  // namespace

Wishes::Wishes(int count, char** words) {
    // Starts at 1, since the first word is the name of the program.
    for (int i = 1; i < count; i++) {
        std::string word = words[i];
        // Only the first equals sign divides, so type=a=b types "a=b". Of the words without one,
        // the first is the screen and a later one the file; with several, the last file stays.
        size_t equals = word.find('=');
        if (equals != word.npos)
            Take(word.substr(0, equals), word.substr(equals + 1));
        else
            (screen.empty() ? screen : file) = word;
    }
}

void Wishes::Take(const std::string& option, const std::string& value) {
    if (value.empty()) throw NotUnderstood(option, value);
    if (option == "size") {
        // Drops the default of 720x1280, or what an earlier size= gave, so that only the sizes
        // named here count.
        sizes.clear();
        for (auto& size : Split(value)) sizes.push_back(ReadSize(size));
    } else if (option == "language") {
        languages = Split(value);
        // Checked here by the names of the game's enum, as languages stays text until the game is
        // started with it.
        for (auto& language : languages)
            if (!Engine::FromText<Game::MultiLanguageType>(language)) throw NotUnderstood(option, value);
    } else if (option == "with") {
        with = value;
    } else if (option == "tap" || option == "drag" || option == "type" || option == "open") {
        steps.push_back({option, value});
    } else if (option == "wait") {
        // Called only for its check. The step keeps the text, and Do in main.cpp turns it into a
        // number again.
        ReadNumber(option, value);
        steps.push_back({option, value});
    } else if (option == "frames") {
        // Cuts off the fraction and then keeps within 1 and 100: 2.9 gives 2, 0.5 gives 1 and 500
        // gives 100.
        frames = std::clamp(int(ReadNumber(option, value)), 1, 100);
    } else if (option == "every") {
        every = ReadNumber(option, value);
    } else if (option == "tree") {
        // Anything but "yes" counts as no, without a complaint.
        tree = value == "yes";
    } else if (option == "own") {
        // Replaces the list of an earlier own=, so several things have to come in one option,
        // divided by commas.
        belongings.things = Split(value);
    } else if (option == "name") {
        belongings.name = value;
    } else if (option == "save") {
        save = value;
    } else if (option == "guides") {
        guides = value == "yes";
    } else {
        throw NotUnderstood(option, value);
    }
}
