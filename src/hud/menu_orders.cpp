/*
 * Holds the orders in memory and writes them all as one JSON text under one key. load() replaces
 * what is in memory and set() rewrites the whole text, so load() has to come first, or the first
 * set() would drop what was stored.
 */
#include "hud/menu_orders.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/settings/preferences.h"
#include "foundation/json.h"
#include "foundation/numbers.h"

namespace morva {
namespace {

constexpr const char* kKey = "MenuDisplaySortData";

int32 number(const Json& json) {
  const auto* value = json.as<double>();
  return value ? toWhole<int32>(*value) : 0;
}

const Json::List& list(const Json& json) {
  // Static, so that the reference returned for something that is no list stays valid.
  static const Json::List kNone;
  const auto* value = json.as<Json::List>();
  return value ? *value : kNone;
}

}  // namespace

void MenuOrders::load() {
  _orders.clear();
  const auto stored = parseJson(preferences().get(kKey, std::string()));
  if (!stored) return;
  for (const auto& order : list((*stored)["SortDataList"])) {
    auto& read = _orders.emplace_back(
        Order{{number(order["Type"]), number(order["Hierarchy"]), number(order["ParentId"])}, {}});
    for (const auto& id : list(order["IdList"])) read.ids.push_back(number(id));
  }
}

std::vector<int32> MenuOrders::sorted(const List& list, std::vector<int32> ids) const {
  const auto order = std::ranges::find(_orders, list, &Order::list);
  if (order == _orders.end()) return ids;
  // Sorts by position in the stored order. An unknown id gets the end and goes last, and the
  // stable sort keeps such ids as they came: 1 2 3 4 by the order 3 1 gives 3 1 2 4.
  std::ranges::stable_sort(ids, {}, [&](int32 id) { return std::ranges::find(order->ids, id); });
  return ids;
}

void MenuOrders::set(const List& list, std::vector<int32> order) {
  // Removing the old entry first keeps at most one order for a list.
  std::erase_if(_orders, [&](const Order& known) { return known.list == list; });
  if (!order.empty()) _orders.push_back({list, std::move(order)});
  save();
}

void MenuOrders::save() const {
  std::vector<std::string> orders;
  for (const auto& [list, ids] : _orders)
    orders.push_back(fmt::format(R"({{"Type":{},"Hierarchy":{},"ParentId":{},"IdList":[{}]}})",
                                 list.Type, list.Hierarchy, list.ParentId, fmt::join(ids, ",")));
  preferences().set(kKey, fmt::format(R"({{"SortDataList":[{}]}})", fmt::join(orders, ",")));
  preferences().save();
}

}  // namespace morva
