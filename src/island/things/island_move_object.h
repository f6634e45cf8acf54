// The controls for a thing that the player holds: where it goes, how it stands, how high it hangs.
#pragma once
#include "engine/object/event.h"
#include "engine/task/task.h"
#include "island/things/island_object.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"
#include "world/morva_grid.h"

namespace morva {

class IslandMoveObject : public Component {
 public:
  static constexpr const char* TemplateName = "UI_IslandMoveObject";
  /// What the pad moves now.
  enum Mode : int32 { POSITION, DIRECTION, HEIGHT };

  /// Gives the player a thing that stands there, or one that has just come out of the bag.
  static void hold(Ref<IslandObject> thing, bool isNew);
  /// What the player holds and has never put down. Mostly none.
  static Ref<IslandObject> newInHand();

  void PushSelectButton(int32 mode);
  void PushTurn(int32 quarters);
  /// Puts it down. The player hears it when that can't be.
  void PushFinish() { put(/*another=*/false); }
  /// The same, and takes the next one of its kind.
  void PushPutButton() { put(/*another=*/true); }
  /// Back to where it was, or into the bag. While that is full the player holds it on.
  Task<> PushReturn();

  MEMBERS(IslandMoveObject, Component, _modes, _another, _explanation, _left, _turns,
          PushSelectButton, PushTurn, PushFinish, PushPutButton, PushReturn)

 protected:
  void onCreate() override;
  void onStep() override;
  void onDestroy() override;

 private:
  void take(Ref<IslandObject> thing, bool isNew);
  Task<> put(bool another);
  Task<bool> mayStay();
  bool hasAnother() const;
  void carry(Vector2 stick, int32 milliseconds);

  std::vector<Ref<ButtonExpansion>> _modes;  // by Mode
  Ref<ButtonExpansion> _another;
  UIEvent<std::string> _explanation, _left;
  UIEvent<bool> _turns;

  /// What hangs on a wall goes with it.
  void follow();

  Ref<IslandObject> _thing;
  IslandObject::Pose _taken;  // where it was when it was taken in hand
  std::vector<Ref<IslandObject>> _hung;
  Ref<MorvaGrid> _grid;
  Mode _mode = POSITION;
  bool _isNew = false, _isAsking = false;
  std::optional<Undisturbed> _holding;
};

}  // namespace morva
