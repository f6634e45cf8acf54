/*
 * Lets the player select, swap, empty and refill the slots of the shortcut bar, and adds the menu
 * rows that open this screen or fetch the server's copy. Changes are written to ShortCutManager,
 * whose events lead back to load(), so the slots here only mirror the manager. A second tap on a
 * slot opens the catalogue, where a second tap on a row runs assign(), which may ask for a level
 * or a way to wear before put() writes the slot. The selected place, the kind on show and the
 * marked choice carry over between the panels.
 */
#include "hud/shortcuts/menu_short_cut_setting.h"

#include "characters/player.h"
#include "engine/object/existing.h"
#include "features/item/window_equip_crysta_weapon_mode_select.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "hud/shortcuts/slot_kind.h"
#include "script/quest/behind_tutorial.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

using Slots = std::vector<ShortCutSaveDataUnit>;

Slots offersOf(uint8 type) {
  // TYPE_ALL is no kind but the sum of those below it, so each type under it needs a kind of its
  // own for the loop.
  if (type != TYPE_ALL) return slotKind(type)->offers();
  Slots all;
  for (uint8 each = 0; each < TYPE_ALL; ++each)
    std::ranges::copy(slotKind(each)->offers(), std::back_inserter(all));
  return all;
}

SlotKind::Words wordsFor(const ShortCutSaveDataUnit& content) {
  const auto* kind = slotKind(content.Type);
  auto words = kind ? kind->describe(content) : SlotKind::Words();
  // An "@" marks a line's end in these texts; empty lines go, so "a@@b" becomes the two lines a
  // and b.
  auto lines = splitAt(words.comment, "@");
  std::erase(lines, "");
  words.comment = fmt::format("{}", fmt::join(lines, "\n"));
  return words;
}

std::string nameFor(const ShortCutSaveDataUnit& content) { return wordsFor(content).name; }

/// Shapes come in levels, all else there is once.
bool isSame(const ShortCutSaveDataUnit& one, const ShortCutSaveDataUnit& other) {
  // Value is left out for the rest because it may differ from the catalogue's: a skill put in at
  // level 3 still matches the row that offers level 10.
  return one.Type == other.Type && one.Id == other.Id &&
         (one.Type != TYPE_TRANS || one.Value == other.Value);
}

/// One that a crysta makes the island's, too; none for all else.
ItemRef twofoldWeapon(const ShortCutSaveDataUnit& content) {
  // With the feature off, or for a piece no longer in the bag, the result is null and assign()
  // skips its question.
  const bool mayBe = content.Type == TYPE_ITEM_EQUIP && featureConfig().isUseIslandWeapon == 1;
  const auto* item = mayBe ? customer().part<ItemBag>().find(content.Id) : nullptr;
  auto weapon = item ? std::make_shared<Item>(*item) : nullptr;
  return weapon && weapon->IsIslandWeaponItemByCrysta() ? weapon : nullptr;
}

/// The server's copy replaces what the player has changed since, and nothing that they change
/// meanwhile.
Task<> readShortcutsAnew() {
  const auto player = Player::Instance();
  if (!co_await agrees("read_shortcut_dialog"_text, player->object(), "read_shortcut"_text))
    co_return;
  // Made only after the player has agreed, it lives to the end of the coroutine and so spans the
  // whole wait for the server.
  const UntilAnswered block;
  auto shortcuts = ShortCutManager::Instance();
  const bool isRead = co_await shortcuts->readServersAnew(shortcuts->whileAlive());
  leaveNote(isRead ? "read_shortcut_dialog_success"_text : "read_shortcut_dialog_failed"_text,
            "read_shortcut"_text);
}
// Returns true without waiting for the player's answer or the server's; how it went is told by the
// note at the end of the task.
bool readShortcuts() {
  readShortcutsAnew();
  return true;
}

const auto inMenus = menuRows({
    {.id = 23,
     .list = SETTING_LIST,
     .label = "short_cut"_text,
     .menu = "UI_Menu_ShortCutSetting",
     .places = MenuRow::GAME | MenuRow::VISIT | MenuRow::OPEN,
     .only = &kBehindTutorial},
    {.id = 58,
     .list = SETTING_LIST,
     .label = "read_shortcut"_text,
     .places = MenuRow::GAME | MenuRow::VISIT | MenuRow::OPEN,
     .act = readShortcuts,
     .only = &kBehindTutorial,
     .above = "copyright"_text},
});

}  // namespace

