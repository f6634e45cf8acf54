// What a character has been asked to do, and the marks that scripts leave on it.
#include "sampleworld/world/missions.h"

#include "net/packets/mission.h"
#include "net/packets/script.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

const auto rememberedFlags = remembers<FlagListPacket>("flags");
const auto rememberedMissions = remembers<MissionArrayPacket>("missions");

void tellFlags(Person& who) {
  constexpr FlagUnit kMazeFloors{8011, 3};  // that the character has been through
  auto& flags = who.part<FlagListPacket>();
  if (std::ranges::find(flags.array, kMazeFloors.flagID, &FlagUnit::flagID) == flags.array.end())
    flags.array.push_back(kMazeFloors);
  who.send(PI_EventFlagList, flags);
}
const auto flags = whenEntering<tellFlags>(60);

/// Everybody begins with the same quests, and is through with the missions that teach the game and
/// keep menus closed; veterans with all that open one. Numbers of quests are high.
void tellMissions(Person& who) {
  auto& missions = who.part<MissionArrayPacket>().array;
  if (missions.empty()) {
    missions.push_back(
        {.id = isVeteran(who) ? 170 : 4,
         .title = "はじめの一歩~First steps",
         .titlesub = "港の朝~Morning at the shore",
         .mes = "草原の案内人に/話しかけてみよう。@////~Talk to the guide/in the meadow.@////"});
    missions.push_back({.id = 100003,
                        .title = "畑を守れ~Save the fields",
                        .mes = "きのこがふえすぎた。/少しへらしてほしい。@きのこ////~There are too "
                               "many mushrooms./Please thin them out.@Mushrooms////",
                        .enemy = {{"ころころ茸~Rolling mushroom", 0, 3}}});
    missions.push_back({.id = 100004,
                        .title = "薬師のたのみ~The healer's wish",
                        .mes = "港の薬師が/やくそうを切らしている。@かご////~The healer at the "
                               "harbour/is out of herbs.@Basket////",
                        .item = {{"やくそう~Herb", 1, 9}}});
  }
  MissionArrayPacket told{missions};
  for (auto& mission : told.array) {
    for (auto* text : {&mission.title, &mission.titlesub, &mission.mes}) *text = spoken(*text);
    for (auto& enemy : mission.enemy) enemy.name = spoken(enemy.name);
    for (auto& item : mission.item) item.name = spoken(item.name);
  }
  who.send(PI_EventList, told);
}
const auto missionsGreeting = whenEntering<tellMissions>(70);

void giveUp(Person& who, const QuestGiveupPacket& quest) {
  std::erase_if(who.part<MissionArrayPacket>().array,
                [&](const MissionPacket& mission) { return mission.id == quest.questid; });
  tellResult(who, PI_QuestGiveup);
  tellMissions(who);
}
const auto givingUp = answers<giveUp>();

void countMissions(Person& who) {
  who.send(PI_MissionProgression, PacketInt{int32(who.part<MissionArrayPacket>().array.size())});
}
const auto countingMissions = answers<countMissions>(PI_MissionProgression);

/// One of the area's scripts begins, whatever the player does.
void beginScript(Person& who, std::istream& words) {
  int32 entry = 0;
  words >> entry;
  who.send(EventExecuteRequestPacketRes{shownArea(who), entry});
}
const auto scriptsBegin = order<beginScript>("script ENTRY");

/// 2001 with 1 makes a game master.
void flagByHand(Person& who, std::istream& words) {
  int16 flag = 0, value = 0;
  if (words >> flag >> value) setFlag(who, flag, value);
}
const auto flagging = order<flagByHand>("flag NUMBER VALUE");

}  // namespace

int16& flagOf(Person& who, int16 flag) {
  auto& flags = who.part<FlagListPacket>().array;
  const auto known = std::ranges::find(flags, flag, &FlagUnit::flagID);
  return (known == flags.end() ? flags.emplace_back(FlagUnit{flag}) : *known).value;
}

void setFlag(Person& who, int16 flag, int16 value) {
  flagOf(who, flag) = value;
  tellFlags(who);
}

}  // namespace morva::sample
