#include "features/profile/window_chara_profile_view.h"

#include "net/requests/profile.h"
#include "ui/awaited.h"

namespace morva {

/// Without a card there is nothing to see.
Task<> WindowCharaProfileView::load(int32 uuid) {
  _hasCard(false);
  const auto answer = co_await awaited(RequestCharaProfileAppend(uuid, whileAlive()));
  if (!answer) co_return Destory();
  _card->show(NativeConnection::profileCard(*answer));
  _hasCard(true);
}

}  // namespace morva
