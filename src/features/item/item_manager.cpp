#include "features/item/item_manager.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "battle/buff.h"
#include "characters/player.h"
#include "characters/preview_head.h"
#include "engine/object/scene.h"
#include "engine/settings/preferences.h"
#include "features/item/island_items.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "hud/menu_categories.h"
#include "net/requests/bag.h"
#include "script/engine/script_manager.h"
#include "skills/presentation/message_listeners.h"
#include "skills/rules/buffs.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/master/star_bonus.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "text/conversions.h"
#include "ui/log/text_log.h"
#include "world/people.h"

namespace morva {
namespace {

const auto placedItemManager = inScenes<ItemManager>("Game", "Island");

using Items = ItemManager::Items;

ItemBag& received() { return customer().part<ItemBag>(); }

/// Which of the menu's pages shows them.
struct MenuType {
  int32 type;
  ItemManager::Menu menu;
} constexpr kMenuTypes[] = {
    {ItemDB::TYPE_HEAL, ItemManager::MENU_HEAL},
    {ItemDB::TYPE_GOODS, ItemManager::MENU_USE},
    {ItemDB::TYPE_TROVE, ItemManager::MENU_COLLECT},
    {ItemDB::TYPE_EGG, ItemManager::MENU_COLLECT},
    {ItemDB::TYPE_BODY, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_BODY, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_APPEND, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_APPEND, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_SPECIAL, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_SWORD, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_SWORD_ISLAND, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_BOW, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_CLAW, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_WAND, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_MISSILE, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_SWORD, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_WAND, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_BOW, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_CLAW, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ISLAND_MISSILE, ItemManager::MENU_EQUIP},
    {ItemDB::TYPE_ORE, ItemManager::MENU_CRYSTA},
    {ItemDB::TYPE_CRYSTAL, ItemManager::MENU_CRYSTA},
    {ItemDB::TYPE_ALCRYSTAL, ItemManager::MENU_CRYSTA},
    {ItemDB::TYPE_RELIC_CRYSTA, ItemManager::MENU_CRYSTA},
    {ItemDB::TYPE_PREMIUM, ItemManager::MENU_CHARGE},
};

/// What stays in a list that has the filter.
constexpr std::pair<uint32, bool (*)(const Item&)> kFilters[] = {
    {ItemManager::MENU_FILTER_TRADEABLE, [](const Item& item) { return item.isTradeable(); }},
    {ItemManager::MENU_FILTER_EQUIP,
     [](const Item& item) { return !Player::Instance()->isEquipItem(item.uuid); }},
    {ItemManager::MENU_FILTER_LOCK, [](const Item& item) { return !item.isLock(); }},
    {ItemManager::MENU_FILTER_DISPOSEABLE, [](const Item& item) { return item.isDisposeable(); }},
    {ItemManager::MENU_FILTER_NOTSALE, [](const Item& item) { return item.isSale(); }},
    {ItemManager::MENU_FILTER_SEAL, [](const Item& item) { return !item.isSeal(); }},
    {ItemManager::MENU_FILTER_DRESSUP,
     [](const Item& item) { return !isDressupPreset(item.uuid); }},
    {ItemManager::MENU_FILTER_WEAPON_ISCRYSTA,
     [](const Item& item) { return !item.IsIslandWeaponItemByCrysta(); }},
};

bool passes(const Item& item, uint32 filter) {
  return std::ranges::all_of(
      kFilters, [&](const auto& one) { return !(filter & one.first) || one.second(item); });
}

Items those(const Items& items, auto&& wanted) {
  Items found;
  std::ranges::copy_if(items, std::back_inserter(found), wanted);
  return found;
}

ItemRef first(const Items& items, auto&& wanted) {
  const auto found = std::ranges::find_if(items, wanted);
  return found == items.end() ? nullptr : *found;
}

auto isPart(int32 uuid, int32 part) {
  return [=](const ItemRef& item) { return item->uuid == uuid && item->StackControllId == part; };
}
auto isUuid(int32 uuid) {
  return [=](const ItemRef& item) { return item->uuid == uuid; };
}
auto isId(int32 id) {
  return [=](const ItemRef& item) { return item->id == id; };
}

auto isHeldAs(const Item& item) {
  return [&item](const ItemBag::Held& held) {
    return held.uuid == item.uuid && held.count == item.getHaveNum();
  };
}

void tellLock(const Item& before, const Item& now) {
  if (before.isLock() == now.isLock()) return;
  textLog().say(MSG_INFO, now.isLock() ? "format_native_lock"_text : "format_native_unlock"_text,
                now.kind->name);
}

bool isUsedUp(const Item& item) {
  return item.type() == ItemDB::TYPE_HEAL || item.type() == ItemDB::TYPE_GOODS ||
         item.isChargeItem();
}
bool isPutOn(const Item& item) {
  return item.kind->IsWeapon() || item.kind->IsBody() || item.kind->IsAppend() ||
         item.kind->IsSpecial();
}

/// Those of the server wait until nothing does that doesn't fit.
void resumeScripts() {
  if (auto scripts = ScriptManager::Instance()) scripts->setPause(false);
}

/// A premium item that nobody uses up: the guild is renamed in its menu.
constexpr int32 kGuildRename = 11682;

constexpr const char* kFavorites = "ChargeItemFavorite";
constexpr std::string_view kParting = "@@";

}  // namespace

bool isDressupPreset(int32 uuid) {
  const auto& presets = customer().part<ClothesPresets>();
  if (featureConfig().isUseDressupMenu == 0 || !presets.loaded || !received().find(uuid))
    return false;
  return std::ranges::any_of(presets.settings, [=](const DressupPresetSettingPacket& set) {
    return std::ranges::find(set.parts, uuid, &DressupPresetPartsPacket::uuid) != set.parts.end();
  });
}

void ItemManager::onCreate() {
  Singleton::onCreate();
  for (const auto& id : splitAt(preferences().get(kFavorites, std::string()), kParting))
    if (const auto number = parseInt(id)) m_favoriteList.push_back(*number);
  messageListeners().itemThrownAway.add(_listening, [this](int32 id) { disposeExceededItem(id); });
}

// ---- The bag

void ItemManager::getItemListFromNative() {
  fill(std::exchange(itemBag, {}));
  IslandItems::onBagRead()();
  setExceedItems();
}

void ItemManager::fill(const Items& before) {
  for (const auto& packet : received().items) {
    Item item(packet);
    if (people().isGameMaster())  // no seal hides from them what it is worth
      item.attack = packet.attack, item.defence = packet.defence;
    if (const auto old = first(before, isUuid(item.uuid))) tellLock(*old, item);
    if (item.isStackable())
      for (const auto& held : received().held)
        if (held.uuid == item.uuid) item.slotnum = int16(item.slotnum - held.count);
    if (received().isHeld(item.uuid) && (!item.isStackable() || item.slotnum <= 0)) continue;
    for (auto& part : inParts(std::move(item))) {
      if (const auto old = first(before, isPart(part->uuid, part->StackControllId)))
        part->userSelectNum = std::min(old->userSelectNum, part->getHaveNum());
      itemBag.push_back(std::move(part));
    }
  }
}

Items ItemManager::inParts(Item item) {
  Items parts;
  do {
    parts.push_back(std::make_shared<Item>(item));
    if (!item.isStackable()) break;
    parts.back()->slotnum = std::min<int16>(item.slotnum, MAX_ITEM_NUM);
    item.slotnum = int16(item.slotnum - MAX_ITEM_NUM);
    ++item.StackControllId;
  } while (item.slotnum > 0);
  return parts;
}

/// Nothing waits that can't be seen. When there is nothing to give up for it, it is lost at once.
void ItemManager::setExceedItems() {
  const bool hasWaited = !std::exchange(exceedItem, {}).empty();
  std::erase_if(received().held, [](const auto& held) { return !received().find(held.uuid); });
  for (auto& held : received().held) {
    if (held.isGivenUp) continue;
    auto item = std::make_shared<Item>(*received().find(held.uuid));
    held.count = std::min(held.count, item->GetNum());  // some may have gone unseen
    if (item->isStackable()) item->slotnum = int16(held.count);
    exceedItem.push_back(std::move(item));
  }
  if (exceedItem.empty()) {
    if (hasWaited) resumeScripts();
    return;
  }
  if (canMakeRoom()) return;
  textLog().say(MSG_ERROR, "native_cant_get_item_exchange"_text);
  disposeExceedItems();
}

bool ItemManager::canMakeRoom() const {
  return !getItemMenuData(MENU_ALL, MENU_FILTER_LOCK | MENU_FILTER_DISPOSEABLE | MENU_FILTER_EQUIP)
              .empty();
}

void ItemManager::exchangeExceedItem(ItemRef inBag, ItemRef exceeding) {
  const auto place = std::ranges::find(itemBag, inBag),
             waiting = std::ranges::find(exceedItem, exceeding);
  if (place == itemBag.end() || waiting == exceedItem.end()) return;
  const auto held = std::ranges::find_if(received().held, isHeldAs(*exceeding));
  if (held != received().held.end()) *held = {inBag->uuid, inBag->getHaveNum()};
  std::swap(*place, *waiting);
}

void ItemManager::disposeExceedItems() {
  for (auto& item : std::exchange(exceedItem, {})) giveUp(std::move(item));
  resumeScripts();
}

/// Until the server has thrown it away it neither shows nor waits. What it refuses to throw away
/// stays in the bag as it is; without an answer it waits again, if there can be room for it.
Task<> ItemManager::giveUp(ItemRef item) {
  for (auto& held : received().held) held.isGivenUp |= isHeldAs(*item)(held);
  if (item->isLock()) co_await RequestItemLock(item->uuid, false, whileAlive());
  const auto answer = co_await itemDispose(item, whileAlive());
  if (item->isLock() && received().find(item->uuid)) RequestItemLock(item->uuid, true);
  if (answer && answer->result == 0) co_return;
  if (!answer && canMakeRoom())  // for what there is of it by now
    for (auto& held : received().held) held.isGivenUp &= held.uuid != item->uuid;
  else
    received().release(item->uuid);
  customer().raise(CHANGE_FLAG::ITEM);
}

/// The server says what has gone, and nothing holds up the bag for it any more.
void ItemManager::disposeExceededItem(int32 id) {
  const auto hasGone = [=](const ItemBag::Held& held) {
    const auto* item = received().find(held.uuid);
    return held.isGivenUp && item && item->id == id;
  };
  if (std::erase_if(received().held, hasGone)) customer().raise(CHANGE_FLAG::ITEM);
}

void ItemManager::getChargeItemListFromNative() {
  chargeItem.clear();
  for (const auto& entry : customer().part<PremiumBox>().items) {
    auto item = std::make_shared<Item>(GetItemData(entry.itemid), entry.num);
    item->uuid = 0;
    item->flag = ItemPacket::STACKABLE;
    if (item->isChargeItem()) chargeItem.push_back(std::move(item));
  }
  std::ranges::copy(m_modokiList, std::back_inserter(chargeItem));
}

// ---- Who is there

ItemRef ItemManager::findItemByUUID(int32 uuid) const {
  const auto found = first(itemBag, isUuid(uuid));
  return found ? found : first(exceedItem, isUuid(uuid));
}

ItemRef ItemManager::findItemByUUIDAndStackSlotId(int32 uuid, int32 part) const {
  const auto found = first(itemBag, isPart(uuid, part));
  return found ? found : first(exceedItem, isPart(uuid, part));
}

Items ItemManager::findItemsByID(int32 id) const { return those(itemBag, isId(id)); }

Items ItemManager::getItemData(int32 type) const {
  constexpr int32 kClasses = 16;
  return those(itemBag, [=](const ItemRef& item) {
    return (type < kClasses ? item->type() % kClasses : item->type()) == type;
  });
}

Items ItemManager::getCristaItem() const {
  return those(getItemData(ItemDB::TYPE_CRYSTAL),
               [](const ItemRef& item) { return !item->isAlcrysta(); });
}

ItemManager::Menu ItemManager::getMenuType(int32 type) {
  const auto known = std::ranges::find(kMenuTypes, type, &MenuType::type);
  return known == std::end(kMenuTypes) ? MENU_HEAL : known->menu;
}

Items ItemManager::ofMenu(const Items& items, int32 menu, uint32 filter) {
  std::set<int32> seen;
  return those(items, [&](const ItemRef& item) {
    const bool isOfMenu = std::ranges::any_of(kMenuTypes, [&](const MenuType& known) {
      return known.menu == menu && known.type == item->type();
    });
    if (menu != MENU_ALL && !isOfMenu) return false;
    const bool isFirst = seen.insert(item->id).second;
    return (isFirst || !(filter & MENU_FILTER_IDUNIQUE)) && passes(*item, filter);
  });
}

Items ItemManager::getEquipItemData(const std::string& name, const std::string& refine,
                                    const std::string& crysta1, const std::string& crysta2,
                                    const std::string& star) const {
  Items exact, others;
  for (const auto& item : itemBag) {
    const auto differs = [](const std::string& wanted, const std::string& is) {
      return !wanted.empty() && wanted != withEqualBlanks(is);
    };
    if (!item->isEquipItem() || Player::Instance()->isEquipItem(item->uuid) ||
        differs(name, item->kind->name) || differs(refine, fmt::format("+{}", item->refine)) ||
        differs(star, getEquipAddBonus(item->star)))
      continue;
    std::multiset<std::string> set;
    for (int32 crysta : item->slots())
      if (crysta) set.insert(withEqualBlanks(GetItemData(crysta)->name));
    const auto bears = [&](const std::string& wanted) {
      const auto found = set.find(wanted);
      if (found != set.end()) set.erase(found);
      return wanted.empty() || found != set.end();
    };
    const bool asksForCrystas = !crysta1.empty() || !crysta2.empty();
    if (!bears(crysta1) || !bears(crysta2)) continue;
    (asksForCrystas && !set.empty() ? others : exact).push_back(item);
  }
  return exact.empty() ? others : exact;
}

void ItemManager::initUserSelectNum() {
  for (const auto& item : itemBag) item->userSelectNum = 0;
}

Items ItemManager::GetSelectedItemList() const {
  return those(itemBag, [](const ItemRef& item) { return item->userSelectNum > 0; });
}

// ---- What it does

bool ItemManager::useItemByID(int32 id) {
  const auto item = first(itemBag, isId(id));
  return item && useItem(item->uuid);
}

bool ItemManager::useItem(int32 uuid) {
  const auto item = findItemByUUID(uuid);
  if (!item) return false;
  if (SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN)) {
    textLog().say(MSG_ERROR, "stan_cannot_use"_text);
    return false;
  }
  auto player = Player::Instance();
  if (item->isSeal()) return false;
  if (item->id == kGuildRename) return !openGuildMenu();  // which closes the bag itself
  if (isUsedUp(*item)) {
    if (player->itemDelay.left > 0) return false;
    player->setItemDelay(Player::USE);
  } else {
    if (!isPutOn(*item) || player->isBusyCasting()) return false;
    player->setItemDelay(Player::EQUIP);
  }
  SendItemUse(uuid);
  return true;
}

