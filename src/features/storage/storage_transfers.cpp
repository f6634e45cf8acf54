// How things go from the bag to the boxes and back, and what is done when they don't fit.
#include <map>
#include <span>

#include "engine/base/at_end.h"
#include "features/item/item_manager.h"
#include "features/item/premium_use.h"
#include "features/item/window_expand_bag.h"
#include "features/storage/integrated_storage_menu.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "foundation/text.h"
#include "net/requests/bag.h"
#include "net/requests/billing.h"
#include "net/requests/storage.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/in_app/direct_shop.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

Storage& storage() { return customer().part<Storage>(); }
bool hasShop() { return featureConfig().isUseExpandStorageShop == 1; }

// The localized texts mark a line break with "@@"; it is turned into a real one before a question
// shows them.
std::string inLines(const std::string& text) { return replaced(text, "@@", "\n"); }

/// Those that show as one get the place of one.
std::vector<ItemRef> listed(const std::vector<Chosen>& chosen) {
  std::vector<ItemRef> items;
  for (const auto& [item, count] : chosen) {
    // Each item is copied first, so the number picked for the window is written to the copy and
    // not to the item that the choice refers to.
    items.push_back(std::make_shared<Item>(*item));
    items.back()->userSelectNum = count;
  }
  return items;
}

// List is the deposit or the withdrawal packet; both take box, uuid and count in this order. Box
// and count are narrowed to int16, so a single move must not carry more than 32767.
template <class List>
List listOf(std::span<const StorageTransfer::Move> moves) {
  List list;
  for (const auto& move : moves)
    list.array.push_back({int16(move.box), move.uuid, int16(move.count)});
  return list;
}

/// What the player reads of a wish, by what became of it.
struct Lines {
  // tell picks one of these for each wish, while tellMoved uses just all and failed. The two sets
  // below live as long as the program, so send can hand out a pointer to one for an answer that
  // comes late.
  const char *all, *part, *none, *gone, *failed;
};
constexpr Lines kDeposit{
    "storage_integration_deposit"_text, "storage_integration_deposit_portion"_text,
    "storage_integration_deposit_failed"_text, "storage_integration_deposit_ignore"_text,
    "storage_integration_deposit_error"_text},
    kWithdrawal{"storage_integration_withdraw"_text, "storage_integration_withdraw_portion"_text,
                "storage_integration_withdraw_failed"_text,
                "storage_integration_withdraw_ignore"_text,
                "storage_integration_withdraw_error"_text};

using MovedNames = std::map<std::string, int32>;

// Adds up the moves by the name the player reads, not by uuid: 30 from one box and 20 from
// another, both with the same name, become one entry of 50.
MovedNames namesOf(const StorageTransfer& transfer, std::span<const StorageTransfer::Move> moves) {
  MovedNames names;
  for (const auto& move : moves) names[transfer.wishes[move.wish].item->getName()] += move.count;
  return names;
}

/// Nobody knows by then what else was wished.
void tellMoved(const NewStrageResultPacket& answer, const Lines* lines, const MovedNames& names) {
  // Runs for an answer that came too late for send. The count of the request stands for both
  // numbers of the line, so 50 moved things read as 50 of 50 and a refusal as 0 of 50.
  const bool isDone = answer.result == 0;
  for (const auto& [name, count] : names)
    textLog().say(isDone ? MSG_INFO : MSG_ERROR, isDone ? lines->all : lines->failed, name,
                  isDone ? count : 0, count);
}

}  // namespace

// ---- Loading

Task<> StorageMenuVersion2Menu::load() {
  // The guard takes the count back on every way out, also when a wait throws. _tasks is a counter
  // and not a flag because transfer awaits load while its own task still counts, which makes two.
  const AtEnd done([this] { --_tasks; });
  ++_tasks;
  storage().forgetAll();
  clearChoice();
  if (!co_await loadLists()) co_return co_await end();
  takeNew();
}

// Asks for the list of boxes first and for their contents only once that list is there. Each has
// its own three tries, so a list that comes at the third still leaves three for the contents.
// Without a list the second loop doesn't run and the result is false.
Task<bool> StorageMenuVersion2Menu::loadLists() {
  constexpr int kTries = 3;
  const WaitingMark mark;
  bool hasList = false, hasAll = false;
  for (int i = 0; i < kTries && !hasList; ++i)
    hasList = bool(co_await RequestStorageList(whileAlive()));
  for (int i = 0; i < kTries && hasList && !hasAll; ++i)
    hasAll = co_await RequestAllStoredItems(whileAlive());
  co_return hasAll;
}

// The player has to confirm the message before the menu is destroyed, so callers return right
// after awaiting this.
Task<> StorageMenuVersion2Menu::end() {
  co_await ask<WindowConfirm>({.MessageText = "storage_integration_error"_text,
                               .ButtonText = "storage_integration_back"_text},
                              object());
  Destory();
}

