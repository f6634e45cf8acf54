// What smiths have made of things.
#include "net/packets/strengthen.h"

#include "net/on.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/status.h"

namespace morva {
namespace {

void ReceiveItemStrength(const CreateAndStrengthPacketRes& answer) {
  if (answer.result != CreateAndStrengthPacketRes::SUCCESS) return;
  customer().part<PlayerStatus>().status.bMoney = answer.money;
  customer().raise(CHANGE_FLAG::STATUS);
  send(PI_ItemList);
  send(PI_EquipList);
}
const auto itemStrength = on<ReceiveItemStrength>(PI_ItemStrength, PI_ItemCreate);

}  // namespace
}  // namespace morva
