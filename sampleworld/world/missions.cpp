// What a character has been asked to do, and the marks that scripts leave on it.
#include "sampleworld/world/missions.h"

#include "net/packets/mission.h"
#include "net/packets/script.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/script_runs.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

// Flags and missions are kept in the very packets that are sent, so progress within a mission, its
// flags and counts, lasts as well.
const auto rememberedFlags = remembers<FlagListPacket>("flags");
const auto rememberedMissions = remembers<MissionArrayPacket>("missions");

// The flag whose value is the number of the story mission finished last. endQuest() sets it and
// hasQuest() reads it.
constexpr int16 kCleared = FlagListPacket::FLAG_MISSIONCLEAR;

void tellFlags(Person& who) {
  constexpr FlagUnit kMazeFloors{8011, 3};  // that the character has been through
  auto& flags = who.part<FlagListPacket>();
  // Added just when missing, so a value that was set later stays. The client gets the whole list
  // each time.
  if (std::ranges::find(flags.array, kMazeFloors.flagID, &FlagUnit::flagID) == flags.array.end())
    flags.array.push_back(kMazeFloors);
  who.send(PI_EventFlagList, flags);
}
const auto flags = whenEntering<tellFlags>(60);

constexpr int32 kFirstQuest = 100'000;
bool isQuest(const MissionPacket& one) { return one.id > kFirstQuest; }
// Story missions, type 0, keep their number, and all other types share the range above
// kFirstQuest: type 0 with 4 is 4, type 1 with 3 is 100003. Two types other than 0 with the same
// number would be the same mission.
constexpr int32 idOf(int32 type, int32 number) { return type ? kFirstQuest + number : number; }

constexpr int32 kAshore = 3;

/// All that there is to do, as its list tells it.
const MissionPacket kAll[] = {
    {.id = kAshore,
     .title = "上陸~Ashore",
     .titlesub = "港の朝~Morning at the shore",
     .mes = "だれかがこちらへ来る。@////~Somebody is coming your way.@////"},
    {.id = 4,
     .title = "はじめの一歩~First steps",
     .titlesub = "港の朝~Morning at the shore",
     .mes = "ころころ茸を2ひきたおして、/草原の案内人に/話しかけてみよう。@道ばた////~Beat two "
            "rolling "
            "mushrooms,/then talk to the guide/in the meadow.@Beside the path////",
     .enemy = {{"ころころ茸~Rolling mushroom", 0, 2}}},
    {.id = 5,
     .title = "消えた灯~The lamp that went out",
     .titlesub = "村へ~To the village",
     .mes =
         "やなぎの村の灯守りが/待っている。/案内人が送ってくれる。@////~The lamplighter of/Willow "
         "Village is waiting./The guide takes you there.@////"},
    {.id = 6,
     .title = "もみの樹脂~Fir resin",
     .titlesub = "森へ~Into the wood",
     .mes = "もみの森の古い木から/樹脂を集め、/灯守りにとどけよう。@古いもみ////~Gather resin from "
            "old/trees in the Fir Wood,/for the lamplighter.@Old firs////",
     .item = {{"もみの樹脂~Fir resin", 31, 3}}},
    {.id = 7,
     .title = "迷宮の火種~The spark below",
     .titlesub = "迷宮へ~Into the maze",
     .mes = "沈んだ迷宮の1階の火種を/灯守りにとどけよう。/レベル6から船頭が送る。@迷宮の奥////"
            "~Bring the lamplighter the spark/from floor 1 of the maze. The/ferryman takes you at "
            "level 6.@The far end////",
     .item = {{"迷宮の火種~Old spark", 32, 1}}},
    {.id = 8,
     .title = "港の灯~The harbour's light",
     .titlesub = "これからも~From now on",
     .mes = "灯がともり、船も帰ってくる。/地図に緑のしるしがある人に/手を貸そう。@////~The lamp "
            "burns, and the ships/come home. Whoever has a green/mark on the map needs you.@////"},
    {.id = 170,
     .title = "これからも~From now on",
     .titlesub = "風わたる草原~Windy Meadow",
     .mes =
         "地図に緑のしるしがある人に/手を貸そう。@////~Whoever has a green mark/on the map needs "
         "you.@////"},
    {.id = kFirstQuest + 3,
     .title = "畑を守れ~Save the fields",
     .mes = "きのこがふえすぎた。/少しへらして、/草原の農夫に知らせよう。@きのこ////~There are too "
            "many "
            "mushrooms./Please thin them out, and/tell the farmer.@Mushrooms////",
     .enemy = {{"ころころ茸~Rolling mushroom", 0, 3}}},
    {.id = kFirstQuest + 4,
     .title = "薬師のたのみ~The healer's wish",
     .mes = "やなぎの村の薬師が/やくそうを切らしている。@草原の船頭////"
            "~The healer of Willow/Village is out of herbs.@The ferryman////",
     .item = {{"やくそう~Herb", 1, 9}}},
    {.id = kFirstQuest + 5,
     .title = "石ではない石~Stones that aren't",
     .mes = "東の石ころは爆発する。/3つかたづけて、/草原の農夫に知らせよう。@石ころ////~The stones "
            "in the "
            "east/blow up. Beat three, and/tell the farmer.@Stones////",
     .enemy = {{"石ころもどき~False pebble", 0, 3}}},
    {.id = kFirstQuest + 6,
     .title = "歩く巨岩~The rock that walks",
     .mes = "東の遺跡の巨岩を/仲間とたおして、/草原の農夫に知らせよう。@巨岩////~Beat the colossus "
            "in the/ruins, with friends, and/tell the farmer.@The colossus////",
     .enemy = {{"苔むす巨岩~Mossy colossus", 0, 1}}},
};

