// All that stands where the player is: on an island, or in a house.
//
// The bag that players see follows at once when something is put down or packed; the server hears
// of it with the next layout.
#pragma once
#include <map>

#include "battle/target_ring.h"
#include "engine/draw/ray.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "island/things/thing_visibility.h"
#include "presentation/overlay/name_plate.h"

namespace morva {

class IslandObjectManager : public Singleton<IslandObjectManager> {
 public:
  static constexpr int32 ISLAND_SET_ABLE_MAX = 128, HOUSE_SET_ABLE_MAX = 64;

  /// Puts everything where the server's layout says.
  void initialize();
  void Dispose();
  /// Once a frame.
  void UpdateFromScene();

  /// False while the player looks at another place.
  bool isShown() const { return bool(_tree); }

  // Who is there
  /// By their uuids.
  const std::map<int32, Ref<IslandObject>>& getIslandObjList() const { return _things; }
  Ref<IslandObject> getNowObj(int32 uuid) const;
  int32 getObjnum() const { return int32(_things.size()); }
  /// What this device has no model of. It stays where it is.
  const std::vector<ArangeObjectPacket>& unseen() const { return _unseen; }
  int32 getIslandSetAbleMax() const;
  /// Where one arrives on the island. Nobody can move it.
  Vector2 flag() const { return _flagAt; }
  /// The one that the player stands beside, or works on.
  Ref<IslandObject> getNearObj() const { return _near; }
  void setNearObj(Ref<IslandObject> thing) { _near = std::move(thing), _isAtDoor = false; }
  void SearchNearObject();
  /// Whether the player, who builds or visits, can do anything with it.
  bool isNear(const IslandObject& thing) const;
  /// Marks what the player stands beside, of so many cells, until the next frame.
  void ringAround(Vector3 place, Vector2 size);
  /// The camera turns around it; around the player when there is none.
  void lookAt(Ref<IslandObject> thing);
  /// A tap on the world, in pixels, and what lay behind it. It is for the seller under the finger,
  /// else for what the player stands beside.
  void isTouchDownSingle(Vector2 pixel, const Ray& sight);

  // Placing
  /// Game masters alone place what is sealed, and pets' houses. What one couldn't place again
  /// isn't packed either.
  static bool mayPlace(const ItemDB& kind);
  /// One out of the bag, which isn't put down yet. None when there is none, or no room.
  Ref<IslandObject> CreateObj(int32 item, Vector2 at, int32 mother = 0);
  /// How many of these are in the bag, or were paid for and lie beside it.
  int32 getMyIslandItemMax(int32 item) const;
  /// It doesn't stand in the way there any more, or does again.
  void lift(IslandObject& thing);
  void putDown(IslandObject& thing);
  /// Who stood there is on top of it now or, when buried, back where one arrives.
  void rescue();
  bool CheckHeight(const IslandObject& thing) const;
  bool needsFreeGround = true;  // unless a game master says otherwise
  /// Another of its kind stands exactly there.
  bool existEqualPositionObject(const IslandObject& thing) const;

  enum class Packed { YES, BAG_IS_FULL, REFUSED };
  /// Back into the bag. The server is asked for a house with something inside.
  Task<Packed> pack(Ref<IslandObject> thing);
  /// All of them or, when they don't fit into the bag, none.
  Task<Packed> packAll(std::vector<Ref<IslandObject>> things);

  MEMBERS(IslandObjectManager, Singleton<IslandObjectManager>)

 protected:
  void onCreate() override;

 private:
  IslandObject* create(const ArangeObjectPacket& packet);
  void createFlag(Vector2 at);
  int32 newUuid(int32 item) const;
  void remove(IslandObject& thing);
  bool isClearOfCarpets(const IslandObject& part) const;
  bool mayClose(IslandObject& door);
  /// To whom the finger points, as to people in the field. False when that is nobody, or somebody
  /// near: then the tap is for them.
  bool walkToSeller(const Ray& sight);
  void showPlate();
  void showRing();

  std::map<int32, Ref<IslandObject>> _things;
  std::vector<ArangeObjectPacket> _unseen;
  Ref<IslandObject> _near;
  bool _isAtDoor = false;  // of the house that the player is in
  Ref<SceneObject> _tree;
  Vector2 _flagAt;
  std::unique_ptr<NamePlate> _plate;
  Ref<TargetRing> _ring;  // around the one beside the player
  ThingVisibility _visibility;
};

}  // namespace morva
