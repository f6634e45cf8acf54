#include "island/things/island_layout.h"

#include <optional>

#include "bridge/connection.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/task/queue.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_bag.h"
#include "island/things/island_move_object.h"
#include "island/things/island_object_manager.h"
#include "island/visit/enter.h"
#include "net/packets/island.h"
#include "net/requests/bag.h"
#include "net/requests/island.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/awaited.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva::IslandLayout {
namespace {

struct Layout {
  int32 owner = 0, house = 0;  // 0 is outdoors
  IslandArangeDataPacket things;
};
struct Saving {
  int32 owner = 0;  // of what is shown
  std::optional<Layout> open, kept;
  int32 changes = 0;       // so many layouts were made
  bool isRefused = false;  // which the player reads as soon as they see what stands
  TaskQueue turns;
};
Global<Saving> saving;
constexpr const char* kStoring = "island_storing"_text;

ItemBag& bag() { return customer().part<ItemBag>(); }

/// Outdoors the land itself comes first, at the flag's place. What the player still holds doesn't
/// stand there yet: it may be where nothing can.
Layout now(const Ref<IslandObject>& inHand) {
  const auto area = IslandAreaManager::Instance();
  const auto things = IslandObjectManager::Instance();
  Layout layout{saving->owner, IslandHouseManager::houseInside(), {area->islandNo(), {}}};
  if (!layout.house)
    layout.things.list.push_back({.itemID = area->getItemID(),
                                  .arangeUuid = area->islandNo(),
                                  .x = int16(things->flag().x),
                                  .z = int16(things->flag().y)});
  for (const auto& [uuid, thing] : things->getIslandObjList())
    if (thing != inHand) layout.things.list.push_back(thing->packet());
  std::ranges::copy(things->unseen(), std::back_inserter(layout.things.list));
  return layout;
}

/// On the own island, and not on the way elsewhere.
bool isBuilding() {
  return clock().frameTime() >= customer().part<IslandState>().leavesUntil &&
         NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
}

/// What has been built upon a refused layout may still be taken.
Task<> hearLate(Deed<bool> deed, int32 changes) {
  const bool isStored = co_await deed;
  if (isStored || !isBuilding()) co_return logDeed(kStoring, isStored);
  saving->isRefused = true;
  if (saving->changes == changes) saving->open.reset();
  co_await standAsStored();
}

/// The answer has bits, and this one alone refuses.
bool isTaken(const Verdict<ResultPacket>& answer) {
  constexpr int8 kRefused = 2;
  return !(answer->result & kRefused);
}

/// None when nobody knows yet.
Task<std::optional<bool>> store(Layout layout) {
  bag().layoutSent();
  auto question = layout.house
                      ? SendLayout(HouseWriteArangePacket{layout.house, layout.things.list})
                      : SendLayout(layout.things);
  auto deed = co_await doneOrSlow(std::move(question).showsItself().as(isTaken));
  if (!deed.done()) {
    hearLate(std::move(deed), saving->changes);
    co_return std::nullopt;
  }
  try {
    const bool isStored = co_await deed;
    saving->isRefused |= !isStored;
    co_return isStored;
  } catch (const Cancelled&) {  // with the link
    co_return std::nullopt;
  }
}

bool isOfOnePlace(const Layout& one, const Layout& other) {
  return one.owner == other.owner && one.house == other.house &&
         (one.house || one.things.islandNo == other.things.islandNo);
}

/// Nobody else's island gets it, and none of the owner's other ones. A house is known by its uuid.
bool isWhereServerSees(const Layout& layout) {
  const auto& state = customer().part<IslandState>();
  return layout.owner == state.owner.avatar &&
         (layout.house || layout.things.islandNo == state.layout.islandNo) &&
         clock().frameTime() >= state.leavesUntil;
}

/// Who lives in the pets' houses the server has heard by itself, maybe after the layout was made.
void followPets(Layout& kept, const IslandArangeDataPacket& told) {
  for (auto& thing : kept.things.list) {
    const auto now =
        std::ranges::find(told.list, thing.arangeUuid, &ArangeObjectPacket::arangeUuid);
    const auto kind = FindIslandItemData(thing.itemID);
    if (now != told.list.end() && kind && IslandObject::isPetHouse(kind->type))
      thing.childUuid = now->childUuid;
  }
}

}  // namespace

void begin() {
  saving->owner = customer().part<IslandState>().owner.avatar;
  bag().forgetLayout();
  SendItemList();  // the last words of who left this island for itself are no longer counted
  if (std::exchange(saving->isRefused, false)) logDeed(kStoring, false);
}

/// What is built anew replaces what was kept of the same place.
void changed() {
  if (!IslandObjectManager::Instance()->isShown()) return;  // a late answer: all still stands there
  const auto inHand = IslandMoveObject::newInHand();
  saving->open = now(inHand);
  ++saving->changes;
  IslandBag::layoutMade(inHand ? inHand->item() : 0);
  if (saving->kept && isOfOnePlace(*saving->kept, *saving->open)) saving->kept.reset();
}

bool isOpen() { return saving->open || saving->turns.busy(); }

Task<bool> save(CancelToken token) {
  auto turn = co_await saving->turns.turn();
  token.throwIfCancelled();
  if (!saving->open) co_return true;
  if (!isWhereServerSees(*saving->open)) co_return false;
  const int32 changes = saving->changes;
  const auto isStored = co_await store(*saving->open);
  if (isStored && saving->changes == changes) saving->open.reset();
  if (isStored == false) standAsStored();
  token.throwIfCancelled();
  co_return isStored.value_or(false);
}

Task<bool> saveAloud(CancelToken token) {
  if (isOpen()) makeToast(getRString("signaling"_text));
  return save(std::move(token));
}

void forget(int32 place) {
  for (auto* layout : {&saving->open, &saving->kept})
    if (*layout && (*layout)->owner == saving->owner && !(*layout)->house &&
        (*layout)->things.islandNo == place)
      layout->reset();
}

Task<> standAsStored() {
  const auto here = IslandObjectManager::Instance();
  co_await nextFrame();
  co_await nextFrame();
  if (here && isBuilding() && !isSceneBeingLeft())
    co_await NativeConnection::ownIslandLogin(NativeConnection::LOGIN_MODE_EDIT);
}

void leave() {
  auto layout = std::exchange(saving->open, std::nullopt);
  if (!layout) return;
  const bool isTold =
      isWhereServerSees(*layout) &&
      (layout->house ? TellLayout(HouseWriteArangePacket{layout->house, layout->things.list})
                     : TellLayout(layout->things));
  if (!isTold || saving->turns.busy()) return void(saving->kept = std::move(layout));
  if (!layout->house)  // the player may come back to it at once
    customer().part<IslandState>().layout = layout->things;
}

Task<> sendKept() {
  auto& state = customer().part<IslandState>();
  const bool isHere = saving->kept && saving->kept->owner == state.owner.avatar &&
                      NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
  if (!isHere) co_return;
  auto kept = std::exchange(saving->kept, std::nullopt);
  followPets(*kept, state.layout);
  const auto isStored = co_await store(*kept);
  if (isStored == false) co_return;
  if (!isStored) saving->kept = kept;  // next time; until then the player sees it as they left it
  if (!kept->house && kept->things.islandNo == state.layout.islandNo) state.layout = kept->things;
}

}  // namespace morva::IslandLayout
