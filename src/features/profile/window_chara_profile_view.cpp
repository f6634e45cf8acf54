/*
 * Adds an action on a player that opens the window with their profile card, which the window asks
 * the server for by itself.
 */
#include "features/profile/window_chara_profile_view.h"

#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/profile.h"
#include "ui/awaited.h"

namespace morva {
namespace {

Task<bool> showCard(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  CreateWindow<WindowCharaProfileView>({.uuid = whom.uuid}, menu);
  co_return true;
}

const auto cards = playerActions({{eEditType::Profile, "chara_profile"_text, {}, {}, showCard}});

}  // namespace

/// Without a card there is nothing to see.
Task<> WindowCharaProfileView::load(int32 uuid) {
  // Stays false until the card has been filled, so that an empty one isn't seen meanwhile.
  _hasCard(false);
  const auto answer = co_await awaited(RequestCharaProfileAppend(uuid, whileAlive()));
  if (!answer) co_return Destory();
  _card->show(NativeConnection::profileCard(*answer));
  _hasCard(true);
}

}  // namespace morva
