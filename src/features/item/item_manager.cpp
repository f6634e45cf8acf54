/*
 * Carries out what the player does with items: using, locking, throwing away, and making room for
 * those that don't fit. After the bag has altered, bagChanged() logs lock changes, resumes the
 * scripts once nothing waits any more, and gives up the waiting items when the bag has nothing to
 * trade for them. The bag is read through received(); kept here are the uses under way, the locks
 * last seen and the imitations, which join the premium items each time chargeItem is rebuilt.
 */
#include "features/item/item_manager.h"

#include <algorithm>
#include <ranges>

#include "battle/buff.h"
#include "characters/player.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "hud/menu_categories.h"
#include "net/packets/message.h"
#include "net/requests/bag.h"
#include "script/engine/script_manager.h"
#include "skills/presentation/message_listeners.h"
#include "skills/rules/buffs.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "ui/awaited.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

const auto placedItemManager = inScenes<ItemManager>("Game", "Island");

using Items = ItemManager::Items;

ItemBag& received() { return customer().part<ItemBag>(); }

bool isUsedUp(const Item& item) {
  return item.type() == ItemDB::TYPE_HEAL || item.type() == ItemDB::TYPE_GOODS ||
         item.isChargeItem();
}
bool isPutOn(const Item& item) {
  return item.kind->IsWeapon() || item.kind->IsBody() || item.kind->IsAppend() ||
         item.kind->IsSpecial();
}

/// The player has something to give up for what waits.
bool canMakeRoom() {
  using enum ItemBag::Filter;
  return !received()
              .getItemMenuData(ItemBag::MENU_ALL,
                               MENU_FILTER_LOCK | MENU_FILTER_DISPOSEABLE | MENU_FILTER_EQUIP)
              .empty();
}

/// Those of the server wait until nothing does that doesn't fit.
void resumeScripts() {
  if (auto scripts = ScriptManager::Instance()) scripts->setPause(false);
}

/// Other answers have words of their own.
void tellUse(const ResultPacket& answer, const std::string& name) {
  if (answer.result == ItemUsePacketRes::MES_SUCCESS)
    textLog().say(MSG_ITEM, "format_use_premium_item"_text, name);
  else if (answer.result == ItemUsePacketRes::MES_FAILURE)
    textLog().say(MSG_ERROR, "premium_item_refused"_text, name);
}
/// Done once it is known what came of it, or nobody hopes for that any more.
Task<> useUp(int32 uuid, std::string name) {
  const auto deed = co_await doneOrSlow(RequestItemUse(uuid).tellsIfLate(tellUse, name));
  const auto answer = co_await deed;
  // A late answer is left to tellsIfLate(), so that it isn't logged twice; a granted one that came
  // in time isn't logged here.
  if (!answer.isLate && !kIsGranted(*answer)) tellUse(*answer, name);
}

/// A premium item that nobody uses up: the guild is renamed in its menu.
constexpr int32 kGuildRename = 11682;

}  // namespace

void ItemManager::onCreate() {
  Singleton::onCreate();
  messageListeners().itemThrownAway.add(_listening, [this](int32 id) { disposeExceededItem(id); });
}

// ---- What didn't fit

void ItemManager::bagChanged() {
  tellLocks();
  const bool waits = received().isAnyWaiting();
  // _hasWaited takes the new value on each call, but the scripts resume only on the change from
  // waiting to not waiting.
  if (std::exchange(_hasWaited, waits) && !waits) resumeScripts();
  if (!waits || canMakeRoom()) return;
  textLog().say(MSG_ERROR, "native_cant_get_item_exchange"_text);
  disposeExceedItems();
}

// Rebuilds _locks from the bag, so items that have left drop out. Only a uuid seen at the previous
// call can be announced: the first call logs nothing, and neither does a new item that arrives
// locked.
void ItemManager::tellLocks() {
  const auto before = std::exchange(_locks, {});
  for (const auto& item : received().itemBag()) {
    _locks[item->uuid] = item->isLock();
    const auto known = before.find(item->uuid);
    if (known != before.end() && known->second != item->isLock() && item->StackControllId == 0)
      textLog().say(MSG_INFO,
                    item->isLock() ? "format_native_lock"_text : "format_native_unlock"_text,
                    item->kind->name);
  }
}

