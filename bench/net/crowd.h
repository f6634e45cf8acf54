// One second of a crowded field: 200 players and 150 monsters, of which all do something.
#pragma once
#include "engine/base/random.h"
#include "net/packets/abnormal.h"
#include "net/packets/monster.h"
#include "net/packets/skill.h"
#include "net/packets/status.h"

namespace morva {

/// Calls `take(id, record)` for each message of the second, in the order that they come.
void crowdedSecond(const auto& take) {
  // Seeded at each call, so that every caller gets the same second. The values hang on the order
  // of the draws: one more or one less changes all that follow.
  seedRandom(1);
  auto some = [](int32 most) { return randomBetween(0, most); };
  auto place = [&] { return PacketPosition{uint16(some(65536)), uint16(some(65536))}; };
  // Counts from the same 0x100000 as the players' uuids below, so that attacks aim at the crowd.
  auto uuid = [&] { return 0x100000 + some(200); };

  for (int tenth = 0; tenth < 10; ++tenth) {
    // Positions come in even tenths, thus five times, each with all 200 players.
    if (tenth % 2 == 0) {
      PacketUuidPositionArray players;
      for (int i = 0; i < 200; ++i)
        players.array.push_back({.uuid = 0x100000 + i,
                                 .x = place().x,
                                 .z = place().z,
                                 .hp = uint8(some(256)),
                                 .mp = uint8(some(256)),
                                 .conditionex = some(8) ? 0 : PacketUuidPosition::Poison,
                                 .emotion = int16(some(4) ? 0 : some(40))});
      take(0x0201, players);
    }
    for (int monster = 0; monster < 150; ++monster) {
      // Each monster moves twice, five tenths apart: monster 7 in tenths 2 and 7.
      if (monster % 5 == tenth % 5)
        take(0x0245, MonsterMovePacketRes{monster, 10, place(), place()});
      // Each monster attacks once, in the tenth that is its last digit: monster 47 in tenth 7.
      if (monster % 10 != tenth) continue;
      MonsterFromAttackPacket attack{.monsteruuid = monster, .skill = 3};
      for (int i = 0; i < 2; ++i)
        attack.targetarray.push_back({uuid(), some(900), some(9000), 1, 0});
      take(0x0242, attack);
    }
    // Each player uses one skill in the second: player 13 in tenth 3.
    for (int player = tenth; player < 200; player += 10) {
      SkillExercisePacketRes skill{.skillid = int16(some(900)), .owneruuid = 0x100000 + player};
      for (int i = 0; i < 3; ++i) skill.targetarray.push_back({1, some(150), some(9000)});
      take(0x0142, skill);
      take(0x0131, HpMpChangePacketRes{0x100000 + player, some(9000), some(3000)});
    }
    take(0x4009, MesAbnormalPacket{1 << some(16)});
  }
}

}  // namespace morva
