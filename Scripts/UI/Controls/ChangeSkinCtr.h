#pragma once
#include <memory>
#include <string>
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Draw/Sprite.h"
#include "Scripts/Game.h"

namespace Game {

struct CostumeCfgsItem;

/// All drawings that someone wears, on one texture. Those who wear the same share it.
struct Outfit;

/// Dresses the figure beside it. What a costume doesn't say stays on: new hair goes with the old clothes.
/// Everything happens inside the call, and the figure goes on moving.
class ChangeSkinCtr : public Component {
public:
    /// In this order. Costumes and drawings that don't exist are passed over; when nothing is left, the
    /// figure stays as it is.
    void Equip(const std::vector<std::string>& costumeIds);
    void Equip(const std::string& costumeId) { Equip(std::vector{costumeId}); }
    void Equip(const std::vector<const CostumeCfgsItem*>& costumes);
    /// What it wears. Whoever keeps it spares the next figure in the same clothes the work.
    const std::shared_ptr<const Outfit>& Worn() const { return outfit; }

protected:
    /// The last outfit is off.
    virtual void RemoveSkin() {}

private:
    /// By the figure's slots: the names of the drawings.
    std::vector<std::string> equips;
    std::shared_ptr<const Outfit> outfit;

    DESCRIBE(ChangeSkinCtr, Component)
};

/// Dresses the people of the game.
class ChangeCharacterSkinCtr : public ChangeSkinCtr {
public:
    /// What the streamer wears now.
    void EquipNow();

private:
    /// Now and then it also frees the drawings that nobody needs any more.
    void RemoveSkin() override;
    static inline int32_t changeSkinCount = 0;

    DESCRIBE(ChangeCharacterSkinCtr, ChangeSkinCtr)
};

/// Dresses the heads in the store.
class ChangeHairSkinCtr : public ChangeSkinCtr {
    DESCRIBE(ChangeHairSkinCtr, ChangeSkinCtr)
};

}  // namespace Game