void ItemManager::exchangeExceedItem(ItemRef inBag, ItemRef exceeding) {
  received().ChangeCramItem(exceeding->uuid, exceeding->getHaveNum(), inBag->uuid,
                            inBag->getHaveNum());
}

void ItemManager::disposeExceedItems() {
  for (auto& item : received().exceedItem()) giveUp(std::move(item));
  // Cleared here so that the next bagChanged() doesn't resume the scripts a second time. They go
  // on without waiting for the server's answers to giveUp().
  _hasWaited = false;
  resumeScripts();
}

/// Until the server has thrown it away it neither shows nor waits. What it refuses to throw away
/// stays in the bag as it is; without an answer it waits again, if there can be room for it.
Task<> ItemManager::giveUp(ItemRef item) {
  received().giveUp(item->uuid, item->getHaveNum());
  // Runs on each way out, a cancelled wait included, so that listeners such as
  // ItemInventoryDisplay redraw with the final state.
  const AtEnd changed([] { customer().raise(CHANGE_FLAG::ITEM); });
  try {
    if (item->isLock()) co_await lock(*item, false, whileAlive());
    const auto answer = co_await itemDispose(item, whileAlive());
    // The lock is put back when the item still reads as locked and the bag still has it, as after
    // a refusal. Nothing waits for that answer.
    if (item->isLock() && received().find(item->uuid)) lock(*item, true);
    if (answer->result != 0) received().release(item->uuid);
  } catch (const Cancelled&) {
    canMakeRoom() ? received().waitAgain(item->uuid)  // for what there is of it by now
                  : received().release(item->uuid);
  }
}

/// The server says what has gone, and nothing holds up the bag for it any more.
void ItemManager::disposeExceededItem(int32 id) {
  if (received().releaseGivenUp(id)) customer().raise(CHANGE_FLAG::ITEM);
}

// ---- The premium box

void ItemManager::getChargeItemListFromNative() {
  chargeItem.clear();
  const auto& box = customer().part<PremiumBox>().items;
  for (const auto& entry : box.value_or(std::vector<BillingItem>())) {
    auto item = std::make_shared<Item>(GetItemData(entry.itemid), entry.num);
    item->uuid = 0;
    item->flag = ItemPacket::STACKABLE;
    if (item->isChargeItem()) chargeItem.push_back(std::move(item));
  }
  // Copies the pointers, not the stacks, so a count that useModoki() lowers shows in chargeItem as
  // well.
  std::ranges::copy(m_modokiList, std::back_inserter(chargeItem));
}

// ---- What it does

bool ItemManager::useItemByID(int32 id) {
  const auto items = received().findItemsByID(id);
  return !items.empty() && useItem(items[0]->uuid);
}

// A finished task stays in _uses until the next use of that id replaces it, so an entry alone
// proves nothing. Potions are never entered, so for them this is false.
bool ItemManager::isStillUsed(int32 id) {
  const auto last = _uses.find(id);
  return last != _uses.end() && !last->second.done() && isStillAsked(PI_ItemUse);
}

// True means that a request went out. The refusals all come before setItemDelay(), so a refused
// use leaves the delay alone.
bool ItemManager::useItem(int32 uuid) {
  const auto item = received().findItemByUUID(uuid);
  if (!item) return false;
  if (SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN)) {
    textLog().say(MSG_ERROR, "stan_cannot_use"_text);
    return false;
  }
  auto player = Player::Instance();
  if (item->isSeal()) return false;
  if (item->id == kGuildRename) return !openGuildMenu();  // which closes the bag itself
  if (isUsedUp(*item)) {
    if (player->itemDelay.left > 0 || isStillUsed(item->id)) return false;
    player->setItemDelay(Player::USE);
  } else {
    if (!isPutOn(*item))
      return textLog().say(MSG_ERROR, "item_not_used_here"_text, item->getName()), false;
    if (player->isBusyCasting()) return false;
    player->setItemDelay(Player::EQUIP);
  }
  // Other items that are used up go into _uses under their id, so that isStillUsed() can hold back
  // a second one. Potions and equipment aren't tracked.
  if (isUsedUp(*item) && item->type() != ItemDB::TYPE_HEAL)
    _uses[item->id] = useUp(uuid, item->getName());
  else
    RequestItemUse(uuid).showsItself();
  return true;
}

