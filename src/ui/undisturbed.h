// Who is in the middle of something is left alone. What closes all that is open waits for its end:
// invitations, the window of what didn't fit into the bag, and what greets the player.
//
// An open window counts by itself. A menu holds one of these for what it can't give back once it is
// closed: a fish that was just landed, a trade, a rule that is half made.
#pragma once
#include <functional>

#include "engine/object/scene_object.h"

namespace morva {

class Undisturbed {
 public:
  using Condition = std::function<bool()>;

  /// As long as both live, and, if there is a condition, that holds.
  explicit Undisturbed(SceneObject& menu, Condition holds = nullptr);
  ~Undisturbed();
  Undisturbed(const Undisturbed&) = delete;
  Undisturbed& operator=(const Undisturbed&) = delete;

  static bool isWanted();

 protected:
  const Ref<SceneObject> _menu;
  const Condition _holds;

 private:
  bool isHeld() const { return _menu && (!_holds || _holds()); }
};

/// What the player has begun there and not confirmed: the way back asks before it goes.
class Draft : public Undisturbed {
 public:
  Draft(SceneObject& menu, Condition isBegun);
  ~Draft();
  static bool isBegunIn(const SceneObject& menuOrWindow);
};

/// Nothing is open, nor about to open, no script runs, and for some seconds nobody has fought, nor
/// the player touched anything: they see what comes up now, and have the time.
bool isFieldInSight();

}  // namespace morva
