/*
 * Rewrites the attributes of a drawing in place, to swap its colours or to keep its ids apart from
 * another's. Both jobs walk the tree through ForEachAttribute. Colours are compared in the form
 * that PlainColor gives them, in the table as well as in the drawing, so "#ABC" there matches
 * "#aabbcc" here.
 */
#include "Tools/Packer/Svg.h"

#include <algorithm>
#include <cctype>
#include <set>
#include <sstream>
#include <stdexcept>

namespace Packer {

namespace {

// Visits the attributes of `node` itself too, then those of its children, all the way down.
template <class Change>
void ForEachAttribute(pugi::xml_node node, Change change) {
    for (pugi::xml_attribute attribute : node.attributes()) change(attribute);
    for (pugi::xml_node child : node.children()) ForEachAttribute(child, change);
}

size_t HexDigitsAt(const std::string& text, size_t at) {
    size_t end = at;
    while (end < text.size() && std::isxdigit(static_cast<unsigned char>(text[end]))) ++end;
    return end - at;
}

}  // namespace

std::string PlainColor(const std::string& color) {
    size_t digits = color.starts_with('#') ? HexDigitsAt(color, 1) : 0;
    // Without a leading # `digits` is 0, so the empty text and a lone "#" fail here as well.
    if (digits + 1 != color.size() || (digits != 3 && digits != 6))
        throw std::invalid_argument("\"" + color + "\" is no colour like #aabbcc");
    std::string plain = "#";
    for (size_t i = 1; i < color.size(); ++i)
        plain.append(digits == 3 ? 2 : 1, static_cast<char>(std::tolower(color[i])));
    return plain;
}

Recolor ParseRecolor(const std::string& text) {
    Recolor recolor;
    std::istringstream stream(text);
    for (std::string pair; std::getline(stream, pair, ',');) {
        std::erase(pair, ' ');
        size_t colon = pair.find(':');
        if (colon == std::string::npos) throw std::invalid_argument("\"" + pair + "\" is no pair of colours");
        // When a colour is named twice on the left, the later pair wins.
        recolor[PlainColor(pair.substr(0, colon))] = PlainColor(pair.substr(colon + 1));
    }
    return recolor;
}

std::string SwapColors(pugi::xml_node node, const Recolor& recolor) {
    std::set<std::string> missing;
    for (const auto& [from, to] : recolor) missing.insert(from);
    ForEachAttribute(node, [&](pugi::xml_attribute attribute) {
        std::string value = attribute.value(), name = attribute.name();
        // These hold names and references, in which a # does not begin a colour to be painted.
        if (name == "id" || name.ends_with("href") || name == "data-recolor") return;
        for (size_t at = 0; (at = value.find('#', at)) != std::string::npos; ++at) {
            size_t digits = HexDigitsAt(value, at + 1);
            // After a bracket, as in "url(#abc)", it is a reference even if its name reads as hex
            // digits.
            if ((digits != 3 && digits != 6) || (at > 0 && value[at - 1] == '(')) continue;
            auto swap = recolor.find(PlainColor(value.substr(at, digits + 1)));
            if (swap == recolor.end()) continue;
            // The search goes on behind this #, so a new colour is not swapped again, and
            // "#aaa:#bbb,#bbb:#aaa" exchanges the two.
            value.replace(at, digits + 1, swap->second);
            missing.erase(swap->first);
        }
        attribute = value.c_str();
    });
    // If several are missing, this is the first in alphabetical order.
    return missing.empty() ? "" : *missing.begin();
}

void PrefixIds(pugi::xml_node node, const std::string& prefix) {
    ForEachAttribute(node, [&](pugi::xml_attribute attribute) {
        std::string value = attribute.value(), name = attribute.name();
        if (name == "id") value = prefix + value;
        if (name.ends_with("href") && value.starts_with('#')) value.insert(1, prefix);
        // Moves past "url(#" to go on after each find, so every reference gets the prefix once:
        // with "a-", "url(#x)" becomes "url(#a-x)".
        for (size_t at = 0; (at = value.find("url(#", at)) != std::string::npos; at += 5)
            value.insert(at + 5, prefix);
        attribute = value.c_str();
    });
}

}  // namespace Packer
