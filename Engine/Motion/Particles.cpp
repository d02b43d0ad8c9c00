/*
 * Keeps the particles of an effect in flight and draws them. Play sets the clock back; from then
 * on LateUpdate moves what flies, lets Emit bring forth through Add what fell due in the frame,
 * and drops what has outlived its life. Each particle holds the places of its emitter and sprite
 * in `effect` and `sprites`, so those two must change together, and only while `flying` is empty.
 */
#include "Engine/Motion/Particles.h"

#include <algorithm>
#include <cmath>

#include "Engine/Motion/Scatter.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
FOUND_BY_NAME(Particles)

namespace {
// No effect needs more, and a long frame must not flood the screen.
constexpr size_t MostParticles = 500;

/// A place in the shape, which is as large as `size`, and the way out of it in degrees.
std::pair<Vec2, float> PlaceIn(ParticleEffect::Shape shape, Vec2 size) {
    if (shape == ParticleEffect::Shape::Box) {
        Vec2 place{Scatter(-0.5f, 0.5f) * size.x, Scatter(-0.5f, 0.5f) * size.y};
        return {place, std::atan2(place.y, place.x) / RadiansPerDegree};
    }
    float angle = Scatter(0, 360);
    // The root spreads places evenly over the area: a quarter of the draws lie below 0.25 and
    // reach at most 0.25, half the radius, which encloses a quarter of the circle.
    float reach = shape == ParticleEffect::Shape::Ring ? 0.5f : std::sqrt(Scatter(0, 1)) / 2;
    return {Scale(Toward(angle, reach), size), angle};
}
}  // namespace

// Orders may come before it was ever shown.
void Particles::Prepare() {
    if (effect && sprites.empty()) Load();
}

void Particles::SetEffect(AssetRef<ParticleEffect> wanted) {
    Clear();
    effect = std::move(wanted);
    Load();
    if (IsRunning() && playsWhenShown) Play();
}

void Particles::Load() {
    sprites.clear();
    owed.clear();
    if (!effect) return;
    loops = effect->loop;
    owed.resize(effect->emitters.size());
    for (auto& emitter : effect->emitters) {
        auto& list = sprites.emplace_back();
        for (auto& name : emitter.sprites) list.push_back(FindAsset<Sprite>(name));
        // One empty entry keeps the random choice in Add within the list; Draw passes over a
        // sprite that is not there.
        if (list.empty()) list.emplace_back();
    }
}

void Particles::Enabled() {
    if (playsWhenShown || emits) Play();
}

void Particles::SetLoop(bool on) {
    // Load takes `loops` from the effect, so it has to run first or it would later undo this
    // choice.
    Prepare();
    loops = on;
}

void Particles::Play() {
    Prepare();
    if (!effect) return;
    emits = fresh = true;
    time = NotBegun;
    std::fill(owed.begin(), owed.end(), 0.f);
    MarkChanged();
}

void Particles::Stop() {
    emits = false;
}

void Particles::Clear() {
    emits = false;
    flying.clear();
    MarkChanged();
}

void Particles::FieldsChanged() {
    Drawable::FieldsChanged();
    if (std::exchange(wasPlaying, playing) != playing) playing ? Play() : Stop();
}

void Particles::LateUpdate() {
    if (!effect || !IsPlaying()) return;
    float seconds = GetScene().Time().delta * std::max(speed, 0.f);
    // Comes before Emit, since Add moves new particles by their own age and they would otherwise
    // move twice in this frame.
    for (auto& particle : flying) Move(particle, seconds);
    // The first frame after Play counts no time, so the pass opens at 0 with the bursts due there.
    if (std::exchange(fresh, false)) seconds = 0;
    // A pass ends with its length; the next one takes over what is left.
    while (emits) {
        // For a looping length of 1, at 0.9 with 0.25 seconds to go, this emits up to 1, then
        // begins a new pass and emits up to 0.15.
        float now = std::max(time, 0.f), until = std::min(now + seconds, effect->length);
        Emit(time, until);
        seconds -= until - now;
        time = until;
        if (time < effect->length) break;
        // A length of 0 uses up no time, so looping on it would never leave this loop.
        emits = loops && effect->length > 0;
        time = NotBegun;
        if (seconds <= 0) break;
    }
    std::erase_if(flying, [](const Particle& particle) { return particle.age >= particle.life; });
    MarkChanged();
    if (!IsPlaying()) onStopped.Raise();
}