// _merged is built from _stored, so the two are renewed together and in this order. The choice is
// left alone here; takeNew is the variant that drops it too.
void StorageMenuVersion2Menu::readStored() {
  _stored = storedItems(storage());
  _merged = merged(_stored);
}
void StorageMenuVersion2Menu::takeNew() {
  readStored();
  clearChoice();
}

// ---- Moving

Task<> StorageMenuVersion2Menu::move() {
  if (_isMany) {
    const bool isSure = co_await ask<WindowItemListYesNoSelect>(
        {.WindowTitleText = isBag() ? "storage_integration_confirm_deposit"_text
                                    : "storage_integration_confirm_withdraw"_text,
         .WindowMessageText = isBag() ? "storage_integration_confirm_depositstr"_text
                                      : "storage_integration_confirm_withdrawstr"_text,
         .WindowYesButtonText = "storage_integration_determined"_text,
         .WindowNoButtonText = "storage_integration_cancel"_text,
         .ItemList = listed(_chosen),
         .UseItemNameColorType = StallColor,
         .UseItemCountType = WindowItemListYesNoSelect::UserSelectNum},
        object());
    // The question may have stood open for a while, so the choice is looked at again after it.
    // transfer gets a copy, because takeNew clears the choice while the transfer is still running.
    if (isSure && !isOutdated(_chosen.empty())) co_await transfer(_chosen);
    co_return;
  }
  // Needs at least one chosen thing, as at(0) throws on an empty choice. It works on a copy, so
  // the number typed in doesn't change the choice itself.
  Chosen one = _chosen.at(0);
  // Max still reads the old count, since the answer is assigned only after the window has closed.
  one.count = co_await ask<WindowInputNumber>(
      {.WindowTitle = isBag() ? "storage_integration_some_deposit"_text
                              : "storage_integration_some_pull_out"_text,
       .Message = one.item->getName(),
       .Current = 1,
       .Min = 1,
       .Max = one.count,
       .EnterButtonText = "storage_integration_determined"_text,
       .CancelButtonText = "storage_integration_cancel"_text,
       .UseLoopNum = true},
      object());
  if (isBag()) {  // some may have been used meanwhile
    const auto now = customer().part<ItemBag>().findItemByUUIDAndStackSlotId(
        one.item->uuid, one.item->StackControllId);
    // If 20 were asked for and 12 are left in the bag, 12 go; if the stack is gone the count
    // becomes 0, which the check below is given as outdated.
    one.count = std::min(one.count, now ? now->getHaveNum() : 0);
  }
  if (!isOutdated(one.count == 0)) co_await transfer({one});
}

std::vector<Chosen> StorageMenuVersion2Menu::depositable() const {
  using enum ItemBag::Filter;
  // Takes everything the filtered pages give, each with its whole held count. The loop relies on
  // the page constants from MENU_HEAL to MENU_CRYSTA being consecutive.
  std::vector<Chosen> all;
  for (int32 page = ItemBag::MENU_HEAL; page <= ItemBag::MENU_CRYSTA; ++page)
    for (const auto& item : customer().part<ItemBag>().getItemMenuData(
             page, MENU_FILTER_DRESSUP | MENU_FILTER_LOCK | MENU_FILTER_EQUIP))
      all.push_back({item, item->getHaveNum()});
  return all;
}

Task<> StorageMenuVersion2Menu::depositAll() {
  if (!co_await ask<WindowYesNoSelect>(
          {.Message = inLines(getRString("storage_integration_alldeposit"_text)),
           .YesButtonText = "storage_integration_determined"_text,
           .NoButtonText = "storage_integration_cancel"_text},
          object()))
    co_return;
  // Collected only after the yes, so that what was used or gained while the question stood open is
  // counted correctly.
  auto all = depositable();
  if (!isOutdated(all.empty())) co_await transfer(std::move(all));
}

