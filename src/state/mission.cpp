/*
 * Keeps the highest mission number in the preferences, and saves only when a higher one comes.
 */
#include "state/mission.h"

#include "engine/settings/preferences.h"

namespace morva {
namespace {

constexpr auto kKey = "mission_max";

}  // namespace

int32 furthestMission() { return preferences().get(kKey, -1); }

void noteMission(int32 number) {
  if (number <= furthestMission()) return;
  preferences().set(kKey, number);
  preferences().save();
}

}  // namespace morva
