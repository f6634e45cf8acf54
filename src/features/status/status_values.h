// What the character's strength comes to, in the order in which players read it.
#pragma once
#include "foundation/localized_text.h"
#include "net/packets/status.h"

namespace morva {

// One line of the list; `of` takes the status as an argument, so it can read the present one and
// the trial one alike.
struct StatusValue {
  const char* name;
  int32 (*of)(const AvatarStatus& status);
};
// A lambda turns into this pointer only if it returns exactly int32, hence the casts on fields of
// another type. A new entry of such a type needs one too.
inline constexpr StatusValue kStatusValues[] = {
    {"status_max_hp"_text, [](auto& status) { return status.maxHP; }},
    {"status_max_mp"_text, [](auto& status) { return status.maxMP; }},
    {"status_atk"_text, [](auto& status) { return status.atk; }},
    {"status_matk"_text, [](auto& status) { return status.matk; }},
    {"status_def"_text, [](auto& status) { return int32(status.def); }},
    {"status_mdef"_text, [](auto& status) { return int32(status.mdef); }},
    {"status_hit"_text, [](auto& status) { return int32(status.hit); }},
    {"status_avd"_text, [](auto& status) { return int32(status.avd); }},
    {"status_aspd"_text, [](auto& status) { return int32(status.aspd); }},
    {"status_sspd"_text, [](auto& status) { return int32(status.sspd); }},
};

}  // namespace morva
