// Announces what hardly anybody finds.
#pragma once
#include <deque>
#include <functional>

#include "engine/object/singleton.h"

namespace morva {

/// One after the other, if several are found at once.
class RareTelopManager : public Singleton<RareTelopManager> {
 public:
  void AddItem(std::string itemName);
  size_t waiting() const { return _names.size(); }

  /// The bag holds more than it may: nothing is announced that can't be kept.
  std::function<bool()> isBagOverfull = [] { return false; };

  MEMBERS(RareTelopManager, Singleton<RareTelopManager>)

 protected:
  void onStep() override;

 private:
  std::deque<std::string> _names;
  float _pause = 0;  // seconds until the next may begin
};

}  // namespace morva
