/*
 * Names the sorting layers and swaps spaces and line ends for no-break spaces.
 */
#include "ui/ui_utility.h"

#include "foundation/text.h"

namespace morva::UIUtility {

// A new layer needs a row here too, or it has no name.
EnumNames<CanvasSortingLayerNames> enumNames(CanvasSortingLayerNames) {
  using enum CanvasSortingLayerNames;
  return {
      {"Default", Default},
      {"UI_Menu", UI_Menu},
      {"UI_Header", UI_Header},
      {"UI_Window", UI_Window},
      {"SYSTEM_Window", SYSTEM_Window},
      {"SYSTEM_FadeScreen", SYSTEM_FadeScreen},
      {"STSTEN_OperationRestrict", STSTEN_OperationRestrict},
  };
}

std::string ConvertSpaceToNoBreakSpace(std::string_view text) {
  return replaced(text, " ", TEXT_NBSP);
}
// Ordinary spaces stay, so a line can still break at them.
std::string ConvertEOLToNoBreakSpace(std::string_view text) {
  return replaced(text, TEXT_EOL, TEXT_NBSP);
}
std::string ConvertEOLAndSpaceToNoBreakSpace(std::string_view text) {
  // Either order gives the same text: "a b", a line end and "c" become three letters joined by two
  // no-break spaces. The inner string lives until the outer call has returned.
  return ConvertSpaceToNoBreakSpace(ConvertEOLToNoBreakSpace(text));
}

}  // namespace morva::UIUtility
