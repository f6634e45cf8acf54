#include "sampleworld/world/status.h"

#include "net/packets/status.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

/// Each of a character's strengths.
int16 strengthOf(const Person& who) { return int16(5 + who.figure.level); }

int32 hpOf(const Person& who) { return maxHp(who) * who.hp / 255; }
int32 mpOf(const Person& who) { return maxMp(who) * who.mp / 255; }

void tellStatus(Person& who) {
  const auto& looks = who.figure;
  const int16 level = looks.level, value = strengthOf(who);
  who.send(PI_StatusList, AvatarStatus{.bStr = value,
                                       .bAgi = value,
                                       .bVit = value,
                                       .bInt = value,
                                       .bDex = value,
                                       .bLuk = value,
                                       .bLevel = level,
                                       .bMoney = 1000,
                                       .bHP = hpOf(who),
                                       .bMP = mpOf(who),
                                       .name = looks.name,
                                       .gender = looks.gender,
                                       .faceType = looks.faceType,
                                       .hairColor = looks.hairColor,
                                       .hairType = looks.hairType,
                                       .maxHP = maxHp(who),
                                       .maxMP = maxMp(who),
                                       .atk = 10 + level,
                                       .matk = 10 + level,
                                       .def = level,
                                       .mdef = level,
                                       .hit = value,
                                       .avd = value,
                                       .aspd = 100,
                                       .sspd = 100});
  who.part<Health>().most = maxHp(who);
}
const auto statusGreeting = whenEntering<tellStatus>(10);

const auto statusList = answers<tellStatus>(PI_StatusList);

}  // namespace

int32 maxHp(const Person& who) {
  const int32 level = who.figure.level, vitality = strengthOf(who);
  return 28 + 4 * level + 6 * vitality + 2 * level * vitality / 10;
}
int32 maxMp(const Person& who) { return 16 + 8 * who.figure.level / 10 + 4 * strengthOf(who); }

void tellHpMp(Person& who) {
  who.send(HpMpChangePacketRes{.uuid = who.uuid(), .bHP = hpOf(who), .bMP = mpOf(who)});
}

}  // namespace morva::sample