// Logs only a refusal here; the change itself is logged by tellLocks() once the bag shows it.
Deed<Verdict<ResultPacket>> ItemManager::lock(const Item& item, bool isLocked, CancelToken token) {
  const auto tell = [](const ResultPacket& answer, const std::string& name) {
    if (answer.result != 0) textLog().say(MSG_ERROR, "deed_refused"_text, name);
  };
  return RequestItemLock(item.uuid, isLocked, std::move(token))
      .tells(tell, getRString(isLocked ? "lock"_text : "unlock"_text));
}

Deed<Verdict<ResultPacket>> ItemManager::itemDispose(ItemRef item, CancelToken token) {
  auto question = received().mayDispose(item->uuid)
                      ? RequestItemDispose(item->uuid, item->getHaveNum(), std::move(token))
                      : Settling<ResultPacket>();
  return std::move(question).showsItself();
}

// ---- Imitations

void ItemManager::setModokiList(const Item& item) {
  // Tops up the stacks of the same id first, then makes new ones of at most PLACE. If PLACE were
  // 100, adding 130 to a stack of 80 would fill it with 20, then make stacks of 100 and 10.
  int32 left = item.slotnum;
  const auto fill = [&](Item& stack) {
    const int32 taken = std::min(left, ItemPacket::PLACE - stack.slotnum);
    stack.slotnum = int16(stack.slotnum + taken);
    left -= taken;
  };
  for (const auto& stack : m_modokiList)
    if (stack->id == item.id) fill(*stack);
  while (left > 0) {
    m_modokiList.push_back(std::make_shared<Item>(item));
    // The copy carries the whole requested number; without the reset that would count on top of
    // what fill() adds.
    m_modokiList.back()->slotnum = 0;
    fill(*m_modokiList.back());
  }
}

// Knows an imitation by the mark in its name alone, and returns true even when no stack of that id
// is left. The last stack is emptied first, as it is the one that may be partly filled.
bool ItemManager::useModoki(const Item& item) {
  if (item.getName().find("もどき") == std::string::npos) return false;
  const auto last = std::ranges::find(m_modokiList | std::views::reverse, item.id,
                                      [](const ItemRef& one) { return one->id; });
  // The base() of a reverse iterator points one behind its element, so std::next() is needed to
  // erase the stack that was found.
  if (last != m_modokiList.rend() && --(*last)->slotnum < 1)
    m_modokiList.erase(std::next(last).base());
  return true;
}

namespace {

/// An imitation of a premium item, to try it out.
void imitateItem(const GameMasterCommand::Words& words) {
  constexpr int32 kLastOrdinary = 80000;
  const int32 id = valueOf(words[1]);
  const auto kind = id > kLastOrdinary ? GetItemData(id) : nullptr;
  if (!kind || !kind->isKnown) return;
  // The item data is copied before its name changes, so the real item keeps its own. The mark
  // added is the one useModoki() looks for.
  auto imitation = std::make_shared<ItemDB>(*kind);
  imitation->name += "もどき";
  Item item(imitation, words.size() == 3 ? int16(valueOf(words[2])) : 0);
  item.flag = 0x40;
  ItemManager::Instance()->setModokiList(item);
}
const auto imitating =
    gameMasterCommands({{"/getmitem", 2, 3, imitateItem, "/getmitem:不正な値です。"}});

}  // namespace
}  // namespace morva
