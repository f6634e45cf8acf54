/*
 * Lists what the player owns in one category at a time, lets them pick from it and hands the
 * choice to the menu around it. The menu's setting decides the categories, buttons and callbacks.
 * Taps, category changes and buttons alter the pick, the counted things or the group, and
 * refresh() then rebuilds the list, texts, cost and buttons from that state. Without a limit
 * function one pick is the whole choice; with one, select() collects numbers in _counted until USE
 * hands them over.
 */
#include "island/inventory/island_inventory_display.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/items/item_row.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva {

void IslandInventoryDisplay::SettingIslandInventory(IslandInventorySetting setting) {
  _setting = std::move(setting);
  for (const auto& thing : _setting.chosen) _counted[thing->uuid] = thing;
  // _types is read just for menus that can narrow down. things() uses it without a test once
  // _group isn't 0, which holds because the button that leads there can't be pressed while _types
  // is empty.
  if (std::ranges::count(_setting.commands, Setting::NARROW_DOWN)) _types = readThingTypes();
  // The buttons stand in the order of Setting::Command, so the index is the command.
  for (size_t i = 0; i < _commands.size(); ++i)
    _commands[i]->object().setActive(std::ranges::count(_setting.commands, Setting::Command(i)));
  _costPlace(bool(_setting.cost));
  const auto filled = std::ranges::find_if(_setting.categories, [](IslandCategory category) {
    return !IslandCategoryInfo::of(category).things().empty();
  });
  // Opens the first category that has something. If none has, the search ends at the size, and the
  // remainder leads back to the first: with three categories, 3 % 3 = 0.
  open(size_t(filled - _setting.categories.begin()) % _setting.categories.size());
}

// ---- Categories

IslandCategory IslandInventoryDisplay::category() const {
  const auto category = _setting.categories[_category];
  // The setting lists PLACED, and the switch turns it into PLACED_APART here. Code that needs the
  // real category has to ask this method, not _setting.categories.
  return category == IslandCategory::PLACED && _isApart ? IslandCategory::PLACED_APART : category;
}

void IslandInventoryDisplay::open(size_t category) {
  _category = category;
  _pick = {};
  _list->toStart();
  refresh();
}

/// Behind the last one comes the first.
void IslandInventoryDisplay::turnCategory(int32 step) {
  const size_t count = _setting.categories.size();
  // Adding the count keeps a step back from going below zero. From the first of three, a step of
  // -1 gives (0 + 3 - 1) % 3 = 2, the last one.
  open((_category + count + size_t(step)) % count);
}

ItemBag::Items IslandInventoryDisplay::things() const {
  const auto& info = IslandCategoryInfo::of(category());
  auto things = info.things();
  // Group 0 stands for everything. For another group that has no entry in _types, nothing remains.
  if (_group == 0 || !info.canBeNarrowed()) return things;
  const auto group = _types->find(thingGroups()[_group]);
  std::erase_if(things, [&](const ItemRef& thing) {
    return group == _types->end() || !group->second.contains(thing->id);
  });
  return things;
}

// ---- What it shows

void IslandInventoryDisplay::refresh() {
  const auto all = things();
  // The pick is matched to the new list before the rows are drawn, because they ask it which of
  // them is chosen.
  _pick.follow(all);
  _list->show(all,
              itemRow([](const ItemRef& thing) { return itemName(*thing, DrawColor); },
                      [this](const ItemRef& thing) {
                        // Where numbers are chosen, a row shows the chosen part of the stack, such
                        // as 2/5. Elsewhere it shows the stack alone, such as x5.
                        if (!_setting.most) return fmt::format("x{}", thing->getHaveNum());
                        const auto counted = _counted.find(thing->uuid);
                        return fmt::format(
                            "{}/{}", counted == _counted.end() ? 0 : counted->second->userSelectNum,
                            thing->getHaveNum());
                      },
                      [this](const ItemRef& thing) { return _pick.isChosen(thing); }),
              bind(this, &IslandInventoryDisplay::tap));
  const auto& info = IslandCategoryInfo::of(category());
  _heading(_setting.heading.empty() ? info.label : _setting.heading);
  // Asks the category again without the group. If it has things after all, the narrowing emptied
  // the list, and the category's own text for having none would be wrong.
  const bool isOnlyNarrowed = !info.things().empty();
  _emptyText(
      !all.empty() ? "" : getRString(isOnlyNarrowed ? "island_object_none"_text : info.whenEmpty));
  _information(information());
  _comment(_pick.comment() + (_pick && _setting.note ? "\n" + _setting.note(*_pick.chosen()) : ""));
  _canExplain(bool(_pick));
  if (_setting.cost) showCost(chosen());
  for (size_t i = 0; i < _commands.size(); ++i) {
    const Face face = faceOf(Setting::Command(i));
    _commands[i]->SetText(face.label);
    _commands[i]->SetInteractable(face.isPossible);
  }
}

std::string IslandInventoryDisplay::information() const {
  if (std::ranges::count(_setting.commands, Setting::NARROW_DOWN))
    return _group ? getRString("narrow_down_type"_text, getRString(thingGroups()[_group]))
                  : getRString(thingGroups()[0]);
  const auto& bag = customer().part<ItemBag>();
  return getRString("stall_bag"_text, bag.itemBag().size(), bag.size);
}

