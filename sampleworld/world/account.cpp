// The account comes in, sees its characters, makes others and picks one.
#include "sampleworld/world/account.h"

#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/login.h"
#include "net/packets/mission.h"
#include "sampleworld/world/guilds.h"

namespace morva::sample {
namespace {

// A part of the guest that holds nothing until logIn writes the name. The handlers below find
// characters by that name, so a guest's characters are the ones stored under it.
struct Account {
  std::string name;
};
std::vector<PersonaFigure> charactersOf(GameServer& world, Guest& guest) {
  return world.characters().all(guest.part<Account>().name);
}

void showCharacters(GameServer& world, Guest& guest, const ZeroPacket&) {
  guest.send(PI_AvatarCatalog, PersonaSlotPacket{Characters::kSlots, charactersOf(world, guest)});
}
// Nothing here reads the constant. It is there for the call that initialises it, which ties the
// function to the packet it answers; the ones further down work the same way.
const auto catalog = answers<showCharacters>(PI_AvatarCatalog);

void tellJobs(GameServer& world, Guest& guest, const ZeroPacket&) {
  AvatarJobArrayPacket jobs;  // all of them are adventurers
  for (auto& figure : charactersOf(world, guest))
    jobs.array.push_back({.uuid = figure.uuid, .bJobs = 0});
  guest.send(PI_JobCatalog, jobs);
}
const auto jobs = answers<tellJobs>(PI_JobCatalog);

// An empty auth gets 1 whatever the world says; otherwise the world's loginResult decides, and 0
// is the one value that lets the guest in. On any other result the name stays as it was.
void logIn(GameServer& world, Guest& guest, const LoginCustomeriPhonePacket& account) {
  const int8 result = account.auth.empty() ? int8(1) : world.loginResult.load();
  guest.send(PI_LoginCustomer, LoginCustomerPacketRes{.result = {result}});
  if (result != 0) return;
  // Must come before the two calls below: both look the characters up by this name.
  guest.part<Account>().name = Characters::accountOf(account.auth);
  tellJobs(world, guest, {});
  showCharacters(world, guest, {});
}
const auto login = answers<logIn>(PI_LoginCustomer);

void tellAccountMissions(GameServer&, Guest& guest, const ZeroPacket&) {
  guest.send(PI_CustomerMissionList, CustomerMissionListPacketResVec{});
}
const auto missionList = answers<tellAccountMissions>(PI_CustomerMissionList);

// The uuid is answered even when it is 0, which stands for no new character. Then nobody enters
// the world.
void create(GameServer& world, Guest& guest, const CreateAvatarExtendPacket& wish) {
  const int32 uuid = world.characters().create(wish, guest.part<Account>().name);
  guest.send(PI_CreateAvatarExtend, CreateAvatarPacketRes{uuid});
  if (uuid != 0) world.enter(guest, world.characters().find(uuid));  // who is new plays at once
}
const auto creation = answers<create>(PI_CreateAvatarExtend);

void remove(GameServer& world, Guest& guest, const PlayerUuidPacket& whom) {
  // Null both for an unknown uuid and for another account's character, so either is answered with
  // 1, as is a character that is being played.
  const auto who = ownCharacter(world, guest, whom.playeruuid);
  const bool removed = who && !who->isPlayed();
  // The guild comes first, while the character is still stored. The shared pointer keeps the
  // person alive until the handler ends, even after the removal.
  if (removed) leaveGuildForGood(world, *who), world.characters().remove(whom.playeruuid);
  guest.send(PI_AvatarDelete, ResultPacket{int8(removed ? 0 : 1)});
}
const auto removal = answers<remove>(PI_AvatarDelete);

void pick(GameServer& world, Guest& guest, const LoginRequestPacket& wish) {
  using enum LoginRequestPacketRes::eLoginResult;
  const auto who = ownCharacter(world, guest, wish.avatarUuid);
  // The null test has to come first, since the second test dereferences who.
  const auto result = !who                                         ? LOGIN_NG
                      : GameServer::isPlayedElsewhere(*who, guest) ? DOUBLELOGIN
                                                                   : LOGIN_OK;
  guest.send(PI_LoginRequest, LoginRequestPacketRes{.result = {int8(result)}});
  if (result == LOGIN_OK) world.enter(guest, who);
}
const auto picking = answers<pick>(PI_LoginRequest);

// ---- The account moves to another device

template <PacketIdToClient step>
void migrate(GameServer& world, Guest& guest, const MigrationPacket& wish) {
  // The three steps of a move share this body. The template argument is both the id of the answer
  // and what tells the last step from the two before it.
  auto& moves = world.characters().moves;
  const auto found = moves.find(wish.migration_code);
  // An unknown code and a finished move are refused alike with 1, so a code can complete a move
  // once.
  const bool isGood = found != moves.end() && found->second.state != Characters::Move::DONE;
  if (isGood && step == PI_MigrationComplete) {
    found->second.state = Characters::Move::DONE;
    const auto& account = guest.part<Account>().name;
    if (found->second.from != account) {  // else they are there already
      // These are the characters the receiving account had before. They leave their guilds ahead
      // of the move, because the list is asked for by account name and would afterwards name those
      // that have come over.
      for (const auto& lost : charactersOf(world, guest))
        leaveGuildForGood(world, *world.characters().find(lost.uuid));
      world.characters().move(found->second.from, account);
    }
  } else if (isGood) {
    // Both earlier steps set the same state, so repeating one changes nothing.
    found->second.state = Characters::Move::BEGUN;
  }
  guest.send(step, MigrationResultPacket{{int8(isGood ? 0 : 1)}, ""});
}
const auto moveBegins = answers<migrate<PI_MigrationUseCode>>(PI_MigrationUseCode);
const auto moveGoesOn = answers<migrate<PI_MigrationUpdate>>(PI_MigrationUpdate);
const auto moveEnds = answers<migrate<PI_MigrationComplete>>(PI_MigrationComplete);

void answerPing(GameServer&, Guest& guest, const ZeroPacket&) { guest.send(PI_Ping, ZeroPacket{}); }
const auto ping = answers<answerPing>(PI_Ping);

}  // namespace

// Looks among the stored characters, whether or not they are in the world, and compares the
// account's name with the guest's.
std::shared_ptr<Person> ownCharacter(GameServer& world, Guest& guest, int32 uuid) {
  const auto who = world.characters().find(uuid);
  return who && who->account == guest.part<Account>().name ? who : nullptr;
}

}  // namespace morva::sample
