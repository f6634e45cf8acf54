/*
 * Logs what callInEnding has just caught; std::current_exception is null outside a catch.
 */
#include "engine/base/at_end.h"

#include "engine/base/log.h"

namespace morva {

void detail::logEscaped() { logException(std::current_exception(), "while something ended"); }

}  // namespace morva
