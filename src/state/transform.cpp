/*
 * Keeps the player's transform items as the server lists them. receive gathers pages aside and
 * swaps them in when complete, change applies updates to the current list, and count reads from
 * it.
 */
#include "state/transform.h"

#include <algorithm>

namespace morva {
namespace {

auto isOf(const TransformItemKeyPacket& key) {
  return [key](const TransformItemPacket& one) { return one.key == key; };
}

}  // namespace

int32 TransformItemList::count(const TransformItemKeyPacket& key) const {
  const auto found = std::ranges::find_if(_all, isOf(key));
  return found == _all.end() ? 0 : found->num;
}

void TransformItemList::receive(const TransformItemListPageNoticePacketRes& page) {
  // The first page drops what an unfinished earlier round left.
  if (page.nowpage == 0) _arriving.clear();
  _arriving.insert(_arriving.end(), page.array.array.begin(), page.array.array.end());
  if (page.isEnd()) _all = std::exchange(_arriving, {});
}

// Each entry carries the new number, not what was added: 5, then 3, leaves 3. A number below 1
// takes the item off the list.
void TransformItemList::change(const TransformItemArray& difference) {
  for (const auto& now : difference.array) {
    const auto known = std::ranges::find_if(_all, isOf(now.key));
    if (known != _all.end())
      *known = now;
    else
      _all.push_back(now);
  }
  std::erase_if(_all, [](const TransformItemPacket& one) { return one.num < 1; });
}

}  // namespace morva
