// Players whom a player doesn't want to hear.
#include "sampleworld/world/block.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

// The name is stored as it was when the player was blocked, so the list doesn't follow a later
// change of name.
struct Blocked {
  std::vector<PlayerUuidNamePacket> people;
};
const auto rememberedBlocked = remembers<Blocked>("blocked");

auto& blockedBy(Person& who) { return who.part<Blocked>().people; }

void tellNames(Person& who) {
  Compressed<PlayerUuidNamePacket> all;
  for (const auto& one : blockedBy(who)) all.push_back(one);
  who.send(PI_BlackListList, all);
}
const auto names = answers<tellNames>(PI_BlackListList);

void tellUuids(Person& who) {
  Compressed<PlayerUuidPacket> all;
  for (const auto& one : blockedBy(who)) all.push_back({one.playeruuid});
  who.send(PI_BlackListFull, all);
}
const auto uuids = answers<tellUuids>(PI_BlackListFull);

// Asks the people in the world first and the stored characters after that, so those who aren't
// playing have a name too. An empty name means that neither knows the uuid.
std::string nameOf(Person& who, int32 uuid) {
  auto found = who.world().find(uuid);
  if (!found) found = who.world().characters().find(uuid);
  return found ? found->figure.name : "";
}

/// Here every account has one character.
template <auto question>
void block(Person& who, const AvatarUuidPacket& whom) {
  // Two packets share this body; the template argument is the id under which the result is told.
  const std::string name = nameOf(who, whom.uuid);
  auto& blocked = blockedBy(who);
  // Erasing first keeps one entry for each uuid, and blocking somebody again brings the name up to
  // date. For a uuid that nobody has any more, the old entry goes and the answer is 1.
  std::erase_if(blocked, [&](const auto& one) { return one.playeruuid == whom.uuid; });
  if (!name.empty()) blocked.push_back({whom.uuid, name});
  tellResult(who, question, name.empty() ? 1 : 0);
}
const auto blocking = answers<block<PI_BlackListAdd>>(PI_BlackListAdd);
const auto blockingAll = answers<block<PI_CustomerBlackListAdd>>(PI_CustomerBlackListAdd);

// Answers 1 when the uuid wasn't on the list.
void forgive(Person& who, const AvatarUuidPacket& whom) {
  const auto count =
      std::erase_if(blockedBy(who), [&](const auto& one) { return one.playeruuid == whom.uuid; });
  tellResult(who, PI_CustomerBlackListErase, count ? 0 : 1);
}
const auto forgiving = answers<forgive>(PI_CustomerBlackListErase);

/// Who is nobody has no name.
void tellName(Person& who, const AvatarUuidPacket& whom) {
  who.send(PI_PersonalName, AvatarNamePacketRes{whom.uuid, nameOf(who, whom.uuid)});
}
const auto personalNames = answers<tellName>(PI_PersonalName);

}  // namespace

// Goes one way: it reads the list of the first person only, so it says nothing of whether the
// other has blocked them in turn.
bool isBlocked(Person& by, const Person& whom) {
  return std::ranges::count(blockedBy(by), whom.uuid(), &PlayerUuidNamePacket::playeruuid);
}

}  // namespace morva::sample
