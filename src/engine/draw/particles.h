// Sparks where a finger touches, and the mark that says "wait".
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/drawable.h"
#include "engine/draw/quad_batch.h"
#include "engine/draw/texture.h"

namespace morva {

/// Published by whatever shows an effect: who plays the game by words learns of it.
struct EffectStarted {
  std::string name;
};

/// Little glowing pictures that fly away from their object in its own plane, and fade. A burst
/// sends all out at once; a looping one as many each second until it is stopped.
class Particles : public Drawable {
 public:
  std::shared_ptr<Texture> texture;
  int count = 12;
  bool looping = false;
  float lifetime = 0.5f;        // seconds
  float radius = 0, speed = 1;  // where they start, and how far they fly in a second
  float spin = 0;               // degrees that the next one starts further on a second; 0: anywhere
  float startSize = 0.2f, endSize = 0;
  Color startColor, endColor{1, 1, 1, 0};
  int32 queue = 4000;

  void play();
  /// Those on their way fly on.
  void stop() { _sending = false; }
  bool playing() const { return _sending || !_flying.empty(); }

  void draw(DrawList& list) override;
  MEMBERS(Particles, Drawable, texture, count, looping, lifetime, radius, speed, spin, startSize,
          endSize, startColor, endColor, queue, play, stop)

 protected:
  void onStep() override;

 private:
  struct Particle {
    Vector2 direction;
    float age;
  };
  void send();

  std::vector<Particle> _flying;
  QuadBatch _batch;
  bool _sending = false;
  float _due = 0, _angle = 0;
};

}  // namespace morva
