// Whom somebody is disguised as.
#pragma once
#include "engine/base/types.h"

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

}  // namespace morva
