// What others speak of in their headers.
#pragma once
#include "presentation/effects/skill_effect.h"
#include "presentation/overlay/message_types.h"
#include "presentation/overlay/numbers.h"
