// Which gods characters serve, and what these grant.
#include "net/packets/faith.h"

#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

constexpr int8 kFire = 1, kDiscovery = 7;

struct Devotion {
  FaithStatusInfoPacket status{.openFaith = 1,
                               .unlockFaithBitFlg = 1 << (kFire - 1) | 1 << (kDiscovery - 1)};
  std::vector<FaithLevelInfoPacket> levels{{.faithId = kFire, .level = 12, .exp = 9'000'000},
                                           {.faithId = kDiscovery, .level = 4}};
};
const auto rememberedDevotion = remembers<Devotion>("devotion");

struct Prayers {
  int32 count = 0;
};
const auto rememberedPrayers = remembers<Prayers>("prayers");

/// From some level on gods listen, and to who has prayed to them.
bool isHeard(Person& who) { return who.figure.level >= 400 || who.part<Prayers>().count > 0; }

void tellFaith(Person& who) {
  if (!isHeard(who)) return;
  const auto& [status, levels] = who.part<Devotion>();
  who.send(FaithInfoPacket{status, levels});
}
const auto faithGreeting = whenEntering<tellFaith>(15);

void pray(Person& who) {
  if (!isHeard(who))
    who.part<Devotion>().levels = {{.faithId = kFire, .level = 1},
                                   {.faithId = kDiscovery, .level = 1}};
  ++who.part<Prayers>().count;
  tellFaith(who);
  tellNote(who, spoken("神々があなたに気づきました。信仰を選べます。~"
                       "The gods have noticed you: you can choose one of them to serve."));
}
const auto candle = whenUsed(8313, pray);

void convert(Person& who, const FaithChangePacket& wish) {
  auto& now = who.part<Devotion>().status;
  now.faithId = int8(wish.faithId);
  who.send(FaithChangePacketRes{0, FaithChangePacketRes::RESULT_NONE, now.faithId, now.skillId1,
                                now.skillId2, now.skillId3, now.skillId4, now.skillId5});
}
const auto converting = answers<convert>();

void chooseSkills(Person& who, const FaithChangeSkillPacket& wish) {
  auto& now = who.part<Devotion>().status;
  now.skillId1 = wish.skillId1, now.skillId2 = wish.skillId2, now.skillId3 = wish.skillId3;
  now.skillId4 = wish.skillId4, now.skillId5 = wish.skillId5;
  tellResult(who, PI_ChangeFaithSkill);
}
const auto choosingSkills = answers<chooseSkills>();

}  // namespace

int32 faithLevel(Person& who) {
  int32 highest = 0;
  if (isHeard(who))
    for (const auto& god : who.part<Devotion>().levels) highest = std::max(highest, +god.level);
  return highest;
}

void deepenFaith(Person& who) {
  constexpr int32 kExperience = 50'000;
  auto& [status, levels] = who.part<Devotion>();
  for (auto& god : levels) {
    if (god.faithId != status.faithId) continue;
    god.exp += kExperience;
    auto told = god;
    told.addExp = kExperience;
    who.send(told);
  }
}

}  // namespace morva::sample
