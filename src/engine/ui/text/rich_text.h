// Coloured parts of a text: <color=#RRGGBB>...</color>, also with an alpha at the end.
#pragma once
#include <string>
#include <vector>

#include "engine/math/color.h"

namespace morva {

struct ColoredPart {
  uint32 start, end;  // bytes of the plain text
  Color color;
};
struct RichText {
  std::string plain;
  std::vector<ColoredPart> colors;  // beside each other, in their order
};

/// Whatever is no complete tag stays as it stands.
RichText readRichText(std::string_view text);
/// For words of players within such a text: what they typed as a tag shows, and colours nothing.
std::string withoutColors(std::string_view typed);

}  // namespace morva