void IslandInventoryDisplay::showCost(const ItemBag::Items& chosen) {
  const auto cost = _setting.cost(chosen);
  _costText(cost.text);
  _cost(cost.part);
}

IslandInventoryDisplay::Face IslandInventoryDisplay::faceOf(Setting::Command command) const {
  const bool isPlaced = IslandCategoryInfo::of(category()).isPlaced();
  switch (command) {
    case Setting::SELECT:
      return {"island_item_select"_text, bool(_pick)};
    case Setting::PUT_AWAY:
      // One button serves several categories, so its label follows what choosing means there:
      // picking up what is placed, using an egg, or putting down the rest.
      return {isPlaced                             ? "island_item_pick"_text
              : category() == IslandCategory::EGGS ? "use"_text
                                                   : "island_item_put"_text,
              bool(_pick)};
    case Setting::PUT:
      return {"island_item_put"_text, bool(_pick)};
    case Setting::USE:
      // Goes by the counted things and not by the pick, as USE hands over everything that has a
      // number.
      return {"use"_text, !_counted.empty()};
    case Setting::SWITCHING:
      return {_isApart ? "island_item_by_kind"_text : "island_item_one_by_one"_text,
              isPlaced && _list->count() > 0};
    case Setting::LOOK:
      // A row by kind has no uuid of a single thing, so looking for it needs the list of separate
      // ones.
      return {"island_item_look"_text, _pick && category() == IslandCategory::PLACED_APART};
    case Setting::NARROW_DOWN:
      return {"narrow_down"_text, bool(_types)};
  }
  return {};
}

// ---- What it does

void IslandInventoryDisplay::tap(const ItemRef& thing) {
  _pick.set(thing);
  refresh();
  // Told last, so the menu finds the panel already showing the new pick.
  if (_setting.tapped) _setting.tapped(_pick.chosen());
}

void IslandInventoryDisplay::press(int32 command) {
  switch (command) {
    case Setting::USE:
      return take(chosen());
    case Setting::SWITCHING:
      _isApart = !_isApart;
      // Reopening drops the pick, since a row by kind and a row for a single thing don't stand for
      // the same choice.
      return open(_category);
    case Setting::LOOK:
      return _setting.lookedFor(_pick.chosen());
    case Setting::NARROW_DOWN:
      narrowDown();
      break;
    default:
      // SELECT, PUT_AWAY and PUT all end here. Their buttons are enabled only with a pick, which
      // select() relies on.
      select();
  }
}

ItemBag::Items IslandInventoryDisplay::chosen() const {
  ItemBag::Items all;
  for (const auto& [uuid, thing] : _counted) all.push_back(thing);
  return all;
}

void IslandInventoryDisplay::take(ItemBag::Items things) {
  // The function is copied before the call, so it stays alive even if the menu replaces this
  // setting or closes the panel from within it.
  if (const auto taken = _setting.taken) taken(std::move(things));
}

/// Ready things come by kind: the player chooses one, and of what is placed all of its kind.
Task<> IslandInventoryDisplay::select() {
  // Works on a copy, so the number tried out in the window doesn't touch the listed item or the
  // one already counted.
  const auto thing = std::make_shared<Item>(*_pick.chosen());
  if (!_setting.most) {
    thing->userSelectNum = thing->getHaveNum();
    co_return take({thing});
  }
  auto others = chosen();
  // The thing's own earlier number is left out, or it would count against its new limit.
  std::erase_if(others, [&](const ItemRef& other) { return other->uuid == thing->uuid; });
  const auto counted = _counted.find(thing->uuid);
  const int32 now = counted == _counted.end() ? 0 : counted->second->userSelectNum;
  // The smaller of the menu's limit and the stack: with a limit of 3 and a stack of 5, the window
  // goes up to 3. Below 1 there is nothing to ask.
  const int32 most = std::min(_setting.most(*thing, others), thing->getHaveNum());
  if (most < 1) {
    tell("not_send_supp"_text, object());
    co_return;
  }
  // Gives the cost text for a number while the player is still choosing it. It holds copies of the
  // function and the other things, and _counted stays as it was until the window answers.
  const auto costs = [cost = _setting.cost, others, thing](int32 count) {
    auto all = others;
    all.push_back(thing);
    thing->userSelectNum = count;
    return cost ? cost(all).text : "";
  };
  thing->userSelectNum = co_await ask<WindowInputNumber>(
      {.WindowTitle = "item_collective_use_title"_text,
       .Current = now,
       .Max = most,
       .CancelCallBack = bind(this, &IslandInventoryDisplay::refresh),
       .NumberMeans = costs},
      object());
  // The new number replaces the old one for this uuid, and 0 takes the thing out of the choice.
  if (thing->userSelectNum > 0)
    _counted[thing->uuid] = thing;
  else
    _counted.erase(thing->uuid);
  refresh();
}

Task<> IslandInventoryDisplay::narrowDown() {
  std::vector<std::string> names;
  for (const char* group : thingGroups()) names.push_back(getRString(group));
  // The names were added in the order of thingGroups(), so the chosen index is the group itself.
  // Opening the category again drops the pick and starts the shortened list at its top.
  _group =
      size_t(co_await ask<WindowTextListIndexSelect>({.HeaderText = "island_obj_narrow_down"_text,
                                                      .InitSelectIndex = int32(_group),
                                                      .TextList = std::move(names)},
                                                     object()));
  open(_category);
}

}  // namespace morva
