// All that players set: what each is called, what there is to choose, where it is kept, and what
// has to know of it. The field's set-up, a choice and a reset take one road.
#pragma once
#include <span>
#include <string>

#include "engine/base/types.h"

namespace morva {

struct OptionRow {
  struct Choice {
    const char* label;
    int32 value;
  };
  /// Whole steps along a line.
  struct Steps {
    int32 first, last;
    std::string (*describe)(int32 value);
  };
  struct Place {
    int32 (*get)();
    void (*set)(int32 value);
    int32 (*otherwise)();  // none: a reset leaves it alone
  };

  const char* label;
  Place kept;
  std::span<const Choice> choices;  // else steps
  Steps steps{};
  void (*apply)() = nullptr;      // none: whoever heeds it looks it up
  bool (*isOffered)() = nullptr;  // none: always

  /// As templates name it: as the label's key, which begins with "option_".
  constexpr std::string_view name() const { return std::string_view(label).substr(7); }
};

/// Throws when there is none of that name.
const OptionRow& optionNamed(std::string_view name);

/// Keeps it, and lets everybody know.
void choose(const OptionRow& option, int32 value);
void resetOptions();
/// Of a character who enters the field.
void applyOptions();

}  // namespace morva
