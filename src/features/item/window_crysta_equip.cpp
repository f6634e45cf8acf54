/*
 * Leads the player through three views, the slots, the operations and a list to pick from, while
 * _display, _place, _operation and _pick hold how far the choice has come. Moving to a view goes
 * through show, which reads the bag again, so that a change made meanwhile is seen. In the end act
 * gathers the choice into a CrystaWish, asks, sends the request that kOperations names and reports
 * the answer. SetTransmitData has to come first, because the views and the request read
 * _equipment.
 */
#include "features/item/window_crysta_equip.h"

#include <algorithm>

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "foundation/localized_text.h"
#include "net/requests/preset.h"
#include "net/requests/strengthen.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/preset.h"
#include "ui/done_or_told.h"
#include "ui/items/item_row.h"
#include "ui/items/window_item_detailed_information.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

// Extraction offers them in this order, so what is held of 8011 stands before what is held of
// 8012.
constexpr int32 kTools[] = {8011, 8012};

/// What the player is about to do to `equipment`.
struct CrystaWish {
  ItemRef equipment;
  ItemRef present;  // the crysta in the slot; may be none
  ItemRef with;     // the new one, or the tool; may be none
};

std::string lines(std::initializer_list<std::string> all) {
  return fmt::format("{}", fmt::join(all, "\n"));
}

std::string askToEquip(const CrystaWish& wish) {
  const std::string confirm = getRString("confirm");
  if (!wish.present) return lines({getRString("crysta_equip"), confirm});
  // A filled slot loses its crysta to the new one, so the question names what will be gone.
  return lines({getRString("equipted_crysta"),
                getRString("format_lost_to", wish.present->kind->name), confirm});
}
// Needs both the crysta in the slot and a tool, and doesn't test for them; act turns back before
// asking when either is missing.
std::string askToExtract(const CrystaWish& wish) {
  return lines(
      {getRString("equip_name") + wish.equipment->getName(),
       getRString("extract_target") + wish.present->kind->name,
       getRString("format_extract_crysta", wish.with->getName(), wish.with->getHaveNum())});
}
std::string askToDestroy(const CrystaWish& wish) {
  return lines({getRString("equipt_crysta_now"),
                getRString("format_destroy_to", wish.present->kind->name), getRString("confirm")});
}

// 0 means no crysta, as it does in the slots themselves, so the result can go straight to inSlot.
int32 idOf(const ItemRef& crysta) { return crysta ? crysta->id : 0; }

std::string inSlot(int32 crysta) {
  return crysta ? GetItemData(crysta)->name : getRString("crysta_empty_slot");
}

// The rows stand in the order of eCrystaEquipType, because _operation is the index: 0 is Equip, 1
// Extract, 2 Destroy. A new operation needs its row at the same place. Destroy shares its request
// with Equip and differs in the packet, which carries 0 for the new crysta.
struct Operation {
  const char *title, *yes, *no;
  std::string (*question)(const CrystaWish& wish);
  Settling<ResultPacket> (*request)(const CristaAttachPacket& wish, std::function<void()> done,
                                    CancelToken token);
  const char* answers[3];  // by the server's result; any other one is the last
  int32 logTypes[3];       // 0: the log doesn't tell of it
  const char* caption;     // of the list to choose from, and what stands there before
  const char* choose;
} constexpr kOperations[] = {
    {"crysta_menu_equip"_text,
     "yes"_text,
     "no"_text,
     askToEquip,
     RequestCrystaAttach,
     {"crysta_equip_success"_text, "crysta_equip_failure"_text, "crysta_equip_failure"_text},
     {},
     "crysta_menu_equip"_text,
     "crysta_use_equip_please_select_message"_text},
    {"crysta_menu_extraction"_text,
     "extract"_text,
     "quit"_text,
     askToExtract,
     RequestCrystaExtract,
     {"crysta_extract_success"_text, "crysta_extract_failure"_text, "crysta_nospace"_text},
     {MSG_INFO, MSG_ERROR, MSG_INFO},
     "crysta_menu_extraction"_text,
     "crysta_use_extract_please_select_message"_text},
    {"crysta_menu_destruction"_text,
     "yes"_text,
     "no"_text,
     askToDestroy,
     RequestCrystaAttach,
     {"crysta_destroy_success"_text, "crysta_destroy_failure"_text, "crysta_destroy_failure"_text},
     {},
     "",
     ""},
};

// Keeps the index within the three answers: 0 and 1 stay, 7 becomes 2, and -1 turns into 255 as
// uint8 and so into 2 as well.
size_t resultOf(const ResultPacket& answer) { return std::min<size_t>(uint8(answer.result), 2); }

