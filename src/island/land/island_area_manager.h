// The ground of the islands: the field's, and the owner's four places, each of which holds an
// island or the inside of a house. Places are numbered from 1 to 4; nothing lies elsewhere.
#pragma once
#include <array>
#include <optional>

#include "world/area/area_manager.h"

namespace morva {

struct ItemDB;

class IslandAreaManager : public AreaManager {
 public:
  static constexpr int32 kPlaces = 4;
  static Ref<IslandAreaManager> Instance();
  /// Things that are islands, rather than something upon one.
  static constexpr bool isLand(int32 item) { return item >= 50001 && item <= 50100; }

  // What the owner has, as the server told it last
  /// 0 is an empty place.
  int32 itemIn(int32 number) const;
  std::optional<int32> findFreeArea() const;
  /// An island or a house; 0 empties the place.
  void put(int32 number, int32 item);

  // What is shown
  /// The island or the house that lies there, with the player at its start.
  void MoveIndexMap(int32 number);
  /// The same, once this lies there.
  void MapChange(int32 item, int32 number);
  int32 islandNo() const { return m_nowAreaID - 1; }
  int32 getItemID() const { return _item; }
  /// Where one can fish.
  const HeightMap& getFishingHeightMap() const { return _fishing; }
  /// In cells. None outdoors.
  struct Door {
    int32 x = 0, z = 0, width = 0, depth = 0;
    Vector2 middle() const { return {float(x + width / 2), float(z + depth / 2)}; }
  };
  const std::optional<Door>& door() const { return _door; }
  bool isInHouse() const { return _door.has_value(); }
  /// Its inside is on this device, and whole.
  static bool isEnterable(const ItemDB& house);

  MEMBERS(IslandAreaManager, AreaManager)

 protected:
  void onStep() override;

 private:
  void load(const std::shared_ptr<const ItemDB>& land);
  void addModel(AreaLook::Kind kind, const std::string& zipPath, const std::string& fileName);
  void addGuest(const std::string& zipPath, const std::string& name);
  void addInside(const std::string& zipPath, const ItemDB& house);

  int32 _item = 0;
  HeightMap _fishing;
  std::optional<Door> _door;

  /// Something that a place brings along, and that may look at the player.
  struct Guest {
    Ref<Object3D> model;
    Vector3 place;
    bool looksAtPlayer = false;
  };
  std::vector<Guest> _guests;
};

}  // namespace morva
