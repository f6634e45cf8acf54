// How long a party still has an area to itself, and when it may make the next one. The party's menu
// counts it down while it is open.
#pragma once
#include "net/packets/area.h"

namespace morva {

/// Milliseconds of frames until they make whole seconds.
class SecondsCounter {
 public:
  /// Adds this frame, and takes out the whole seconds.
  int32 pass();

 private:
  int32 _milliseconds = 0;
};

struct PartyOnlyAreaInfo {
  int32 areaID = 0;                         // whose map it has; 0 when the party has no such area
  int32 remainingTime = 0, createTime = 0;  // seconds
  int32 expBonus = 0, dropBonus = 0;        // percent
  int32 ownerUuid = 0;

  explicit PartyOnlyAreaInfo(const PartyOnlyAreaInfomationPacket& report);
  bool isCreatePartyOnlyArea() const { return createTime <= 0; }
  /// Once a frame. True when what is shown has changed.
  bool updateTime();

 private:
  SecondsCounter _passed;
};

/// How long the present jobs earn a bonus.
struct BonusJobRemainingTime {
  int32 seconds = 0;
  bool updateTime();

 private:
  SecondsCounter _passed;
};

}  // namespace morva
