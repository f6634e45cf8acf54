// What a character has been asked to do, and the marks that scripts leave on it.
#include "net/packets/mission.h"
#include "net/packets/script.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

void tellFlags(Person& who) { who.send(PI_EventFlagList, who.part<FlagListPacket>()); }
const auto flags = whenEntering<tellFlags>(60);

/// Everybody begins with the same ones, through with the first missions, which teach the game and
/// keep menus closed. Numbers of quests are high.
void tellMissions(Person& who) {
  auto& missions = who.part<MissionArrayPacket>().array;
  if (missions.empty()) {
    missions.push_back({.id = 4,
                        .title = "はじめの一歩",
                        .titlesub = "港の朝",
                        .mes = "灯台のそばの案内人に/話しかけてみよう。@////"});
    missions.push_back({.id = 100003,
                        .title = "畑を守れ",
                        .mes = "きのこがふえすぎた。/少しへらしてほしい。@きのこ////",
                        .enemy = {{"ころころ茸", 0, 3}}});
  }
  who.send(PI_EventList, MissionArrayPacket{missions});
}
const auto missionsGreeting = whenEntering<tellMissions>(70);

void countMissions(Person& who) {
  who.send(PI_MissionProgression, PacketInt{int32(who.part<MissionArrayPacket>().array.size())});
}
const auto countingMissions = answers<countMissions>(PI_MissionProgression);

/// One of the area's scripts begins, whatever the player does.
void beginScript(Person& who, std::istream& words) {
  int32 entry = 0;
  words >> entry;
  who.send(EventExecuteRequestPacketRes{who.place.area, entry});
}
const auto scriptsBegin = order<beginScript>("script ENTRY");

void resizeBag(Person& who, std::istream& words) {
  constexpr int16 kMore = 2005, kLeast = 50;
  auto& size = who.part<Bag>().size;
  words >> size;
  auto& flags = who.part<FlagListPacket>().array;
  std::erase_if(flags, [](const FlagUnit& flag) { return flag.flagID == kMore; });
  flags.push_back({kMore, int16(size - kLeast)});
  tellFlags(who);
}
const auto bagsChange = order<resizeBag>("bag SIZE");

}  // namespace
}  // namespace morva::sample
