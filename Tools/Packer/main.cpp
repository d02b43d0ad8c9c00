/*
 * Reads the command line into Settings, lets Pack do the work and reports the outcome. The exit
 * code is 0 when all went well, 1 when there were problems or an exception, and 2 when the words
 * do not fit the usage.
 */
#include <iostream>
#include <stdexcept>
#include <string>
#include <vector>

#include "Tools/Packer/Packer.h"

namespace {

constexpr const char* Usage =
    "packer [--density PIXELS] ASSETS ICONS SOUNDFONT CACHE BUNDLES\n"
    "Packs each folder below ASSETS into one file in BUNDLES. ICONS is the icon set that drawings use,\n"
    "SOUNDFONT the instruments that scores are played on.\n"
    "CACHE keeps what is rendered, for the next time.\n";

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    Packer::Settings settings;
    try {
        // Seven words are the option, its value and five paths. Both are removed, so the paths
        // stand at 0 to 4 either way.
        if (words.size() == 7 && words[0] == "--density") {
            settings.density = std::stof(words[1]);
            words.erase(words.begin(), words.begin() + 2);
        }
        if (words.size() != 5 || settings.density <= 0) {
            std::cerr << Usage;
            return 2;
        }
        settings.assets = words[0];
        settings.icons = words[1];
        settings.soundFont = words[2];
        settings.cache = words[3];
        settings.bundles = words[4];
        Packer::Problems problems;
        int written = Packer::Pack(settings, problems);
        for (const std::string& problem : problems.All()) std::cerr << problem << '\n';
        // Problems go to the error stream, and the number of bundles is then left out.
        if (problems.Any()) return 1;
        std::cout << written << " bundles packed\n";
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "packer: " << error.what() << '\n';
        return 1;
    }
}