/// For who has given up, all of it.
void logOutcome(const ResultPacket& answer, const Operation* operation) {
  const size_t result = resultOf(answer);
  // A type of 0 keeps act from logging, as its window shows the answer anyway. Here the log is the
  // only place to tell it, so a type is made up from the result.
  const int32 type = operation->logTypes[result];
  textLog().say(type ? type : result == 0 ? MSG_INFO : MSG_ERROR, operation->answers[result]);
}

/// Without its last crysta of that kind a weapon is none of the island's any more. That its slot is
/// empty the server may say only behind its yes.
void leaveIsland(int32 weapon, int32 slot) {
  const auto now = customer().part<ItemBag>().findItemByUUID(weapon);
  if (!now) return;
  // The bag may still have the crysta in its slot, so the question is put to a copy with that slot
  // cleared. With two such crystas in slots 0 and 1, taking out the first leaves the second, and
  // the weapon stays what it was.
  Item left = *now;
  left.slot.at(size_t(slot)) = 0;
  if (left.IsIslandWeaponItemByCrysta()) return;
  if (isDressupPreset(weapon)) {
    // A copy of the sets is changed and sent, so the stored ones aren't touched here. The weapon
    // may be part of several sets, and each place that holds it becomes 0.
    auto sets = customer().part<ClothesPresets>().settings;
    for (auto& set : sets)
      for (auto& part : set.parts)
        if (part.uuid == weapon) part.uuid = 0;
    doneOrTold(RequestDressupExport(std::move(sets)), "dressup_preset"_text, areKept);
  }
  const auto player = Player::Instance();
  if (!player) return;
  // A reference into the player's equipment, so the assignment below takes the weapon off; another
  // one worn there stays.
  auto& worn = player->m_equipUUID[Player::Slot::ISLAND_WEAPON];
  if (worn == weapon) worn = 0;
}

}  // namespace

bool WindowCrystaEquip::checkCrystaCanBeAttachedToItem(const Item& crysta, const Item& equipment) {
  return !crysta.IsCrystaChangeIslandWeapon() || equipment.isWeapon();
}

void WindowCrystaEquip::SetTransmitData(const WindowTransmitData& data) {
  _equipment = data.SelectItem;
  _callBack = data.CallBack;
  _name(_equipment->getDrawName());
  _type(_equipment->getItemString({Item::TYPE})[0]);
  show(SelectSlot);
}

void WindowCrystaEquip::show(eDisplayType display) {
  constexpr float kNarrow = 1024, kWide = 1736;
  _display = display;
  _frame->setWidth(display == SelectEquipType ? kWide : kNarrow);
  _showsSlots(display != SelectCrystaList);
  _showsButtons(display == SelectEquipType);
  _showsCrystas(display == SelectCrystaList);
  _canGoBack(display != SelectSlot);
  if (display == SelectCrystaList) return showCrysta();
  // Looked up again by uuid, since _equipment is what the opener handed over and its slots may
  // have changed. If it has left the bag, the list is empty.
  const auto inBag = customer().part<ItemBag>().findItemByUUID(_equipment->uuid);
  _slotList->show(inBag ? inBag->slots() : std::span<const int32>(),
                  {column(inSlot), column([this](int32, int32 row) { return row == _place; })},
                  bind(this, &WindowCrystaEquip::chooseSlot));
  showSlot();
}

// A slot holds only the id of a kind, so the item is made new from that kind's data. It serves for
// names, comments and tests, but is no item of the bag. A place beyond the slots, such as 2 when
// there are two, gives none.
ItemRef WindowCrystaEquip::present() const {
  const auto inBag = _place ? customer().part<ItemBag>().findItemByUUID(_equipment->uuid) : nullptr;
  const auto slots = inBag ? inBag->slots() : std::span<const int32>();
  const int32 crysta = _place && size_t(*_place) < slots.size() ? slots[size_t(*_place)] : 0;
  return crysta ? std::make_shared<Item>(GetItemData(crysta)) : nullptr;
}

void WindowCrystaEquip::showSlot() {
  const auto crysta = present();
  _hasCrysta(bool(crysta));
  if (!_place) {
    _slotMessage("crysta_not_selected_message_format");
    _slotComment("crysta_setting_slot_please_select_message");
    return;
  }
  // Places count from 0 and the text from 1, so place 0 is shown as slot 1.
  _slotMessage(getRString("crysta_selected_message_format", *_place + 1, inSlot(idOf(crysta))));
  _slotComment(crysta ? crysta->getDisplayCommentText() : "");
}

void WindowCrystaEquip::chooseSlot(int32, ListChoice choice) {
  // The first tap on a slot only chooses it, the second goes on. From no choice, a tap on row 1
  // stores 1 and shows it; another tap finds 1 already there and opens the operations.
  if (std::exchange(_place, choice.row) == choice.row)
    show(SelectEquipType);
  else
    showSlot();
}

