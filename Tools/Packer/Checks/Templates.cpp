#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

/// What an attribute names: itself, or what it is when whoever uses the template says nothing.
std::string NameIn(pugi::xml_attribute attribute) {
    std::string value = attribute.as_string();
    if (!value.starts_with('$')) return value;
    size_t bar = value.find('|');
    return bar == value.npos ? "" : value.substr(bar + 1);
}

void CheckNode(const Catalog& catalog, const Source& source, pugi::xml_node node, Problems& problems) {
    std::string sprite = NameIn(node.attribute("sprite")), base = NameIn(node.attribute("template"));
    if (!sprite.empty() && !catalog.HasSprite(sprite))
        problems.Report(source.file, source.LineOf(node), "no drawing \"" + sprite + "\"");
    if (!base.empty() && !catalog.content.Find(Kind::Template, base, source.bundle))
        problems.Report(source.file, source.LineOf(node), "no template \"" + base + "\"");
    for (pugi::xml_node child : node.children()) CheckNode(catalog, source, child, problems);
}

}  // namespace

/// Every drawing and template that a template uses exists.
void CheckTemplates(const Catalog& catalog, Problems& problems) {
    for (const auto& source : catalog.content.Sources())
        if (source->kind == Kind::Template) CheckNode(catalog, *source, source->xml, problems);
}

}  // namespace Packer
