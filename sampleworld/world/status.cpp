// How strong and how well a character is.
#include "net/packets/status.h"

#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellStatus(Person& who) {
  const auto& looks = who.figure;
  const int16 level = looks.level, value = int16(5 + level);
  const int32 hp = 100 + 20 * level, mp = 50 + 8 * level;
  who.send(PI_StatusList, AvatarStatus{.bStr = value,
                                       .bAgi = value,
                                       .bVit = value,
                                       .bInt = value,
                                       .bDex = value,
                                       .bLuk = value,
                                       .bLevel = level,
                                       .bMoney = 1000,
                                       .bHP = hp * who.hp / 255,
                                       .bMP = mp * who.mp / 255,
                                       .name = looks.name,
                                       .gender = looks.gender,
                                       .faceType = looks.faceType,
                                       .hairColor = looks.hairColor,
                                       .hairType = looks.hairType,
                                       .maxHP = hp,
                                       .maxMP = mp,
                                       .atk = 10 + level,
                                       .matk = 10 + level,
                                       .def = level,
                                       .mdef = level,
                                       .hit = value,
                                       .avd = value,
                                       .aspd = 100,
                                       .sspd = 100});
}
const auto statusGreeting = whenEntering<tellStatus>(10);

const auto statusList = answers<tellStatus>(PI_StatusList);

}  // namespace

}  // namespace morva::sample
