// A pet as it stands in the world: at its player's side, or on an island.
#pragma once
#include "net/packets/pet.h"
#include "world/objectmbac.h"

namespace morva {

class PetBase : public Objectmbac {
 public:
  enum Motion : int32 { ATTACK = 0, WALK = 1, STOP = 2 };

  PetBaseStatusPacket about;  // what the server says of it

  /// The figure of its kind, as large as it is itself, standing.
  void showFigure(SceneObject* parent);

  MEMBERS(PetBase, Objectmbac)

 protected:
  /// From its beginning, unless it does so already.
  void play(Motion motion, Repeat repeat = REPEAT);
  /// Its motion goes on for as long as the frame has taken.
  void passFrame();
  /// As large as `about` says.
  void resize();
};

}  // namespace morva
