// What smiths have made of things.
#include "net/packets/strengthen.h"

#include "net/on.h"
#include "net/packets/equipment.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/status.h"

namespace morva {
namespace {

void ReceiveItemStrength(const CreateAndStrengthPacketRes& answer) {
  if (answer.result != CreateAndStrengthPacketRes::SUCCESS) return;
  auto& own = customer().part<PlayerStatus>();
  // The answer bears the new amount, and pay gets the difference: 1000 known here and 700 told
  // make 300.
  own.pay(own.status.bMoney - answer.money);
  // The answer changes neither list here, so both are asked for anew.
  send(PI_ItemList);
  send(PI_EquipList);
}
const auto itemStrength = on<ReceiveItemStrength>(PI_ItemStrength, PI_ItemCreate);

}  // namespace
}  // namespace morva
