/*
 * Builds the tables of a folder, prints each fault with its file and line, and writes the finished
 * tables only when there are none; it ends with 0 on success, 1 after faults or an exception and 2
 * when called wrongly.
 */
#include <fstream>
#include <iostream>

#include "Tools/Tables/Tables.h"

namespace {

constexpr const char* Help =
    "check_tables FOLDER [OUT]\n"
    "Tells what does not fit in the tables of FOLDER, and writes the finished ones into OUT.\n";

}  // namespace

int main(int count, char** arguments) try {
    const std::string first = count > 1 ? arguments[1] : "";
    if (first == "--help") return std::cout << Help, 0;
    if (first.empty() || count > 3) return std::cerr << Help, 2;
    const Tables::Book book(first);
    for (const auto& fault : book.Faults())
        std::cerr << fault.place.file << ":" << fault.place.line << ": " << fault.text << "\n";
    if (!book.Faults().empty()) return 1;
    if (count > 2) {
        std::filesystem::create_directories(arguments[2]);
        // The names from Files() lack the extension, so it is added here, for the manifest as
        // well.
        for (const auto& [name, text] : book.Files())
            std::ofstream(std::filesystem::path(arguments[2]) / (name + ".json")) << text;
    }
    return 0;
} catch (const std::exception& fault) {
    std::cerr << "check_tables: " << fault.what() << "\n";
    return 1;
}
