// Something that a script has put into the field: a figure, or a scene of the field's kind.
#pragma once
#include <memory>

#include "world/object3d.h"

namespace morva {

class ScriptObject {
 public:
  enum DrawOrder : int32 { Normal = 0, Alpha = 1, Last = 2 };

  /// None for a figure's file that holds none.
  static std::unique_ptr<ScriptObject> load(const std::string& zipName, const std::string& fileName,
                                            SceneObject& parent);
  virtual ~ScriptObject() = default;

  std::string zipName, fileName;
  int32 setNo = 0, index = 0;
  bool isMonsters = false;  // it came with a monster; scripts don't find it by its number alone
  int32 monsterUuid = -1;   // with whose death it ends

  bool isFigure() const { return _isFigure; }
  /// To be placed, turned, scaled and tinted.
  virtual Object3D& getEffect() const = 0;
  /// One frame. False when it is over.
  virtual bool step(int32 milliseconds) = 0;

  // Times are in units of its kind: a figure's frame lasts 15, and a scene's second 500.
  virtual void setAnimation(int32 motion, int32 repeat) = 0;
  virtual void setObjectMaxFrame(int32 time) = 0;
  virtual void setTotal(int32 time) = 0;
  virtual void setStartAnimTime(int32 time) = 0;
  virtual void setAnimDirection(int32 direction) = 0;
  virtual void setDefaultMotion(int32) {}
  virtual void setEffectMove(float x, float z, float speed, uint8 flags) = 0;
  virtual void changeEffectMoveFlag(uint8 flags) = 0;
  virtual void setObjectHight(float height, int32 steps) = 0;
  virtual void ScriptUpdateMove(int32 steps) = 0;
  virtual void stopMoving() {}
  virtual void Skip() {}
  virtual bool isAlive() const = 0;
  /// It fades.
  virtual void effectBreak() = 0;
  virtual void setDrawOrder(DrawOrder order) = 0;
  /// Objects with higher numbers are drawn later.
  virtual void raise() = 0;

 protected:
  explicit ScriptObject(bool isFigure) : _isFigure(isFigure) {}
  int32 raised() const { return 10 * setNo; }

 private:
  bool _isFigure;
};

}  // namespace morva
