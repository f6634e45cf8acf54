// What the player moves between the bag and the boxes, cut into what the server is asked for.
#pragma once
#include "features/storage/stored_list.h"

namespace morva {

struct StorageTransfer {
  /// What was chosen; things that show as one are one wish.
  struct Wish {
    ItemRef item;
    int32 wanted = 0, planned = 0, done = 0;
    bool isGone = false;  // there isn't that much of it any more
  };
  /// A part of a wish: as much as fits into one place.
  struct Move {
    int32 box = 0, uuid = 0, count = 0;
    size_t wish = 0;
  };
  std::vector<Wish> wishes;
  std::vector<Move> moves;                      // by box
  enum End { Done, Refused, Late } end = Done;  // late: the player has gone on, and was told

  bool hasMoved() const;
  /// How many places what was left behind would need.
  int32 missingPlaces() const;
};

/// An item and how many of it.
struct Chosen {
  ItemRef item;
  int32 count = 0;
};

/// Stacks are filled up first, from the first box on.
StorageTransfer planDeposit(const std::vector<Chosen>& chosen, std::vector<Packing> boxes);
/// From the last box on.
StorageTransfer planWithdrawal(const std::vector<Chosen>& chosen,
                               const std::vector<StoredItem>& stored, Packing bag);

}  // namespace morva
