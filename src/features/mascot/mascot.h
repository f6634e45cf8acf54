// A small companion: on somebody's body, at their side, or in a menu.
#pragma once
#include "characters/avatar.h"
#include "characters/mascot_kind.h"
#include "world/objectmbac.h"

namespace morva {

class Mascot : public Objectmbac {
 public:
  using STATE = MascotKind::STATE;

  std::shared_ptr<const MascotKind> kind;
  int32 place = 0;  // of kMascotPlaces
  STATE state = STATE::WAITING;

  static Mascot& create(std::shared_ptr<const MascotKind> kind, int32 place, SceneObject& parent);

  struct Owner {
    const Morva_Avatar& body;
    Vector3 position;
    float yaw;
  };
  /// Once a frame, while it shows.
  void follow(const Owner& owner, bool isFighting);
  /// Its owner has come from elsewhere: it needn't walk all the way.
  void leap() { _hasPlace = false; }

  /// Its feet, or those of whoever carries it: what it says floats over that.
  Vector3 ground() const { return MascotPlace::isWorn(place) ? _ownerWas : m_position; }

  /// In a menu it stands still, beside whoever stands in its parent's middle, or on them.
  void standBeside(const Ref<Morva_Avatar>& body);

  MEMBERS(Mascot, Objectmbac)

 private:
  enum MOTION : int32 { WAIT2, MOVE, WAIT };

  void holdOnTo(const Morva_Avatar& body);
  void walkAfter(const Owner& owner);
  void enter(STATE next);
  void play(MOTION motion);
  void passTime();

  const MascotPlace& where() const { return kMascotPlaces[size_t(place)]; }

  Vector3 _ownerWas;
  int32 _idle = 0;  // milliseconds that it has waited
  bool _hasPlace = false;
};

}  // namespace morva
