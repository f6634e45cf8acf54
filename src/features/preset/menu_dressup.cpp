// Sets of clothes for show: the player sees them on the character, fills them, and puts one on.
#include "characters/player.h"
#include "characters/player_avater_view.h"
#include "features/equipment/wearables.h"
#include "foundation/localized_text.h"
#include "net/requests/preset.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/items/window_item_list_select.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/until_answered.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_generic_help.h"

namespace morva {
namespace {

using Slot = Player::Slot;

// The order counts: the index here is also that of _parts, of an Outfit's entries and of the parts
// kept by the server, and show takes entry 0 for the weapon.
constexpr struct DressupPart {
  Slot slot;
  const char *name, *choose;
} kParts[] = {
    {Slot::ISLAND_WEAPON, "dressup_setting_parts0"_text, "dressup_item_title_str00"_text},
    {Slot::ISLAND_BODY, "dressup_setting_parts1"_text, "dressup_item_title_str01"_text},
    {Slot::ISLAND_HAT, "dressup_setting_parts2"_text, "dressup_item_title_str02"_text},
    {Slot::ISLAND_DECORATION, "dressup_setting_parts3"_text, "dressup_item_title_str03"_text},
};
using Outfit = std::array<int32, std::size(kParts)>;  // items by their uuids; 0 is none

/// The first one is what the character wears.
constexpr struct DressupSet {
  const char *name, *reset = nullptr, *wear = nullptr;
} kSets[] = {
    {"dressup_setting_preset0"_text},
    {"dressup_setting_preset1"_text, "dressup_dialog_reset1"_text, "dressup_dialog_change1"_text},
    {"dressup_setting_preset2"_text, "dressup_dialog_reset2"_text, "dressup_dialog_change2"_text},
    {"dressup_setting_preset3"_text, "dressup_dialog_reset3"_text, "dressup_dialog_change3"_text},
};

ItemRef itemOf(int32 uuid) {
  return uuid ? customer().part<ItemBag>().findItemByUUID(uuid) : nullptr;
}
ItemRef normalWeapon() { return itemOf(Player::Instance()->m_equipUUID[Slot::WEAPON]); }

class MenuDressup : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    if (!co_await areSetsKnown()) co_return false;
    const auto& worn = Player::Instance()->m_equipUUID;
    // Row 0 is taken from the player here alone; read fills only rows 1 to 3.
    for (size_t part = 0; part < std::size(kParts); ++part)
      _outfits[0][part] = worn[kParts[part].slot];
    read();
    _compares(GetCompareDrawFlag());
    _tabs->SelectButton(0);
    show();
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }

  void onDestroy() override {
    // wear only marks a set as chosen; here and in onPause it reaches the player. Both may run,
    // and the second puts the same set on again.
    dress();
    UIHierarchyMenu::onDestroy();
  }
  /// The link may be gone before the menu closes.
  void onPause() override { dress(); }

  void goBack() {
    const auto& before = UIHierarchyManager::Instance()->PreviousMenuTemplateName;
    if (before == "UI_Menu_CharacterEquip")
      MenuCreater::CreateMenuAsync(before);
    else
      Destory();
  }

  void turnTo(ButtonExpansionGroup::ButtonData tab) {
    _shown = size_t(tab.index);
    show();
  }

  /// The same item again leaves the part empty.
  Task<> choosePart(int32 part) {
    const int32 now = shown()[size_t(part)];
    auto offered = wearables(kParts[part].slot);
    // An item that another part of the set holds isn't offered, but the one in this part is, as
    // choosing it is how the part is emptied. With 7 in part 0 and 9 in part 3, part 3 is offered
    // 9 and not 7.
    std::erase_if(offered, [&](const ItemRef& item) {
      return item->uuid != now && std::ranges::count(shown(), item->uuid);
    });
    if (offered.empty()) {
      tell(getRString("do_not_have", getRString(kParts[part].name)), object(), kParts[part].choose);
      co_return;
    }
    const auto item = co_await ask<WindowItemListSelect>({.TitleText = kParts[part].choose,
                                                          .ItemList = offered,
                                                          .EquippedItemUUIDList = {now},
                                                          .UseDispEquipStarText = true},
                                                         object());
    shown()[size_t(part)] = item->uuid == now ? 0 : item->uuid;
    co_await save();
  }

