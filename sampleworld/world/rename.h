// A character gets another name, for a ticket.
#pragma once
#include "engine/base/types.h"

namespace morva::sample {

/// Of a world: `willow.part<RenameTickets>().left`.
struct RenameTickets {
  int32 left = 3;
};

}  // namespace morva::sample
