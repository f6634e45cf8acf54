// The trade that a room's leader offers to the second member.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"
#include "net/packets/group.h"
#include "state/item.h"
#include "ui/list/list_column.h"

namespace morva {

constexpr size_t kTradeItems = 5;  // that each of them can give

/// What one of them gives.
struct TradeSide {
  std::vector<ItemRef> items;  // each with the count that changes hands
  int32 money = 0;
  bool isEmpty() const { return items.empty() && money == 0; }
};
struct RoomTrade {
  TradeSide gift;  // of the leader
  TradeSide wish;  // what the leader wants for it: what the player has of it, by its uuid

  RoomTrade() = default;
  explicit RoomTrade(const GroupTradeSetting& terms);
};

/// How lists show what changes hands. What the player would have to give and can't is red.
std::vector<ListColumn<ItemRef>> tradeRow(const TradeSide& side, bool isPlayers);
std::string tradeMoney(const TradeSide& side, bool isPlayers);

/// Rooms for small talk have none.
bool hasTrade(const GroupTradeSetting& terms);

/// Lets the leader look once more at what they are about to offer.
Task<bool> reviewTrade(RoomTrade trade, Ref<SceneObject> window);
/// Shows it; with a question, the player answers it. When the leader offers something else, the
/// answer is no. Who isn't in the room yet reads which one it is.
Task<bool> askAboutTrade(RoomTrade trade, const char* question, Ref<SceneObject> menu,
                         std::string room = "");
/// From what the player gives to what both have got, or until one of them thinks better of it.
Task<> tradeInRoom(Ref<SceneObject> menu);

}  // namespace morva