/// Of what has been fulfilled by a defeat.
struct Fulfilment {
  // The world's time from which the changed list may be told. It isn't remembered, and needn't be:
  // entering tells the whole list anyway.
  double toldAt = 0;  // 0 once it was told
};

// A toldAt of 0 passes this test too; tellFulfilment() is what leaves those people alone.
void tellFulfilments(GameServer& world) {
  for (auto& who : world.people())
    if (world.time() >= who->part<Fulfilment>().toldAt) tellFulfilment(*who);
}
const auto fulfilments = every<tellFulfilments>(.5);

// The pointer holds until a mission is added or removed. Null if the character doesn't have it.
MissionPacket* findMission(Person& who, int32 id) {
  auto& all = who.part<MissionArrayPacket>().array;
  const auto found = std::ranges::find(all, id, &MissionPacket::id);
  return found == all.end() ? nullptr : &*found;
}

// Puts in a fresh copy from kAll, with its counts at the start. An unknown id, or one that the
// character has already, changes nothing.
void takeUp(Person& who, int32 id) {
  const auto* known = std::ranges::find(kAll, id, &MissionPacket::id);
  if (known != std::end(kAll) && !findMission(who, id))
    who.part<MissionArrayPacket>().array.push_back(*known);
}

/// Who was here before there was a story is through with the missions that teach the game and keep
/// menus closed; veterans with all that open one. Numbers of quests are high.
void tellMissions(Person& who) {
  auto& missions = who.part<MissionArrayPacket>().array;
  // An empty list gets a first set, of which two are quests. beginStory() puts in its mission
  // beforehand, so a character coming ashore doesn't get these.
  if (missions.empty())
    for (const int32 id : {isVeteran(who) ? 170 : 4, kFirstQuest + 3, kFirstQuest + 4})
      takeUp(who, id);
  // A copy, because spoken() changes the texts for this player. The stored names must stay as in
  // kAll, since countDefeat() compares them with the monster's name.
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
  // An id that the character doesn't have removes nothing, but is answered in the same way.
  std::erase_if(who.part<MissionArrayPacket>().array,
                [&](const MissionPacket& mission) { return mission.id == quest.questid; });
  tellResult(who, PI_QuestGiveup);
  tellQuests(who);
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
  // Both numbers must be readable and fit into int16, otherwise no flag is touched.
  if (words >> flag >> value) setFlag(who, flag, value);
}
const auto flagging = order<flagByHand>("flag NUMBER VALUE");

}  // namespace

void beginStory(Person& who) { takeUp(who, kAshore); }
bool isComingAshore(Person& who) { return hasQuest(who, 0, kAshore); }

void tellQuests(Person& who) {
  tellMissions(who);
  renewMarks(who);
}

