/*
 * Runs the menu of a single planter, from the tap on it to the server's answer. An empty planter
 * leads straight to sowing and a dead plant to clearing; otherwise the player may water, reap or
 * discard. Each deed checks the planter, asks the player, sends its request and then closes the
 * menu. The change to the farm's state is made in the request's callback, which finds the planter
 * again by its index, and a late answer is told in the log instead of a window.
 */
#include "island/farm/menu_island_cultivation.h"

#include "bridge/connection.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "engine/task/waits.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "island/farm/crops.h"
#include "island/farm/fertilizer.h"
#include "island/farm/growing_plant.h"
#include "island/farm/harvest.h"
#include "island/inventory/window_island_item_menu.h"
#include "island/things/island_layout.h"
#include "island/things/island_object_manager.h"
#include "island/things/thing_close_up.h"
#include "island/things/use_thing.h"
#include "net/deed.h"
#include "net/requests/farm.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/island.h"
#include "ui/awaited.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

Planter* planterAt(int32 index) { return customer().part<Farm>().find(index); }

constexpr CloseUp::View kFar{{0, 5, 8}, {0, .75f, .5f}}, kNear{{0, 2.4f, 4}, {0, 1.3f, 0}};

/// None when the player goes back.
Task<ItemRef> choose(IslandInventorySetting from, Ref<SceneObject> owner) {
  const auto items =
      co_await askIfWanted<WindowIslandItemMenu>({.Setting = std::move(from)}, owner);
  // Only the first of the chosen items counts.
  co_return items ? items->at(0) : nullptr;
}

PerLogin<bool> watersFreely;
void toggleWater(const GameMasterCommand::Words&) {
  *watersFreely = !*watersFreely;
  textLog().SetLog(MSG_INFO, *watersFreely ? "プランターの水やりを無制限状態にしました"
                                           : "プランターの水やりを通常状態にしました");
}
const auto waterCommand = gameMasterCommands({{"/water", 1, kAnyWords, toggleWater}});
// The free watering needs both the switch and a game master; for others the plant has to be
// thirsty.
bool mayWater(const Plant& plant) { return plant.isThirsty() || (*watersFreely && isGameMaster()); }

/// Its planter stands there with what grows in it.
void storeSowing() {
  const bool isAtHome = IslandObjectManager::Instance() &&
                        NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
  // The layout is marked as changed before it is saved. Away from the island's edit scene nothing
  // is stored.
  if (isAtHome) IslandLayout::changed(), IslandLayout::save();
}

// For who has gone on: the same words without the windows
void logSowing(const CultivationDataPacket& answer) {
  const bool isSown = answer.seedID != 0;
  textLog().say(isSown ? MSG_INFO : MSG_ERROR,
                isSown ? "cultivation_seed_end"_text : "cultivation_com_fail"_text);
}
void logWork(const ResultPacket& answer, const char* done) {
  const bool isDone = answer.result == 0;
  textLog().say(isDone ? MSG_INFO : MSG_ERROR, isDone ? done : "cultivation_com_fail"_text);
}
void logHarvest(const CultivationHarvestDataPacketVector& harvest) {
  const bool isReaped = !harvest.array.empty();
  textLog().say(isReaped ? MSG_INFO : MSG_ERROR,
                isReaped ? "harvest_end"_text : "cultivation_com_fail"_text);
}

/// Not before the server has told what the player owns.
void tendPlanter(const Ref<IslandObject>& thing) {
  using namespace NativeConnection;
  if (islandScene() != ISLAND_SCENE_EDIT || !customer().part<Farm>().isListed) return;
  const auto* planter = planterOf(*thing);
  // A planter with a seed but no plant yet is turned away, because the menu reads the plant as
  // soon as there is a seed.
  if (!planter || (planter->seed && !planter->plant))
    return textLog().say(MSG_ERROR, "planter_info_none"_text);
  MenuCreater::CreateMenuAsync(
      MenuIslandCultivation::TemplateName, {},
      [thing](UIHierarchyMenu& menu) { dynamic_cast<MenuIslandCultivation&>(menu).show(thing); });
}
const auto planters =
    thingUses({{.type = IslandObject::PLANTER, .use = tendPlanter, .isSeenFromNear = true}});

}  // namespace

