// What worn things add to the player: small programs that the game's archives bring, and that the
// scripts' interpreter runs.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/bytes.h"

namespace morva {

class BonusPrograms {
 public:
  /// Of a kind of item; those that the server holds back share one. Empty when there is none.
  ByteView ofItem(int32 itemID);
  /// Of a star, by its number.
  ByteView ofStar(int32 star);

 private:
  std::shared_ptr<const Bytes> _itemFile, _starFile;  // read with the first question
  std::unordered_map<int32, ByteView> _items;
  std::vector<ByteView> _stars;
};

}  // namespace morva
