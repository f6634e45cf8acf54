// The guessing game in the guild's home: one room for whoever comes. Three of the village play
// along, and one of them walks out after the first round.
#include <bit>
#include <map>

#include "net/packets/account.h"
#include "net/packets/minigame.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

using RoundResult = GuildHomeMiniGameChoiceRunaPacketRes;
using GameStart = GuildHomeMiniGameInitialPreparationPacket;

// One place in the room. The choice is empty until its owner has chosen in the current round, and
// a rank of 0 means that they haven't dropped their last rune yet.
struct Guesser {
  int32 uuid = 0;
  bool isReady = false;
  int32 runes = 2, rank = 0;
  std::optional<GuildHomeMiniGameChoiceRunaPacket> choice;
};

// A world's only room, kept as a part of it. Whoever is in order must be among players too, since
// haveAllChosen follows what find returns without a check; leaveRoom therefore erases from both.
// Players who weren't ready at the start are in players only.
struct GameRoom {
  std::vector<Guesser> players;  // their leader first
  std::vector<int32> order;      // in which they are parents
  bool isRunning = false;
  // The parent is 0 when nobody is left in order.
  int32 parent = 0, round = 1;
  double roundBegan = 0, crownedUntil = 0;

  // The pointer goes into the vector: adding, erasing or reordering players makes it stale.
  Guesser* find(int32 uuid) {
    const auto found = std::ranges::find(players, uuid, &Guesser::uuid);
    return found == players.end() ? nullptr : &*found;
  }
  int32 leader() const { return players.empty() ? 0 : players[0].uuid; }
  // Waits only for those in order, not for who came during the game. With an empty order it is
  // true, so callers first make sure that a game is running.
  bool haveAllChosen() {
    return std::ranges::all_of(order, [&](int32 one) { return find(one)->choice.has_value(); });
  }
  GuildHomeMiniGameParticipantListPacket participants() const {
    GuildHomeMiniGameParticipantListPacket list;
    for (const auto& who : players) list.array.push_back({who.uuid, who.isReady});
    return list;
  }
  ParticipationRunaPacketListPacket state() const {
    ParticipationRunaPacketListPacket list;
    for (const auto& who : players)
      list.array.push_back({who.uuid, who.runes, who.rank, who.isReady});
    return list;
  }
};

template <class Record>
void tellRoom(GameServer& world, PacketIdToClient id, const Record& record) {
  for (const auto& player : world.part<GameRoom>().players)
    if (auto who = world.find(player.uuid)) who->send(id, record);
}
template <class Record>
void tellRoom(GameServer& world, const Record& record) {
  tellRoom(world, Record::id, record);
}

// The player has to be in the room already, as the result of find is used unchecked.
void setReady(GameServer& world, int32 uuid, bool isReady) {
  world.part<GameRoom>().find(uuid)->isReady = isReady;
  tellRoom(world, GuildHomeMiniGameParticipantPacket{uuid, isReady});
}

// The first to come leads, is ready at once and brings the villagers along, who are ready from the
// start. Later ones come in unready. Who joins again isn't added twice, but is set unready unless
// the room was empty.
void joinGame(Person& who, const JoinGuildHomeMiniGamePacket&) {
  constexpr int32 kVillagers[] = {2001, 2003, 2005};  // Ada, Cleo and Dina
  using enum JoinGuildHomeMiniGamePacketRes::JOIN;
  auto& room = who.world().part<GameRoom>();
  // Has to be read before the player is added, or nobody would be the first.
  const bool isFirst = room.players.empty();
  if (!room.find(who.uuid())) room.players.push_back({.uuid = who.uuid()});
  if (isFirst)
    for (int32 uuid : kVillagers) room.players.push_back({.uuid = uuid, .isReady = true});
  if (room.isRunning) {
    int32 runes = 1;
    for (const auto& player : room.players) runes += player.isReady ? player.runes : 0;
    who.send(MidwayParticipationPacket{runes, room.parent, room.leader(), /*nowState=*/1,
                                       room.round, room.state()});
  }
  who.send(JoinGuildHomeMiniGamePacketRes{{int8(room.isRunning ? AlREADY_START
                                                : isFirst      ? CREATE_OK
                                                               : LOGIN_OK)},
                                          room.leader(),
                                          room.participants()});
  setReady(who.world(), who.uuid(), isFirst);
}
const auto gameJoining = answers<joinGame>();

