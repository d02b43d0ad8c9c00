/*
 * Dresses a figure by keeping one drawing name for each of its slots, replacing the names that the
 * costumes give and then dressing the slots from one shared Outfit. Costumes given by id are
 * looked up and handed to the overload that does the work. Outfit::Of finds or builds the set for
 * a list of names. RemoveSkin is called last, after a change that really took place.
 */
#include "Scripts/UI/Controls/ChangeSkinCtr.h"

#include <map>

#include "Engine/Draw/Gather.h"
#include "Engine/Motion/Figure.h"
#include "Scripts/Framework/AssetBundleMgr.h"
#include "Scripts/Framework/Time/DelayCallAction.h"
#include "Scripts/Records/CharacterDressUserData.h"
#include "Scripts/Records/GameDataMgr.h"
#include "Scripts/Tables/People/CostumeCfgs.h"

namespace Game {
FOUND_BY_NAME(ChangeSkinCtr)
FOUND_BY_NAME(ChangeCharacterSkinCtr)
FOUND_BY_NAME(ChangeHairSkinCtr)

struct Outfit {
    // One for each slot, in the order of the slots; dressing goes by this index.
    std::vector<AssetRef<Engine::Sprite>> drawings;

    static std::shared_ptr<const Outfit> Of(const std::vector<std::string>& names);
};

std::shared_ptr<const Outfit> Outfit::Of(const std::vector<std::string>& names) {
    // The map holds weak references, so an outfit lives as long as someone wears or keeps it.
    static std::map<std::vector<std::string>, std::weak_ptr<const Outfit>> worn;
    // Expired entries go before the search, so that one that is found can still be locked.
    std::erase_if(worn, [](auto& entry) { return entry.second.expired(); });
    if (auto known = worn.find(names); known != worn.end()) return known->second.lock();
    constexpr int TextureSide = 1024;
    std::vector<AssetRef<Engine::Sprite>> drawings;
    for (auto& name : names) drawings.push_back(Engine::FindAsset<Engine::Sprite>(name));
    auto made = std::make_shared<const Outfit>(Outfit{Engine::Gather(drawings, TextureSide)});
    worn[names] = made;
    return made;
}

void ChangeSkinCtr::Equip(const std::vector<std::string>& costumeIds) {
    std::vector<const CostumeCfgsItem*> costumes;
    for (auto& id : costumeIds) costumes.push_back(GameDataMgr::CostumeCfgs->GetDataById(id));
    Equip(costumes);
}

void ChangeSkinCtr::Equip(const std::vector<const CostumeCfgsItem*>& costumes) {
    auto& figure = *Get<Engine::Figure>();
    auto& slots = figure.Rig()->slots;
    // Only the first call reads what the figure came with. Later calls build on equips, which is
    // how parts that a costume doesn't name stay on.
    if (equips.empty())
        for (auto& slot : slots) {
            auto& drawing = figure.Drawing(slot.name);
            equips.push_back(drawing ? drawing->name : "");
        }
    bool hasPart = false;
    for (auto* costume : costumes) {
        if (!costume) continue;
        for (auto& part : costume->CostumeInfo) {
            // The figure's slots are called like the kinds of parts.
            int slot = FromText<EquipType>(part.EquipType) ? figure.Rig()->FindSlot(part.EquipType) : -1;
            if (slot < 0 ||
                !AssetBundleMgr::Instance().LoadAsset<Engine::Sprite>(ABNames::character, part.Res))
                continue;
            // When two costumes fill the same slot, the later one wins.
            equips[size_t(slot)] = part.Res;
            hasPart = true;
        }
    }
    if (!hasPart) return;
    outfit = Outfit::Of(equips);
    for (size_t i = 0; i < slots.size(); i++) figure.Dress(slots[i].name, outfit->drawings[i]);
    RemoveSkin();
}

void ChangeCharacterSkinCtr::EquipNow() {
    Equip(GameDataMgr::_CharacterDressUserData->GetNowDressSkinId());
}

void ChangeCharacterSkinCtr::RemoveSkin() {
    // The count is shared by the components of this class: changes 1 to 19 do nothing more, the
    // 20th orders a sweep, then the 40th.
    if (++changeSkinCount % 20) return;
    DelayCallAction::Instance()->DelayStart(1, &Engine::Bundle::SweepAll);
}

}  // namespace Game
