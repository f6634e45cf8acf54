/*
 * Answers what a client asks around its login: the login server hands out the list of worlds, and
 * a game server takes the account's login and looks after its characters. Each constructor
 * registers its handlers with on and calls begin last, when they are all in place. A GameServer's
 * handlers work on the Characters it was given and on two public atomics, which can be set from
 * outside while it runs. A welcomed login is followed by both catalogs unasked, and
 * PI_LoginRequest then ties one of the characters to the guest.
 */
#include "sampleworld/world/servers.h"

#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "net/packets/billing.h"
#include "net/packets/friend.h"
#include "net/packets/mission.h"
#include "net/packets/packet_ids.h"

namespace morva::sample {

LoginServer::LoginServer(std::vector<ServerInfomationPacket> worlds)
    : ProtocolServer("login server", 2) {
  // The list is captured by value, since the constructor's parameter is gone by the time a guest
  // asks.
  on<ZeroPacket>(LCPI_ServerList, [worlds](Guest& guest, const ZeroPacket&) {
    guest.send(LCPI_ServerList, ServerListPacketRes{.result = {0}, .array = worlds});
  });
  // Called here and not in the base's constructor, where messageName would not yet be this class's
  // own.
  begin();
}

std::string LoginServer::messageName(uint16 id) const { return nameOf(PacketIdToLogin(id)); }

namespace {

constexpr int32 kRenameTicket = 210573;

AvatarJobArrayPacket jobsOf(const Characters& characters) {
  AvatarJobArrayPacket jobs;  // all of them are adventurers
  for (auto& figure : characters.all()) jobs.array.push_back({.uuid = figure.uuid, .bJobs = 0});
  return jobs;
}

}  // namespace

// The handlers keep references to characters and to this server. So characters must outlive it,
// and the destructor calls end before the atomics go.
GameServer::GameServer(std::string world, Characters& characters)
    : ProtocolServer(std::move(world), 4) {
  on<ZeroPacket>(PI_EnvironmentValue, [](Guest& guest, const ZeroPacket&) {
    // Nothing is limited: 99 is the highest level.
    guest.send(PI_EnvironmentValue, EnvironmentValuePacketRes{
                                        .array = {0, 0, 0, 99, 0, 0, 0, 0}
    });
  });
  on<LoginCustomeriPhonePacket>(
      PI_LoginCustomer, [&](Guest& guest, const LoginCustomeriPhonePacket& account) {
        // An empty auth is answered with 1, whatever loginResult says.
        int8 result = account.auth.empty() ? int8(1) : loginResult.load();
        guest.send(PI_LoginCustomer, LoginCustomerPacketRes{.result = {result}});
        // Only a result of 0 is followed by the catalogs, jobs first.
        if (result != 0) return;
        guest.send(PI_JobCatalog, jobsOf(characters));
        guest.send(PI_AvatarCatalog, PersonaSlotPacket{Characters::kSlots, characters.all()});
      });
  on<ZeroPacket>(PI_AvatarCatalog, [&](Guest& guest, const ZeroPacket&) {
    guest.send(PI_AvatarCatalog, PersonaSlotPacket{Characters::kSlots, characters.all()});
  });
  on<ZeroPacket>(PI_JobCatalog, [&](Guest& guest, const ZeroPacket&) {
    guest.send(PI_JobCatalog, jobsOf(characters));
  });
  on<ZeroPacket>(PI_CustomerMissionList, [](Guest& guest, const ZeroPacket&) {
    guest.send(PI_CustomerMissionList, CustomerMissionListPacketResVec{});
  });
  on<RequestBillingItemCountPacket>(
      PI_BillingItemCount, [&](Guest& guest, const RequestBillingItemCountPacket& wish) {
        const bool isTicket = wish.itemId == kRenameTicket;
        guest.send(PI_BillingItemCount,
                   RequestBillingItemCountPacketRes{
                       .itemId = wish.itemId, .itemCount = isTicket ? renameTickets.load() : 0});
      });
  on<ZeroPacket>(PI_CreateAvatarStart, [](Guest&, const ZeroPacket&) {});
  on<CreateAvatarExtendPacket>(PI_CreateAvatarExtend, [&](Guest& guest,
                                                          const CreateAvatarExtendPacket& wish) {
    // A uuid of 0 tells the client that no character was made.
    auto created = characters.create(wish);
    guest.send(PI_CreateAvatarExtend, CreateAvatarPacketRes{.uuid = created ? created->uuid : 0});
  });
  on<PlayerUuidPacket>(PI_AvatarDelete, [&](Guest& guest, const PlayerUuidPacket& whom) {
    guest.send(PI_AvatarDelete, ResultPacket{int8(characters.remove(whom.playeruuid) ? 0 : 1)});
  });
  on<CharacterRenameTicketUsePacket>(
      PI_CharacterRenameTicketUse, [&](Guest& guest, const CharacterRenameTicketUsePacket& wish) {
        // The ticket is tested first, so that without one no name is changed.
        bool renamed = renameTickets > 0 && characters.rename(wish.avatarUuid, wish.newName);
        // The bool counts as 0 or 1: of 3 tickets a rename leaves 2, a failed one 3.
        renameTickets -= renamed;
        guest.send(PI_CharacterRenameTicketUse, ResultPacket{int8(renamed ? 0 : 1)});
      });
  on<ZeroPacket>(PI_ClientDataLoad, [](Guest& guest, const ZeroPacket&) {
    guest.send(PI_ClientDataLoad, ClientDataPacket{});
  });
  on<ClientDataPacket>(PI_ClientDataSave, [](Guest& guest, const ClientDataPacket&) {
    guest.send(PI_ClientDataSave, ResultPacket{0});
  });
  on<LoginRequestPacket>(PI_LoginRequest, [&](Guest& guest, const LoginRequestPacket& wish) {
    auto all = characters.all();
    bool known = std::ranges::count(all, wish.avatarUuid, &PersonaFigure::uuid) > 0;
    // An unknown uuid leaves the guest's character as it was.
    if (known) guest.character = wish.avatarUuid;
    guest.send(PI_LoginRequest, LoginRequestPacketRes{.result = {int8(known ? 0 : 1)}});
  });
  on<ZeroPacket>(PI_Ping,
                 [](Guest& guest, const ZeroPacket&) { guest.send(PI_Ping, ZeroPacket{}); });
  begin();
}

}  // namespace morva::sample
