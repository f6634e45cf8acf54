// What menus change around them. The HUD, the scripts and the island say here how; a scene without
// them has nothing to change.
#pragma once
#include <functional>

#include "engine/base/callback_list.h"

namespace morva {

enum class HeaderDisplayType : int32 {
  PlayerStatus,
  GuildStatus,
  IslandStatus,
  IslandLoginSelectStatus,
  IslandMoveObject,
  Hidden
};

struct UISurroundings {
  std::function<HeaderDisplayType()> headerType;
  std::function<void(HeaderDisplayType)> setHeaderType;
  std::function<void(int32 lines)> setTextLogLines;
  std::function<bool()> menuListShown;
  std::function<void(bool)> showMenuList;
  std::function<bool()> scriptRunning;
  /// Lets the player write into the chat.
  std::function<void()> openChatKeyboard;
};
UISurroundings& uiSurroundings();

/// Gives nothing, or a default, where nobody has set it.
template <class Result, class... Args, class... Given>
Result callIfSet(const std::function<Result(Args...)>& function, Given&&... args) {
  if (function) return function(std::forward<Given>(args)...);
  return Result();
}

}  // namespace morva
