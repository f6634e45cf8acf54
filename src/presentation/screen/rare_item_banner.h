// Announces what hardly anybody finds.
#pragma once
#include <deque>

#include "engine/object/singleton.h"

namespace morva {

/// One after the other, if several are found at once.
class RareTelopManager : public Singleton<RareTelopManager> {
 public:
  /// Nothing is announced while the bag holds more than it may: it can't be kept.
  void AddItem(std::string itemName);
  size_t waiting() const { return _names.size(); }

  MEMBERS(RareTelopManager, Singleton<RareTelopManager>)

 protected:
  void onStep() override;

 private:
  std::deque<std::string> _names;
  float _pause = 0;  // seconds until the next may begin
};

}  // namespace morva
