/*
 * Keeps the box of fish and the records up to date, and reads from the script flags what scripts
 * have granted. A full list of the box is turned into a difference and goes through change(), like
 * single catches and losses.
 */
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

void Fishing::change(const std::vector<Fish>& gone, const std::vector<Fish>& added) {
  auto now = box.value();
  // Removal comes first, so a fish that is in both lists is replaced by its new data and moves to
  // the end.
  std::erase_if(now, [&](const Fish& one) { return holds(gone, one.uuid); });
  for (const auto& fish : added)
    if (!holds(now, fish.uuid)) now.push_back(fish);
  box = std::move(now);
}

void Fishing::takeBox(const std::vector<Fish>& all) {
  // What the full list lacks is gone; what stays keeps its place and its old data.
  auto gone = box.value();
  std::erase_if(gone, [&](const Fish& one) { return holds(all, one.uuid); });
  change(gone, all);
}

void Fishing::takeRecords(const std::vector<GraftFishRecordUnit>& some) {
  for (const auto& record : some) {
    // One record for each fishID: a later one overwrites the earlier in place.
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
