// The relic glass, and what the server does to it by itself.
#include "state/relic.h"

#include "net/on.h"
#include "net/send.h"
#include "state/customer.h"

namespace morva {
namespace {

/// Crystals are belongings, too: whoever shows those is told.
RelicGlass& relicGlass() {
  customer().raise(CHANGE_FLAG::ITEM);
  return customer().part<RelicGlass>();
}

void ReceiveRelicInfo(const RelicInfoPacketRes& all) { relicGlass().set(all); }
const auto relicInfo = on<ReceiveRelicInfo>();

/// What an item held that the player has opened.
void ReceiveRelicItemResultMes(const RelicCrystalPacket& crystal) {
  if (crystal.crystId != -1) relicGlass().add(crystal);
}
const auto openedCrystal = on<ReceiveRelicItemResultMes>(PI_RelicItemUseResultMes);

/// Another job, another glass: what doesn't fit on it comes off.
void ReceiveRelicCrystalUnsetByJob(const Compressed<RelicCrystalSettingItemPacket>& crystals) {
  for (const auto& crystal : crystals) relicGlass().take(crystal);
}
const auto unsetByJob = on<ReceiveRelicCrystalUnsetByJob>(PI_RelicCrystalUnsetByJob);

/// What the player has made of elements and memories lies in the bag now, and those are gone.
void ReceiveRelicCrysta(const GenerateRelicCrystaPacketRes& answer) {
  if (answer.result != GenerateRelicCrystaPacketRes::SUCCESS) return;
  customer().raise(CHANGE_FLAG::STATUS);
  send(PI_ItemList);
}
const auto madeCrystal = on<ReceiveRelicCrysta>(
    PI_GenerateRelicCrystaNormal, PI_GenerateRelicCrystaSelect, PI_GenerateRelicCrystaFaded);

}  // namespace
}  // namespace morva