void WindowCrystaEquip::OnSelectSlotComment() {
  if (auto crysta = present())
    CreateWindow<WindowItemDetailedInformation>({.Item = std::move(crysta)}, object());
}

void WindowCrystaEquip::OnSelectButtonBack() {
  show(_display == SelectCrystaList ? SelectEquipType : SelectSlot);
}

void WindowCrystaEquip::OnSelectButtonSlot(int32 type) {
  _operation = eCrystaEquipType(type);
  // A crysta picked for Equip must not be taken for the tool of Extract, or go into the packet of
  // Destroy.
  _pick = {};
  // Destroy needs nothing from the list, so it goes straight to the question.
  if (_operation == Destroy)
    act();
  else
    show(SelectCrystaList), _crystaList->toStart();
}

std::vector<ItemRef> WindowCrystaEquip::choices() const {
  const auto& items = customer().part<ItemBag>();
  std::vector<ItemRef> all;
  if (_operation == Extract)
    for (const int32 tool : kTools)
      std::ranges::copy(items.findItemsByID(tool), std::back_inserter(all));
  else
    std::ranges::copy_if(items.getCristaItem(), std::back_inserter(all), [this](auto& crysta) {
      return checkCrystaCanBeAttachedToItem(*crysta, *_equipment);
    });
  return all;
}

void WindowCrystaEquip::showCrysta() {
  const auto all = choices();
  // Comes before the lines below, as the comment, the button and the marks in the list all depend
  // on the pick.
  _pick.follow(all);
  _caption(kOperations[_operation].caption);
  _isListEmpty(all.empty());
  _isCrystaChosen(bool(_pick));
  _crystaComment(_pick ? _pick.comment() : kOperations[_operation].choose);
  _crystaList->show(all,
                    itemRow([](auto& item) { return item->getDrawName(); },
                            [](auto& item) { return std::to_string(item->getHaveNum()); },
                            [this](auto& item) { return _pick.isChosen(item); }),
                    bind(this, &WindowCrystaEquip::chooseCrysta));
}

void WindowCrystaEquip::chooseCrysta(const ItemRef& item) {
  const bool isTaken = _pick.tap(item);
  _isCrystaChosen(true);
  _crystaComment(_pick.comment());
  if (isTaken) act();
}

/// Once the server has answered the window ends, and its opener hears of it, unless the player has
/// gone on.
Task<> WindowCrystaEquip::act() {
  // While an attach or an extraction waits for its answer, another tap does nothing.
  if (isStillAsked(PI_CristaAttach, PI_CristaExtract)) co_return;
  const Operation& operation = kOperations[_operation];
  const CrystaWish wish{_equipment, present(), _pick.chosen()};
  // Equip needs the new crysta and accepts a full slot, Extract needs crysta and tool, Destroy
  // only the crysta in the slot.
  const bool hasAll = (wish.present || _operation == Equip) && (wish.with || _operation == Destroy);
  if (!hasAll) co_return show(SelectSlot);  // an earlier wish has been granted meanwhile
  // Wish and packet are put together before the question, so what is sent is what the player was
  // asked about. _place is set by now: present() gives nothing without it, and the button for
  // Equip appears only after a slot was tapped twice.
  const CristaAttachPacket packet{wish.equipment->uuid, wish.with ? wish.with->uuid : 0,
                                  int16(*_place)};
  if (!co_await ask<WindowYesNoSelect>({.Title = operation.title,
                                        .Message = operation.question(wish),
                                        .YesButtonText = operation.yes,
                                        .NoButtonText = operation.no},
                                       object()))
    co_return;
  const bool takesOff =
      _operation != Equip && wish.present && wish.present->IsCrystaChangeIslandWeapon();
  // Holds plain values and not the window, so it can run when the window has already gone.
  const auto follow = [takesOff, weapon = packet.equipuuid, slot = packet.index] {
    if (takesOff) leaveIsland(weapon, slot);
  };
  // Made only after the player's yes, so a no leaves the opener untold. From here on it speaks
  // however act ends, late answers included.
  const AtEnd tell([answer = _callBack] {
    if (answer) answer(true);
  });
  // The operation is passed by address, which stays good after the window, since kOperations is
  // static.
  const auto answer = co_await awaited(
      operation.request(packet, follow, whileAlive()).tellsIfLate(logOutcome, &operation));
  // logOutcome reports a late answer, so here the view is only drawn again.
  if (answer.isLate) co_return show(_display);
  const size_t result = resultOf(*answer);
  const char* said = operation.answers[result];
  if (const int32 type = operation.logTypes[result]) textLog().say(type, said);
  CreateWindow<WindowConfirm>({.MessageText = said, .ButtonText = "close"});
  Destory();
}

}  // namespace morva