Task<bool> MenuShortCutSetting::InitializeAsync() {
  _slots = makeSlots(_original, _places, bind(this, &MenuShortCutSetting::press));
  for (auto& slot : _slots) slot->isInMenu = true;
  auto shortcuts = ShortCutManager::Instance();
  // The manager's data must be there before load() copies it into the slots, hence the wait ahead
  // of the listeners and the first load.
  co_await shortcuts->loadWhatIsMissing(whileAlive());
  shortcuts->isBeingArranged = true;
  for (auto* news :
       {&shortcuts->OnUpdateShortCutAction, &shortcuts->OnChangedUsuallyShortCutPageAction,
        &shortcuts->OnChangedUsuallyShortCutLineAction,
        &shortcuts->OnChangedExpansionShortCutLineAction})
    news->add(_listening, bind(this, &MenuShortCutSetting::load));
  load();
  // The slots are on show already while the question of what is offered is still waiting for its
  // answer.
  show(SLOTS);
  co_await askWhatIsOffered(whileAlive());
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

void MenuShortCutSetting::onDestroy() {
  const auto shortcuts = existing<ShortCutManager>();  // none once the whole scene ends
  // No slots means that InitializeAsync() hasn't made them, so nothing can have been arranged here
  // to save.
  if (shortcuts && !_slots.empty()) shortcuts->SaveShortCut();
  UIHierarchyMenu::onDestroy();
}

void MenuShortCutSetting::OnSelectBackButton() {
  // From the catalogue or the automatic item, back leads to the slots; only from there does it
  // leave the menu.
  if (_panel != SLOTS) return show(SLOTS);
  backKeyAction = [this] { Destory(); };
  BackHierarchy();
}

void MenuShortCutSetting::show(Panel panel) {
  _panel = panel;
  // The panels must be listed in the order of the Panel enum, since its value is compared with
  // their index.
  for (size_t i = 0; i < _panels.size(); ++i) _panels[i]->show(i == panel);
}

void MenuShortCutSetting::load() {
  const auto shortcuts = ShortCutManager::Instance();
  const int32 columns = shortcuts->UsuallyShortCutLine(),
              pairs = shortcuts->ExpansionShortCutLine();
  for (size_t place = 0; place < _slots.size(); ++place)
    _slots[place]->hold(shortcuts->at(int32(place)));
  // Entries 3 and 4 of _places belong to the pairs: with one pair, 3 is active and 4 is not.
  for (int32 pair = 0; pair < ShortCutManager::EXPANSION_COLUMN_MAX; ++pair)
    _places[size_t(3 + pair)]->setActive(pair < pairs);
  constexpr float kColumn = 160;
  // Three columns make a frame 480 wide.
  _columnFrame->setWidth(kColumn * float(columns));
  _page(getRString("sc_page_num"_text, shortcuts->UsuallyShortCutPage()));
  _columns(getRString("option_lines"_text, columns));
  _pairs(getRString("exsc_extend"_text) +
         (pairs ? getRString("shortcut_extend_line"_text, pairs) : getRString("OFF"_text)));
  // After a turned page the old place holds another shortcut, so the selection is dropped. This
  // also renews the explanation and the state of the button for emptying.
  select(-1);
}

// ---- The slots

void MenuShortCutSetting::press(ShortCutUnit& pressed) {
  // The index in _slots is the manager's place too. The automatic slot leaves before anything is
  // selected, so it never takes part in an exchange.
  const auto found = std::ranges::find(_slots, &pressed, [](auto& slot) { return slot.get(); });
  const auto place = int32(found - _slots.begin());
  if (place == ShortCutManager::AUTOMATIC) return openAutoItem();
  const int32 before = _selected;
  if (_exchanges && before >= 0 && before != place) {
    auto shortcuts = ShortCutManager::Instance();
    // Both contents are read before either is written, or the first put would overwrite one of
    // them. The place is held in a local because load(), if it runs in between, sets _selected to
    // -1.
    const auto one = shortcuts->at(before), other = shortcuts->at(place);
    shortcuts->put(before, other);
    return shortcuts->put(place, one);
  }
  select(place);
  if (before == place && !_exchanges) {
    const uint8 type = pressed.content().Type;
    // An empty slot leaves the catalogue at the kind shown last.
    if (!pressed.isEmpty()) _offered = type;
    _choice = pressed.content();
    showCatalogue();
    show(CATALOGUE);
  }
}

void MenuShortCutSetting::select(int32 place) {
  // -1 matches no slot, so it takes the mark off all of them.
  _selected = place;
  for (int32 i = 0; i < int32(_slots.size()); ++i) _slots[size_t(i)]->select(i == place);
  explain();
}

void MenuShortCutSetting::explain() {
  // isSelected is tested first, so that -1 is never used as an index.
  const bool isSelected = _selected >= 0,
             isFilled = isSelected && !_slots[size_t(_selected)]->isEmpty();
  _canEmpty(isFilled);
  _exchange(getRString("shortcutmenu_exchange"_text) +
            (_exchanges ? getRString("ON"_text) : getRString("OFF"_text)));
  if (!isFilled)
    return _explanation(isSelected ? getRString("shortcut_is_not_registered"_text)
                                   : getRString("shortcut_is_not_selected"_text));
  const auto [name, comment] = wordsFor(_slots[size_t(_selected)]->content());
  _explanation(name + "\n" + comment);
}

void MenuShortCutSetting::turnPage(int32 by) {
  // Ends an exchange along with its selection, so that it can't begin on one page and finish on
  // the next.
  setExchange(false);
  auto shortcuts = ShortCutManager::Instance();
  shortcuts->SetUsuallyShortCutPage(shortcuts->UsuallyShortCutPage() + by);
}

void MenuShortCutSetting::addColumn() {
  auto shortcuts = ShortCutManager::Instance();
  shortcuts->SetUsuallyShortCutLine(shortcuts->UsuallyShortCutLine() + 1);
}

void MenuShortCutSetting::addPair() {
  auto shortcuts = ShortCutManager::Instance();
  shortcuts->SetExpansionShortCutLine(shortcuts->ExpansionShortCutLine() + 1);
}

void MenuShortCutSetting::setExchange(bool exchanges) {
  // Stores the new state and compares the old one; without a change there is no message and the
  // selection stays.
  if (std::exchange(_exchanges, exchanges) == exchanges) return;
  textLog().say(MSG_INFO, exchanges ? "shortcutmenu_log_exchange_on"_text
                                    : "shortcutmenu_log_exchange_off"_text);
  select(-1);
}

void MenuShortCutSetting::openAutoItem() {
  setExchange(false);
  show(AUTO_ITEM);
}

void MenuShortCutSetting::empty() { put({}); }

// ---- The catalogue

void MenuShortCutSetting::turnType(int32 by) {
  // One more than the kinds, as TYPE_ALL is a stop as well. Adding kTypes keeps the sum from going
  // below zero: from 0, a step of -1 lands on TYPE_ALL. The loop steps on in the same direction
  // past the tools.
  constexpr int32 kTypes = TYPE_ALL + 1;
  do _offered = uint8((_offered + by + kTypes) % kTypes);
  while (_offered == TYPE_ISLAND_TOOL);  // which nobody can choose
  _choice.reset();
  showCatalogue();
}

void MenuShortCutSetting::showCatalogue() {
  const auto offers = offersOf(_offered);
  // Reads _choice each time the list asks, so choose() needs only a refresh to move the mark.
  const auto isChosen = [this](const ShortCutSaveDataUnit& offer) {
    return _choice && isSame(*_choice, offer);
  };
  _type(_offered == TYPE_ALL ? getRString("shortcutall"_text)
                             : getRString(slotKind(_offered)->name));
  _list->show(offers, {column(nameFor), column(isChosen)},
              bind(this, &MenuShortCutSetting::choose));
  const auto row = std::ranges::find_if(offers, isChosen);
  if (row == offers.end())
    _list->toStart();
  else
    _list->toRow(int32(row - offers.begin()));
  _comment(_choice ? wordsFor(*_choice).comment : "");
}

void MenuShortCutSetting::choose(const ShortCutSaveDataUnit& offer) {
  // showCatalogue() opens with the slot's present content as the choice, so a single tap on that
  // row already assigns it, which is how a skill's level can be changed.
  if (_choice && isSame(*_choice, offer)) {
    assign(offer);
    return;
  }
  _choice = offer;
  _comment(wordsFor(offer).comment);
  _list->refresh();
}

/// Skills may be used at a lower level than the learnt one, some weapons worn as two kinds.
Task<> MenuShortCutSetting::assign(ShortCutSaveDataUnit offer) {
  using Weapon = WindowEquipCrystaWeaponModeSelect;
  // The slots of equipment test bit 2 of the value: 3 has it and means the island's weapon, 1 does
  // not.
  constexpr int16 kWeapon = 1, kIslandWeapon = 3;
  // A skill offered at level 10 can be put in at 1 to 10, starting from 10. The offer is a copy,
  // since the task goes on after choose() has returned.
  if (offer.isSkill())
    offer.Value = int16(co_await ask<WindowInputNumber>(
        {.WindowTitle = nameFor(offer), .Current = offer.Value, .Min = 1, .Max = offer.Value},
        object()));
  if (const auto weapon = twofoldWeapon(offer))
    offer.Value = co_await ask<Weapon>({.EquipItem = weapon}, object()) == Weapon::EquipNormalMode
                      ? kWeapon
                      : kIslandWeapon;
  // Someone who chose from the list of everything finds the catalogue at this kind next time.
  _offered = offer.Type;
  put(offer);
  show(SLOTS);
}

void MenuShortCutSetting::put(const ShortCutSaveDataUnit& content) {
  // The selection may have been cleared by load() while assign() waited for an answer; then
  // nothing is written.
  if (_selected >= 0) ShortCutManager::Instance()->put(_selected, content);
}

}  // namespace morva
