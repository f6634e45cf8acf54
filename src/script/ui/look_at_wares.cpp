// What a person of the field has to sell, and for how much.
#include "script/ui/script_window.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva {
namespace {

/// The shop's name comes first.
Task<int32> lookAtWares(ScriptWish wish, Ref<SceneObject> owner) {
  const std::string name = std::exchange(wish.texts.at(0), {});
  wish.texts.erase(wish.texts.begin());
  for (;;)  // until it is shut
    co_await ask<WindowTextListIndexSelect>({.HeaderText = name, .TextList = wish.texts}, owner);
}
const auto shopKind = scriptQuestion<lookAtWares>(TYPE_SHOP, {.isForScript = false});

}  // namespace
}  // namespace morva