Planter& MenuIslandCultivation::planter() {
  // at() throws for an unknown index, so the deeds call stillGrows() before they use this.
  return customer().part<Farm>().planters.at(_thing->mother());
}

Task<bool> MenuIslandCultivation::InitializeAsync() {
  const bool isReady = co_await UIHierarchyMenu::InitializeAsync();
  _closeUp = std::make_shared<ThingCloseUp>(_thing, kFar);
  // onDestroy takes it back, so the flag lasts as long as the menu.
  customer().part<IslandState>().cultivates = true;

  const auto& [seed, isPickedUp, plant] = planter();
  _care->show(seed != 0);
  if (!seed) {
    // Not awaited, so the menu gets ready without waiting for the player's choices. The same holds
    // for clearDead() below.
    sow();
    co_return isReady;
  }
  _seedName(GetItemData(seed)->name);
  _days(fmt::format("{}{}", plant->days, getRString("cultivation_day"_text)));
  if (plant->stage == Plant::DEAD) clearDead();
  co_return isReady;
}

void MenuIslandCultivation::onDestroy() {
  customer().part<IslandState>().cultivates = false;
  _closeUp = nullptr;
  UIHierarchyMenu::onDestroy();
}

/// However it goes, the menu ends. Late, the log tells the rest.
Task<> MenuIslandCultivation::follow(Deed<bool> deed, const char* done) {
  // Runs on each way out of the coroutine. The menu may be gone by then, hence the test of the
  // reference.
  const AtEnd close([self = Ref(this)] {
    if (self) self->Destory();
  });
  const auto isDone = co_await answeredInTime(std::move(deed));
  if (isDone) co_await tell(*isDone ? done : "cultivation_com_fail"_text, object());
}

// ---- An empty one

/// Each step leads back to the choice of a seed, and that out of the menu.
Task<> MenuIslandCultivation::sow() {
  using enum IslandCategory;
  if (isStillAsked(PI_CultivationSeeds) ||
      !co_await agrees(getRString("cultivation_start_check"_text), object(), "island"))
    co_return Destory();
  _closeUp->move(kNear);
  // Game masters see the amount of each element beside a fertiliser; for others the function is
  // empty.
  const auto note = isGameMaster() ? [](const Item& item) { return elementsText(*item.kind); }
                                   : std::function<std::string(const Item&)>();
  // Going back from the fertiliser or refusing the last question starts over with the seed. Going
  // back from the seed closes the menu.
  for (;;) {
    const auto seed = co_await choose({.categories = {SEEDS}}, object());
    if (!seed) co_return Destory();
    const auto fertilizer =
        co_await choose({.categories = {MEAT_FERTILIZER, FISH_FERTILIZER, VEGETABLE_FERTILIZER,
                                        DRINK_FERTILIZER, MINERAL_FERTILIZER, WONDER_FERTILIZER},
                         .note = note},
                        object());
    if (!fertilizer || !co_await agrees(getRString("cultivation_last_check"_text, seed->getName(),
                                                   fertilizer->getName()),
                                        object(), "island"))
      continue;
    co_await dropSeed();
    co_return co_await follow(
        SendSeeds({_thing->uuid(), seed->uuid, fertilizer->uuid}, storeSowing, {})
            .tellsIfLate(logSowing)
            .as([](const auto& answer) { return answer->seedID != 0; }),
        "cultivation_seed_end"_text);
  }
}

Task<> MenuIslandCultivation::dropSeed() {
  constexpr float kDepth = 400, kSeconds = .8f;
  // Holds back input until the seed has landed, through all the frames awaited below.
  const auto block = InputBlock::raise();
  _seed->object().setActive(true);
  for (float time = 0; time < kSeconds; time += clock().frameSeconds()) {
    // Falls at an even speed: after .4 of the .8 seconds it is at -200.
    _seed->setPosition({0, -kDepth * time / kSeconds});
    co_await nextFrame(whileAlive());
  }
  _seed->object().setActive(false);
}

// ---- One in which something grows

/// Not when a late answer has cleared it meanwhile, or the server lists it no more.
bool MenuIslandCultivation::stillGrows() {
  const auto* planter = planterAt(_thing->mother());
  return planter && planter->seed && planter->plant;
}

