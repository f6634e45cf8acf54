// For windows that come up where a finger may just be tapping.
#pragma once

namespace morva {

/// Seconds in which a tap may be the second one of two. It is no answer then, though the yes may
/// lie under the same finger: it may cost something.
constexpr double kSecondTap = .3;

}  // namespace morva
