/*
 * Explicitly instantiates Wire for listing, reading, writing and deleting mails.
 */
#include "net/packets/mail.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<TitlePacket>;
template struct Wire<TitleArrayPacket>;
template struct Wire<MailPacket>;
template struct Wire<WritePacket>;
template struct Wire<WriteWithItemPacket>;
// Also the element of the delete list and part of WithdrawItemPacket.
template struct Wire<PrimalKeyPacket>;
template struct Wire<PrimalKeyArrayPacket>;
template struct Wire<AppendPacket>;
template struct Wire<WithdrawItemPacket>;

}  // namespace morva
