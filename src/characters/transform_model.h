// The model that a character turns into with an item, for a while.
#pragma once
#include <array>

#include "characters/guise.h"

namespace morva {

class TransformModelObject : public Component {
 public:
  enum State : int32 { NONE, ON, OFF, STOP, MOVE, MOVE_START, MOVE_END, CHANGE };

  /// Of the character on this object.
  void begin(Guise& guise, Morva_Avatar& avatar) { _guise = &guise, _avatar = avatar; }
  /// -1 ends it; any other item without a model ends it at once.
  void setTransformModel(int32 item, int32 level);
  /// As new, and the character itself is seen again.
  void Initialize();
  /// Once a frame, with whether its owner walks.
  void update(bool isWalking);

  State getNowState() const { return _state; }
  bool isTransformMode() const { return _state > OFF; }
  /// It appears or disappears, and nobody walks.
  bool isChanging() const { return _state == ON || _state == OFF; }
  int32 getItemID() const { return _item; }
  int32 getItemLv() const { return _level; }
  int32 getModelID() const { return _model; }

  /// How high it jumps over what stands in its way.
  float getFreeHight() const { return _info.jump; }
  /// It has jumped there, and leaves a trail.
  void setFreeRun(Vector3 from, Vector3 to);
  bool getFreeRun() const { return _sinceJump > 0; }

  MEMBERS(TransformModelObject, Component)

 protected:
  void onDestroy() override { clearTrail(); }

 private:
  struct Info {
    Vector3 scale{1, 1, 1};
    std::array<int32, 5> motions{0, 1, -1, -1, -1};  // stop, move, and how these begin, end, change
    float jump = 0;
    float turn = 0;  // only game masters see this one and the next
    Vector3 place;
  };
  static Info readInfo(int32 model);
  bool load(int32 model);
  void tellInfo() const;
  void enter(State state);
  bool isInMovie() const;
  void playEmotion(float from);
  void flash();
  void clearTrail();

  Guise* _guise = nullptr;
  Ref<Morva_Avatar> _avatar;
  Ref<Objectmbac> _figure;
  Info _info;
  int32 _item = -1, _level = 0, _model = -1;
  State _state = NONE;
  int32 _time = 0;       // milliseconds in this state
  int32 _sinceJump = 0;  // milliseconds that the camera has to look through walls
  std::vector<Ref<Objectmbac>> _trail;
  int32 _trailTime = 0;
};

}  // namespace morva