// ---- Rounds

void nextRound(GameServer& world) {
  auto& room = world.part<GameRoom>();
  // Old choices would otherwise count for the new round. The time kept below is what playAlong
  // measures its waiting by.
  for (auto& player : room.players) player.choice.reset();
  room.roundBegan = world.time();
}

// Fixes who takes part: the ready players, in the order of the room. At least one must be ready,
// because the first of them becomes the parent.
void beginGame(GameServer& world) {
  auto& room = world.part<GameRoom>();
  room.isRunning = true, room.round = 1;
  room.order.clear();
  for (auto& player : room.players) {
    player.runes = 2, player.rank = 0;
    if (player.isReady) room.order.push_back(player.uuid);
  }
  room.parent = room.order[0];
  nextRound(world);
}

void leadGame(Person& who, const GameStart& wish) {
  auto& room = who.world().part<GameRoom>();
  // Other results start nothing and are just passed on to the room.
  if (wish.result.result == GameStart::START) {
    setReady(who.world(), room.leader(), true);  // they may have come to lead it unasked
    beginGame(who.world());
  }
  tellRoom(who.world(),
           GuildHomeMiniGameInitialPreparationPacketRes{{wish.result, room.parent}, {}});
}
const auto gameLeading = answers<leadGame>();

// Whoever asks, the whole room is told.
void tellParents(Person& who) {
  const auto& room = who.world().part<GameRoom>();
  tellRoom(who.world(), GuildHomeMiniGameParentPacketRes{room.round, false, room.order});
}
const auto gameOrdering = answers<tellParents>(PI_GuildHomeMiniGameParent);

/// The parent drops a rune for being right, and the turn passes.
RoundResult judgeRound(GameServer& world) {
  constexpr double kCrowning = 9;
  auto& room = world.part<GameRoom>();
  auto& parent = *room.find(room.parent);
  // Counts all runes raised in this round, the parent's own among them.
  int32 up = 0;
  for (const auto& player : room.players)
    if (player.choice) up += player.choice->runa;
  const int32 said = parent.choice ? parent.choice->parentSelect : 0;
  RoundResult result{.result = {int8(said == up ? RoundResult::SUCCESS : RoundResult::FAILURE)},
                     .choiceruna = up,
                     .parentSelect = said};
  auto& order = room.order;
  const auto turn = std::ranges::find(order, room.parent);
  auto next = turn;
  // A rune is dropped only when the guess was right, since the right side of && isn't evaluated
  // otherwise. Who drops the last one is out of the order and ranked behind those ranked before:
  // with one ranked already, they come second.
  if (said == up && --parent.runes == 0) {
    result.rank = parent.rank =
        1 + int32(std::ranges::count_if(room.players, [](auto& one) { return one.rank > 0; }));
    // erase returns the one who followed, who is next without another step; turn is invalid from
    // here on.
    next = order.erase(turn);
    room.crownedUntil = world.time() + kCrowning;
  } else if (turn != order.end()) {
    ++next;
  }
  // Wraps around. If the order is 7, 8, 9 and parent 9 has just dropped their last rune, the order
  // ends after 8 and the turn goes to 7.
  room.parent = order.empty() ? 0 : next == order.end() ? order[0] : *next;
  // One alone has nobody to guess about, so the game stops there.
  room.isRunning = order.size() > 1;
  result.nextparent = room.parent;
  // The round is raised first, so clients get the number of the coming one.
  result.glancecount = ++room.round;
  return result;
}

