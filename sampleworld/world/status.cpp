#include "sampleworld/world/status.h"

#include "net/packets/status.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

const auto rememberedPurse = remembers<Purse>("purse");
const auto rememberedExperience = remembers<Experience>("experience");
const auto rememberedCrafts = remembers<Crafts>("crafts");

const auto rememberedStrengths = remembers<StatusAllocationPacket>("strengths");

/// Minds come before muscles; some points are left to spend.
const StatusAllocationPacket& strengthsOf(Person& who) {
  auto& own = who.part<StatusAllocationPacket>();
  const auto each = int16(std::max(who.figure.level / 2, 1));
  if (own.bStr == 0) own = {each, each, each, int16(each + 8), each, each};
  return own;
}

/// That the whole strength follows.
int32 levelOf(Person& who) { return who.figure.level + faithLevel(who); }

int32 hpOf(Person& who) { return maxHp(who) * who.hp / 255; }
int32 mpOf(Person& who) { return maxMp(who) * who.mp / 255; }

const auto statusGreeting = whenEntering<tellStatus>(10);

const auto statusList = answers<tellStatus>(PI_StatusList);

/// Strength comes back by and by, sooner to who sits.
void recover(GameServer& world) {
  for (const auto& who : world.people()) {
    if (!who->isPlayed() || who->hp == 0 || std::min(who->hp, who->mp) == 255) continue;
    const int part = who->condition & PacketUuidPosition::Sit ? 20 : 5;  // of 255
    who->hp = uint8(std::min(who->hp + part, 255));
    who->mp = uint8(std::min(who->mp + part, 255));
    tellHpMp(*who);
  }
}
const auto recovering = every<recover>(3);

void spendPoints(Person& who, const StatusAllocationPacket& totals) {
  who.part<StatusAllocationPacket>() = totals;
  tellStatus(who);
  tellResult(who, PI_StatusAllocation);
}
const auto spendingPoints = answers<spendPoints>();

/// Everybody is an adventurer until they are told otherwise.
struct Occupation {
  int16 job = 0;
};

void employ(Person& who, std::istream& words) {
  words >> who.part<Occupation>().job;
  tellStatus(who);
}
const auto employing = order<employ>("job NUMBER");

}  // namespace

void tellStatus(Person& who) {
  const auto& looks = who.figure;
  const int16 level = looks.level;
  const auto [strength, agility, vitality, intellect, dexterity, luck] = strengthsOf(who);
  auto& crafts = who.part<Crafts>().values;
  if (isVeteran(who) && crafts == Crafts().values) crafts = {105, 230, 410, 520, 1250, 640};
  who.send(PI_StatusList, AvatarStatus{.bStr = strength,
                                       .bAgi = agility,
                                       .bVit = vitality,
                                       .bInt = intellect,
                                       .bDex = dexterity,
                                       .bLuk = luck,
                                       .bLevel = level,
                                       .bJobs = who.part<Occupation>().job,
                                       .bExperience = who.part<Experience>().points,
                                       .bMoney = who.part<Purse>().coins,
                                       .bHP = hpOf(who),
                                       .bMP = mpOf(who),
                                       .name = looks.name,
                                       .gender = looks.gender,
                                       .faceType = looks.faceType,
                                       .hairColor = looks.hairColor,
                                       .hairType = looks.hairType,
                                       .bForge = crafts[0],
                                       .bWoodwork = crafts[1],
                                       .bNeedlework = crafts[2],
                                       .bChasing = crafts[3],
                                       .bAlchemy = crafts[4],
                                       .bCooking = crafts[5],
                                       .maxHP = maxHp(who),
                                       .maxMP = maxMp(who),
                                       .atk = 10 + level,
                                       .matk = 10 + level,
                                       .def = level,
                                       .mdef = level,
                                       .hit = dexterity,
                                       .avd = agility,
                                       .aspd = 100,
                                       .sspd = 100});
  who.part<Health>().most = maxHp(who);
}
int32 maxHp(Person& who) {
  const int32 level = levelOf(who), vitality = strengthsOf(who).bVit;
  return 28 + 4 * level + 6 * vitality + 2 * level * vitality / 10;
}
int32 maxMp(Person& who) { return 16 + 8 * levelOf(who) / 10 + 4 * strengthsOf(who).bInt; }

void tellHpMp(Person& who) {
  who.send(HpMpChangePacketRes{.uuid = who.uuid(), .bHP = hpOf(who), .bMP = mpOf(who)});
}

}  // namespace morva::sample
