// A board in towns that tells what goes on. Who stands before it has chosen it.
#pragma once
#include <functional>

#include "world/objectmbac.h"

namespace morva {

class EventBulletinBoard : public Object3D {
 public:
  /// Places it on the ground. `yaw` is in degrees.
  void createObject(int32 x, int32 z, int32 yaw);
  bool isTarget() const;
  /// Opens the page with the events.
  void Selected();

  void Dispose() override;

  MEMBERS(EventBulletinBoard, Object3D, _model)

 protected:
  void onStep() override;

 private:
  bool judgeTarget(Vector3 player);

  Ref<Objectmbac> _model;
};

}  // namespace morva
