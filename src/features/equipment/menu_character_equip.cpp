// What the character wears, place by place. The first tap on an item shows it beside what is worn,
// a second one puts it on or takes it off.
#include "characters/player.h"
#include "characters/player_avater_view.h"
#include "features/equipment/wearables.h"
#include "features/item/window_crysta_equip.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "skills/rules/equipment_bonus.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/items/item_pick.h"
#include "ui/items/item_row.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

using Slot = Player::Slot;

/// What is worn in both places can only be taken off on its own page.
constexpr struct Page {
  const char* name;
  Slot slot;
  // Slot::kSlots is one past the last place, so it must be tested for before it is used as an
  // index.
  Slot pair = Slot::kSlots;       // none
  const char* comment = nullptr;  // instead of the item's own
} kEquipPages[] = {
    {"equip_weapon"_text, Slot::WEAPON, Slot::ISLAND_WEAPON},
    {"equip_body"_text, Slot::ARMOR},
    {"equip_append"_text, Slot::HAT, Slot::DECORATION},
    {"equip_accessories"_text, Slot::DECORATION, Slot::HAT, "accessories_warning"_text},
    {"equip_special"_text, Slot::SPECIAL},
    {"equip_iweapon"_text, Slot::ISLAND_WEAPON, Slot::WEAPON, "equip_islandweapon_warning"_text},
    {"equip_ibody"_text, Slot::ISLAND_BODY},
    {"equip_iappend"_text, Slot::ISLAND_HAT, Slot::ISLAND_DECORATION},
    {"equip_iaccessories"_text, Slot::ISLAND_DECORATION, Slot::ISLAND_HAT},
};

/// Counts in a fight: the server hears of it at once.
bool isForFights(Slot slot) {
  return slot == Slot::WEAPON || slot == Slot::ARMOR || slot == Slot::HAT || slot == Slot::SPECIAL;
}

// The new figure, coloured by how it differs from the old one: 14 after 10 gets COLOR_STATUS_UP, 8
// after 10 COLOR_STATUS_DOWN, and 10 after 10 stays white.
std::string compared(int32 now, int32 before) {
  return AddTextColorTag(std::to_string(now), now > before   ? COLOR_STATUS_UP
                                              : now < before ? COLOR_STATUS_DOWN
                                                             : COLOR_WHITE);
}