// All that is due after `from`, up to `to`. They are as old already as the frame went on after that.
void Particles::Emit(float from, float to) {
    for (uint32_t i = 0; i < effect->emitters.size(); i++) {
        auto& emitter = effect->emitters[i];
        for (auto& burst : emitter.bursts)
            if (burst.time > from && burst.time <= to)
                for (int count = int(std::lround(burst.count.Pick())); count > 0; count--)
                    Add(i, to - burst.time);
        float begin = std::max({from, emitter.begin, 0.f}), end = std::min(to, emitter.end);
        if (end <= begin) continue;
        // The fraction carries over: at a rate of 20, a frame of 0.06 seconds owes 1.2, so one is
        // born and 0.2 stays for the next frame.
        for (owed[i] += (end - begin) * emitter.rate; owed[i] >= 1; owed[i]--)
            Add(i, Scatter(0, end - begin));
    }
}

void Particles::Add(uint32_t place, float age) {
    // Those turned away here are lost, not put off, as Emit counts `owed` down all the same.
    if (flying.size() >= MostParticles) return;
    auto& emitter = effect->emitters[place];
    auto [at, out] = PlaceIn(emitter.shape, emitter.size);
    float direction = emitter.direction.Pick() + (emitter.outwards ? out : 0);
    Color tint = emitter.tints.empty()
                     ? Color()
                     : emitter.tints[size_t(Scatter(0, float(emitter.tints.size()) - 0.01f))];
    // Taking 0.01 off the upper end keeps the index below the list's size. The least life of 0.01
    // keeps Draw from dividing by 0. `startColor` and `home` are fixed at birth, so later changes
    // to either leave this particle's copies alone.
    Particle particle{.emitter = place,
                      .sprite = uint32_t(Scatter(0, float(sprites[place].size()) - 0.01f)),
                      .place = at,
                      .velocity = Toward(direction, emitter.speed.Pick()),
                      .age = 0,
                      .life = std::max(emitter.life.Pick(), 0.01f),
                      .scale = emitter.scale.Pick(),
                      .angle = emitter.turn.Pick(),
                      .spin = emitter.spin.Pick(),
                      .tint = tint * startColor,
                      .home = GetNode().ToWorld()};
    Move(particle, std::max(age, 0.f));
    flying.push_back(particle);
}

void Particles::Move(Particle& particle, float seconds) const {
    auto& emitter = effect->emitters[particle.emitter];
    particle.age += seconds;
    // The exponential makes drag independent of the frame rate: with a drag of 1, two steps of 0.5
    // seconds leave 0.607 * 0.607 = 0.368 of the speed, as does one step of 1 second.
    particle.velocity = (particle.velocity + emitter.gravity * seconds) * std::exp(-emitter.drag * seconds);
    particle.place += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
}

void Particles::Draw(DrawList& list, const Color& shade) {
    for (auto& particle : flying) {
        auto& emitter = effect->emitters[particle.emitter];
        const Sprite* sprite = sprites[particle.emitter][particle.sprite].Get();
        if (!sprite) continue;
        float share = particle.age / particle.life;
        float scale = particle.scale * (emitter.scaleOver.Empty() ? 1 : emitter.scaleOver.At(share));
        Color color = shade * particle.tint;
        if (!emitter.alphaOver.Empty()) color.a *= emitter.alphaOver.At(share);
        // The red curve answers for all three: when it is empty, the colour stays as it is.
        if (auto& [red, green, blue] = emitter.colorOver; !red.Empty())
            color = color * Color{red.At(share), green.At(share), blue.At(share), 1};
        const Affine& from = emitter.follows ? GetNode().ToWorld() : particle.home;
        list.AddSprite(*sprite, from * Affine::From(particle.place, particle.angle, {scale, scale}), color,
                       emitter.glows ? Blend::Add : Blend::Normal);
    }
}

}  // namespace Engine
