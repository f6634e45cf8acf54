// The monsters around the player, as the server tells them. Handlers write here; what stands in the
// field follows with its next look (bridge/monster.h).
#pragma once
#include <optional>

#include "foundation/uuid_table.h"
#include "net/packets/monster.h"

namespace morva {

struct NativeMonster {
  int32 species = 0;
  int32 monopoly = 0;
  PacketPosition pos;                        // where it was first
  std::optional<MonsterMovePacketRes> move;  // its last one
  int32 regrownFrom = 0;                     // its uuid before; 0 is none
  bool isDead = false;                       // until it grows again, or the server tells of it anew
};

class NativeMonsterManager {
 public:
  using Monsters = UuidTable<NativeMonster>;
  const Monsters& MonsterList() const { return _monsters; }
  bool IsExist(int32 uuid) const { return _monsters.contains(uuid); }

  /// Of one that is known, only who claims it is new.
  void MonsterAdd(const MonsterPacket& monster);
  /// These, and no others: who is missing dies.
  void SetMonsterList(const MonsterArrayPacket& monsters);
  void MonsterDeadPush(int32 uuid);
  /// It goes on under another uuid: somebody claimed it, or it grew again.
  void MonsterRegrowth(const MonsterRegrowthPacketRes& regrowth);
  // These three tell whether the monster is known.
  bool MonsterMove(const MonsterMovePacketRes& move);
  bool MonsterHate(const MonsterHatePacketRes& hate);
  bool MonsterAbnormal(const MonsterAbnormalPacket& ailments);
  void MonsterHyperMode(const MonsterHyperModePacketRes& mode) { hyperModes.push_back(mode); }
  void BigMobUuid(const BigMonsterPacket& monster) { bigMonsters.push_back(monster.monsteruuid); }

  /// What has happened since the field last looked, in order. Whoever applies it takes it.
  struct Events {
    std::vector<MonsterRegrowthPacketRes> regrowths;
    std::vector<MonsterHatePacketRes> hates;
    std::vector<MonsterMovePacketRes> moves;
    std::vector<MonsterAbnormalPacket> ailments;
    std::vector<int32> deaths;
  } events;
  std::vector<MonsterHyperModePacketRes> hyperModes;
  std::vector<int32> bigMonsters;

  /// Another area has others.
  void Init() { *this = {}; }
  void atLogin() { Init(); }

 private:
  /// The one that went by this uuid before.
  NativeMonster* findRegrown(int32 oldUuid);

  Monsters _monsters;
  UuidTable<int32> _regrown;  // by old uuids, the new ones
};

}  // namespace morva