// Shows one page of kEquipPages at a time. turnTo() picks the page and its first choice, show()
// fills the list, and describe() the texts beside it. A second tap goes through change() to the
// player's own m_equipUUID, and _changed keeps a copy, from which keepOn() restores the outfit
// when the server's news overwrites it.
class MenuCharacterEquip : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    SaveCurrentEqp();
    _compares(GetCompareDrawFlag());
    onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &MenuCharacterEquip::show));
    onChange(CHANGE_FLAG::EQUIP).add(_listening, bind(this, &MenuCharacterEquip::keepOn));
    // After a refusal the copy must go, or the next EQUIP news would make keepOn() put the refused
    // outfit back on.
    onChange(CHANGE_FLAG::EQP_CHANGE_FAILED).add(_listening, [this] {
      _changed.reset();
      _figure->showPlayer();
      show();
    });
    turnTo(0);
    return UIHierarchyMenu::InitializeAsync();
  }
  /// The server hears of all that doesn't count in fights now.
  void onDestroy() override {
    // Sends the changes while the menu is still whole. The same step runs at a pause, so it may
    // happen more than once.
    onPause();
    InitializeFirstEquipData();
    UIHierarchyMenu::onDestroy();
  }
  /// The link may be gone before the menu closes.
  void onPause() override {
    if (const auto player = Player::Instance()) player->changeEquip();
  }

  void turn(int32 way) { turnTo(_page + way); }
  void explain() { _pick.explain(object()); }
  void setCrystas() {
    CreateWindow<WindowCrystaEquip>(
        {.SelectItem = _pick.chosen(), .CallBack = bind(this, &MenuCharacterEquip::showCrystasSet)},
        object());
  }
  /// The window is told so as it ends, which may be together with this menu.
  void showCrystasSet(bool isAsked) {
    // The end of the window also reports here when nothing was asked for. Then the menu isn't
    // touched, as it may be closing itself.
    if (!isAsked) return;
    _figure->showPlayer();
    // Turning to the same page chooses the worn item anew and goes back to the start of the list.
    turnTo(_page);
  }
  void openPresets() { MenuCreater::CreateMenuAsync("UI_Menu_Dressup"); }
  void compare(bool shown) {
    // Stored first, because describe() reads the setting again instead of taking the argument.
    SetCompareDrawFlag(shown);
    show();
  }

  MEMBERS(MenuCharacterEquip, UIHierarchyMenu, _figure, _list, _name, _comment, _attack, _defence,
          _health, _magic, _weapons, _showsFigures, _showsWeapons, _compares, _isChosen, _hasSlots,
          _hasItems, turn, explain, setCrystas, openPresets, compare)

 private:
  const Page& page() const { return kEquipPages[_page]; }
  // A reference into the player's own array, so it needs a player to be there and shows each
  // change at once.
  static int32& worn(Slot slot) { return Player::Instance()->m_equipUUID[slot]; }
  // Null when the place is empty, but also when the worn item isn't found in the bag. turnTo()
  // tells these two apart by worn().
  static ItemRef itemIn(Slot slot) { return customer().part<ItemBag>().findItemByUUID(worn(slot)); }

  /// Beyond one end comes the other.
  void turnTo(int32 page) {
    // The way is taken before the number wraps. With nine pages, -1 becomes 8 with way -1, and 9
    // becomes 0 with way 1.
    const int32 way = page < _page ? -1 : 1, count = int32(std::size(kEquipPages));
    _page = (page + count) % count;
    const bool hasIslandWeapons = featureConfig().isUseIslandWeapon == 1;
    // The page of island weapons, number 5, is stepped over in the direction of the turn: from 4
    // the player comes to 6, and from 6 to 4.
    if (this->page().slot == Slot::ISLAND_WEAPON && !hasIslandWeapons)
      _page = (_page + way + count) % count;
    const auto items = wearables(this->page().slot);
    const auto present = itemIn(this->page().slot);
    // The worn item is chosen first. If the place is empty, it is the first that fits; if
    // something is worn that the bag doesn't hold, nothing is chosen, rather than suggesting
    // another item.
    _pick.set(present ? present : items.empty() || worn(this->page().slot) ? nullptr : items[0]);
    show();
    _list->toStart();
  }

  // Draws the present page anew without scrolling, so it also serves for news of the bag and after
  // each tap.
  void show() {
    const auto items = wearables(page().slot);
    _pick.follow(items);
    _name(page().name);
    _hasItems(!items.empty());
    _list->show(items,
                itemRow([this](auto& item) { return name(*item); }, [](auto&) { return ""; },
                        [this](auto& item) { return _pick.isChosen(item); }),
                bind(this, &MenuCharacterEquip::tap));
    describe();
  }

  std::string name(const Item& item) const {
    const auto drawn = item.getDrawName();
    // Being worn here goes before being worn in the paired place: only the latter turns the name
    // red, and tap() refuses such an item.
    if (item.uuid == worn(page().slot))
      return GetEquipItemTag() + AddTextColorTag(drawn, COLOR_CHECK);
    return isInPair(item) ? AddTextColorTag(drawn, COLOR_RED) : drawn;
  }
  bool isInPair(const Item& item) const {
    return page().pair != Slot::kSlots && item.uuid == worn(page().pair);
  }

  void describe() {
    const auto& chosen = _pick.chosen();
    _isChosen(bool(chosen));
    _hasSlots(chosen && !chosen->slots().empty());
    // Having nothing to choose comes first, then the page's warning, and only then the item's own
    // words.
    _comment(!chosen          ? getRString("unowned_equipment"_text)
             : page().comment ? getRString(page().comment)
                              : chosen->getDisplayCommentText());
    const bool comparesAtAll = GetCompareDrawFlag(),
               isIslandWeapon = page().slot == Slot::ISLAND_WEAPON;
    _showsFigures(comparesAtAll && isForFights(page().slot));
    _showsWeapons(comparesAtAll && isIslandWeapon);
    if (isIslandWeapon) _weapons(weaponsInWords(itemIn(Slot::WEAPON).get(), chosen.get()));
    const auto before = itemIn(page().slot);
    // With nothing worn the attack is compared with the eqWeaponAtk bonus, the defence with 0.
    // With nothing chosen each figure is compared with itself and stays white. Worn 10 and chosen
    // 14 read "10 → 14".
    const int32 attack = before ? before->attack : getbStatus(Bonus::eqWeaponAtk);
    const int32 defence = before ? before->defence : 0;
    _attack(fmt::format("{} → {}", attack, compared(chosen ? chosen->attack : attack, attack)));
    _defence(
        fmt::format("{} → {}", defence, compared(chosen ? chosen->defence : defence, defence)));
    const auto& known = customer().part<PlayerStatus>().status;
    // Without a status from equipMenuStatus() the known one stands on both sides, so health and
    // magic show no change.
    const auto now = equipMenuStatus().value_or(known);
    _health(compared(now.maxHP, known.maxHP));
    _magic(compared(now.maxMP, known.maxMP));
  }

  void tap(const ItemRef& item) {
    // True for the tap that is to act. The list is drawn again in any case, since the first tap
    // moves the choice.
    if (_pick.tap(item)) {
      if (isInPair(*item))
        tell("equip_worn_elsewhere"_text, object());
      else if (change(*item)) {
        // The whole outfit is copied, and only after change() has succeeded, so that places
        // changed earlier in this menu are kept as well.
        _changed = Player::Instance()->m_equipUUID;
        _figure->showPlayer();
      }
    }
    show();
  }

  /// The server tells what it knows of, which may be less than the player has changed since.
  void keepOn() {
    const auto player = Player::Instance();
    if (!player || !_changed) return;
    // Without its crysta a weapon is none of the island's any more.
    auto& weapon = (*_changed)[Slot::ISLAND_WEAPON];
    // Clears the remembered island weapon if it no longer fits that place. The loop below then
    // empties the place instead of putting the weapon back.
    if (!std::ranges::count(wearables(Slot::ISLAND_WEAPON), weapon, &Item::uuid)) weapon = 0;
    // Empty places are restored like full ones, so what was taken off stays off. If a remembered
    // item has left the bag, that place keeps what the player's array holds now.
    for (size_t slot = 0; slot < _changed->size(); ++slot)
      if (const int32 item = (*_changed)[slot];
          !item || customer().part<ItemBag>().findItemByUUID(item))
        player->m_equipUUID[slot] = item;
    // The array alone doesn't change what is seen: the avatar in the world and the figure in the
    // menu are both drawn again.
    Player::showOutfit(player->getAvatar(), player->m_equipUUID);
    _figure->showPlayer();
    show();
  }

  /// False when all stays as it was.
  bool change(const Item& item) {
    const auto player = Player::Instance();
    const Slot slot = page().slot;
    const bool isWorn = item.uuid == worn(slot);
    // Of the places that count in fights only SPECIAL can be emptied by tapping the worn item; for
    // the other three that tap changes nothing. An item not yet worn goes through EquipItem().
    if (isForFights(slot))
      return isWorn ? slot == Slot::SPECIAL && player->wear(slot, 0) : player->EquipItem(item.uuid);
    // An island weapon of another kind than the fighting weapon, or without any, brings up a
    // notice. Nobody waits for its answer: the item is put on all the same.
    const auto weapon = itemIn(Slot::WEAPON);
    if (slot == Slot::ISLAND_WEAPON && !isWorn &&
        (!weapon || weapon->getWeaponKindType() != item.getWeaponKindType()))
      ask<WindowConfirm>({.MessageText = "equip_weapontypediff_dialog1", .ButtonText = "close"},
                         object());
    // Outside fights the second tap is a switch: 0 empties the place if the item was worn there.
    return player->wear(slot, isWorn ? 0 : item.uuid);
  }

  Ref<PlayerAvaterView> _figure;
  Ref<ListScroll> _list;
  UIEvent<std::string> _name, _comment, _attack, _defence, _health, _magic, _weapons;
  UIEvent<bool> _showsFigures, _showsWeapons, _compares, _isChosen, _hasSlots, _hasItems;
  int32 _page = 0;
  ItemPick _pick;
  /// What the player wears by the last change here, unless the server has refused one.
  std::optional<std::array<int32, Slot::kSlots>> _changed;
};

const auto inMenus = menuRows({{9, CHARACTER_LIST, "item_equip"_text, "UI_Menu_CharacterEquip"}});

}  // namespace
}  // namespace morva
