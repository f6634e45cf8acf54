// The relic glass: its panels, and what they and the crystals on it give.
#pragma once
#include <span>
#include <string_view>

#include "skills/types.h"

namespace morva::sample {

/// As clients read them.
inline constexpr std::string_view kCrystalShapes = "type 1  // a bar\n121\ntype 2\n20\n11\n";

struct GlassPanel {
  int32 glass;  // 1 is fighters', 2 casters', 0 adventurers'
  int32 x, y;
  int32 color;
  friend bool operator==(const GlassPanel&, const GlassPanel&) = default;
};
std::span<const GlassPanel> glassPanels();

/// What a crystal adds to a value, and what each panel of its own colour does that it covers.
int32 bonusOfCrystal(int32 crystal, Bonus value);
int32 bonusOfPanel(int32 color, Bonus value);

}  // namespace morva::sample
