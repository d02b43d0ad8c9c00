#include <fstream>
#include <iostream>

#include "Tools/Tables/Tables.h"

// tables FOLDER [OUT]: checks the game's tables and writes the finished ones into OUT.
int main(int count, char** arguments) {
    if (count < 2) {
        std::cerr << "tables FOLDER [OUT]\n";
        return 2;
    }
    const Tables::Book book(arguments[1]);
    for (const auto& fault : book.Faults())
        std::cerr << fault.place.file << ":" << fault.place.line << ": " << fault.text << "\n";
    if (!book.Faults().empty()) return 1;
    if (count > 2) {
        std::filesystem::create_directories(arguments[2]);
        for (const auto& [name, text] : book.Files())
            std::ofstream(std::filesystem::path(arguments[2]) / (name + ".json")) << text;
    }
}
