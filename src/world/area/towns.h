// Where nobody fights, and what places are called.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct Towns {
  struct Town {
    int32 area;
    std::string name;
  };
  std::vector<Town> townAreaList;
  std::vector<int32> safeAreaList;  // the others

  /// Anew from the master data and the archives.
  void CreateTownAndSafeAreaList();

  bool isTown(int32 area) const { return find(area); }
  bool isSafe(int32 area) const;
  /// Empty when it is no town.
  std::string GetTownName(int32 area) const;

 private:
  const Town* find(int32 area) const;
};
Towns& towns();

/// Of the area's group, without what follows a slash. Empty when there is none.
std::string getAreaName(int32 area);

}  // namespace morva
