// Which gods characters serve, and what these grant.
#include "net/packets/faith.h"

#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/faith.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/status.h"
#include "state/faith.h"

namespace morva::sample {
namespace {

struct Devotion {
  // Each god has the bit at its id less one; an id of 3 would be 1 << 2, which is 4.
  FaithStatusInfoPacket status{.openFaith = 1,
                               .unlockFaithBitFlg = 1 << (kFire - 1) | 1 << (kDiscovery - 1)};
  // Only gods listed here can gain experience or grant anything.
  std::vector<FaithLevelInfoPacket> levels{{.faithId = kFire, .level = 12, .exp = 9'000'000},
                                           {.faithId = kDiscovery, .level = 4}};
};
const auto rememberedDevotion = remembers<Devotion>("devotion");

/// From some level on gods listen.
bool isHeard(const Person& who) { return who.figure.level >= 400; }

void tellFaith(Person& who) {
  if (!isHeard(who)) return;
  const auto& [status, levels] = who.part<Devotion>();
  who.send(FaithInfoPacket{status, levels});
}
const auto faithGreeting = whenEntering<tellFaith>(15);

/// An offering is as good as many fights. It is given back where nobody takes it.
void pray(Person& who) {
  constexpr int32 kCandle = 8313, kExperience = 15'000'000;
  // A faithId of 0 means that no god is served yet.
  if (who.part<Devotion>().status.faithId) return deepenFaith(who, kExperience);
  give(who, newItem(kCandle));
  tellNote(who, spoken(isHeard(who) ? "まず、ステータスの「信仰」で神を選びましょう。~"
                                      "First choose a god to serve, under Faith in your status."
                                    : "神々の声は、レベル400から聞こえます。~"
                                      "You can hear the gods from level 400 on."));
}
// Must be the same number as kCandle in pray(), which gives back that item.
const auto candle = whenUsed(8313, pray);

void convert(Person& who, const FaithChangePacket& wish) {
  auto& now = who.part<Devotion>().status;
  // Only the god changes. The five chosen skills stay, and go back to the client along with it.
  now.faithId = int8(wish.faithId);
  who.send(FaithChangePacketRes{0, FaithChangePacketRes::RESULT_NONE, now.faithId, now.skillId1,
                                now.skillId2, now.skillId3, now.skillId4, now.skillId5});
  // Which powers count depends on the god served, so the bonuses are told anew.
  tellBonuses(who);
}
const auto converting = answers<convert>();

void chooseSkills(Person& who, const FaithChangeSkillPacket& wish) {
  auto& now = who.part<Devotion>().status;
  now.skillId1 = wish.skillId1, now.skillId2 = wish.skillId2, now.skillId3 = wish.skillId3;
  now.skillId4 = wish.skillId4, now.skillId5 = wish.skillId5;
  tellResult(who, PI_ChangeFaithSkill);
  tellBonuses(who);
}
const auto choosingSkills = answers<chooseSkills>();

}  // namespace

int32 faithLevel(Person& who) {
  int32 highest = 0;
  // Below the level at which gods listen this stays 0, whatever the levels say. The plus makes
  // each level a plain int, as std::max wants two of one type.
  if (isHeard(who))
    for (const auto& god : who.part<Devotion>().levels) highest = std::max(highest, +god.level);
  return highest;
}

// Gifts count 1 each for any god whose level reaches them, served or not. Powers add their own
// amount, but only if their god is served or their id is among the five chosen skills. Two gifts
// and one power of 5 make 7.
int32 bonusOfFaith(Person& who, Bonus value) {
  if (!isHeard(who)) return 0;
  const auto& [status, levels] = who.part<Devotion>();
  // Borrowed powers must pass this, too: choosing a skill doesn't spare the level that its god
  // must have.
  const auto reaches = [&](const auto& grant) {
    return std::ranges::any_of(levels, [&](const FaithLevelInfoPacket& god) {
      return god.faithId == grant.god && god.level >= grant.level;
    });
  };
  const int16 borrowed[] = {status.skillId1, status.skillId2, status.skillId3, status.skillId4,
                            status.skillId5};
  int32 sum = 0;
  for (const auto& gift : giftsOfGods()) sum += gift.raises == value && reaches(gift);
  for (const auto& power : powersOfGods())
    if (power.raises == value && reaches(power) &&
        (power.god == status.faithId || std::ranges::count(borrowed, power.id)))
      sum += power.by;
  return sum;
}

void deepenFaith(Person& who, int32 experience) {
  auto& [status, levels] = who.part<Devotion>();
  // Finds nothing while no god is served, and then the experience is dropped without a word.
  const auto god = std::ranges::find(levels, status.faithId, &FaithLevelInfoPacket::faithId);
  if (god == levels.end()) return;
  const int16 before = god->level;
  // One gain may raise several levels. Each is paid for at its own price before the level goes up:
  // if two levels cost 10 and 20, then 35 raises both and leaves 5.
  for (god->exp += experience; god->exp >= Faith::nextExp(god->level); ++god->level)
    god->exp -= Faith::nextExp(god->level);
  // A copy, so that the gain is told to the client but not kept in the devotion.
  auto told = *god;
  told.addExp = experience, told.addLevel = int16(god->level - before);
  who.send(told);
  // Status and bonuses hang on the level, not on the experience within it.
  if (told.addLevel == 0) return;
  tellStatus(who);
  tellBonuses(who);
}

}  // namespace morva::sample
