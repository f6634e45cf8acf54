#include "island/things/use_thing.h"

#include <map>

#include "characters/player.h"
#include "engine/base/refuse_to_start.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

std::map<int32, ThingUse>& known() {
  static std::map<int32, ThingUse> all;  // by their types
  return all;
}

}  // namespace

bool thingUses(std::initializer_list<ThingUse> uses) {
  for (const auto& use : uses)
    if (!known().emplace(use.type, use).second)
      refuseToStart("things of type {} have two uses", int32(use.type));
  return true;
}

bool useThing(const Ref<IslandObject>& thing) {
  const auto found = known().find(thing->getObjType());
  if (found == known().end()) return false;
  const ThingUse& use = found->second;
  if (use.feature && featureConfig().*use.feature == 0) {
    if (use.refusal) textLog().say(MSG_ERROR, use.refusal);
    return true;
  }
  Player::Instance()->setMoveForcedStop();  // else a thumb on the pad leads it away from there
  IslandLayout::save();  // what the server does there goes by the bag that it knows
  use.use(thing);
  if (use.isSeenFromNear) IslandLook::end();
  return true;
}

}  // namespace morva
