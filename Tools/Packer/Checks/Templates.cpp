#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

void CheckNode(const Catalog& catalog, const Source& source, pugi::xml_node node, Problems& problems) {
    std::string sprite = node.attribute("sprite").as_string(), base = node.attribute("use").as_string();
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
