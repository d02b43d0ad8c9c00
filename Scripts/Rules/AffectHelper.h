#pragma once
#include "Scripts/Tables/RuleFields.h"

namespace Game {

/// The kinds of effects.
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

/// What the player's things do.
class AffectHelper {
public:
    /// Lets the effect of something that the player has just got count. Kinds that are looked up when they
    /// are needed have nothing to do here.
    static void TriggerAffect(const IAffect& affect);
};

}  // namespace Game
