#pragma once
#include <vector>

#include "Engine/Core/AssetRef.h"
#include "Engine/Core/Delegate.h"
#include "Engine/Draw/Sprite.h"
#include "Engine/Motion/ParticleEffect.h"
#include "Engine/Scene/Drawable.h"

namespace Engine {

/// Lets particles fly from its node. Its colour tints them all, also those that fly already.
class Particles : public Drawable {
public:
    void SetEffect(AssetRef<ParticleEffect> wanted);
    /// Begins anew; what flies already goes on.
    void Play();
    /// Nothing new comes; what flies goes on to its end.
    void Stop();
    /// Nothing is left at once, and nobody is told.
    void Clear();
    /// Whether new ones come, or old ones still fly.
    bool IsPlaying() const { return emits || !flying.empty(); }
    /// How long new ones come in each pass.
    float Length() const { return effect ? effect->length : 0; }
    void SetLoop(bool on);
    /// A tint for those that come from now on.
    void SetStartColor(Color wanted) { startColor = wanted; }

    /// Each time the last one is gone and no more come.
    Event<> onStopped;
    float speed = 1;

protected:
    void FieldsChanged() override;
    void Enabled() override;
    void Disabled() override { Clear(); }
    void LateUpdate() override;
    void Draw(DrawList& list, const Color& shade) override;

private:
    struct Particle {
        uint32_t emitter, sprite;
        Vec2 place, velocity;
        float age, life, scale, angle, spin;
        Color tint;
        /// Where its node was at its birth, for those that don't follow it.
        Affine home;
    };
    void Prepare();
    void Load();
    void Emit(float from, float to);
    void Add(uint32_t emitter, float age);
    void Move(Particle& particle, float seconds) const;

    AssetRef<ParticleEffect> effect;
    bool playsWhenShown = true;
    /// For clips: switched on, it begins to play; switched off, it stops.
    bool playing = false;
    bool wasPlaying = false;
    Color startColor;

    std::vector<std::vector<AssetRef<Sprite>>> sprites;
    std::vector<Particle> flying;
    bool emits = false, loops = false;
    /// It was asked to play since the last frame: its time begins with the next.
    bool fresh = false;
    static constexpr float NotBegun = -1;
    /// Where in the pass it is, and the part of a particle that each emitter still owes.
    float time = NotBegun;
    std::vector<float> owed;

    DESCRIBE(Particles, Drawable, effect, playsWhenShown, playing, startColor, speed)
};

}  // namespace Engine
