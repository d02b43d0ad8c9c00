#pragma once
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// What a thing in the player's hands can do.
enum class EAffectType {
    PlaceAward,
    PlaceAwardLimit,
    PerIncreaseAud,
    ReduceDonwloadGameTime,
    IncreasePicture,
    IncreaseSound,
    AutoDealBarrages,
    AutoDealLiveGift,
    IncreaseHardwareScore,
    IncreaseDecorationScore,
    ClothAddCE,
    PublicityAddCE,
    BrokerAddActionCount,
    FansAddLiveGiftPrice
};
DESCRIBE_ENUM(EAffectType, PlaceAward, PlaceAwardLimit, PerIncreaseAud, ReduceDonwloadGameTime,
              IncreasePicture, IncreaseSound, AutoDealBarrages, AutoDealLiveGift, IncreaseHardwareScore,
              IncreaseDecorationScore, ClothAddCE, PublicityAddCE, BrokerAddActionCount, FansAddLiveGiftPrice)

/// An effect that no row holds.
struct DefaultAffect : IAffect {
    std::string AffectType;
    std::vector<std::string> AffectValue;

    DefaultAffect(std::string type, std::vector<std::string> values)
        : AffectType(std::move(type)), AffectValue(std::move(values)) {}
    const std::string& GetAffectType() const override { return AffectType; }
    const std::vector<std::string>& GetAffectValues() const override { return AffectValue; }
};

/// What the player's things do.
class AffectHelper {
public:
    /// Whether it does nothing at all.
    static bool IsAffectNull(const IAffect& affect);
    /// Lets the effect of something that the player has just got count. Kinds that are looked up when they
    /// are needed have nothing to do here.
    static void TriggerAffect(const IAffect& affect);
    static void TriggerAffect(const ListOf<IAffect>& affects);

    /// All effects of a kind together, as they are now. None for kinds that have no total.
    static std::optional<DefaultAffect> GetAffectTypeInfo(EAffectType type);
    /// The same as a number; 0 for none. What nobody does automatically takes for ever.
    static double GetAffectTotal(EAffectType type);

    /// The effect in the player's language, with icons where it has some.
    static std::string ConvertToString(const IAffect& affect, bool isImgTxt);
};

}  // namespace Game