Task<> StorageMenuVersion2Menu::transfer(std::vector<Chosen> chosen) {
  if (chosen.empty()) co_return;
  const AtEnd done([this] { --_tasks; });
  ++_tasks;
  // The plan may fill only boxes that the player can open: with packing for 14 boxes and 10
  // available, the last four are cut off before planDeposit sees them.
  auto boxes = storage().packing();
  boxes.resize(size_t(availableBoxes(storage())));
  // A withdrawal is planned on _stored, which still knows the box of each stack; in _merged,
  // stacks of several boxes have become one entry.
  StorageTransfer result =
      isBag() ? planDeposit(chosen, std::move(boxes))
              : planWithdrawal(chosen, _stored, customer().part<ItemBag>().packing());
  try {
    // The plan is moved into send and comes back with its end and the done counts filled in. If
    // send throws, result has been moved from, and only its end, set in the handler, is read after
    // that.
    result = co_await send(std::move(result));
  } catch (const Cancelled&) {
    result.end = StorageTransfer::Late;
  }
  // If the menu itself is ending, the cancellation goes on from here and no member is touched any
  // more. Any other cancelled request is treated like a late answer.
  whileAlive().throwIfCancelled();
  if (result.end == StorageTransfer::Late) {
    if (!storage().isWhole) co_return co_await load();  // nobody knows what is where
    readStored();
    co_return showAll();
  }
  // Told before anything is reloaded or closed, so the player also reads the outcome when a
  // refusal ends the menu in the next line.
  tell(result);
  if (result.end == StorageTransfer::Refused && !hasShop()) co_return co_await end();
  _isMany = false;
  if (!storage().isWhole) co_return co_await load();
  takeNew();
  // More places are offered only after a transfer that ended as Done yet left things without a
  // place, and only with the shop enabled. A refusal or a late answer never leads there.
  const int32 missing = result.missingPlaces();
  if (result.end == StorageTransfer::Done && missing > 0 && hasShop())
    co_await offerPlaces(result.hasMoved(), missing);
}

Task<StorageTransfer> StorageMenuVersion2Menu::send(StorageTransfer transfer) {
  constexpr size_t kMost = 200;  // in a request
  // Read once before the first wait, so that all parts go in the same direction.
  const bool isDeposit = isBag();
  for (size_t at = 0; at < transfer.moves.size(); at += kMost) {
    const auto all = std::span<const StorageTransfer::Move>(transfer.moves);
    // 450 moves go out as parts of 200, 200 and 50, one after the other. Without any moves nothing
    // is sent and end stays as the plan had it.
    const auto part = all.subspan(at, std::min(kMost, all.size() - at));
    const auto answer = co_await awaited(
        (isDeposit ? RequestStorageDeposits(listOf<NewStrageDepositPacket>(part), whileAlive())
                   : RequestStorageWithdrawals(listOf<NewStrageWithdrawPacket>(part), whileAlive()))
            .tellsIfLate(tellMoved, isDeposit ? &kDeposit : &kWithdrawal, namesOf(transfer, part)));
    // Lateness is asked first, so the result is read only from an answer that came in time.
    // Anything but Done stops the remaining parts.
    transfer.end = answer.isLate         ? StorageTransfer::Late
                   : answer->result != 0 ? StorageTransfer::Refused
                                         : StorageTransfer::Done;
    if (transfer.end != StorageTransfer::Done) break;
    // Counted only once the server has accepted the part. The moves of a refused part stay
    // uncounted, which tell notices as done differing from planned.
    for (const auto& move : part) transfer.wishes[move.wish].done += move.count;
    if (!storage().isWhole) break;  // the rest has other uuids by now
  }
  co_return transfer;
}

void StorageMenuVersion2Menu::tell(const StorageTransfer& transfer) const {
  const Lines& lines = isBag() ? kDeposit : kWithdrawal;
  for (const auto& [item, wanted, planned, done, isGone] : transfer.wishes) {
    const bool hasFailed = done != planned;
    // The order matters. Of 10 wanted, 6 planned and 4 done is a failure, though some moved; 6
    // planned and 6 done is a part. With nothing planned and nothing done, isGone decides between
    // the last two lines.
    const char* line = hasFailed        ? lines.failed
                       : done == wanted ? lines.all
                       : done > 0       ? lines.part
                       : isGone         ? lines.gone
                                        : lines.none;
    textLog().say(hasFailed || done == 0 ? MSG_ERROR : MSG_INFO, line, item->getName(), done,
                  wanted);
  }
}

// ---- More places

Task<> StorageMenuVersion2Menu::offerPlaces(bool hasMoved, int32 missing) {
  constexpr int32 kMostSlots = 8400;
  const int32 slots = storage().size(), bag = customer().part<ItemBag>().size;
  // At the limit more places can't be had, so nothing is offered: a deposit looks at the slots of
  // the storage, a withdrawal at the size of the bag.
  if (isBag() ? slots >= kMostSlots : bag >= ItemBag::SYSTEM_MAX_BAG_SIZE) co_return;
  if (isStillAsked(isBag() ? PI_UseBillingItemExpandStorage : PI_BillingWithdraw)) co_return;
  if (!isBag()) {
    co_await awaited(RequestPremiumBox(kPatience.seconds, whileAlive()));
    // An empty result means the number is not known, and then nothing is offered. With some in the
    // box those are used first; only a known 0 leads on to the shop.
    const auto inBox =
        customer().part<PremiumBox>().count(WindowExpandBag::CHARGE_ITEM_BAG_SIZE_EXPANSION_ID);
    if (!inBox) co_return;
    if (*inBox > 0) co_return co_await offerBiggerBag(hasMoved, missing);
  }
  const char* message = isBag()    ? hasMoved ? "deposit_portion_ignore_storage_shop_comment"_text
                                              : "deposit_ignore_storage_shop_comment"_text
                        : hasMoved ? "withdraw_portion_ignore_storage_shop_comment"_text
                                   : "withdraw_ignore_storage_shop_comment"_text;
  if (co_await ask<WindowYesNoSelect>(
          {.Title = isBag() ? "max_storage"_text : "native_bag_full"_text,
           .Message = getRString(message, isBag() ? slots : bag, missing),
           .YesButtonText = "open_shop"_text,
           .NoButtonText = isBag() ? "cancel"_text : "back"_text,
           .UseRichTextFlag = false},
          object()))
    co_await visitShop(hasMoved, missing);
}

