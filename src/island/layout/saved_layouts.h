// The layouts that the player keeps under names, by their numbers.
#pragma once
#include <deque>
#include <map>
#include <optional>
#include <string>

#include "engine/base/types.h"

namespace morva {

struct SavedLayout {
  int32 island = 0;  // the item that it is
  std::string title;
};

class SavedLayouts {
 public:
  static constexpr int32 kMost = 999;
  /// False when the list was damaged: it has been mended by what lies beside it, and the old one
  /// set aside. Throws when the device refuses.
  bool read();
  const std::map<int32, SavedLayout>& all() const { return _all; }
  std::optional<int32> freeNumber() const;

  // Each throws when the device refuses, and changes nothing then.
  /// What stands on the island now.
  void save(int32 number, const std::string& title);
  void remove(int32 number);
  /// None when it is gone.
  std::optional<std::string> textOf(int32 number) const;

 private:
  void findLost(std::deque<std::string> titles);
  void write(const std::map<int32, SavedLayout>& all) const;
  std::map<int32, SavedLayout> _all;
};

}  // namespace morva