  Task<> reset() {
    if (!co_await agrees(kSets[_shown].reset, object(), "dressup_setting_reset")) co_return;
    // Zero in each part. If this is also the worn set, dress will then take all four off the
    // character.
    shown() = {};
    co_await save();
  }

  /// From now on it is one with what the character wears: what changes in it changes there, too.
  Task<> wear() {
    if (!co_await agrees(kSets[_shown].wear, object(), "dressup_setting_change")) co_return;
    // Must come before _worn moves, as it compares the set worn so far with the one shown.
    tellChanges();
    // Taken before _shown goes back to 0. From then on tab 0 shows this set, by way of shown().
    _worn = _shown;
    _tabs->SelectButton(0);
    _shown = 0;
    show();
  }

  void help() {
    CreateWindow<WindowGenericHelp>(
        {.TitleText = "dressup_setting_help",
         .HelpMessageList = {"dressup_dialog_help1", "dressup_dialog_help2",
                             "dressup_dialog_help3"}},
        object());
  }
  void compare(bool isShown) {
    SetCompareDrawFlag(isShown);
    show();
  }

  MEMBERS(MenuDressup, UIHierarchyMenu, _figure, _tabs, _parts, _name, _weapons, _showsWeapons,
          _compares, _isFilled, goBack, turnTo, choosePart, reset, wear, help, compare)

 private:
  /// Else they would be saved empty over those that the server has.
  Task<bool> areSetsKnown() {
    const auto& sets = customer().part<ClothesPresets>();
    if (sets.loaded) co_return true;
    const UntilAnswered block;
    co_await ImportDressupSettingAsync(whileAlive());
    if (!sets.loaded) textLog().say(MSG_ERROR, "timeouted_signal"_text);
    co_return sets.loaded;
  }

  /// Only now the character changes, and the server hears of it.
  void dress() {
    const auto player = Player::Instance();
    // With _worn 0 nothing was put on in this menu, and the character is left alone. The player
    // can be gone by the time the menu is destroyed.
    if (!player || !_worn) return;
    // All four parts are emptied before the first is filled, so an item that moved from one part
    // to another is never worn in both.
    for (const auto& part : kParts) player->wear(part.slot, 0);
    for (size_t part = 0; part < std::size(kParts); ++part)
      player->wear(kParts[part].slot, _outfits[_worn][part]);
    player->changeEquip();
  }

  // Tab 0 is a view of the worn set. Before wear that is row 0; after wearing set 2, tabs 0 and 2
  // both give row 2, so an edit there shows in both.
  Outfit& shown() { return _outfits[_shown ? _shown : _worn]; }

  /// What isn't in the bag any more, or doesn't fit, is left out.
  void read() {
    const auto& kept = customer().part<ClothesPresets>().settings;
    for (size_t part = 0; part < std::size(kParts); ++part) {
      const auto items = wearables(kParts[part].slot);
      for (size_t set = 1; set < std::size(kSets); ++set) {
        // Set 1 is kept[0]. The server may keep fewer sets or parts than there are here; the rest
        // become 0.
        const bool isKept = set <= kept.size() && part < kept[set - 1].parts.size();
        const int32 uuid = isKept ? kept[set - 1].parts[part].uuid : 0;
        const bool fits =
            std::ranges::any_of(items, [=](auto& item) { return item->uuid == uuid; });
        // Only this copy loses the item; the server's does with the next save, which sends all
        // sets.
        _outfits[set][part] = fits ? uuid : 0;
      }
    }
  }

