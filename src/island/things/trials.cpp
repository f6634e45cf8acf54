#include "island/things/trials.h"

#include "engine/base/random.h"
#include "foundation/fill_text.h"
#include "foundation/lifetimes.h"
#include "foundation/parse.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "island/things/island_object_manager.h"
#include "presentation/overlay/name_plate.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva::IslandTrials {
namespace {

using Words = GameMasterCommand::Words;

bool isOnIsland() { return bool(IslandObjectManager::Instance()); }
IslandObjectManager& things() { return *IslandObjectManager::Instance(); }

template <class... Args>
void tell(std::string_view text, const Args&... arguments) {
  textLog().SetLog(MSG_INFO, fillText(text, arguments...));
}

// ---- Things

/// All things of a kind take up so many cells from now on.
void resize(const Words& words) {
  const int32 item = valueOf(words[1]), width = valueOf(words[2]), depth = valueOf(words[3]);
  if (!isOnIsland()) return;
  int32 count = 0;
  for (const auto& [uuid, thing] : things().getIslandObjList()) {
    if (thing->item() != item) continue;
    things().lift(*thing);
    thing->resize(width, depth);
    things().putDown(*thing);
    ++count;
  }
  tell("itemID={0} {1}件書き換えました。", item, count);
  tell("size_x={0} size_z={1}", width, depth);
}

/// Somewhere within 100 cells of where one arrives.
Vector2 anywhere() {
  constexpr float kFar = 100;
  const auto aside = [] { return std::floor(kFar - randomFraction() * kFar * 2); };
  return AreaManager::Instance()->getStartPoint() + Vector2{aside(), aside()};
}

bool findPlace(IslandObject& thing) {
  constexpr int32 kTries = 1000;
  for (int32 i = 0; i < kTries; ++i) {
    thing.setPose({.at = anywhere()});
    if (AreaManager::Instance()->ground.getHeight(thing.pose().at) <= kHighestGround &&
        things().CheckHeight(thing))
      return true;
  }
  return false;
}

enum class From { BAG, PAID };
std::vector<int32> itemsOf(From from) {
  std::vector<int32> items;
  if (from == From::PAID)
    for (const auto& item : customer().part<IslandState>().paidItems) items.push_back(item.itemID);
  else
    for (const auto& item : customer().part<ItemBag>().itemBag())
      if (item->type() == ItemDB::TYPE_TROVE && FindIslandItemData(item->id))
        items.push_back(item->id);
  return items;
}

/// Puts things anywhere around the player's start: those of these places in the list.
template <From from>
void scatter(const Words& words) {
  const int32 first = valueOf(words[1]), end = valueOf(words[2]);
  if (!isOnIsland()) return;
  const auto items = itemsOf(from);
  for (int32 i = std::max(first, 0); i < std::min(end, int32(items.size())); ++i) {
    const auto kind = FindIslandItemData(items[size_t(i)]);
    if (!kind) continue;
    const bool isIndoors = IslandAreaManager::Instance()->isInHouse(),
               comesAlone =
                   kind->type == IslandObject::PLANTER || IslandObject::isPetHouse(kind->type),
               hangs = kind->type == IslandObject::WINDOW || kind->type == IslandObject::LIGHTING;
    if (comesAlone || hangs || !ThingType::mayStand(*kind, isIndoors)) {
      tell(comesAlone ? "ランダム配置【無視】:{0}" : "ランダム配置【家用無視】:{0}", kind->name);
      continue;
    }
    const auto thing = things().CreateObj(kind->id, {});
    if (!thing) return;
    if (findPlace(*thing)) {
      thing->accept();
      things().putDown(*thing);
      IslandLayout::changed();
      tell("ランダム配置:{0}", kind->name);
    } else {
      things().pack(thing);
      tell("ランダム配置【置き場が無い】:{0}", kind->name);
    }
  }
}

void toggleFreeGround(const Words&) {
  if (!isOnIsland()) return;
  auto& needs = things().needsFreeGround;
  needs = !needs;
  tell(needs ? "配置時のハイトチェックを有効にしました" : "配置時のハイトチェックを無効にしました");
}

float tenthsOf(const std::string& word) {
  const auto number = parseFloat(word);
  if (!number) throw std::invalid_argument(word);
  return *number / 10;
}

/// Tenths: how high one climbs, and how much taller one is.
void setClimb(const Words& words) {
  auto& blocks = AreaManager::Instance()->blocks;
  const float step = tenthsOf(words[1]);
  const auto room = words.size() == 3 ? std::optional(tenthsOf(words[2])) : std::nullopt;
  blocks.stepHeight = step;
  if (room) blocks.headRoom = step + *room;
}

// ---- Notes

/// What is told above each thing. Its numbers are those of its kind and its own.
struct Notes {
  bool numbers = false, height = false;
};
PerLogin<Notes> notes;
PerScene<std::vector<std::unique_ptr<NamePlate>>> plates;

void noteNumbers(const Words& words) { notes->numbers = valueOf(words[1]) != 0; }
void noteHeights(const Words&) { notes->height = !notes->height; }

std::string noteOn(const IslandObject& thing) {
  std::string text;
  if (notes->numbers) text += fmt::format("{} #{} ", thing.item(), thing.uuid());
  if (notes->height)
    text +=
        fmt::format("{:.1f} + {:.1f}", thing.height() - thing.pose().raised, thing.pose().raised);
  return text;
}

const auto commands = gameMasterCommands({
    {"/setsize ", 4, 4, resize, kBadNumber},
    {"/randobj ", 3, 3, scatter<From::PAID>, kBadNumber},
    {"/randobjn ", 3, 3, scatter<From::BAG>, kBadNumber},
    {"/plheight ", 2, kAnyWords, setClimb, kBadNumber},
    {"/putheight", 1, kAnyWords, toggleFreeGround},
    {"/islobj", 2, 2, noteNumbers},
    {"/showheight", 1, kAnyWords, noteHeights},
});

}  // namespace

void showNotes() {
  if (!notes->numbers && !notes->height) return plates->clear();
  plates->resize(size_t(things().getObjnum()));
  auto plate = plates->begin();
  for (const auto& [uuid, thing] : things().getIslandObjList()) {
    if (!*plate) *plate = std::make_unique<NamePlate>();
    (*plate++)->SetDrawParameter(thing->m_position, {.name = noteOn(*thing)});
  }
}

}  // namespace morva::IslandTrials
