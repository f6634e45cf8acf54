// What the character has fished, as the server tells it on the islands.
#pragma once
#include <vector>

#include "engine/observe/observable.h"
#include "net/packets/fishing.h"

namespace morva {

struct Fishing {
  static constexpr int32 kLeastCapacity = 20;

  Observable<std::vector<GraftFishDataPacket>> box;  // in the order in which they came into it
  std::vector<GraftFishRecordUnit> records;
  std::vector<int32> newRecords;                       // uuids of the last catch's largest ever
  std::vector<GraftFishingNoticeOtherResult> notices;  // of others' catches, until they are shown

  /// All at once. A fish that lies there already stays as it was.
  void change(const std::vector<GraftFishDataPacket>& gone,
              const std::vector<GraftFishDataPacket>& added);
  void takeBox(const std::vector<GraftFishDataPacket>& all);
  void takeRecords(const std::vector<GraftFishRecordUnit>& some);

  /// Scripts enlarge the box.
  static int32 capacity();
  int32 room() const { return capacity() - int32(box->size()); }
  static int32 skillPoints();

  void atLogin() { *this = {}; }
};

}  // namespace morva