Task<Reply<ResultPacket>> ItemManager::itemDispose(ItemRef item, CancelToken token) {
  if (!received().mayDispose(item->uuid)) co_return {};
  co_return co_await RequestItemDispose(item->uuid, item->getHaveNum(), std::move(token));
}

bool ItemManager::isDisposableItem(int32 uuid) const {
  const auto item = findItemByUUID(uuid);
  return item && received().mayDispose(uuid) && !item->isValueable() && item->isDisposeable() &&
         !item->isLock() && !isDressupPreset(uuid) && !Player::Instance()->isEquipItem(uuid);
}

bool ItemManager::IsPreviewHeadData(const Item& item) {
  if (item.isChargeItem() || item.type() == ItemDB::TYPE_GOODS)
    return GetPreviewHeadData(item.id).has_value();
  return item.isEquipItem() && !item.kind->IsSpecial();
}

// ---- Imitations

void ItemManager::setModokiList(const Item& item) {
  int32 left = item.slotnum;
  const auto fill = [&](Item& stack) {
    const int32 taken = std::min(left, MAX_ITEM_NUM - stack.slotnum);
    stack.slotnum = int16(stack.slotnum + taken);
    left -= taken;
  };
  for (const auto& stack : m_modokiList)
    if (stack->id == item.id) fill(*stack);
  while (left > 0) {
    m_modokiList.push_back(std::make_shared<Item>(item));
    m_modokiList.back()->slotnum = 0;
    fill(*m_modokiList.back());
  }
}

bool ItemManager::useModoki(const Item& item) {
  if (item.getName().find("もどき") == std::string::npos) return false;
  const auto last = std::ranges::find_if(m_modokiList | std::views::reverse, isId(item.id));
  if (last != m_modokiList.rend() && --(*last)->slotnum < 1)
    m_modokiList.erase(std::next(last).base());
  return true;
}

// ---- Favourites

bool ItemManager::GetFavoriteItemFlag(int32 id) const {
  return std::ranges::find(m_favoriteList, id) != m_favoriteList.end();
}

void ItemManager::ReplaceFavoriteItemFlag(int32 id) {
  if (!std::erase(m_favoriteList, id)) m_favoriteList.push_back(id);
  preferences().set(kFavorites, fmt::format("{}", fmt::join(m_favoriteList, kParting)));
  preferences().save();
}

Items ItemManager::SortFavoriteItem(const Items& items) const {
  Items sorted = items;
  std::ranges::stable_partition(
      sorted, [this](const ItemRef& item) { return GetFavoriteItemFlag(item->id); });
  return sorted;
}

}  // namespace morva
