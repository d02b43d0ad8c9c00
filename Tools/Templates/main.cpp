/*
 * Opens the bundles first, then runs their templates through one shared checker and prints the
 * problems in sorted order.
 */
#include <iostream>

#include "Engine/Assets/Bundle.h"
#include "Tools/Templates/TemplateChecks.h"

/// Names all that does not fit in the templates of the packed bundles.
int main() {
    // Owned here until main returns, so every bundle outlives the checker.
    std::vector<std::unique_ptr<Engine::Bundle>> bundles;
    for (auto& entry : std::filesystem::directory_iterator(Engine::Bundle::Folder()))
        bundles.push_back(std::make_unique<Engine::Bundle>(entry.path()));
    TemplateChecks checks;
    // A problem that several templates share is printed once.
    std::set<std::string> problems;
    for (auto& bundle : bundles)
        for (auto name : bundle->Names("template"))
            for (auto& problem : checks.Check(*bundle->Load<Engine::Template>(name)))
                problems.insert(problem);
    for (auto& problem : problems) std::cerr << problem << '\n';
    // A script can stop on exit code 1.
    return problems.empty() ? 0 : 1;
}
