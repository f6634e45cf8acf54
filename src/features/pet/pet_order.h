// In which order the player sees the pets: by what they are, or as the player has arranged them.
#pragma once
#include <map>
#include <vector>

#include "engine/object/kept.h"

namespace morva {

class PetMonster;
using PetList = std::vector<Ref<PetMonster>>;

class PetOrder {
 public:
  /// By their uuids, levels, names, and the six statuses.
  static constexpr int32 SORT_MAX = 9;
  static int32 getSortIndex();
  /// What the player had arranged is gone.
  void setSortType(int32 kind);

  /// The second pet comes to where the first one is, and the first one to its place. Throws when
  /// that can't be kept: then all stay where they are.
  void swap(const PetList& all, int32 one, int32 other);

  /// As far as the operators let players sort.
  void sort(PetList& all) const;

 private:
  friend PetOrder& petOrder();
  void read();
  using Places = std::map<int32, int32>;
  static void write(const Places& places);

  Places _places;  // by uuid; empty unless the player has arranged them
  bool _isRead = false;
};
PetOrder& petOrder();

}  // namespace morva