  /// What the server doesn't take is gone again.
  Task<> save() {
    show();
    std::vector<DressupPresetSettingPacket> sets;
    // Row 0 is no preset and stays here: sets 1 to 3 go out, all of them each time, whichever
    // changed.
    for (size_t set = 1; set < std::size(kSets); ++set) {
      auto& parts = sets.emplace_back().parts;
      for (const int32 uuid : _outfits[set]) parts.push_back({uuid});
    }
    const int32 mine = ++_saves;
    const auto answer = co_await awaited(
        RequestDressupExport(std::move(sets), whileAlive()).named("dressup_preset"_text, areKept));
    if (!answer.isLate && !areKept(*answer)) textLog().say(MSG_ERROR, "server_refused"_text);
    // If a second save starts before the first is answered, _saves is 2 and the first, with 1,
    // ends here; its read would undo the newer choice on screen.
    if (mine != _saves) co_return;  // all sets have gone out anew since
    read();
    show();
  }

  void show() {
    const auto& outfit = shown();
    // A copy, so the figure can wear the set shown without the player's own equipment changing.
    auto worn = Player::Instance()->m_equipUUID;
    for (size_t part = 0; part < std::size(kParts); ++part) {
      worn[kParts[part].slot] = outfit[part];
      const auto item = itemOf(outfit[part]);
      _parts[part]->SetText(item ? item->getDrawName() : getRString("dressup_setting_unset"_text));
      // What the character wears is changed through its set, not on tab 0.
      _parts[part]->SetInteractable(_shown != 0);
    }
    Player::showOutfit(*_figure->PlayerAvatar, worn);
    _figure->rebuild();
    // True only for a set of the player's with something in it; the first tab has no texts for
    // reset and wear in kSets.
    _isFilled(_shown != 0 && outfit != Outfit{});
    _name(getRString("dressup_avatar_name"_text) + " : " + getRString(kSets[_shown].name));
    _showsWeapons(GetCompareDrawFlag());
    _weapons(weaponsInWords(normalWeapon().get(), itemOf(outfit[0]).get()));
  }

  /// Part by part, before it is put on.
  void tellChanges() {
    const auto weapon = normalWeapon();
    const auto &now = _outfits[_worn], &then = shown();
    for (size_t part = 0; part < std::size(kParts); ++part) {
      const auto item = itemOf(then[part]);
      const bool isWeapon = kParts[part].slot == Slot::ISLAND_WEAPON;
      if (!item || (isWeapon && featureConfig().isUseIslandWeapon != 1)) continue;
      const auto say = [&](int32 type, const char* text) {
        textLog().say(type, text, item->getNameMarka());
      };
      // The weapon is held against the normal one: the same item changes nothing, another kind
      // can't be used, and only then is it compared with the set worn so far. This decides the log
      // lines alone; wear goes on either way.
      if (isWeapon && weapon && item->uuid == weapon->uuid)
        say(MSG_ERROR, "dressup_equip_notchange"_text);
      else if (isWeapon && weapon && item->getWeaponKindType() != weapon->getWeaponKindType())
        say(MSG_ERROR, "dressup_equip_notuse"_text);
      else if (then[part] != now[part])
        say(MSG_INFO, "dressup_equip_change"_text);
    }
  }

  Ref<PlayerAvaterView> _figure;
  Ref<ButtonExpansionGroup> _tabs;
  std::vector<Ref<ButtonExpansion>> _parts;
  UIEvent<std::string> _name, _weapons;
  UIEvent<bool> _showsWeapons, _compares, _isFilled;
  std::array<Outfit, std::size(kSets)> _outfits{};
  size_t _shown = 0, _worn = 0;
  int32 _saves = 0;
};

const auto inMenus = menuRows({{.id = 61,
                                .list = CHARACTER_LIST,
                                .label = "dressup_preset"_text,
                                .menu = "UI_Menu_Dressup",
                                .above = "quest_menu"_text}});

}  // namespace
}  // namespace morva
