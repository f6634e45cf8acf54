// What strengthens or weakens the player for a while.
#include "state/buff.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

// The three handlers below reach the buffs through here, so none can forget a flag. STATUS goes
// with BUFF because buffs alter how strong the player is. The flags go up first, then the caller
// changes the manager.
BuffManager& changedBuffs() {
  customer().raise(CHANGE_FLAG::BUFF);
  customer().raise(CHANGE_FLAG::STATUS);
  return customer().part<BuffManager>();
}

void RecieveBuffList(const BuffListPacket& buffs) { changedBuffs().SetBuffList(buffs.array); }
const auto buffList = on<RecieveBuffList>(PI_BuffList);

void RecieveBuffAdd(const BuffListPacket& buffs) { changedBuffs().AddBuff(buffs.array); }
const auto buffAdd = on<RecieveBuffAdd>(PI_BuffAdd);

void RecieveBuffDepletion(const BuffDepletionPacketRes& buffs) {
  changedBuffs().DeleteBuff(buffs.array);
}
const auto buffDepletion = on<RecieveBuffDepletion>();

}  // namespace
}  // namespace morva
