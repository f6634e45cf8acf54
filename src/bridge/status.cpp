#include "bridge/status.h"

#include "characters/player.h"
#include "state/customer.h"
#include "state/status.h"

namespace morva::NativeConnection {

void getUserStatusFromNative() {
  const auto& [status, originalLevel] = customer().part<PlayerStatus>();
  if (auto player = Player::Instance()) player->setStatus(status, originalLevel);
}

void getPlayerFigureOnly() {
  if (auto player = Player::Instance()) player->SetFigure();
}

}  // namespace morva::NativeConnection
