/*
 * Keeps each person's running buffs in a list of their own, one entry to a category, and tells the
 * client of each change. addBuff() stamps an end on the world's clock, and a sweep every tenth of
 * a second passes whatever has run out to endBuff(). Either way the treasure bonuses are told anew
 * when kTreasuresAid comes or goes.
 */
#include "sampleworld/world/buffs.h"

#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

struct Buff {
  BuffPacket record;
  double end;  // of the game's time
};
using Buffs = std::vector<Buff>;

void tellBuffs(Person& who) {
  BuffListPacket list;
  for (auto& buff : who.part<Buffs>()) {
    // Worked out from the end each time, as the record holds the duration it was added with. An
    // end of 110 at time 103.5 gives 6; one already past gives 0.
    buff.record.remainTime = int32(std::max(0.0, buff.end - who.world().time()));
    list.array.push_back(buff.record);
  }
  who.send(PI_BuffList, list);
}
const auto buffsGreeting = whenEntering<tellBuffs>(50);

void endBuffs(GameServer& world) {
  for (auto& who : world.people()) {
    // Gathered first, because endBuff() erases from the very list that the inner loop walks.
    std::vector<int16> over;
    for (auto& buff : who->part<Buffs>())
      if (buff.end <= world.time()) over.push_back(buff.record.category);
    for (auto category : over) endBuff(*who, category);
  }
}
const auto buffsEnding = every<endBuffs>(.1);

void blind(Person& who, std::istream& words) {
  int32 seconds = 10;
  words >> seconds;
  addBuff(who, {.category = kBlindness, .remainTime = seconds});
}
const auto blinding = order<blind>("blind SECONDS");

void strengthen(Person& who, std::istream& words) {
  // Words left out keep these values: "buff 4 20" leaves skill at 0, which makes buff 1.
  int32 category = 4, seconds = 10, skill = 0;
  words >> category >> seconds >> skill;
  addBuff(who, {.category = int16(category), .buff = skill * 100 + 1, .remainTime = seconds});
}
const auto strengthening = order<strengthen>("buff CATEGORY SECONDS SKILL");

}  // namespace

void addBuff(Person& who, BuffPacket buff) {
  auto& buffs = who.part<Buffs>();
  // The newer buff wins, even if the older would have lasted longer.
  std::erase_if(buffs, [&](auto& other) { return other.record.category == buff.category; });
  buffs.push_back({buff, who.world().time() + buff.remainTime});
  who.send(PI_BuffAdd, BuffListPacket{{buff}});
  if (buff.category == kTreasuresAid) tellBonuses(who);
}

void endBuff(Person& who, int16 category) {
  std::erase_if(who.part<Buffs>(), [&](auto& buff) { return buff.record.category == category; });
  who.send(PI_BuffDepletion, BuffDepletionPacketRes{{{category}}});
  if (category == kTreasuresAid) tellBonuses(who);
}

bool hasBuff(Person& who, int16 category) {
  return std::ranges::count(who.part<Buffs>(), category,
                            [](const Buff& buff) { return buff.record.category; });
}

}  // namespace morva::sample
