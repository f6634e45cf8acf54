// The player goes to another area without having asked for it.
#include "net/packets/area.h"

#include "net/on.h"
#include "net/packets/position.h"
#include "state/area.h"
#include "state/buff_position.h"
#include "state/customer.h"
#include "state/monster.h"
#include "state/position.h"

namespace morva {
namespace {

/// Nobody who was near is near any more, nor what was laid on the ground there.
void leaveAll(int32 nextArea) {
  customer().part<Treasure>().drop.reset();
  // Only the buffs laid down are dropped from the queue; endings that wait there stay.
  std::erase_if(customer().part<PositionBuffs>().changes, [](const auto& change) {
    return std::holds_alternative<PositionBuffPacket>(change);
  });
  customer().part<Neighbours>().loseAll();
  customer().part<NativeMonsterManager>().Init(nextArea);
}

// Shared by both answers to a change of area. A refusal only marks the failure and leaves what is
// near as it was; a yes clears it before the scene state says SUCCESS.
void enterArea(const ChangeAreaPacketRes& answer) {
  if (answer.result.result != ChangeAreaPacketRes::SUCCESS) {
    customer().sceneState = AREA_CHANGE::FAIL;
    return;
  }
  leaveAll(answer.nextarea);
  // A change that was meant for the client alone is out of date once the server has moved the
  // player.
  customer().part<ForcedAreas>().clientOnly = nullptr;
  customer().sceneState = AREA_CHANGE::SUCCESS;
}

void RecieveChangeArea(const ChangeAreaPacketRes& answer) { enterArea(answer); }
const auto areaChanged = on<RecieveChangeArea>();

void RecieveChangeAreaAddPosition(const ChangeAreaPacketResAddPosition& answer) {
  enterArea(answer.result);
  // enterArea has just set the state, so this tells whether the server agreed. After a refusal the
  // position is not kept.
  if (customer().sceneState == AREA_CHANGE::SUCCESS)
    customer().part<ForcedAreas>().asked = std::make_shared<SetPositionPacketRes>(
        SetPositionPacketRes{answer.result.nextarea, PacketPosition::at(answer.x, answer.z)});
}
const auto changedTo = on<RecieveChangeAreaAddPosition>(PI_ChangeAreaAddPosition);

// Only keeps the order and raises its flag. Nothing near is cleared here, unlike in the other
// changes of area.
void RecieveForceChangeArea(std::shared_ptr<ChangeAreaPacketResAddPosition> area) {
  customer().part<ForcedAreas>().byServer = std::move(area);
  customer().raise(RECIEVED::DATA_FROM_SERVER_FORCECHANGE_AREA);
}
// The id is named because the same packet type also answers PI_ChangeAreaAddPosition, where it has
// another handler.
const auto forced = on<RecieveForceChangeArea>(PI_ForceChangeArea);

void ReceiveClientOnlyChangeArea(std::shared_ptr<ClientOnlyChangeAreaPacket> area) {
  // The area must be read before the pointer is moved away below; afterwards it is null.
  leaveAll(area->areaID);
  customer().part<ForcedAreas>().clientOnly = std::move(area);
  customer().raise(RECIEVED::CLIENT_ONLY_CHANGE_AREA);
}
const auto clientOnly = on<ReceiveClientOnlyChangeArea>();

// A later position replaces one that still waits, and it also cancels a waiting change for the
// client alone.
void RecieveSetPosition(std::shared_ptr<SetPositionPacketRes> position) {
  auto& forced = customer().part<ForcedAreas>();
  forced.warp = std::move(position);
  forced.clientOnly = nullptr;
}
const auto setPosition = on<RecieveSetPosition>(PI_SetPosition);

}  // namespace
}  // namespace morva