void tellFulfilment(Person& who) {
  // The time is set to 0 before telling, so each fulfilment is told once. It isn't compared here:
  // whoever calls this early has it told at once.
  if (std::exchange(who.part<Fulfilment>().toldAt, 0) != 0) tellQuests(who);
}

// A finished story mission stays in the list until the next one starts, so the list alone doesn't
// decide. After endQuest() with type 0 and 4, kCleared is 4 and mission 4 no longer counts; once 5
// has started, 4 isn't 5 and mission 5 counts.
bool hasQuest(Person& who, int32 type, int32 number) {
  return findMission(who, idOf(type, number)) && !(type == 0 && flagOf(who, kCleared) == number);
}

// Story missions don't take up room. The first set has two quests, which leaves room for one.
bool hasRoomForQuest(Person& who) {
  constexpr int32 kMost = 3;
  return std::ranges::count_if(who.part<MissionArrayPacket>().array, isQuest) < kMost;
}

// Gives -2 if the character has it already, -1 if there is no room, else 0. Nothing is sent from
// here: the client learns of it with the next tellQuests().
int32 startQuest(Person& who, int32 type, int32 number) {
  if (hasQuest(who, type, number)) return -2;
  if (type && !hasRoomForQuest(who)) return -1;
  // There is one story mission at a time, so the former goes, finished or not. Quests stay.
  if (!type) std::erase_if(who.part<MissionArrayPacket>().array, std::not_fn(isQuest));
  takeUp(who, idOf(type, number));
  return 0;
}

void endQuest(Person& who, int32 type, int32 number) {
  // The story mission itself stays in the list, marked by the flag, which is sent at once. A quest
  // is taken out below without a message.
  if (!type) return setFlag(who, kCleared, int16(number));
  std::erase_if(who.part<MissionArrayPacket>().array,
                [&](const MissionPacket& one) { return one.id == idOf(type, number); });
}

int16 questFlag(Person& who, int32 type, int32 number, int32 flag) {
  const auto* quest = hasQuest(who, type, number) ? findMission(who, idOf(type, number)) : nullptr;
  // The cast turns a negative index into a huge one, so one comparison rules out both ends.
  // Without the quest, or beyond its flags, the answer is 0.
  return quest && size_t(flag) < quest->flag.size() ? int16(quest->flag[size_t(flag)]) : int16(0);
}

void setQuestFlag(Person& who, int32 type, int32 number, int32 flag, int32 value) {
  // Goes by the list alone, so a finished story mission can still be written to, while questFlag()
  // gives 0 for it.
  auto* quest = findMission(who, idOf(type, number));
  if (quest && size_t(flag) < quest->flag.size()) quest->flag[size_t(flag)] = int16(value);
}

// One defeat counts for every mission that names the monster. Mission 4 wants two mushrooms: the
// first makes it 1 of 2, the second 2 of 2, which sets flag 0 and the time for telling. Further
// ones are skipped.
void countDefeat(Person& who, std::string_view monster) {
  for (auto& quest : who.part<MissionArrayPacket>().array) {
    if (quest.enemy.empty() || quest.flag[0] == 1) continue;
    for (auto& enemy : quest.enemy)
      if (enemy.name == monster) enemy.now = std::min<int16>(enemy.now + 1, enemy.max);
    // With several kinds of enemies, all must be complete.
    if (!std::ranges::all_of(quest.enemy, [](auto& one) { return one.now == one.max; })) continue;
    quest.flag[0] = 1;
    constexpr double kFall = 2;  // clients count, and say so, once the monster lies there
    // One time for the whole person: a second fulfilment within the two seconds moves it back, and
    // both are then told together.
    who.part<Fulfilment>().toldAt = who.world().time() + kFall;
  }
}

// A flag not known yet is added, so merely reading one makes the list longer. The reference holds
// until the next flag is added.
int16& flagOf(Person& who, int16 flag) {
  auto& flags = who.part<FlagListPacket>().array;
  const auto known = std::ranges::find(flags, flag, &FlagUnit::flagID);
  return (known == flags.end() ? flags.emplace_back(FlagUnit{flag}) : *known).value;
}

// Sends the whole list after each change, so that the client sees the new value at once.
void setFlag(Person& who, int16 flag, int16 value) {
  flagOf(who, flag) = value;
  tellFlags(who);
}

}  // namespace morva::sample
