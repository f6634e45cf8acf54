#include "bridge/avatar_catalog.h"
#include "bridge/billing.h"
#include "foundation/localized_text.h"
#include "scenes/select/change_character.h"
#include "scenes/select/name_check.h"
#include "state/customer.h"
#include "ui/operation_restrict.h"
#include "ui/ui_utility.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 CHARACTER_RENAME_ITEM_ID = 210573;
constexpr double kAnswerSeconds = 15;
constexpr const char* kTitle = "avatar_name_change";

/// -1 when the server doesn't tell.
Task<int32> ticketCount() {
  auto block = InputBlock::raise();
  auto count = [] { return customer().billingItemCount(CHARACTER_RENAME_ITEM_ID); };
  NativeConnection::RequestBillingItemCount(CHARACTER_RENAME_ITEM_ID);
  co_await until([&] { return count() != -1; }, kAnswerSeconds);
  co_return count();
}

/// None when the player keeps the old one.
Task<std::optional<std::string>> newName(int32 tickets, Ref<SceneObject> owner) {
  using Cancel = WindowInputField::eCancelCallBackStringPattern;
  for (std::string typed;;) {
    auto name =
        co_await ask<WindowInputField>({.Title = kTitle,
                                        .Message = "character_name",
                                        .Placeholder = "input_to_name",
                                        .EnterButtonText = "selectct_enter",
                                        .CancelButtonText = "quit",
                                        .CharacterLimit = UIUtility::CHARA_NAME_STRING_LENGTH,
                                        .InitInputText = typed,
                                        .CancelCallBackPattern = Cancel::StringNull},
                                       owner);
    if (!name) co_return std::nullopt;
    typed = *name;
    if (!CheckNameString(typed))
      co_await ask<WindowConfirm>(
          {.TitleText = kTitle, .MessageText = "cant_use_name", .ButtonText = "ok"}, owner);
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

Task<bool> changeName(int32 uuid, std::string name) {
  auto block = InputBlock::raise();
  const int32& result = customer().renameResult;
  NativeConnection::SendAvatarNameChange(name, uuid);
  co_await until([&] { return result != -1; }, kAnswerSeconds);
  co_await NativeConnection::RequestAvatarCatalogAsync();
  co_return std::exchange(customer().renameResult, 0) == 0;
}

}  // namespace

Task<bool> renameCharacter(SelectedCharacter character, Ref<SceneObject> owner) {
  const int32 tickets = co_await ticketCount();
  if (tickets == 0)
    co_await ask<WindowYesNoSelect>({.Title = kTitle,
                                     .Message = "avatar_rename_not_item",
                                     .YesButtonText = "yes",
                                     .NoButtonText = "no"},
                                    owner);
  if (tickets <= 0) co_return false;
  const auto name = co_await newName(tickets, owner);
  if (!name) co_return false;
  const bool renamed = co_await changeName(character.uuid, *name);
  co_await ask<WindowConfirm>({.TitleText = kTitle,
                               .MessageText = renamed ? "name_changed" : "avatar_rename_failed",
                               .ButtonText = "ok",
                               .UseBackKeyControll = false},
                              owner);
  co_return true;
}

}  // namespace morva
