/*
 * Lets a guest ask how many rename tickets are left and spend one on a new name for a character.
 * Both requests use the one count kept in the world's RenameTickets part.
 */
#include "sampleworld/world/rename.h"

#include "net/packets/avatar.h"
#include "net/packets/billing.h"
#include "sampleworld/world/account.h"

namespace morva::sample {
namespace {

constexpr int32 kTicket = 210573;

void countTickets(GameServer& world, Guest& guest, const RequestBillingItemCountPacket& wish) {
  const int32 count = wish.itemId == kTicket ? world.part<RenameTickets>().left : 0;
  guest.send(PI_BillingItemCount,
             RequestBillingItemCountPacketRes{.itemId = wish.itemId, .itemCount = count});
}
const auto countingTickets = answers<countTickets>();

void rename(GameServer& world, Guest& guest, const CharacterRenameTicketUsePacket& wish) {
  auto& tickets = world.part<RenameTickets>().left;
  // Tested in this order so that the name is changed last, with a ticket left and for the guest's
  // own character only.
  const bool renamed = tickets > 0 && ownCharacter(world, guest, wish.avatarUuid) &&
                       world.characters().rename(wish.avatarUuid, wish.newName);
  // The bool counts as 1 or 0, so a refused renaming costs no ticket.
  tickets -= renamed;
  guest.send(PI_CharacterRenameTicketUse, ResultPacket{int8(renamed ? 0 : 1)});
}
const auto renaming = answers<rename>();

}  // namespace
}  // namespace morva::sample
