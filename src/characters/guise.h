// What somebody is seen as: the avatar, or exactly one thing in its place. What is shown follows
// from this alone.
#pragma once
#include "characters/avatar.h"
#include "world/objectmbac.h"

namespace morva {

class Guise {
 public:
  /// Actions of the creatures.
  enum MOTION : int32 { ATTACK = 0, WALK = 1, STOP = 2 };

  void begin(SceneObject& parent, Morva_Avatar& avatar) { _parent = parent, _avatar = avatar; }
  /// The avatar is seen again.
  void Dispose();

  /// A monster's look, that somebody has taken; below 0 it ends.
  void SetMagicalModel(int32 number);
  /// What a familiar is, for its whole life.
  void SetSummonModel(int32 number);
  /// A familiar's look, that somebody has taken. While there is one, another is ignored; below 0 it
  /// ends.
  void setFamiliarModelIndex(int32 index);
  int32 magicalModel() const { return _magical.number; }  // -1 is none
  /// Another component's model takes the avatar's place, or with none gives it back.
  void transform(Ref<Objectmbac> into);
  bool isTransformed() const { return bool(_transformation); }

  /// The avatar is seen, and with it what it carries: mascots, after-images.
  bool isItself() const { return !isTransformed() && !creature(); }
  /// The creature that is seen; none when it is the avatar or a transformation.
  Ref<Objectmbac> creature() const;
  void play(MOTION motion);
  /// Begins the motion, unless the creature is in the midst of it.
  void playOn(MOTION motion);
  bool isAtEnd() const;
  /// It stands: at once if it walked, else when its motion is over.
  void comeToRest();

  void SetVisible(bool visible) { _isVisible = visible, show(); }
  /// Once a frame.
  void update(int32 alpha);

 private:
  struct Creature {
    Ref<Objectmbac> model;
    int32 number = -1;
  };
  void load(Creature& creature, const char* kind, int32 number);
  void end(Creature& creature);
  void show();

  Ref<SceneObject> _parent;
  Ref<Morva_Avatar> _avatar;
  Creature _magical, _familiar;
  Ref<Objectmbac> _transformation;
  bool _isVisible = true;
};

}  // namespace morva
