// Pets and their houses show by themselves, far beside the island: nothing of it is in sight there.
// While a stage stands the camera looks at it, and returns to the player however it ends. One may
// stand while another does, and end first: the air is that of the last that stands.
#pragma once
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace morva {

class PetStage {
 public:
  /// Where its own places begin.
  static constexpr Vector3 kPlace{1000, 0, -1000};

  explicit PetStage(Color air);
  ~PetStage();
  PetStage(const PetStage&) = delete;
  PetStage& operator=(const PetStage&) = delete;

  void look(Vector3 at, float distance);
};

}  // namespace morva
