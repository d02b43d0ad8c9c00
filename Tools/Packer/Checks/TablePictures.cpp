/*
 * Looks up each need that the tables gave to the content, and reports a miss at its place in the
 * table.
 */
#include "Tools/Packer/Checks.h"

namespace Packer {

/// The pictures and templates that tables name are there.
void CheckTablePictures(const Catalog& catalog, Problems& problems) {
    for (const Tables::Need& need : catalog.content.TableNeeds()) {
        // Every kind other than "sprite" is looked up as a template; one from another bundle will
        // do.
        const bool isDrawing = need.kind == "sprite";
        const bool isThere = isDrawing
                                 ? catalog.HasSprite(need.name)
                                 : catalog.content.Find(Kind::Template, need.name, need.bundle) != nullptr;
        if (!isThere)
            problems.Report(need.place.file, need.place.line,
                            (isDrawing ? "no drawing \"" : "no template \"") + need.name + "\"");
    }
}

}  // namespace Packer
