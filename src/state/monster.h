// The monsters around the player, as the server tells them. Handlers write here; what stands in the
// field follows with its next look (battle/monster_news.h).
#pragma once
#include <boost/unordered/unordered_flat_map.hpp>
#include <memory>
#include <optional>

#include "foundation/uuid_table.h"
#include "net/packets/monster.h"

namespace morva {

struct MonsterDB;

/// The last word on it. However often the server speaks between two looks, the field follows once.
struct NativeMonster {
  int32 species = 0;
  int32 monopoly = 0;
  PacketPosition pos;  // where it stands, or will when its move is over
  struct Move {
    int16 tenths;  // of a second
    PacketPosition from, to;
  };
  std::optional<Move> move;
  uint8 hp = 255, hate = 0, otherHate = 0;  // of 255
  int32 abnormal = 0;
  int32 regrownFrom = 0;  // its uuid before; 0 is none
  bool isDead = false;    // until it grows again, or the server tells of it anew

  enum News : uint8 { PLACE = 1, MOVE = 2, HATE = 4, ABNORMAL = 8 };
  uint8 news = 0;  // what the field doesn't know yet
};

class NativeMonsterManager {
 public:
  using Monsters = UuidTable<NativeMonster>;
  Monsters& MonsterList() { return _monsters; }
  /// Whether one is known that stands. Of one that has died, the server is asked when it speaks of
  /// it again.
  bool IsExist(int32 uuid) { return findAlive(uuid) != nullptr; }

  /// One that is known may have another place, and somebody who claims it.
  void MonsterAdd(const MonsterPacket& monster);
  /// These, and no others: who is missing dies. False for those of another area, and for none.
  bool SetMonsterList(const MonsterArrayPacket& monsters);
  void MonsterDeadPush(int32 uuid);
  /// It goes on under another uuid: somebody claimed it, or it grew again.
  void MonsterRegrowth(const MonsterRegrowthPacketRes& regrowth);
  // These three tell whether it is known, as above.
  bool MonsterMove(const MonsterMovePacketRes& move);
  bool MonsterHate(const MonsterHatePacketRes& hate);
  bool MonsterAbnormal(const MonsterAbnormalPacket& ailments);
  void MonsterHyperMode(const MonsterHyperModePacketRes& mode) { hyperModes.push_back(mode); }
  void BigMobUuid(const BigMonsterPacket& monster) { bigMonsters.push_back(monster.monsteruuid); }

  /// What has happened since the field last looked, in order. Whoever applies it takes it.
  struct Events {
    std::vector<MonsterRegrowthPacketRes> regrowths;
    std::vector<int32> changes;  // who have news
    std::vector<int32> deaths;
  } events;
  /// The species of those that were beaten here or go by another uuid now, by their uuids then,
  /// until the player has read of what they did and suffered. After a pause that is much later.
  boost::unordered_flat_map<int32, int32> former;
  /// None for who isn't among them.
  std::shared_ptr<const MonsterDB> formerKind(int32 uuid) const;
  std::vector<MonsterHyperModePacketRes> hyperModes;
  std::vector<int32> bigMonsters;

  /// The field begins anew, and doesn't know them.
  void tellAgain();
  /// Another area has others.
  void Init(int32 area) { *this = {}, _area = area; }
  void atLogin() { Init(0); }

 private:
  NativeMonster* findAlive(int32 uuid);
  void note(int32 uuid, NativeMonster& monster, uint8 news);
  /// The one that went by this uuid before.
  NativeMonster* findRegrown(int32 oldUuid);

  int32 _area = 0;
  Monsters _monsters;
  boost::unordered_flat_map<int32, int32> _regrown;  // by their uuids before, those that followed
};

/// What one of them has left, until the field has read it. One may go as the next one comes.
struct Treasure {
  bool isLost = false;
  std::optional<MonsterTreasureDropPacketRes> drop;  // after that
  std::vector<MonsterTreasureGetPacketRes> taken;

  void atLogin() { *this = {}; }
};

/// Whom each monster hates, as the server said last.
struct HateLogical {
  HateLogicalPacketRes now;
  /// -1 when it is not known.
  int32 SearchHate(int32 monster, int32 player) const;

  void atLogin() { *this = {}; }
};

}  // namespace morva
