// Skills that move their users in steps, which are played out over the next frames.
#pragma once
#include <variant>
#include <vector>

#include "engine/math/vector.h"
#include "skills/types.h"

namespace morva {

/// Gone in a moment, and there at once. Directions are yaws.
struct BanderSnatch {
  Vector3 from;
  float length = 0, direction = 0;
};
/// A run that leaves images behind.
struct SchnellFang {
  Vector3 from;
  float length = 0, direction = 0;
  float time = 0, covered = 0;  // how far it has come
};
/// As BanderSnatch, and then it turns and strikes.
struct PhantomStep {
  Vector3 from;
  float length = 0, direction = 0;
  Vector3 face;
  Skill skill;
};
/// Leaves images as long as the player strikes.
struct VenomaDance {};
/// The player runs at the chosen monster.
struct FlashKnock {
  Vector3 from;
  float direction = 0;
  float time = 0, covered = 0;
};

/// At once, from where the server saw them start.
void warp(int32 uuid, const BanderSnatch& how);

class DelayedEffects {
 public:
  using Effect = std::variant<BanderSnatch, SchnellFang, PhantomStep, VenomaDance, FlashKnock>;
  void add(int32 uuid, int32 delay, Effect effect);
  void removeEffect(int32 uuid);
  /// Nobody arrives in another area by a leap that began in the last one.
  void clear();
  /// Once a frame.
  void update();

  // Of the player, in this frame
  bool leavesImages() const { return _leavesImages; }
  bool movesPlayer() const { return _movesPlayer; }

 private:
  struct Live {
    int32 uuid, delay, left;  // milliseconds
    Effect effect;
  };
  /// True when it is over.
  bool play(const Live& live, BanderSnatch& warp);
  bool play(const Live& live, SchnellFang& run);
  bool play(const Live& live, PhantomStep& step);
  bool play(const Live& live, VenomaDance& dance);
  bool play(const Live& live, FlashKnock& knock);

  std::vector<Live> _all;
  bool _leavesImages = false, _movesPlayer = false;
};

}  // namespace morva
