/*
 * Sends particles out, ages them and draws them as glowing quads. Only direction and age are kept
 * for each; draw() works out place, size and color from them.
 */
#include "engine/draw/particles.h"

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/object/scene_object.h"
#include "engine/observe/broker.h"

namespace morva {

void Particles::play() {
  publish(EffectStarted{object().name()});
  _flying.clear();
  _due = _angle = 0;
  _sending = looping;
  if (!looping)
    for (int i = 0; i < count; ++i) send();
}

void Particles::send() {
  float angle = radians(spin == 0 ? randomFraction() * 360 : _angle);
  _flying.push_back({{std::cos(angle), std::sin(angle)}, 0});
}

void Particles::onStep() {
  float passed = clock().frameSeconds();
  for (Particle& particle : _flying) particle.age += passed;
  // Done before new ones are sent, so these start at age 0.
  std::erase_if(_flying, [&](const Particle& particle) { return particle.age >= lifetime; });
  if (!_sending) return;
  // Fractions carry over to later frames: with a count of 12, a frame of 0.125 seconds adds 1.5,
  // so one is sent and 0.5 stays.
  _due += passed * float(count);
  for (; _due >= 1; --_due) {
    // A spin of 360 with a count of 12 turns each by 30 degrees.
    _angle = std::fmod(_angle + spin / float(count), 360.f);
    send();
  }
}

void Particles::draw(DrawList& list) {
  _batch.clear();
  _batch.blend(QuadBatch::Blend::Add);
  for (const Particle& particle : _flying) {
    float part = particle.age / lifetime, size = lerp(startSize, endSize, part);
    Vector2 center = particle.direction * (radius + speed * particle.age);
    _batch.add(texture, {center.x - size / 2, center.y - size / 2, size, size},
               lerp(startColor, endColor, part));
  }
  list.add(_batch, object().worldMatrix(), queue);
}

}  // namespace morva
