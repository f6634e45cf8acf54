#include "state/fishing.h"

#include <algorithm>

#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

using Fish = GraftFishDataPacket;

bool holds(const std::vector<Fish>& fish, int32 uuid) {
  return std::ranges::find(fish, uuid, &Fish::uuid) != fish.end();
}

int32 flag(int16 id) { return customer().part<ScriptState>().flag(id); }

}  // namespace

void Fishing::add(const Fish& fish) {
  if (!holds(box, fish.uuid)) box.push_back(fish);
}

void Fishing::remove(const Fish& fish) {
  std::erase_if(box, [&](const Fish& one) { return one.uuid == fish.uuid; });
}

void Fishing::takeBox(const std::vector<Fish>& all) {
  std::erase_if(box, [&](const Fish& one) { return !holds(all, one.uuid); });
  for (const auto& fish : all) add(fish);
}

void Fishing::takeRecords(const std::vector<GraftFishRecordUnit>& some) {
  for (const auto& record : some) {
    const auto known = std::ranges::find(records, record.fishID, &GraftFishRecordUnit::fishID);
    if (known == records.end())
      records.push_back(record);
    else
      *known = record;
  }
}

int32 Fishing::capacity() { return kLeastCapacity + flag(FlagListPacket::FLAG_EXTEND_FISHBOX); }
int32 Fishing::skillPoints() { return flag(FlagListPacket::FLAG_FISHING_SKILL_POINTS); }

}  // namespace morva
