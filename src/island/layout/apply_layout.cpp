/*
 * Rearranges an island to match a saved layout, reusing the objects that already stand there. Plan
 * pairs them with the wanted places and so sorts out what stays, what leaves and what is missing.
 * applyLayout checks the island and the object limit before any change, packs what leaves, moves
 * what stays and only then creates the rest. Packing can take down further objects, so what should
 * stay is checked again before it is moved.
 */
#include "foundation/localized_text.h"
#include "island/house/house_walls.h"
#include "island/land/island_area_manager.h"
#include "island/layout/layout_file.h"
#include "island/things/island_layout.h"
#include "island/things/island_object_manager.h"
#include "state/customer.h"
#include "state/farm.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using Thing = LayoutFile::Thing;

IslandObjectManager& standing() { return *IslandObjectManager::Instance(); }

/// False when it can't stand there; then it stands where it stood.
bool stand(IslandObject& thing, const Thing& wanted) {
  const Vector2 at{wanted.place.x, wanted.place.z};
  const auto before = thing.pose();
  // The object is lifted while its pose changes and put down again on either outcome.
  standing().lift(thing);
  thing.setPose({at, 0, wanted.yaw});
  // With the pose raised by 0, height gives the ground. A wanted height of 3.5 over ground at 2
  // gives 1.5; over ground at 4 it gives -0.5, which becomes 0 below.
  const float raised = wanted.place.y - thing.height();
  const bool isPossible =
      IslandAreaManager::Instance()->ground.getHeightMap().isBitMapInRange(at.x, at.y) &&
      std::fmod(wanted.yaw, 90.f) == 0 && wanted.place.y >= 0;
  thing.setPose(isPossible ? IslandObject::Pose{at, std::max(raised, 0.f), wanted.yaw} : before);
  thing.accept();
  standing().putDown(thing);
  return isPossible;
}

/// Who takes which place: the same thing, or else one of its kind.
struct Plan {
  std::vector<std::pair<Ref<IslandObject>, Thing>> staying;
  std::vector<Ref<IslandObject>> leaving;
  std::vector<Thing> missing;

  explicit Plan(std::vector<Thing> wanted) : missing(std::move(wanted)) {
    for (const auto& [uuid, thing] : standing().getIslandObjList())
      if (LayoutFile::isKept(thing->getObjType())) leaving.push_back(thing);
    // This pass must come first: if 7 and 9 are alike and the layout names only 9, matching by
    // kind alone could give the place to 7 and pack 9.
    assign(
        [](const IslandObject& thing, const Thing& place) { return thing.uuid() == place.uuid; });
    assign([](const IslandObject&, const Thing&) { return true; });
    // Leftover objects whose kind mayPlace refuses are taken off the list, so they stay where they
    // are.
    std::erase_if(leaving, [](const Ref<IslandObject>& thing) {
      return !IslandObjectManager::mayPlace(thing->kind());
    });
  }

  template <class Fits>
  void assign(Fits fits) {
    std::erase_if(leaving, [&](const Ref<IslandObject>& thing) {
      const auto place = std::ranges::find_if(missing, [&](const Thing& one) {
        return one.item == thing->item() && fits(*thing, one);
      });
      if (place == missing.end()) return false;
      staying.emplace_back(thing, *place);
      // Erasing keeps a place from being given twice. The copy in staying has to be made before
      // it.
      missing.erase(place);
      return true;
    });
  }
};

}  // namespace

Task<const char*> applyLayout(LayoutFile layout) {
  if (layout.island != IslandAreaManager::Instance()->getItemID())
    co_return "island_dialog_load_error"_text;
  Plan plan(std::move(layout.things));
  // The number of objects afterwards: 50 standing, 5 leaving and 8 missing give 53.
  const size_t count =
      standing().getIslandObjList().size() - plan.leaving.size() + plan.missing.size();
  if (int32(count) > standing().getIslandSetAbleMax()) co_return "obj_is_max"_text;
  if (co_await standing().packAll(plan.leaving) == IslandObjectManager::Packed::BAG_IS_FULL)
    co_return "island_not_pick_obj"_text;
  for (const auto& [thing, place] : plan.staying)
    if (thing && standing().getNowObj(thing->uuid()))
      stand(*thing, place);
    else
      plan.missing.push_back(place);  // it hung on a wall that was packed
  auto& farm = customer().part<Farm>();
  int32 lacking = 0;
  for (const auto& place : plan.missing) {
    // A planter is looked up in the farm by mother and can be set out only while it is picked up.
    const auto* planter = place.item == Farm::kPlanter ? farm.find(place.mother) : nullptr;
    const bool isThere = place.item != Farm::kPlanter || (planter && planter->isPickedUp);
    const auto thing = isThere ? standing().CreateObj(place.item, {place.place.x, place.place.z},
                                                      planter ? place.mother : 0)
                               : nullptr;
    // Counts what couldn't be created. An object that was created but can't stand at its place is
    // packed again and not counted.
    lacking += !thing;
    if (thing && !stand(*thing, place)) co_await standing().pack(thing);
  }
  if (lacking) textLog().say(MSG_INFO, "island_layout_lacks"_text, lacking);
  for (auto& fitting : HouseWalls::loose()) co_await standing().pack(fitting);
  standing().rescue();
  standing().SearchNearObject();
  IslandLayout::changed();
  co_return nullptr;
}

}  // namespace morva
