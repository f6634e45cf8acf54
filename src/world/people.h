// Who stands in the world. The player, the neighbours, the monsters and the party say here whom
// they know; until then nobody is there.
#pragma once
#include <functional>

#include "engine/base/global.h"
#include "state/customer.h"
#include "world/object3d.h"

namespace morva {

struct People;
People& people();

struct People {
  Ref<Object3D> player;
  std::function<Ref<Object3D>(int32 uuid)> neighbour = [](int32) { return nullptr; };
  std::function<Ref<Object3D>(int32 uuid)> monster = [](int32) { return nullptr; };
  /// Of a familiar, whose it is; anybody else is their own.
  std::function<int32(int32 uuid)> owner = [](int32 uuid) { return uuid; };
  /// By its number among its player's, from 0.
  std::function<Ref<Object3D>(int32 owner, int32 index)> familiar = [](int32, int32) {
    return nullptr;
  };
  /// Of the player's party, the player left out.
  std::function<bool(int32 uuid)> isPartyMember = [](int32) { return false; };
  /// Whose party the player is in: its leader's uuid, or the player's own.
  std::function<int32()> partyID = [] { return customer().loginAvatarUuid; };
  /// The item type of the player's weapon; 0 is none.
  std::function<int32()> playerWeaponType = [] { return 0; };
  std::function<int32()> playerHp = [] { return 1; };

  /// The player or a neighbour.
  Ref<Object3D> character(int32 uuid) const {
    return uuid == customer().loginAvatarUuid && player ? player : neighbour(uuid);
  }
};

inline Global<People> thePeople;
inline People& people() { return *thePeople; }

}  // namespace morva
