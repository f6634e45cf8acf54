// What monsters drop for the player: it lies in the field until somebody touches it, or it is lost.
#pragma once
#include "engine/object/singleton.h"
#include "net/packets/monster.h"
#include "world/objectmbac.h"

namespace morva {

class NamePlate;

class TreasureObj : public Object3D {
 public:
  void lie(Vector3 place);
  void update() override;
  /// Asks the server for it, once.
  void isTouched();
  bool isThere = true;

  MEMBERS(TreasureObj, Object3D)

 private:
  Ref<Objectmbac> _chest;
  std::shared_ptr<NamePlate> _mark;
};

class TreasureObjManager : public Singleton<TreasureObjManager> {
 public:
  /// Follows what the server has said. Once a frame.
  void update();
  /// Another area begins.
  void Dispose();
  /// For the map: none, or the one that lies there.
  Ref<TreasureObj> treasure() const { return _treasure; }

  MEMBERS(TreasureObjManager, Singleton<TreasureObjManager>)

 private:
  void CreateObj(PacketPosition place);
  static void GetTreasure(const MonsterTreasureGetPacketRes& taken);

  Ref<TreasureObj> _treasure;
};

}  // namespace morva
