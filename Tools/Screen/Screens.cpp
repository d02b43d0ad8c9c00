/*
 * Opens screens by name and lists the names that can be opened. A name may come from the table
 * that other files fill through Join, or from a template in an open bundle whose prefix says which
 * manager opens it. Opening asks the table first and then the bundles; the listing merges both,
 * sorted and without duplicates.
 */
#include "Tools/Screen/Screens.h"

#include <map>
#include <set>
#include <stdexcept>

#include "Engine/Assets/Bundle.h"
#include "Engine/Scene/Template.h"
#include "Scripts/UI/NotificationMgr.h"
#include "Scripts/UI/PopMgr.h"
#include "Scripts/UI/StackPopMgr.h"
#include "Scripts/UI/WindowMgr.h"

using namespace Game;

namespace {

// Built on the first call, so a file that joins during static initialisation finds the map ready,
// whichever file is initialised first.
std::map<std::string, Screens::Opener>& Joined() {
    static std::map<std::string, Screens::Opener> joined;
    return joined;
}

/// How the managers open what begins with these words.
using Way = void (*)(const std::string& name, const OpenData& data, const ABName& bundle);
// The prefix has to stand at the very start, so "StackPop_X" does not match "Pop_" and the order
// of the rows does not matter.
const std::pair<std::string_view, Way> ways[] = {
    {"Window_",
     [](auto& name, auto& data, auto& bundle) {
         if (auto window = FromText<EWindowName>(name)) WindowMgr::Instance()->Open(*window, data, bundle);
     }},
    {"Pop_",
     [](auto& name, auto& data, auto& bundle) { PopMgr::Instance()->Open(name, data, true, bundle); }},
    {"StackPop_",
     [](auto& name, auto& data, auto& bundle) {
         StackPopMgr::Instance()->Open<StackPopBase>(name, data, true, bundle);
     }},
    {"Notification_",
     [](auto& name, auto& data, auto& bundle) {
         if (auto banner = FromText<ENotificationName>(name))
             NotificationMgr::Instance()->Open(*banner, data, bundle);
     }},
};

Way WayOf(std::string_view name) {
    for (auto& [prefix, way] : ways)
        if (name.starts_with(prefix)) return way;
    return nullptr;
}

}  // namespace

bool Screens::Join(const std::vector<std::pair<std::string, Opener>>& screens) {
    // A later opener under the same name replaces the earlier one.
    for (auto& [name, opener] : screens) Joined()[name] = opener;
    return true;
}

std::vector<std::string> Screens::Names() {
    std::set<std::string> names;
    for (auto& [name, opener] : Joined()) names.insert(name);
    // The cheap prefix test comes first, so only likely templates are loaded and built to see
    // whether they carry a UGUIBase.
    for (auto* bundle : Engine::Bundle::Opened())
        for (auto name : bundle->Names("template"))
            if (WayOf(name) && bundle->Load<Engine::Template>(name)->Build()->Get<UGUIBase>())
                names.emplace(name);
    return {names.begin(), names.end()};
}

void Screens::Open(const std::string& name, const OpenData& data) {
    auto joined = Joined().find(name);
    // An opener takes no arguments, so a call with data goes past it to the template.
    if (joined != Joined().end() && !data.has_value()) return joined->second();
    for (auto* bundle : Engine::Bundle::Opened())
        if (Way way = WayOf(name); way && bundle->Contains("template", name))
            return way(name, data, ABName(bundle->Name()));
    throw std::runtime_error("there is no screen " + name);
}
