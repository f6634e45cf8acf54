// Ways somewhere else, which a server opens. Whoever isn't let pass in time stays where they are,
// though a yes counts when it comes.
#pragma once
#include "net/deed.h"

namespace morva {

enum class Passage { Granted, Refused, Unanswered };
Task<Passage> passage(Deed<bool> way, CancelToken token);

}  // namespace morva
