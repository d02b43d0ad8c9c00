/*
 * Reads each particle effect with the engine's own reader and looks up the drawings of its
 * emitters.
 */
#include "Engine/Motion/ParticleEffect.h"
#include "Tools/Packer/Checks.h"

namespace Packer {

/// Every particle effect can be read, and its drawings exist.
void CheckParticles(const Catalog& catalog, Problems& problems) {
    for (const auto& source : catalog.content.Sources()) {
        // JSON that could not be parsed is null here and has been reported already.
        if (source->kind != Kind::Particles || source->json.is_null()) continue;
        // Caught inside the loop, so that one unreadable effect doesn't keep the next ones from
        // being checked.
        try {
            for (const auto& emitter : Engine::ParticleEffect::FromJson(source->text).emitters)
                for (const auto& sprite : emitter.sprites)
                    if (!catalog.HasSprite(sprite))
                        problems.Report(source->file, source->LineOfQuoted(sprite),
                                        "no drawing \"" + sprite + "\"");
        } catch (const std::exception& error) {
            problems.Report(source->file, 0, std::string("not an effect: ") + error.what());
        }
    }
}

}  // namespace Packer