Task<> MenuIslandCultivation::water() {
  if (!stillGrows()) co_return Destory();
  if (!mayWater(*planter().plant)) co_return co_await tell("watering_no"_text, object());
  if (isStillAsked(PI_CultivationWatering) ||
      !co_await agrees(getRString("watering_start"_text), object(), "island"))
    co_return;
  co_await pour();
  // Takes the index and not the menu, so it still works when the answer comes after the menu has
  // closed. The planter may have gone meanwhile, so it is looked up again.
  const auto watered = [index = _thing->mother()] {
    if (auto* planter = planterAt(index); planter && planter->plant)
      planter->plant->flags &= ~Plant::THIRSTY;
    // The flag is cleared at once for the display, and the plants are then asked for again.
    RequestPlants();
  };
  co_await follow(
      isGranted(
          SendWatering(_thing->uuid(), watered, {}).tellsIfLate(logWork, "watering_end"_text)),
      "watering_end"_text);
}

Task<> MenuIslandCultivation::pour() {
  constexpr double kNearer = .8, kPours = 2;
  const auto block = InputBlock::raise();
  _care->show(false);
  _closeUp->move(kNear);
  // Gives the camera time to come near before the water appears.
  co_await seconds(kNearer, whileAlive());
  const auto water = addToPlanter(_thing->object(), "plant_water");
  water->m_scale = {1.5f, 1, 1.5f};
  water->UpdateScale();
  // Removes the water also when the wait below is cut short.
  const AtEnd dry([water] {
    if (water) water->Dispose();
  });
  co_await seconds(kPours, whileAlive());
}

Task<> MenuIslandCultivation::reap() {
  if (!stillGrows()) co_return Destory();
  // A copy, since the planter can change while the questions are open.
  const Plant plant = *planter().plant;
  if (!plant.isRipe()) co_return co_await tell("harvest_nothing"_text, object());
  if (isStillAsked(PI_CultivationHarvest) || !co_await mayFillBox(plant, object()) ||
      !co_await agrees(getRString(yieldText(plant)), object(), "island"))
    co_return;
  // Set up only after the questions, so that a refusal leaves the menu open. From here on it
  // closes, whatever the answer.
  const AtEnd close([self = Ref(this)] {
    if (self) self->Destory();
  });
  const auto reaped = [index = _thing->mother()] {
    // The qualified name is needed, as the menu's own reap() would hide the one that changes the
    // planter.
    if (auto* planter = planterAt(index)) morva::reap(*planter);
  };
  const auto answer =
      co_await answeredInTime(SendHarvest(_thing->uuid(), reaped, {}).tellsIfLate(logHarvest));
  const auto harvest = answer ? (*answer)->array : std::vector<CultivationHarvestDataPacket>();
  // An answer with no stacks is a failure and is told as such. Without an answer in time neither
  // branch runs, and logHarvest has the words for later.
  if (!harvest.empty()) {
    co_await tell("harvest_end"_text, object());
    co_await showHarvest(harvest, object());
  } else if (answer) {
    co_await tell("cultivation_com_fail"_text, object());
  }
}

Task<> MenuIslandCultivation::clear() {
  if (!stillGrows()) co_return Destory();
  if (co_await agrees(getRString("discard_start"_text), object(), "island"))
    co_await destroyPlant();
}

Task<> MenuIslandCultivation::clearDead() {
  // A dead plant leaves nothing else to do here, so refusing closes the menu, whereas in clear()
  // it stays open.
  if (!co_await agrees(getRString("discard_wither_check"_text), object(), "island"))
    co_return Destory();
  co_await destroyPlant();
}

Task<> MenuIslandCultivation::destroyPlant() {
  // Serves both ways of discarding. The planter is emptied here in the callback, not when the
  // player agrees.
  const auto cleared = [index = _thing->mother()] {
    if (auto* planter = planterAt(index)) planter->clear();
  };
  co_await follow(
      isGranted(
          SendDestruction(_thing->uuid(), cleared, {}).tellsIfLate(logWork, "discard_end"_text)),
      "discard_end"_text);
}

}  // namespace morva
