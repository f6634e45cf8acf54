// Who sends prepared lines to everybody again and again is silent for a while, on this device.
#pragma once
#include "engine/object/singleton.h"

namespace morva {

class ChatFloodLock : public Singleton<ChatFloodLock> {
 public:
  static constexpr float LIMIT_TIME = 6000;  // seconds
  static constexpr int32 LIMIT_COUNT = 3;    // the line that locks still goes out
  static constexpr double CHAT_COUNT_TIME = 10;

  /// Counts a line. False, and the player reads how long it still takes, while it is locked.
  bool pass();

  void onStep() override;
  void onPause() override;
  void onDestroy() override;
  MEMBERS(ChatFloodLock, Singleton<ChatFloodLock>)

 protected:
  void onCreate() override;

 private:
  float _left = 0;  // seconds; it doesn't count down outside the field
  int32 _count = 0;
  double _first = -CHAT_COUNT_TIME;  // when the lines that count began
};

}  // namespace morva
