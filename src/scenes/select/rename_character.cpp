/*
 * Renames a character for a ticket: counts the tickets, asks for a name until one is accepted and
 * confirmed, sends it, and fetches the catalog to see what came of it. True means that the
 * caller's list is to be loaded again, not that the name was changed.
 */
#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "net/packets/avatar.h"
#include "net/requests/avatar.h"
#include "net/requests/billing.h"
#include "scenes/select/change_character.h"
#include "scenes/select/name_check.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "text/typed_text.h"
#include "ui/awaited.h"
#include "ui/ui_utility.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 CHARACTER_RENAME_ITEM_ID = 210573;
constexpr const char* kRenaming = "avatar_name_change";

/// None when the player keeps the old one.
Task<std::optional<std::string>> newName(int32 tickets, Ref<SceneObject> owner) {
  using Cancel = WindowInputField::eCancelCallBackStringPattern;
  // `typed` outlives each round, so a refused or unconfirmed name stands in the field again,
  // already trimmed.
  for (std::string typed;;) {
    auto name =
        co_await ask<WindowInputField>({.Title = kRenaming,
                                        .Message = "character_name",
                                        .Placeholder = "input_to_name",
                                        .EnterButtonText = "selectct_enter",
                                        .CancelButtonText = "quit",
                                        .CharacterLimit = UIUtility::CHARA_NAME_STRING_LENGTH,
                                        .InitInputText = typed,
                                        .CancelCallBackPattern = Cancel::StringNull},
                                       owner);
    if (!name) co_return std::nullopt;
    typed = Trim2(*name, TRIM_CHAT);  // phones' keyboards add a blank to words that they complete
    if (!CheckNameString(typed))
      co_await tell("cant_use_name", owner, kRenaming);
    else if (co_await ask<WindowYesNoSelect>(
                 {.Title = "confirm_",
                  .Message = getRString("new_name_check", typed, tickets),
                  .YesButtonText = "new_name_change",
                  .NoButtonText = "no",
                  .UseRichTextFlag = false},
                 owner))
      co_return typed;
  }
}

/// Who waits in vain for the answer may bear the new name all the same.
bool isCalled(int32 uuid, const std::string& name) {
  const auto& catalog = customer().part<AccountAvatars>().catalog;
  return catalog && std::ranges::any_of(catalog->array, [&](const PersonaFigure& figure) {
           return figure.uuid == uuid && figure.name == name;
         });
}

}  // namespace

Task<bool> renameCharacter(SelectedCharacter character, Ref<SceneObject> owner, CancelToken token) {
  // An earlier rename may still be unanswered after its wait ran out; no second one is sent beside
  // it.
  if (isStillAsked(PI_CharacterRenameTicketUse)) {
    co_await tell("deed_underway"_text, owner, kRenaming);
    co_return false;
  }
  UntilAnswered counting;
  const auto tickets = co_await RequestBillingItemCount(CHARACTER_RENAME_ITEM_ID, token);
  // Released before the messages below, or the block would last while they are open.
  counting.release();
  if (tickets == 0) co_await tell("avatar_rename_not_item", owner, kRenaming);
  if (!tickets && !NativeConnection::IsNetworkError())
    co_await tell("timeouted_signal"_text, owner, kRenaming);
  // An empty optional compares less than any number, so this covers both no answer and 0 tickets;
  // past it, `*tickets` is at least 1.
  if (tickets <= 0) co_return false;  // none, too, when the server doesn't tell
  const auto name = co_await newName(*tickets, owner);
  if (!name) co_return false;

  UntilAnswered block;
  const auto answer =
      co_await answeredInTime(SendAvatarNameChange(character.uuid, *name, token).named(kRenaming));
  // Null stands for success. `answer` is empty when time ran out; otherwise it holds the server's
  // reply, which may be a refusal.
  const char* why = !answer                ? "timeouted_signal"_text
                    : kIsGranted(**answer) ? nullptr
                                           : "avatar_rename_failed"_text;
  // Asked for in each case, as the rename may have happened without an answer in time.
  co_await RequestAvatarCatalogAsync(token);
  if (NativeConnection::IsNetworkError()) co_return false;  // the scene ends
  block.release();
  // With an unchanged name, the catalog would confirm it even after a refusal; so only a new name
  // that is found there overrides the answer.
  if (*name != character.name && isCalled(character.uuid, *name)) why = nullptr;
  co_await ask<WindowConfirm>(
      {.TitleText = kRenaming, .MessageText = why ? why : "name_changed"_text, .ButtonText = "ok"},
      owner);
  co_return true;
}

}  // namespace morva