Task<> StorageMenuVersion2Menu::offerBiggerBag(bool hasMoved, int32 missing) {
  constexpr int32 kItem = WindowExpandBag::CHARGE_ITEM_BAG_SIZE_EXPANSION_ID,
                  kMore = WindowExpandBag::CHARGE_ITEM_BAG_SIZE_EXPANSION_INCREASE_NUM;
  const int32 held = customer().part<PremiumBox>().count(kItem).value_or(0);
  const int32 room = ItemBag::SYSTEM_MAX_BAG_SIZE - customer().part<ItemBag>().size;
  // Integer division drops a step that would not fit whole. If there were room for 7 places and an
  // item gave 2, at most 3 could be used, even with 5 held. Below 1 the window is not shown.
  const int32 usable = std::min(held, room / kMore);
  if (usable < 1) co_return;
  const char* message = hasMoved ? "withdraw_portion_ignore_expand_storage_comment"_text
                                 : "withdraw_ignore_expand_storage_comment"_text;
  const int32 count =
      co_await ask<WindowExpandBag>({.TitleText = "native_bag_full"_text,
                                     .MessageText = getRString(message, held, usable),
                                     .ItemNotWithdrawSlot = missing},
                                    object());
  if (count > 0)
    co_await awaited(RequestBillingUse(kItem, count, whileAlive())
                         .tells(tellPremiumUse, std::make_shared<Item>(GetItemData(kItem))));
}

namespace {
/// Who has only had a look at the shop hasn't asked for it.
AnswerWords wordsOfExpansion(const ResultPacket& answer) {
  if (answer.result != 0)
    return {.text = "storage_as_before"_text, .isGood = false, .isLogged = true};
  return {.text = getRString("deed_done"_text, getRString("storage_expansion"_text)),
          .isLogged = true};
}
}  // namespace

/// Whoever comes back has perhaps bought what gives more places: it is used at once.
Task<> StorageMenuVersion2Menu::visitShop(bool hasMoved, int32 missing) {
  const auto page = openDirectShop({.goods = isBag() ? 3 : 4, .tellsOfGame = true});
  // The wait below also ends when the menu does; the guard then takes the shop page away with it.
  // If the player closed the page, the reference is empty and nothing is destroyed.
  const AtEnd close([page] {
    if (page) destroy(Ref(page->object()));
  });
  co_await until([&] { return !page; }, whileAlive());
  if (!isBag()) {
    // The box is asked for anew, since offerBiggerBag reads the held number from it. If nothing
    // was bought and none is held, that method returns without a word.
    co_await awaited(RequestPremiumBox(kPatience.seconds, whileAlive()));
    co_return co_await offerBiggerBag(hasMoved, missing);
  }
  const auto answer =
      co_await awaited(RequestStorageExpansion(whileAlive()), object(), wordsOfExpansion);
  if (answer->result != 0) co_return;
  if (!answer.isLate) co_return co_await load();
  co_await RequestStorageList(whileAlive());
  showAll();
}

// ---- What else can be done to what is in the bag

Task<> StorageMenuVersion2Menu::throwAway() {
  // Held on its own, because the choice may change while the question is open. While an earlier
  // disposal is still being asked, the question isn't even shown.
  const ItemRef item = _chosen.at(0).item;
  if (isStillAsked(PI_ItemDispose) ||
      !co_await ask<WindowYesNoSelect>(
          {.Message = inLines(getRString("storage_integration_realy_throw_away"_text,
                                         item->getNameAddAngleBrackets())),
           .YesButtonText = "storage_integration_determined"_text,
           .NoButtonText = "storage_integration_cancel"_text},
          object()))
    co_return;
  co_await awaited(ItemManager::Instance()->itemDispose(item, whileAlive()));
}

Task<> StorageMenuVersion2Menu::lock() {
  const ItemRef item = _chosen.at(0).item;
  // One button does both: the opposite of the item's present lock is requested.
  co_await awaited(ItemManager::Instance()->lock(*item, !item->isLock(), whileAlive()));
}

}  // namespace morva
