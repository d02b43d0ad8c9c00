#pragma once
#include <map>
#include <pugixml.hpp>
#include <string>

namespace Packer {

/// Colours to swap in a drawing, both sides written "#rrggbb" in small letters.
using Recolor = std::map<std::string, std::string>;

/// Reads "#aaa:#bbb,#cccccc:#dddddd". Throws std::invalid_argument when it is written otherwise.
Recolor ParseRecolor(const std::string& text);
/// "#ABC" becomes "#aabbcc". Throws std::invalid_argument for anything but a hex colour.
std::string PlainColor(const std::string& color);

/// Swaps colours in everything below `node`. Returns a colour that was nowhere to be found, or "".
std::string SwapColors(pugi::xml_node node, const Recolor& recolor);

/// Puts `prefix` before each id below `node` and before each mention of one, so that two drawings put into
/// one do not take each other's gradients.
void PrefixIds(pugi::xml_node node, const std::string& prefix);

}  // namespace Packer
