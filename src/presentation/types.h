// What others speak of in their headers.
#pragma once
#include "presentation/effects/skill_effect.h"
#include "presentation/overlay/numbers.h"
#include "ui/log/message_types.h"
