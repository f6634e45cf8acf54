// A guild is founded with a name. The script hears 0 when it was, else 1.
#include "foundation/localized_text.h"
#include "net/requests/guild.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "text/word_check.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

Task<int32> nameGuild(ScriptWish, Ref<SceneObject> owner) {
  constexpr int32 kFounded = 0, kRefused = 1;
  using Cancel = WindowInputField::eCancelCallBackStringPattern;
  for (std::string typed;;) {
    auto name = co_await ask<WindowInputField>({.Title = "guild_founding",
                                                .Message = "input_to_guild_name",
                                                .Placeholder = "touch_and_input_txt",
                                                .EnterButtonText = "determined",
                                                .CancelButtonText = "cancel",
                                                .CharacterLimit = 16,
                                                .InitInputText = typed,
                                                .CancelCallBackPattern = Cancel::StringNull},
                                               owner);
    if (!name) co_return kRefused;
    typed = std::move(*name);
    if (typed.empty() || !mayBeNamed(typed)) {
      co_await tell("cant_regist_your_name", owner, "guild_founding");
      continue;
    }
    try {
      const auto answer =
          co_await awaited(SendGuildCreate(typed, ScriptManager::Instance()->whileAlive())
                               .named("guild_founding"_text));
      co_return answer->result == 0 ? kFounded : kRefused;
    } catch (const Cancelled&) {
      co_return ScriptWindow::kEndsTalk;
    }
  }
}
const auto guildKind = scriptQuestion<nameGuild>(TYPE_GUILD_CREATION, {.closed = 1});

}  // namespace
}  // namespace morva
