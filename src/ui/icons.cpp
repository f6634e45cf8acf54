/*
 * Finds the picture for a skill, an item, an ailment or a status by building a name for icon(),
 * which yields null when there is no such picture. Some types of item go through
 * ShortCutIconResourceManager, which reads a list of names from an archive at its first use and
 * keeps it. Transform pictures come from an archive as well and are kept by item once loaded.
 */
#include "ui/icons.h"

#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "engine/ui/sprite.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/archived_picture.h"
#include "gfx/archives/enciphered_rows.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/item_display.h"
#include "state/transform_kind.h"

namespace morva {
namespace {

const auto placedIcons = inScenes<ShortCutIconResourceManager>("Game", "Island", "IslandConnect");

constexpr const char *kAnyItem = "08", *kBlow = "40", *kTurnBack = "kiri4", *kRod = "fishing_rod";

constexpr std::pair<int32, const char*> kEquipment[] = {
    {ItemDB::TYPE_SWORD, "111"},   {ItemDB::TYPE_WAND, "112"},    {ItemDB::TYPE_BOW, "113"},
    {ItemDB::TYPE_CLAW, "114"},    {ItemDB::TYPE_MISSILE, "115"}, {ItemDB::TYPE_APPEND, "116"},
    {ItemDB::TYPE_SPECIAL, "117"},
};

constexpr const char* kStatusNames[] = {"none",  "party", "busy", "away",
                                        "guild", "group", "coop", "friend"};

std::shared_ptr<Sprite> loadTransform(int32 item) {
  auto picture =
      archivedPicture("transform/transform_icon.zip",
                      fmt::format("transform_shortcuticon_{}.png", transformKind(item)->model));
  return picture ? Sprite::of(std::move(picture)) : nullptr;
}

}  // namespace

std::shared_ptr<Sprite> icon(const std::string& name) { return Sprite::load("icons/" + name); }

std::shared_ptr<Sprite> skillIcon(int32 skill) {
  auto own = icon(std::to_string(skill));
  return own ? own : icon(kBlow);
}

// Goes from the most special to the most general: the rod for fishing swords, the item's own
// picture for the four types in kWithOwn, the picture of its display type, then kAnyItem. After
// the rod, a null at one step leads to the next.
std::shared_ptr<Sprite> itemIcon(const ItemDB& item) {
  const auto known = ShortCutIconResourceManager::Instance();
  constexpr int32 kWithOwn[] = {ItemDB::TYPE_HEAL, ItemDB::TYPE_GOODS, ItemDB::TYPE_TROVE,
                                ItemDB::TYPE_ISLAND_THING};
  const bool hasOwn = std::ranges::count(kWithOwn, item.type);
  if (item.type == ItemDB::TYPE_SWORD && item.flag & ItemDB::FLAG_FISHING) return icon(kRod);
  auto found = hasOwn && known ? known->GetItemIdIcon(item.id) : nullptr;
  const auto* display = ItemDisplayType::findByItem(item);
  if (!found && display) found = icon(display->icon);
  return found ? found : icon(kAnyItem);
}

std::shared_ptr<Sprite> equipmentIcon(int32 type) {
  for (const auto& [known, name] : kEquipment)
    if (known == type) return icon(name);
  return icon("11");
}

std::shared_ptr<Sprite> ailmentIcon(int32 kind) { return icon(fmt::format("abn_{}", kind)); }

// Indexes the eight names directly, so status must lie from 0 to 7; 4 gives
// online_status_shortcut_guild.
std::shared_ptr<Sprite> onlineStatusIcon(int32 status) {
  return icon(fmt::format("online_status_shortcut_{}", kStatusNames[status]));
}

const std::map<int32, std::string>& ShortCutIconResourceManager::itemIcons() {
  if (_itemIcons) return *_itemIcons;
  // Set before reading, so a list that yields no rows still counts as loaded and isn't read again.
  _itemIcons.emplace();
  for (const auto& row : encipheredRows("icon.zip", "item_id_icon_list.dat")) {
    const auto parts = splitAt(row, ",");
    // A row needs two parts, the first a number: "12,34" gives item 12 the picture "34". If an
    // item comes twice, emplace keeps the first row.
    const auto item = parts.size() == 2 ? parseInt(parts[0]) : std::nullopt;
    if (item)
      _itemIcons->emplace(*item, parts[1]);
    else
      logWarning("an item's icon can't be read: {}", row);
  }
  return *_itemIcons;
}

std::shared_ptr<Sprite> ShortCutIconResourceManager::GetItemIdIcon(int32 item) {
  const auto known = itemIcons().find(item);
  return icon(known != itemIcons().end() ? known->second : std::to_string(item));
}

std::string ShortCutIconResourceManager::GetAutoItemIdIconName(int32 item) {
  const auto known = itemIcons().find(item);
  return known != itemIcons().end() ? known->second : HEAL_HP_AND_MP;
}

std::shared_ptr<Sprite> ShortCutIconResourceManager::GetTransformIdIcon(int32 item) {
  if (item == 0) return icon(kTurnBack);
  // Makes an empty entry for a new item. If loading fails it stays null, and the next call tries
  // again.
  auto& known = _transforms[item];
  if (!known) known = loadTransform(item);
  return known;
}

}  // namespace morva
