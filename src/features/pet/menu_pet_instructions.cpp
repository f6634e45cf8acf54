// The player's pets: how they are, who comes along, how they shall fight, and in which order they
// stand.
#include "engine/task/waits.h"
#include "engine/ui/pointer.h"
#include "features/pet/pet_manager.h"
#include "features/pet/pet_monster.h"
#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/own_files.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva {
namespace {

// The index picked in the list goes to setSortType as it is, so the names must stand in the order
// of the sort types.
constexpr const char* kSortNames[PetOrder::SORT_MAX] = {
    "pet_list_sort_none"_text, "pet_list_sort_level"_text, "pet_list_sort_name"_text,
    "pet_list_sort_str"_text,  "pet_list_sort_int"_text,   "pet_list_sort_vit"_text,
    "pet_list_sort_agi"_text,  "pet_list_sort_dex"_text,   "pet_list_sort_luk"_text};

/// What the player can tell them.
struct OrderRow {
  // Points to the field the row stands for, so that one piece of code can describe, change and
  // draw each of the orders.
  int16 PetInstructData::* value;
  int32 step, most;
  const char *text, *never = nullptr;  // a format, and what stands there for 0
};
// The first row has no text: that marks it as the way to fight, which is named by its action and
// runs in a ring. The others are percentages.
constexpr OrderRow kOrderRows[] = {
    {&PetInstructData::action, 1, PetInstructData::CHILLIN, nullptr},
    {&PetInstructData::magicUse, 5, 100, "pet_edit_magic"_text},
    {&PetInstructData::healMaster, 10, 90, "pet_edit_heal_master"_text,
     "pet_dont_heal_master"_text},
    {&PetInstructData::healMe, 10, 90, "pet_edit_heal_me"_text, "pet_dont_heal_me"_text},
};

std::string describeOrder(const OrderRow& row, const PetInstructData& orders) {
  // A row without a line for 0, such as the one for magic, shows 0 as a number like any other
  // value.
  const int32 value = orders.*row.value;
  if (!row.text) return getRString(actionOf(orders).name);
  return value == 0 && row.never ? getRString(row.never) : getRString(row.text, value);
}

/// Ways to fight follow each other in a ring; percentages have ends.
void change(PetInstructData& orders, const OrderRow& row, int32 steps) {
  // Percentages stop at their ends: 90 + 10 is 100 and goes back to 90. In the ring, with three
  // ways, one step back from 0 is -1, and (-1 % 3 + 3) % 3 = 2. Without the added count, C++ would
  // leave it negative.
  const int32 value = orders.*row.value + steps * row.step, count = row.most + 1;
  orders.*row.value =
      int16(row.text ? std::clamp(value, 0, row.most) : (value % count + count) % count);
}

// Shows copies of what the manager holds. Each step compares them with the manager's own and draws
// again where they differ, so the buttons needn't wait for an answer to refresh the lists.
class MenuPetInstructions : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _canSort(featureConfig().isUsePetListSort == 1);
    _canArrange(featureConfig().isUsePetListSort == 1 && featureConfig().isUsePetListSwap == 1);
    const auto out = manager().accompanying();
    const auto& all = manager().pets();
    // The pet at the player's side comes first, then the first of the list; without pets nobody is
    // chosen.
    _chosen = out ? out : all.empty() ? nullptr : all[0];
    show();
    return UIHierarchyMenu::InitializeAsync();
  }

  Task<> sort() {
    std::vector<std::string> names;
    for (const char* name : kSortNames) names.push_back(getRString(name));
    const int32 kind =
        co_await ask<WindowTextListIndexSelect>({.HeaderText = "pet_list_sort",
                                                 .InitSelectIndex = PetOrder::getSortIndex(),
                                                 .TextList = names},
                                                object());
    // The kind of sorting changes the rows, so a move that was half done is given up with it.
    petOrder().setSortType(kind);
    _isArranging = false;
    _moved = nullptr;
    show();
  }

  /// From now on the rows' buttons move them, until it is pressed again.
  void arrange() {
    // Either way the pet picked up before is forgotten, so no swap can start with one from an
    // earlier round.
    _isArranging = !_isArranging;
    _moved = nullptr;
    show();
  }

  MEMBERS(MenuPetInstructions, UIHierarchyMenu, _list, _orders, _name, _body, _mind, _explanation,
          _canSort, _canArrange, _hasPets, sort, arrange)

 protected:
  /// It may also go home by itself; the server may tell of the pets anew, or refuse an order.
  void onStep() override {
    // pets() sorts before it returns, so a new order of the same pets is noticed here as well as a
    // pet that came or went.
    if (_out != manager().accompanying() || _shown != manager().pets()) show();
    if (_shownOrders != manager().orders()) showOrders();
  }

 private:
  static PetManager& manager() { return *PetManager::Instance(); }

  void show() {
    // The copies are renewed before anything is drawn; otherwise onStep() would find the same
    // difference again at the next step.
    _out = manager().accompanying();
    _shown = manager().pets();
    // Only where nobody is chosen, so that the player's choice outlasts each redraw.
    if (!_chosen && !_shown.empty()) _chosen = _shown[0];
    _list->show(
        _shown,
        {column(&Object3D::getName),
         column([this](const Ref<PetMonster>& pet) { return pet == _chosen; }),
         column([](const Ref<PetMonster>& pet) { return fmt::format("Lv{}", pet->about.lv); }),
         column([this](const Ref<PetMonster>& pet) { return buttonOf(pet); })},
        [this](const Ref<PetMonster>& pet, ListChoice choice) {
          // Action 0 is the row itself and chooses the pet. Any other is its button, which moves
          // while arranging and otherwise calls or sends home, as buttonOf() labels it.
          if (choice.action == 0)
            _chosen = pet;
          else if (_isArranging)
            move(pet);
          else
            callOrSendHome(pet);
          showChosen();
        });
    showChosen();
    showOrders();
  }

  // While arranging, the label tells the stage of the swap: nobody picked up yet, this one picked
  // up, or another one waiting for its partner.
  std::string buttonOf(const Ref<PetMonster>& pet) const {
    if (!_isArranging) return pet == _out ? "pet_return"_text : "pet_summon"_text;
    return !_moved         ? "pet_list_swap"_text
           : pet == _moved ? "pet_list_swap_selected"_text
                           : "pet_list_swap_shift"_text;
  }

  void move(const Ref<PetMonster>& pet) {
    // The first tap picks a pet up and the second swaps it with the one tapped. Tapping the same
    // pet twice just lets go of it. Emptying _moved first makes the next tap start anew.
    const auto other = std::exchange(_moved, nullptr);
    if (!other)
      _moved = pet;
    else if (other != pet)
      isStored([&] { petOrder().swap(manager().pets(), other->about.uuid, pet->about.uuid); },
               object());
    show();
  }

  /// Nothing else can be touched until it is there, or has gone. Who taps twice to call it doesn't
  /// want it to go.
  Task<> callOrSendHome(Ref<PetMonster> pet) {
    // Lives until this task ends, and so covers both waits below.
    const auto block = InputBlock::raise();
    if (pet == manager().accompanying())
      manager().requestPetReturn();
    else
      manager().requestAccompany(pet->about.uuid);
    // This wait comes first because the manager may turn a request down without ever being busy;
    // the second tap would then get through.
    co_await seconds(kSecondTap, whileAlive());
    co_await until([] { return !manager().isBusy(); }, whileAlive());
  }

  void showChosen() {
    _hasPets(bool(_chosen));
    if (!_chosen) return;
    _name(_chosen->m_name);
    _body(fmt::format("{} {}\n{} {} (+{})", getRString("island_pet_Lv"), _chosen->about.lv,
                      getRString("island_pet_MaxHp"), _chosen->ownHp(), _chosen->bonusHp()));
    // Three to a line: the indices 2, 5 and so on end it.
    std::string mind;
    for (size_t i = 0; i < std::size(kPetStatusNames); ++i)
      mind += fmt::format("{} {}{}", getRString(kPetStatusNames[i]),
                          _chosen->getStatus(PetStatus(i)), i % 3 == 2 ? "\n" : "    ");
    _mind(mind);
  }

  void showOrders() {
    // Remembered so that onStep() draws again only when the manager's orders differ from these.
    _shownOrders = manager().orders();
    const auto& [name, first, second] = actionOf(_shownOrders);
    _explanation(getRString(first) + (second ? "\n" + getRString(second) : ""));
    _orders->show(
        kOrderRows,
        {column([](const OrderRow& row) { return describeOrder(row, manager().orders()); }),
         column([](const OrderRow&) { return ""; }), column([](const OrderRow& row) {
           // How full the bar is: 30 of at most 90 fills a third.
           return float(manager().orders().*row.value) / float(row.most);
         })},
        [this](const OrderRow& row, ListChoice choice) {
          // A copy of the whole set, since instruct() takes all orders together. The action counts
          // the steps and is multiplied by the row's own step.
          auto changed = manager().orders();
          change(changed, row, choice.action);
          manager().instruct(changed);
          showOrders();
        });
  }

  Ref<ListScroll> _list, _orders;
  UIEvent<std::string> _name, _body, _mind, _explanation;
  UIEvent<bool> _canSort, _canArrange, _hasPets;
  Ref<PetMonster> _out, _chosen;
  PetList _shown;
  PetInstructData _shownOrders;
  bool _isArranging = false;
  // Empty while nobody is picked up.
  Ref<PetMonster> _moved;  // the one that shall change places
};

const auto inMenus =
    menuRows({{12, CHARACTER_LIST, "pet_order"_text, "UI_Menu_PetInstructions", MenuRow::GAME}});

}  // namespace
}  // namespace morva
