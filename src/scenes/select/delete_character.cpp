/*
 * Deletes a character after three confirmations, the second with a wait of a minute. On success
 * the sort order and what this device kept are cleared of it; on failure the catalog is fetched
 * again. The result tells the caller whether to load the list anew, not whether the character is
 * gone.
 */
#include "bridge/chara_id.h"
#include "bridge/character_sort.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "foundation/character_file.h"
#include "foundation/localized_text.h"
#include "net/requests/avatar.h"
#include "scenes/select/change_character.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_time_waiting.h"

namespace morva {
namespace {

constexpr float CHARA_DELETE_WAIT_SECOND = 60;

std::string yellow(const std::string& text) { return "<color=#FFF082>" + text + "</color>"; }

Task<bool> isMeant(Ref<SceneObject> owner) {
  if (!co_await agrees(yellow(getRString("chara_select_delete_really")), owner,
                       "chara_select_delete"))
    co_return false;
  if (!co_await ask<WindowTimeWaiting>({.WaitTimeSecond = CHARA_DELETE_WAIT_SECOND,
                                        .TitleText = "delete_check",
                                        .MessageText = "second_after_del_char",
                                        .CancelButtonText = "cancel"},
                                       owner))
    co_return false;
  co_return co_await agrees(
      fmt::format("{}\n{}\n\n{}\n{}", getRString("this_char_delete_realy"),
                  getRString("Are_you_sure"), yellow(getRString("this_char_delete_caution1")),
                  yellow(getRString("this_char_delete_caution2"))),
      owner, "delete_check");
}

/// What this device kept for the character.
void forget(const SelectedCharacter& character) {
  options().forgetCharacter(character.uuid);
  for (const char* kind : {"FixedPhrase", "FamiliarAI"})
    removeMySettingFile(kind, ConvertCharaID::fileOwner(character.name, character.uuid));
}

}  // namespace

Task<bool> deleteCharacter(SelectedCharacter character, Ref<SceneObject> owner, CancelToken token) {
  if (!co_await isMeant(owner)) co_return false;
  UntilAnswered block;
  // Copied before the request, since the answer may bring a list without the character. From {11,
  // 22, 33}, deleting 22 reports place 1 of 3.
  const auto uuids = customer().part<AccountAvatars>().uuids;
  if (co_await AvatarDeleteAsync(character.uuid, token)) {
    const auto place = std::ranges::find(uuids, character.uuid) - uuids.begin();
    CharacterSort::removed(int32(place), int32(uuids.size()));
    forget(character);
    co_return true;
  }
  // A failed answer doesn't prove that nothing was deleted, so the server's list decides what is
  // shown.
  co_await RequestAvatarCatalogAsync(token);
  if (NativeConnection::IsNetworkError()) co_return false;  // the scene ends
  // The block would otherwise last until the player has closed the message.
  block.release();
  co_await tell("chara_delete_failed", owner, "chara_select_delete");
  co_return true;
}

}  // namespace morva
