/*
 * Makes a portrait for each person in the role table who has none drawn by hand. AddPortraits
 * joins roles with the costumes they wear and goes through two frames, one for icons and one for
 * paintings. Portrait copies the frame's SVG, and Stand replaces its marked node by references to
 * the clothes. The result joins the content as an ordinary drawing source, so its references are
 * resolved only when drawings are composed.
 */
#include "Tools/Packer/Portraits.h"

#include <map>
#include <sstream>

namespace Packer {

namespace {

using nlohmann::ordered_json;

/// A person's drawings, by the figure's slots.
using Clothes = std::map<std::string, std::string>;

// The pointer leads into the source's own JSON and holds as long as the content does.
const ordered_json* Rows(const Content& content, const char* table) {
    const Source* source = content.Find(Kind::Text, table);
    return source && source->json.contains("datas") ? &source->json["datas"] : nullptr;
}

// Costumes apply in the order of the role's list, so a later one replaces an earlier one in the
// same slot. Ids without a costume are passed over.
Clothes WornBy(const ordered_json& role, const std::map<std::string, const ordered_json*>& costumes) {
    Clothes worn;
    for (const std::string id : role.value("CostumeID", ordered_json::array()))
        if (auto costume = costumes.find(id); costume != costumes.end())
            for (const auto& part : costume->second->value("CostumeInfo", ordered_json::array()))
                worn[part.at("EquipType")] = part.at("Res");
    return worn;
}

/// Puts the person's drawings, from back to front, in the place of `mark`.
void Stand(pugi::xml_node mark, const ordered_json& figure, const Clothes& worn) {
    for (const auto& slot : figure.at("slots")) {
        auto piece = worn.find(slot.at("name"));
        std::string drawing = piece != worn.end() ? piece->second : slot.value("drawing", "");
        // A slot with nothing worn shows the figure's own drawing, if it has one. Alpha 0 hides
        // the slot even when something is worn there.
        if (drawing.empty() || slot.value("alpha", 1.f) == 0) continue;
        // Inserting before the mark each time keeps the order of the slots, so the first lies at
        // the back. All pieces get the full canvas size and thus cover each other exactly.
        pugi::xml_node use = mark.parent().insert_child_before("use", mark);
        use.append_attribute("data-drawing") = drawing.c_str();
        use.append_attribute("width") = figure.at("canvas").at(0).get<int>();
        use.append_attribute("height") = figure.at("canvas").at(1).get<int>();
    }
    mark.parent().remove_child(mark);
}

std::unique_ptr<Source> Portrait(const Content& content, const Source& frame, const std::string& name,
                                 const Clothes& worn, size_t place) {
    auto portrait = std::make_unique<Source>();
    portrait->kind = Kind::Drawing;
    portrait->file = frame.file;
    portrait->bundle = frame.bundle;
    portrait->name = name;
    portrait->text = frame.text;
    // A deep copy, so the frame stays unchanged for the next person.
    portrait->xml.reset(frame.xml);
    pugi::xml_node root = portrait->xml.document_element();
    pugi::xml_node mark =
        root.find_node([](pugi::xml_node node) { return bool(node.attribute("data-person")); });
    const Source* figure = content.Find(Kind::Figure, mark.attribute("data-person").as_string());
    if (!figure) return nullptr;
    Stand(mark, figure->json, worn);

    std::istringstream list(root.attribute("data-colors").as_string());
    std::vector<std::string> colors(std::istream_iterator<std::string>(list), {});
    // Persons take turns with the colours, and the first is the one the frame is drawn in. With
    // three colours, place 0 changes nothing, while 1 and 4 both swap the first for the second.
    if (size_t turn = colors.empty() ? 0 : place % colors.size())
        root.append_attribute("data-recolor") = (colors[0] + ":" + colors[turn]).c_str();
    return portrait;
}

}  // namespace

void AddPortraits(Content& content) {
    const ordered_json *roles = Rows(content, "RoleCfgs"), *wardrobe = Rows(content, "CostumeCfgs");
    if (!roles || !wardrobe) return;
    std::map<std::string, const ordered_json*> costumes;
    for (const auto& costume : *wardrobe) costumes[costume.at("ID")] = &costume;
    for (const auto& [column, frameName] :
         {std::pair{"IconRes", "Portrait_Icon"}, {"PaintingRes", "Portrait_Painting"}}) {
        const Source* frame = content.Find(Kind::Drawing, frameName);
        if (!frame) continue;
        // Counts only persons who get this far, so those with a drawing of their own do not use up
        // a colour.
        size_t place = 0;
        for (const auto& role : *roles) {
            std::string name = role.value(column, "");
            // Portraits added earlier are found here too, so of two roles with the same picture
            // name the first decides.
            if (name.empty() || content.Find(Kind::Drawing, name, frame->bundle)) continue;
            content.Add(Portrait(content, *frame, name, WornBy(role, costumes), place++));
        }
    }
}

}  // namespace Packer
