// A guild is founded with a name. The script hears 0 when it was, else 1.
#include "foundation/localized_text.h"
#include "net/packets/guild.h"
#include "net/requests/guild.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

constexpr int32 kFounded = 0, kRefused = 1;

/// An answer that takes its time is waited for in the talk, until the player has had enough.
Task<int32> found(std::string name, Ref<SceneObject> owner) {
  try {
    const auto deed = co_await heldUp(SendGuildCreate(name, ScriptManager::Instance()->whileAlive())
                                          .named("guild_founding"_text));
    if (!deed.done()) {
      const auto reading = tell("deed_slow"_text, owner, "guild_founding");
      co_await until([&] { return deed.done() || reading.done(); });
    }
    if (deed.done()) co_return (co_await deed)->result == 0 ? kFounded : kRefused;
  } catch (const Cancelled&) {
  }
  co_return ScriptWindow::kEndsTalk;
}

Task<int32> nameGuild(ScriptWish, Ref<SceneObject> owner) {
  if (isStillAsked(PI_GuildCreate)) co_return ScriptWindow::kEndsTalk;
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
    typed = Trim2(*name, TRIM_CHAT);  // phones' keyboards add a blank to words that they complete
    if (typed.empty() || !mayBeNamed(typed)) {
      co_await tell("cant_regist_your_name", owner, "guild_founding");
      continue;
    }
    co_return co_await found(typed, owner);
  }
}
const auto guildKind = scriptQuestion<nameGuild>(TYPE_GUILD_CREATION, {.closed = 1});

}  // namespace
}  // namespace morva