/// Villagers would never let a game begin. False when nobody else is here.
bool letPlayersLead(GameServer& world) {
  auto& all = world.part<GameRoom>().players;
  // Moves played characters to the front and keeps the order within both groups, so the longest
  // waiting player leads. It returns the villagers' part: if that begins at the very front, no
  // player is here. Pointers from find may point at somebody else afterwards.
  const auto villagers = std::ranges::stable_partition(all, [&](const Guesser& player) {
    const auto who = world.find(player.uuid);
    return who && who->isPlayed();
  });
  return villagers.begin() != all.begin();
}

/// Everybody is told of the last choice with how the round ended.
void endRound(GameServer& world, int32 chooser, int32 side) {
  // Judging comes before nextRound, which clears the choices it counts.
  auto told = judgeRound(world);
  told.selectuuid = chooser, told.sideruna = side;
  nextRound(world);
  tellRoom(world, told);
}

/// Who is left alone takes the next place. Clients who still see somebody win know it themselves.
void finishGame(GameServer& world) {
  auto& room = world.part<GameRoom>();
  room.isRunning = false;
  // After somebody has dropped their last rune at 100, nothing is told until 109.
  if (world.time() < room.crownedUntil) return;
  tellRoom(world, GuildHomeMiniGameInitialPreparationPacketRes{
                      {{GameStart::FINISH}, room.order.empty() ? 0 : room.order[0]}, {}});
}

/// A new parent chooses anew. The round ends without who was the last one to think.
void leaveRoom(GameServer& world, int32 uuid) {
  auto& room = world.part<GameRoom>();
  if (!room.find(uuid)) return;
  // Both are read before erasing, which may change who leads.
  const bool led = room.leader() == uuid, wasParent = room.isRunning && room.parent == uuid;
  std::erase_if(room.players, [=](auto& player) { return player.uuid == uuid; });
  std::erase(room.order, uuid);
  // Without players the whole room starts over, so the next to come is the first again.
  if (!letPlayersLead(world)) return void(room = {});
  tellRoom(world, QuitGuildHomeMiniGamePacketRes{{0}, uuid, room.state()});
  if (wasParent) {
    // The turn goes to the first in the order, not to the one after who left. Their choice is
    // dropped because it was made without a guess as parent.
    room.parent = room.order.empty() ? 0 : room.order[0];
    if (auto* parent = room.find(room.parent)) parent->choice.reset();
  }
  using enum ChangeGuildHomeMiniGameLeaderPacket::CHANGE;
  if (led || wasParent)
    tellRoom(world, ChangeGuildHomeMiniGameLeaderPacket{{int8(led && wasParent ? BOTH
                                                              : led            ? LEADER
                                                                               : PARENT)},
                                                        room.leader(),
                                                        room.parent});
  if (!room.isRunning) return;
  if (room.order.size() < 2)
    finishGame(world);
  else if (room.haveAllChosen())
    endRound(world, room.parent, room.find(room.parent)->choice->sideruna);
}

void chooseRunes(GameServer& world, int32 uuid, const GuildHomeMiniGameChoiceRunaPacket& choice) {
  auto& room = world.part<GameRoom>();
  auto* player = room.find(uuid);
  // The first choice of a round counts, and later ones are dropped until nextRound clears it.
  if (!room.isRunning || !player || player->choice) return;
  player->choice = choice;
  // The last choice gets no message of its own, as endRound tells it with the result.
  if (room.haveAllChosen()) return endRound(world, uuid, choice.sideruna);
  tellRoom(world, RoundResult{.result = {RoundResult::STAY},
                              .selectuuid = uuid,
                              .sideruna = choice.sideruna,
                              .glancecount = room.round});
}

void chooseByHand(Person& who, const GuildHomeMiniGameChoiceRunaPacket& choice) {
  chooseRunes(who.world(), who.uuid(), choice);
}
const auto runeChoosing = answers<chooseByHand>();

