// A figure that a script has on its stage: it plays motions, walks, rises, turns to whoever
// matters, and ends.
#pragma once
#include <map>

#include "battle/monster_steps.h"

namespace morva {

class ScriptFigure : public Objectmbac {
 public:
  /// What happens at a motion's end. Others begin it anew.
  enum End : int32 {
    TO_DEFAULT = 0,       // the default motion follows
    LOOPS = 1,            //
    LIES_THEN_FADES = 2,  //
    FADES_MOVING = 3,     // in its default motion
    HOLDS = 4,            //
    HOLDS_ITS_START = 6,  // all the time
    VANISHES = 8,         //
  };
  enum MoveFlag : uint8 {
    KEEP_YAW = 0x01,
    KEEP_HEIGHT = 0x02,
    DEFAULT_AFTER_WALK = 0x04,  // if its motion loops
    FACE_PLAYER = 0x08,
    FACE_CAMERA = 0x10,  // also from above; as it stands
    FACE_CAMERA_YAW = 0x20,
  };

  int32 m_UUID = 0, m_index = -1;  // by what scripts know it
  int32 m_defaultMotion = 0;
  int32 m_animDirection = 1;  // -1 is backwards, where that exists
  uint8 m_moveFlag = 0;
  bool m_alive = true;
  MonsterWalk walk;
  bool isBillBoard() const { return m_moveFlag & (FACE_CAMERA | FACE_CAMERA_YAW); }

  void initialize() override;
  /// One frame. False when it is over.
  bool step(int32 milliseconds);

  void playMotion(int32 motion, int32 end);
  /// Of the motion that it plays.
  void setRepeatFlag(int32 end);
  /// In so many steps, to a height above the ground; 0 steps are at once. Height 0 in 0 steps ends
  /// a rise where it is.
  void setObjectHight(float height, int32 steps);
  void ScriptEffectMoveSynchro(int32 steps);
  /// To the end of its walk and its rise.
  void Skip();
  /// It fades, from now on.
  void effectBreak();

  MEMBERS(ScriptFigure, Objectmbac)

 private:
  bool atEnd(float step) const;
  void stepMotion(int32 milliseconds);
  void stepWalk(int32 milliseconds);
  void act();
  void turnTo(Vector2 way);
  void endWalk();

  DeathClock _death;
  float _height = 0;
  int32 _heightStep = 0, _heightSteps = 0;
};

/// What figures that a script has given to a kind of monster do at their motion's end.
struct MonsterScriptActions {
  enum Action : int32 {
    PLAYS_DEFAULT = 0,
    HOLDS_AND_ENDS = 2,
    HOLDS = 4,
    STANDS_STILL = 6,
    ENDS = 8
  };
  struct Entry {
    int32 area = 0, action = 0;
  };
  std::map<std::pair<int32, int32>, Entry> entries;  // by the monster's id and the figure's index
};
MonsterScriptActions& monsterScriptActions();

}  // namespace morva
