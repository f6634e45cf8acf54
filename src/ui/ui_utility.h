// What all menus share.
#pragma once
#include <string>

#include "engine/base/types.h"
#include "engine/math/vector.h"
#include "engine/object/values.h"

namespace morva::UIUtility {

inline constexpr Vector2 UIResolutionBaseSize{1920, 1080};
// "{0:N0}" is the .NET notation for grouped digits without decimals, such as 1,234,567. "@@"
// contains "@", so a search for the shorter mark also finds the longer one.
inline constexpr const char *STRING_FORMAT_REZUV_COMMA_SEPARATED = "{0:N0}", *TEXT_EOL = "\n",
                            *NATIVE_TEXT_EOL1 = "@", *NATIVE_TEXT_EOL2 = "@@",
                            *TEXT_NBSP = "\u00A0", *TEXT_ITEM_STAR_MARK = "☆",
                            *TEXT_ITEM_STAR_MARK_ENABLE = "★", *TEXT_ITEM_SLOT_MARK = "◇",
                            *TEXT_ITEM_SLOT_MARK_ENABLE = "◆";
inline constexpr int32 CHARA_NAME_STRING_LENGTH = 8, PET_NAME_STRING_LENGTH = 8;

/// From the bottom to the top.
enum class CanvasSortingLayerNames : int32 {
  Default,
  // UIHierarchyMenu uses this layer, so the header is drawn over menus.
  UI_Menu,
  UI_Header,
  // UIHierarchyWindow uses this one, so windows cover the header as well as menus.
  UI_Window,
  SYSTEM_Window,
  SYSTEM_FadeScreen,
  // Lies above even the fade screen.
  STSTEN_OperationRestrict
};
EnumNames<CanvasSortingLayerNames> enumNames(CanvasSortingLayerNames);

// So that a text never breaks there.
std::string ConvertSpaceToNoBreakSpace(std::string_view text);
std::string ConvertEOLToNoBreakSpace(std::string_view text);
std::string ConvertEOLAndSpaceToNoBreakSpace(std::string_view text);

}  // namespace morva::UIUtility
