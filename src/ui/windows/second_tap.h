#pragma once
#include "engine/task/task.h"
#include "engine/ui/opacity_group.h"

namespace morva {

/// A yes may cost something, and come up under the finger that has just tapped: it lets the second
/// of two taps pass. isTooSoon doesn't see to that: the yes of the question before bears its name,
/// and the second tap may meet it a little beside the first.
Task<> passOverSecondTap(Ref<OpacityGroup> yes);

}  // namespace morva
