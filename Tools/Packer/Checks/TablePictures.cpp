#include "Tools/Packer/Checks.h"

namespace Packer {

namespace {

/// The columns of tables that name drawings, and the bundle that should have them.
struct PictureColumn {
    std::string_view table, column, bundle;
};
constexpr PictureColumn PictureColumns[] = {{"InBagItemCfgs", "IconResName", "ui"},
                                            {"LiveGameCfgs", "ItemIcon", "livegameicon"},
                                            {"LiveStyleCfgs", "StyleIcon", "ui"},
                                            {"LiveGiftCfgs", "Icon", "ui"},
                                            {"RoleCfgs", "IconRes", "charactericon"},
                                            {"LiveRoomEquipCfgs", "ItemIcon", "roomequipicon"},
                                            {"RoleCfgs", "PaintingRes", "charactericon"},
                                            {"CostumeCfgs", "IconRes", "charactericon"},
                                            {"CostumeCfgs", "Res", "character"},
                                            {"SmallGameTaskCfg", "Icon", "charactericon"},
                                            {"LivePlatformCfgs", "IconRes", "platformicon"},
                                            {"SmallGameTaskCfg", "TypeIcon", "charactericon"},
                                            {"GoOutActivityCfgs", "IconRes", "ui"},
                                            {"MoreGameUrlCfgs", "IconResName", "moregameicon"},
                                            {"GoOutTrafficCfgs", "IconRes", "ui"}};

/// Calls `found` with every text that stands under `column`, in rows and in the rows inside them.
template <class Found>
void ForEachValue(const nlohmann::ordered_json& node, std::string_view column, Found found) {
    for (const auto& [key, value] : node.items()) {
        if (value.is_structured()) ForEachValue(value, column, found);
        if (value.is_string() && key == column && value != "") found(value.template get<std::string>());
    }
}

}  // namespace

/// Lists the drawings that tables name and nobody has drawn yet.
void CheckTablePictures(const Catalog& catalog, Problems& problems) {
    for (const auto& [table, column, bundle] : PictureColumns) {
        const Source* source = catalog.content.Find(Kind::Text, table, "gamedatas");
        if (!source) continue;
        ForEachValue(source->json, column, [&, file = source->file](const std::string& name) {
            if (!catalog.HasSprite(name)) problems.StillToDraw(std::string(bundle), name, file);
        });
    }
    for (const Tables::Need& need : catalog.content.TableNeeds()) {
        const bool isThere = need.kind == "sprite"
                                 ? catalog.HasSprite(need.name)
                                 : catalog.content.Find(Kind::Template, need.name, need.bundle) != nullptr;
        if (!isThere) problems.StillToDraw(need.bundle, need.name, need.place.file);
    }
}

}  // namespace Packer
