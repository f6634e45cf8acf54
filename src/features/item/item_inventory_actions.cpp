// What the buttons of the bag's panel do.
#include <algorithm>
#include <map>

#include "bridge/options.h"
#include "characters/player.h"
#include "features/item/item_inventory_display.h"
#include "features/item/item_manager.h"
#include "features/item/premium_use.h"
#include "features/item/window_equip_crysta_weapon_mode_select.h"
#include "features/item/window_expand_bag.h"
#include "features/item/window_item_and_avatar_preview.h"
#include "features/recycle/recycle.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/bag.h"
#include "net/requests/billing.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/in_app/in_app_create.h"
#include "ui/items/favorite_items.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_single_check_box_select.h"

namespace morva {
namespace {

ItemManager& items() { return *ItemManager::Instance(); }
const ItemBag& bag() { return customer().part<ItemBag>(); }

std::string inGreen(const Item& item) {
  return AddTextColorTag(item.getNameAddAngleBrackets(), COLOR_GREEN);
}

}  // namespace

// Leaves the panel through the opener's callback only after success; a failure, or an opener
// without such a callback, just clears the selection.
void ItemInventoryDisplay::end(bool isDone) {
  if (isDone && _settings.DestroyCallBack)
    _settings.DestroyCallBack();
  else
    clearSelection();
}

// ---- Use

Task<> ItemInventoryDisplay::use() {
  constexpr int32 kForIslandOnly = 10385;
  const ItemRef item = _pick.chosen();
  // The sealed form of this item goes on to the ordinary ways below.
  if (item->id == kForIslandOnly && !item->isSeal()) {
    InAppCreateSystemConfirmWindow(
        item->getNameAddAngleBrackets() + "\n" + getRString("is_use_island_only"_text), "ok"_text);
    co_return;
  }
  if (isChargeView())
    co_await useFromBox(item);
  else if (_tab == ItemBag::MENU_EQUIP)
    co_await wear(item);
  else
    end(items().useItem(item->uuid));
}

/// What a crysta makes a weapon of the island can be worn as either.
Task<> ItemInventoryDisplay::wear(ItemRef item) {
  using Mode = WindowEquipCrystaWeaponModeSelect;
  auto player = Player::Instance();
  // A reference, not a copy, so the look at the main weapon after equipping sees the present
  // state.
  const auto& worn = player->m_equipUUID;
  const bool hasIslandWeapons = featureConfig().isUseIslandWeapon == 1;
  const bool isWornOnIsland = worn[Player::Slot::ISLAND_WEAPON] == item->uuid;
  bool isForIsland = item->isIslandWeapon();
  if (item->IsIslandWeaponItemByCrysta()) {
    // Worn in either place, it isn't put on again; the message is only for the island's slot.
    if (isWornOnIsland) textLog().say(MSG_ERROR, "itemmenu_already_equipped"_text, item->getName());
    if (isWornOnIsland || worn[Player::Slot::WEAPON] == item->uuid) co_return clearSelection();
    // Without the feature no question is asked, and isIslandWeapon() decides alone.
    if (hasIslandWeapons)
      isForIsland = co_await ask<Mode>({.EquipItem = item}, object()) == Mode::EquipDressUpMode;
  }
  // Only weapons go into the island's slot; anything else takes the ordinary way.
  const bool isDone = isForIsland && item->isWeapon()
                          ? player->EquipItemWeaponAsIslandWeapon(item->uuid)
                          : player->EquipItem(item->uuid);
  const auto weapon = bag().findItemByUUID(worn[Player::Slot::WEAPON]);
  // An empty main hand counts as another kind. The message appears only when the equipping has
  // succeeded.
  const bool isOtherKind = !weapon || weapon->getWeaponKindType() != item->getWeaponKindType();
  if (isDone && isForIsland && isOtherKind)
    textLog().say(MSG_ERROR, "dressup_equip_notuse"_text, item->getName());
  end(isDone);
}

// ---- Use of what is in the premium box

namespace {

// Here the kind's model is the ID of the content and its texture how many each use gives. With
// room for 25, 10 in each and 5 held, the result is 2. A texture of 0 counts as 1, and the result
// is at least 1 even when nothing fits, which also keeps the bounds of the clamp in order.
int32 mostUses(const Item& item) {
  const int32 room = bag().packing().room(Item(GetItemData(item.kind->model)));
  return std::clamp(room / std::max(item.kind->texture, 1), 1, std::max(item.getHaveNum(), 1));
}

/// 0 is not at all.
Task<int32> askHowOften(ItemRef item, bool isHolder, Ref<SceneObject> owner) {
  const std::string question = inGreen(*item) + "\n" + getRString("Are_you_use_sure"_text);
  if (item->id == WindowExpandBag::CHARGE_ITEM_BAG_SIZE_EXPANSION_ID)
    co_return co_await ask<WindowExpandBag>(
        {.TitleText = "bag_expand"_text, .MessageText = question}, owner);
  // A plain yes or no becomes 1 or 0.
  if (!isHolder) co_return co_await agrees(question, owner, "used_check"_text);
  // A holder whose content isn't known can't be used, and nothing is asked.
  if (!GetItemData(item->kind->model)->isKnown) co_return 0;
  const int32 most = mostUses(*item);
  co_return co_await ask<WindowInputNumber>(
      {.WindowTitle = "used_check"_text,
       .Message = question,
       .UnderMessage = getRString("use_item_max_message_format"_text, most),
       .Min = 1,
       .Max = most,
       .EnterButtonText = "use"_text},
      owner);
}

}  // namespace

Task<> ItemInventoryDisplay::useFromBox(ItemRef item) {
  const bool isHolder = _isCharge && _tab == HOLDS_ITEMS;
  // One withdrawal at a time: while an earlier one is unanswered, nothing more is asked.
  if (isStillAsked(PI_BillingWithdraw)) co_return;
  const int32 count = co_await askHowOften(item, isHolder, object());
  if (count <= 0) co_return;
  if (items().useModoki(*item)) co_return clearSelection();  // the server knows nothing of it
  const auto answer = co_await awaited(
      RequestBillingUse(item->id, count, whileAlive()).tells(tellPremiumUse, item));
  if (answer.isLate) co_return;
  const bool isUsed = answer->result == 0;
  // A reference into the options, so turning it off at the end changes the setting itself.
  auto& isTold = options().DrawUsedChargeItemWindow;
  // In the premium box the panel stays and only the selection is cleared. Elsewhere it closes
  // after a refusal, or after a use when holdsOthers() finds no more.
  end(!_isCharge && (!isUsed || !holdsOthers(*item)));
  if (!isUsed || !_isCharge || isTold != Options::SETTING_ON) co_return;
  // A ticked box means that this window isn't shown after later uses.
  if (co_await ask<WindowSingleCheckBoxSelect>(
          {.TitleText = "confirm_"_text,
           .MessageText = inGreen(*item) + getRString("syounari_used"_text),
           .CloseButtonText = "close"_text,
           .CheckBoxText = "do_not_show_dialog_again"_text},
          object()))
    isTold = Options::SETTING_OFF;
}

// ---- What else

Task<> ItemInventoryDisplay::preview() {
  ItemRef item = _pick.chosen();
  // Equipment in the premium box is a wrapping: its model names the item to be shown, and an
  // unknown one shows nothing.
  if (_isCharge && _tab == EQUIPMENT) {
    const auto content = GetItemData(item->kind->model);
    if (!content->isKnown) co_return;
    item = std::make_shared<Item>(content);
  }
  CreateWindow<WindowItemAndAvatarPreview>({.Item = item, .IsShowDetailWindow = false}, object());
}

Task<> ItemInventoryDisplay::toggleMultiple() {
  // A selection made in one mode isn't carried into the other.
  _isMultiple = !_isMultiple;
  clearSelection();
  co_return;
}

bool ItemInventoryDisplay::isAllLocked() const {
  // The test for an empty selection is needed, as all_of is true of nothing.
  return !_selection.empty() && std::ranges::all_of(_selection, [this](const ItemPick& pick) {
    const Item& item = *pick.chosen();
    return isChargeView() ? GetFavoriteItemFlag(item.id) : item.isLock();
  });
}

Task<> ItemInventoryDisplay::lock() {
  // One unlocked item is enough to lock them all: with 2 of 3 locked, the first press locks all
  // three and the next unlocks them.
  const bool locks = !isAllLocked();
  std::vector<Deed<Verdict<ResultPacket>>> questions;
  // In the premium box only the favourite mark of the single pick is switched, and no request is
  // made.
  if (isChargeView())
    ReplaceFavoriteItemFlag(_pick.chosen()->id);
  else
    for (const auto& pick : _selection)
      questions.push_back(items().lock(*pick.chosen(), locks, whileAlive()));
  // With multiple selection the items stay chosen, so the same press can be taken back.
  if (!_isMultiple) clearSelection();
  co_await awaited(std::move(questions));
}

ItemBag::Items ItemInventoryDisplay::disposable() const {
  ItemBag::Items items;
  for (const auto& pick : _selection)
    if (bag().isDisposableItem(pick.chosen()->uuid)) items.push_back(pick.chosen());
  return items;
}

Task<> ItemInventoryDisplay::dispose() {
  // A single recyclable item goes to the recycling window and never reaches the question below.
  if (hasOne() && _pick.chosen()->isRecycle()) {
    openRecycling(_pick.chosen());
    co_return;
  }
  if (isStillAsked(PI_ItemDispose)) co_return;
  // Fixed before the question, so that what is disposed of is what the player saw in the list.
  const auto asked = disposable();
  const bool isSure = co_await ask<WindowItemListYesNoSelect>(
      {.WindowTitleText = "multiple_select_confirm_title"_text,
       .WindowMessageText = "multiple_select_confirm_comment"_text,
       .ItemList = asked},
      object());
  if (!isSure) co_return;
  std::vector<Deed<Verdict<ResultPacket>>> questions;
  for (const auto& item : asked) {
    // There may be less of it by now; what has come since stays.
    const auto now = bag().findItemByUUIDAndStackSlotId(item->uuid, item->StackControllId);
    // Anything that has gone, or may no longer be disposed of, is passed over while the rest goes
    // on.
    if (!now || !bag().isDisposableItem(now->uuid)) continue;
    // Asked about 10 with 7 left, the 7 go; with 12 there now, it is still the 10.
    const bool isLess = now->getHaveNum() < item->getHaveNum();
    questions.push_back(items().itemDispose(isLess ? now : item, whileAlive()));
  }
  clearSelection();
  if (!isOutdated(questions.empty())) co_await awaited(std::move(questions));
}

// ---- For whoever opened it

int32 ItemInventoryDisplay::GetPossibleSelectHaveItemCount(const Item& item) const {
  // The limit counts places, not pieces, and 0 means there is none.
  const int32 held = item.getHaveNum(), limit = _settings.PossibleSelectElementNum;
  if (limit == 0) return held;
  if (!_settings.Choice) return held;
  const auto chosen = _settings.Choice->GetSelectedItemList();
  std::map<int32, int32> taken;  // by uuid
  // Stacks with the same UUID are added up before places are counted, since they share places.
  for (const auto& one : chosen) taken[one->uuid] += one->userSelectNum;
  int32 used = 0;
  for (const auto& [uuid, count] : taken) used += ItemBag::places(count);
  // Below the limit everything held may be chosen, above it nothing. Exactly at the limit, the
  // steps below find what still goes into places already taken.
  if (used != limit) return used < limit ? held : 0;
  const int32 all = taken[item.uuid], others = all - _settings.Choice->of(item);
  // An item of which nothing is chosen would need a new place.
  if (all == 0) return 0;
  // This stack has a place to itself, which it may fill as far as it can.
  if (others < 1 || ItemBag::places(others) < ItemBag::places(all)) return held;
  // Otherwise it can only top up the last place of the others. Were MAX_ITEM_NUM 99 and 150 chosen
  // from other stacks, 51 would lie in the last place and 48 more would fit, or fewer if fewer are
  // held. A full last place leaves 0.
  const int32 rest = others % ItemBag::MAX_ITEM_NUM;
  return rest ? std::min(ItemBag::MAX_ITEM_NUM - rest, held) : 0;
}

Task<> ItemInventoryDisplay::takeCounted(ItemRef item) {
  const int32 most = GetPossibleSelectHaveItemCount(*item);
  const auto held = bag().findItemByUUIDAndStackSlotId(item->uuid, item->StackControllId);
  // The opener hears that the limit is reached; no number is asked for then.
  if (most == 0 && _settings.PossibleSelectLimitCallback)
    _settings.PossibleSelectLimitCallback(item);
  if (most == 0 || !held) co_return;
  const int32 count = co_await ask<WindowInputNumber>(
      {.WindowTitle = item->getName(),
       .Current = _settings.Choice ? _settings.Choice->of(*held) : 0,
       .Max = most},
      object());
  // Taken before the callback, because afterwards this object may be gone and refresh() must not
  // run on it.
  const auto alive = whileAlive();
  // Looked up again, as the bag may have changed during the question: if 10 were entered and 6 are
  // left, 6 are passed on.
  const auto now = bag().findItemByUUIDAndStackSlotId(item->uuid, item->StackControllId);
  if (!isOutdated(!now) && _settings.SelectItemCallBack)
    _settings.SelectItemCallBack(now, std::min(count, now->getHaveNum()));
  alive.throwIfCancelled();  // it may have closed the window
  refresh();
}

Task<> ItemInventoryDisplay::take(ItemRef item, eFunctionType function) {
  // An opener that sets a limit gets counts checked against it; the rest of this method is for
  // those without one.
  if (_settings.PossibleSelectElementNum > 0) co_return co_await takeCounted(item);
  // Changes only the words of the windows, not what is chosen.
  const bool isAttached = function == MailAttachedItem;
  int32 count = 1;
  if (item->isStackable())
    count = co_await ask<WindowInputNumber>(
        {.WindowTitle =
             isAttached ? "itemselect_append"_text : "receive_message_delete_btn_select"_text,
         .Min = 1,
         .Max = item->getHaveNum()},
        object());
  else if (!co_await agrees(
               itemName(*item, _settings.UseItemNameColorType) + getRString("setuzoku_wo"_text) +
                   "\n" + getRString("itemselect_append_ok"_text),
               object(), isAttached ? "itemselect_append"_text : "island_t_select"_text))
    co_return;
  // What can't be stacked is passed on with a count of 1, after a yes.
  if (_settings.SelectItemCallBack) _settings.SelectItemCallBack(item, count);
}

}  // namespace morva
