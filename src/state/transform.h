// Whom somebody is disguised as, and what the player can turn into.
#pragma once
#include "net/packets/transform.h"

namespace morva {

struct Disguise {
  int32 magicalmodel = -1;                                    // -1 is none
  int32 transformmodel = -1, transformlv = -1;                // by an item of that number
  bool magicalchangeflg = false, transformchangeflg = false;  // until the field shows it

  void SetMagicalModelNo(int32 model) { magicalmodel = model, magicalchangeflg = true; }
  void SetTransformModelNo(int32 item, int32 level) {
    transformmodel = item, transformlv = level, transformchangeflg = true;
  }
  bool isChanged() const { return magicalchangeflg || transformchangeflg; }
  void showAgain() {
    magicalchangeflg |= magicalmodel != -1;
    transformchangeflg |= transformmodel != -1;
  }
};

/// That of the player's own character.
struct OwnDisguise : Disguise {
  void atLogin() { *this = {}; }
};

/// The items with which the player turns into something.
class TransformItemList {
 public:
  const std::vector<TransformItemPacket>& all() const { return _all; }
  /// How many there are of one, however it is marked.
  int32 count(const TransformItemKeyPacket& key) const;

  /// All of them come in pages. Until the last one, the old ones count.
  void receive(const TransformItemListPageNoticePacketRes& page);
  void change(const TransformItemArray& difference);

  void atLogin() { *this = {}; }

 private:
  std::vector<TransformItemPacket> _all, _arriving;
};

}  // namespace morva