/// The villagers choose once everybody has seen the last round's end. They know each other well:
/// the parent among them is right unless a player raises something.
void playAlong(GameServer& world) {
  constexpr double kThinking = 10;
  constexpr int32 kImpatient = 2005;
  auto& room = world.part<GameRoom>();
  if (!room.isRunning || world.time() - room.roundBegan < kThinking) return;
  // Once that villager is gone, leaveRoom returns at once in later rounds. If their leaving ends
  // the game, chooseRunes drops the choices made below.
  if (room.round > 1) leaveRoom(world, kImpatient);
  // Collected first and chosen afterwards: the parent's guess needs the sum of all villagers, and
  // a choice that ends the round may change the order this loop walks through.
  std::map<int32, int32> sides;
  int32 up = 0;
  for (int32 uuid : room.order) {
    const auto who = world.find(uuid);
    const auto* player = room.find(uuid);
    if (!who || who->isPlayed() || !player) continue;
    if (player->choice) {
      up += player->choice->runa;
      continue;
    }
    // Each bit is one rune raised. With more than one rune the side is 0 to 3: for 2003 in round 4
    // it is 2007 % 4 = 3, both up. With a single rune it is 0 or 2: in the same round 2007 % 2 * 2
    // = 2, one up.
    const int32 side =
        (uuid + room.round) % (player->runes > 1 ? 4 : 2) * (player->runes > 1 ? 1 : 2);
    sides[uuid] = side;
    up += std::popcount(uint32(side));
  }
  // Kept aside, because the last choice may end the round and pass the turn on.
  const int32 parent = room.parent;
  for (const auto& [uuid, side] : sides)
    chooseRunes(world, uuid, {std::popcount(uint32(side)), uuid == parent ? up : -1, side});
}
const auto gamePlaying = every<playAlong>(1);

// ---- The rest

void changeReadiness(Person& who, const PacketInt& wish) {
  auto& room = who.world().part<GameRoom>();
  const auto* player = room.find(who.uuid());
  if (!player) return;
  // Who plays is settled once the game has begun.
  if (room.isRunning)
    return who.send(GuildHomeMiniGameParticipantPacket{who.uuid(), player->isReady});
  // Any value but 1 means not ready.
  setReady(who.world(), who.uuid(), wish.value == 1);
}
const auto gameReadying = answers<changeReadiness>(PI_GuildHomeMiniGameReady);

void resetGame(Person& who) {
  auto& room = who.world().part<GameRoom>();
  // Who has missed that the next game began ends it for nobody.
  if (room.isRunning && room.leader() != who.uuid()) return;
  room.isRunning = false;
  // Runes and ranks start over, but who was ready stays so.
  for (auto& player : room.players) player.runes = 2, player.rank = 0;
  tellRoom(who.world(), room.participants());
}
const auto gameResetting = answers<resetGame>(PI_ResetGuildHomeMiniGame);

void handGameOver(Person& who, const AvatarUuidPacket& heir) {
  auto& room = who.world().part<GameRoom>();
  const auto next = std::ranges::find(room.players, heir.uuid, &Guesser::uuid);
  if (room.leader() != who.uuid() || next == room.players.end()) return;
  // The heir goes to the front and the others keep their order: a, b, c with heir c becomes c, a,
  // b. A villager as heir falls back behind the players in the next call, so the message names
  // whoever really leads then.
  std::rotate(room.players.begin(), next, next + 1);
  letPlayersLead(who.world());
  tellRoom(who.world(),
           ChangeGuildHomeMiniGameLeaderPacket{
               {ChangeGuildHomeMiniGameLeaderPacket::TRANSFAR_LEADER}, room.leader(), room.parent});
}
const auto gameHandingOver = answers<handGameOver>(PI_ChangeGuildHomeMiniGameLeader);

void quitGame(Person& who, const AvatarUuidPacket&) { leaveRoom(who.world(), who.uuid()); }
const auto gameQuitting = answers<quitGame>(PI_QuitGuildHomeMiniGame);
void vanishFromGame(Person& who) { leaveRoom(who.world(), who.uuid()); }
// By the time farewells run, the world no longer finds the character, so letPlayersLead can't
// count them as a player who is still here.
const auto gameVanishing = whenLeaving<vanishFromGame>(25);

}  // namespace
}  // namespace morva::sample
