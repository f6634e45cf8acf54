// How many frames a second the game reaches. The length of a frame is the clock's to tell.
#pragma once
#include "engine/object/component.h"

namespace morva {

class FPS : public Component {
 public:
  /// Of the last full second; 0 in the first one.
  static int32 getFrameCount();
  static constexpr bool stepsFirst = true;

 protected:
  void onCreate() override;
  void onStep() override;

  MEMBERS(FPS, Component)
};

}  // namespace morva
