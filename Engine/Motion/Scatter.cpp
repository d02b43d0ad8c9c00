/*
 * Draws evenly from one generator with the default seed, shared by all callers.
 */
#include "Engine/Motion/Scatter.h"

#include <random>

namespace Engine {

float Scatter(float least, float most) {
    static std::minstd_rand random;
    return least + (most - least) * float(random()) / float(std::minstd_rand::max());
}

}  // namespace Engine
