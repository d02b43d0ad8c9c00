#pragma once
#include <cstdint>

#include "Engine/Core/Describe.h"

namespace Engine {

/// How a motion spends its time: In starts slowly, Out ends slowly, InOut does both.
enum class Ease : uint8_t {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InOutExpo,
    InCircle,
    OutCircle,
    InOutCircle,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce
};
DESCRIBE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
              InOutCubic, InQuart, OutQuart, InOutQuart, InExpo, OutExpo, InOutExpo, InCircle, OutCircle,
              InOutCircle, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce,
              OutBounce, InOutBounce)

/// Which share of the way is done after this share of the time. Exactly 0 at 0 and 1 at 1; Back and Elastic
/// leave that range on the way.
float EaseAt(Ease ease, float time);

}  // namespace Engine
