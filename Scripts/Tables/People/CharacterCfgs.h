#pragma once
#include "Scripts/Tables/BaseCfgs.h"
#include "Scripts/Tables/GameEnums.h"
#include "Scripts/Tables/RuleFields.h"

namespace Game {

using CharacterUpLevelCondition = Condition;
using CharacterUpLevelConsum = Consumes;

/// One level of one of the streamer's attributes.
struct CharacterCfgsItem {
    std::string ID;
    /// An ECharacterProperty.
    std::string Type;
    int64_t Level = 0;
    /// What one tap brings, in a live and in a solo duel.
    int64_t PerTapAddEnergy = 0;
    /// What this level adds to the attribute's score.
    int64_t AddSkillValue = 0;
    int64_t LiveEnergyLimit = 0, DefaultEnergy = 0;
    /// What the next level takes.
    std::vector<CharacterUpLevelCondition> UpLevelCond;
    std::vector<CharacterUpLevelConsum> UpLevelConsum;

    DESCRIBE(CharacterCfgsItem, Plain, ID, Type, Level, PerTapAddEnergy, AddSkillValue, LiveEnergyLimit,
             DefaultEnergy, UpLevelCond, UpLevelConsum)
};

/// The levels of the streamer's four attributes, and how each attribute is shown.
class CharacterCfgs : public BaseCfgs<CharacterCfgsItem> {
public:
    /// None, with an error, when there is no such level.
    const CharacterCfgsItem* GetDataByLevel(int64_t level, ECharacterProperty property) const;
    /// The attribute's score at that level.
    int64_t GetTargetLevelTotalScore(int64_t level, ECharacterProperty property) const;
    int64_t GetCharacterPropertyMaxLevel(ECharacterProperty property) const;
    /// Whether the step up from there is a stage, which costs more than the usual goods.
    bool CheckIsUpStage(int64_t level, ECharacterProperty property) const;

    /// The attribute's icon, and its name in the player's language.
    static std::string ConvertCharacterPropertyToString(ECharacterProperty property,
                                                        std::string* name = nullptr);
    /// The same for its name in tables; empty for any other text.
    static std::string ConvertCharacterPropertyToString(std::string_view property,
                                                        std::string* name = nullptr);
    static Color GetTargetPropColor(ECharacterProperty property);
    static Color GetTargetPropBgColor(ECharacterProperty property);

private:
    using Levels = std::vector<const CharacterCfgsItem*>;

    void DoAfterConfigLoaded() override { characterCfgsItemsTypeD.clear(); }
    void DispatchItem(CharacterCfgsItem& row) override;
    const Levels& LevelsOf(ECharacterProperty property) const;

    std::unordered_map<ECharacterProperty, Levels> characterCfgsItemsTypeD;
};

}  // namespace Game
