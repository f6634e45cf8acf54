/*
 * Looks up the fish of the islands in the master database. A single fish is remembered by its
 * number and shared as a constant object, while the count and the list of numbers are queried at
 * each call.
 */
#include "state/master/fish.h"

#include "engine/base/global.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kFish{"IslandFishMaster",
                      Column{"FishID", &FishDB::id},
                      Column{"FishName", &FishDB::name},
                      Column{"GetIslandPoint", &FishDB::islandPoint},
                      Column{"MinRandSize", &FishDB::minSize},
                      Column{"MaxRandSize", &FishDB::maxSize},
                      Column{"AdventElement", &FishDB::islandConditions},
                      Column{"BaseMinDifficulty", &FishDB::minDifficulty},
                      Column{"BaseMaxDifficulty", &FishDB::maxDifficulty},
                      Column{"Model", &FishDB::model},
                      Column{"Comment", &FishDB::comment}};

Global<Remembered<int32, std::shared_ptr<const FishDB>>> fishes;

}  // namespace

std::shared_ptr<const FishDB> FindFishData(int32 fishID) {
  return fishes->get(fishID, [=] {
    auto fish = one(kFish, "WHERE FishID = ?", fishID);
    // This is done before the fish is remembered, since nobody can change it later. An unknown
    // number leaves fish null.
    if (fish && fish->comment.empty()) fish->comment = fish->name;
    return fish;
  });
}

// An empty table still gives one row for count(*), with 0 in it, so there is a value to take.
int32 GetFishRecordNum() { return *scalar<int32>("SELECT count(*) FROM IslandFishMaster"); }
std::vector<int32> GetAllFishDB() {
  return list<int32>("SELECT FishID FROM IslandFishMaster NOT INDEXED");  // that would sort them
}

}  // namespace morva
