#include "characters/foes.h"

#include "engine/base/global.h"

namespace morva {
namespace {
Global<Foes> theFoes;
}

Foes& foes() { return *theFoes; }

}  // namespace morva
