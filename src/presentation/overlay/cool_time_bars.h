// Two thin bars that tell how long the player has to wait.
#pragma once
#include "engine/object/singleton.h"
#include "engine/ui/picture.h"

namespace morva {

class BarManager : public Singleton<BarManager> {
 public:
  /// How much of something is left, in milliseconds, and how long all of it lasts.
  struct Wait {
    int32 left = 0, whole = 0;
  };
  /// The upper bar fills up during a cast, else it empties with the skill's delay; the lower one
  /// with the item's.
  void UpDate(Wait cast, Wait skill, Wait item);

  MEMBERS(BarManager, Singleton<BarManager>)

 protected:
  void onCreate() override;

 private:
  Ref<Picture> _skill, _item;
};

}  // namespace morva
