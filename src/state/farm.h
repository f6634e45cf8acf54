// What grows in the planters of the island where the player is, and what was reaped there.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engine/observe/observable.h"
#include "net/packets/farm.h"
#include "net/packets/house.h"

namespace morva {

struct Plant {
  enum Stage : int8 { NONE = -1, SOWN, BUD, MATURE, WITHERED, DEAD, EGG };
  enum Flag : int8 { THIRSTY = 1, RIPE = 2 };  // what the player may do for it today

  Stage stage = NONE;
  int16 crop = 0;   // which kind it is, see island/farm/crops.h
  int16 days = 0;   // since it was sown
  int16 yield = 0;  // that the server expects
  int8 flags = 0;

  explicit Plant(const CultivationDataPacket& told);
  bool isThirsty() const { return flags & THIRSTY; }
  bool isRipe() const { return flags & RIPE; }
};

struct Planter {
  int32 seed = 0;  // 0 in an empty one
  bool isPickedUp = false;
  std::optional<Plant> plant;  // none: the server hasn't told of it

  void clear() { seed = 0, plant.reset(); }
};

struct Farm {
  static constexpr int32 kPlanter = 55056;  // as a thing
  static constexpr int32 kFullStack = 99;

  /// By their indices, which the things on the island name as their mothers.
  std::map<int32, Planter> planters;
  bool isListed = false;  // these are all that the player owns

  /// None when the server hasn't told of it.
  Planter* find(int32 index);

  using Stacks = std::vector<CultivationHarvestDataPacket>;
  /// What was reaped and waits to be taken.
  Observable<Stacks> box;

  /// The player sets out for another island, and arrives at the latest when the server lists what
  /// grows there: it may do so before it lets the player in, or behind that.
  void setOut() { _isLeft = true; }
  void arrive();
  void list(const std::vector<PlanterIndexData>& told);
  void see(const CultivationDataPacket& told);
  void sow(const CultivationDataPacket& told);
  void fill(const Stacks& told);
  void reap(const Stacks& harvest);
  /// As stacks lie in the box.
  static Stacks stacked(const Stacks& told);
  /// The same of a harvest, which ends at the first empty place.
  static Stacks reaped(const Stacks& harvest);
  /// A stack has left the box.
  void take(const CultivationHarvestDataPacket& stack);

  void atLogin() { *this = {}; }

 private:
  bool _isLeft = false;  // these are of the island that the player has set out from
};

}  // namespace morva
