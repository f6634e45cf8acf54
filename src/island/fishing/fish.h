// Fish as players see them.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "net/packets/fishing.h"
#include "state/master/fish.h"

namespace morva {

/// Island points for one of that worth and that size, in tenths.
int32 pointsFor(int32 worth, int32 size);
/// "12.3cm"
std::string fishSizeText(int32 size);

struct Fish {
  GraftFishDataPacket caught;
  std::shared_ptr<const FishDB> kind;

  int32 uuid() const { return caught.uuid; }
  const std::string& name() const { return kind->name; }
  int32 points() const { return pointsFor(kind->islandPoint, caught.fishSize); }
  std::string size() const { return fishSizeText(caught.fishSize); }
};

/// Without those that nobody knows.
std::vector<Fish> known(const std::vector<GraftFishDataPacket>& caught);
int32 pointsFor(const std::vector<Fish>& fish);
/// Asks whether the player is sure.
std::string saleQuestion(const std::vector<Fish>& fish);
/// A line for each: what became of it.
void logFish(const char* key, const std::vector<Fish>& fish);
/// What is to be read of its kind.
std::string fishComment(const FishDB& kind);

/// What to do, as long as there is nothing to be read.
std::string fishHint(const char* key);

struct FishRecord {
  std::shared_ptr<const FishDB> kind;
  GraftFishRecordUnit best;  // of size 0 while it has never been caught
};
/// By kind. Where the operators hold some back, those are left out and all others listed.
std::vector<FishRecord> fishRecords();

}  // namespace morva
