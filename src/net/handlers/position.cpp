// Who is near the player, and what they do.
#include "net/packets/position.h"

#include "net/on.h"
#include "net/packets/figure.h"
#include "net/packets/friend.h"
#include "net/requests/position.h"
#include "net/requests/transform.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/position.h"

namespace morva {
namespace {

auto& neighbours() { return customer().part<Neighbours>(); }

// The two calls at the end are reached only by entries of others for which SetPosition returns
// true.
void RecieveAroundPlayerPos(const PacketUuidPositionArray& positions) {
  for (const auto& position : positions.array) {
    // The player's own uuid is compared first, so SetPosition never gets the player's own entry.
    if (position.uuid == customer().loginAvatarUuid || !neighbours().SetPosition(position))
      continue;
    PlayerFigure(position.uuid);
    // Stands inside the loop, so once the island is entered, three entries that get this far make
    // three calls.
    if (customer().part<IslandState>().wasEntered) SendAroundCookie();
  }
}
const auto aroundPlayerPos = on<RecieveAroundPlayerPos>();

void RecievePlayerExit(const PlayerUuidPacket& who) { neighbours().leave(who.playeruuid); }
const auto playerExit = on<RecievePlayerExit>(PI_PlayerExit);

void RecievePlayerOtherEmotion(const PlayerOtherEmotionPacketRes& emotion) {
  neighbours().SetEmotion(emotion);
}
const auto otherEmotion = on<RecievePlayerOtherEmotion>();

// The record is taken as a shared_ptr because the player's own figure is kept: the pointer moves
// into the avatar and nothing is copied. The uuid must be read before that move, which leaves
// `figure` null.
void RecievePlayerFigure(std::shared_ptr<PersonaFigure> figure) {
  if (figure->uuid != customer().loginAvatarUuid) return neighbours().SetVicinageFigure(*figure);
  customer().part<MorvaAvatar>().figure = std::move(figure);
  customer().raise(CHANGE_FLAG::EQUIP);
}
const auto playerFigure = on<RecievePlayerFigure>();

}  // namespace
}  // namespace morva
