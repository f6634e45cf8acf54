// Something placed on an island or in a house: where it stands, how it moves, what a tap does.
//
// Places are the island's own: a unit is a cell, y is the height. A thing stands in the middle of
// its footprint and turns by quarters.
#pragma once
#include <optional>

#include "net/packets/island.h"
#include "state/master/item.h"
#include "world/ground/script_height.h"
#include "world/objectmbac.h"

namespace morva {

struct ThingType;

class IslandObject : public Objectmbac {
 public:
  enum Type : int32 {
    BILLBOARD = 14,  // always looks at the player
    CELESTIAL_SPHERE = 18,
    CHEST = 30,
    SELLER = 31,
    PLANTER = 40,
    HOUSE = 50,
    PET_HOUSE = 51,
    TRAINING_HOUSE = 52,  // of a pet, too
    MONEY_BOX = 53,
    WALL = 61,
    PILLAR = 62,
    DOOR = 63,
    WINDOW = 64,
    LIGHTING = 65,
    CARPET = 66,
  };
  enum HeightType : int32 { STOP = 9, ONESELF = 47 };  // in the way; has heights of its own

  /// False when there is no such thing, or no model of it.
  bool load(const ArangeObjectPacket& packet);
  /// As the server keeps it: where it was accepted.
  ArangeObjectPacket packet() const;

  // What it is
  int32 uuid() const { return _packet.arangeUuid; }
  int32 item() const { return _packet.itemID; }
  const ItemDB& kind() const { return *_kind; }
  int32 getObjType() const { return _kind->type; }
  const ThingType& habits() const { return *_habits; }
  /// Of a house: the place of its inside. 0 has none.
  int32 inside() const { return getObjType() == HOUSE ? _packet.childUuid : 0; }
  void setInside(int32 number) { _packet.childUuid = number; }
  static constexpr bool isPetHouse(int32 type) {
    return type == PET_HOUSE || type == TRAINING_HOUSE;
  }
  bool isPetHouse() const { return isPetHouse(getObjType()); }
  /// Who lives in a pet's house. 0 is nobody.
  int32 tenant() const { return isPetHouse() ? _packet.childUuid : 0; }
  void setTenant(int32 pet) { _packet.childUuid = pet; }
  void setMother(int32 number) { _packet.motherUuid = number; }
  int32 mother() const { return _packet.motherUuid; }
  static constexpr bool isHousePart(int32 type) { return type >= WALL && type <= CARPET; }
  /// The server hears of it as soon as it is put down or packed.
  bool isTracked() const {
    return getObjType() == HOUSE || getObjType() == PLANTER || isPetHouse();
  }
  bool isHousePart() const { return isHousePart(getObjType()); }
  /// Hangs on a wall.
  bool isFitting() const { return getObjType() == WINDOW || getObjType() == LIGHTING; }

  // Where it is
  /// The nearest cell; what lies between two goes to the even one.
  static Vector2 cellOf(Vector2 at) { return {std::nearbyint(at.x), std::nearbyint(at.y)}; }
  struct Pose {
    Vector2 at;        // on the ground, x and z
    float raised = 0;  // above the ground; of a fitting above the floor
    float yaw = 0;     // from 0 up to 360
    bool operator==(const Pose&) const = default;
  };
  const Pose& pose() const { return _pose; }
  void setPose(const Pose& pose);
  /// Where it was put down last.
  const Pose& accepted() const { return _accepted; }
  void accept() { _accepted = _pose; }
  /// By its foot.
  float height() const { return _place.y; }
  /// In cells, along x and z as it stands.
  struct Cells {
    int32 x, z, width, depth;
    bool has(int32 column, int32 row) const {
      return column >= x && column < x + width && row >= z && row < z + depth;
    }
    template <class Do>
    void forEach(Do act) const {
      for (int32 column = x; column < x + width; ++column)
        for (int32 row = z; row < z + depth; ++row) act(column, row);
    }
  };
  Cells footprint() const;
  /// Of its longer side.
  float halfLength() const { return float(std::max(_width, _depth)) / 2; }
  std::optional<Cells> inTheWay;  // the cells that are closed for it, once it was put down
  int32 heightType() const { return _heightType; }
  void resize(int32 width, int32 depth);
  /// What one walks on, as it stands now: its own heights, and the thin ones above them.
  std::vector<ScriptHeight> ownHeights() const;

  // Being placed
  /// As far as the ground lets it, along the walls.
  void push(Vector2 step);
  /// Begins to slide to the nearest free cell.
  void settle();
  void turn(float degrees);
  /// Within what is allowed.
  void raise(float by);

  // By itself
  /// Strolls about, for visitors to see.
  void wander(int32 milliseconds);
  void update() override;
  /// How far aside it is drawn, for faces that meet those of another thing flicker.
  Vector3 aside;
  /// It does what it can: opens, dances, shines.
  void touch();
  /// It is open or shut at once, if it was about to be.
  void hurry();
  // Of a door, or of a chest
  bool isOpen() const { return _animation == OPEN; }
  bool isShut() const { return _animation == REST; }
  /// Grows to its size, or shrinks away and is gone.
  Task<> appear();
  Task<> vanish();

  MEMBERS(IslandObject, Objectmbac)

 private:
  enum Animation : uint8 { REST, PLAY, LAST_ROUND, OPENING, OPEN, CLOSING };
  void animate(int32 milliseconds);
  void readHeights();
  void place();

  ArangeObjectPacket _packet;
  std::shared_ptr<const ItemDB> _kind;
  const ThingType* _habits = nullptr;
  Pose _pose, _accepted;
  Vector3 _place;  // of its model, as the pose and its stroll have it
  int32 _width = 1, _depth = 1, _heightType = 0;
  std::vector<ScriptHeight> _heights;  // as it stands at 0 degrees

  std::optional<Vector2> _goal;  // of its slide
  struct {
    Vector2 offset;
    int32 direction = 0, left = 0;  // 0 stands still; milliseconds
  } _stroll;
  Animation _animation = REST;
};

/// What kinds of things do.
struct ThingType {
  int32 type;
  enum Motion : uint8 { STILL, ALWAYS, ONCE, LOOP, STEPS, OPENS } motion = STILL;
  enum Visits : uint8 {
    HIDDEN,
    NEAR
  } visits = HIDDEN;        // whether visitors can do something with it
  bool isOutdoors = false;  // and can't stand in a house
  float tallness = 1;       // of its model, so that its top doesn't show through what it carries

  static const ThingType& of(int32 type);
  /// Houses have parts that stand nowhere else.
  static bool mayStand(const ItemDB& kind, bool isIndoors);
};

}  // namespace morva
