// The player's own character.
#pragma once
#include <memory>

#include "net/packets/figure.h"

namespace morva {

struct MorvaAvatar {
  std::shared_ptr<PersonaFigure> figure = std::make_shared<PersonaFigure>();
  bool sealFlag = false;  // the server holds items and skill levels back

  /// Another character enters the world. What the server is about to send stays until then.
  void Init() { sealFlag = false; }
};

}  // namespace morva
