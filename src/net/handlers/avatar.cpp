// The account's characters in this world.
#include "net/packets/avatar.h"

#include "net/on.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva {
namespace {

// The uuids are built anew from the catalog, in its order, so a character that is gone from it
// goes from them too.
void RecieveAvatarCatalog(std::shared_ptr<PersonaSlotPacket> catalog) {
  auto& avatars = customer().part<AccountAvatars>();
  avatars.uuids.clear();
  for (const auto& figure : catalog->array) avatars.uuids.push_back(figure.uuid);
  // Last, since the loop above still reads through this pointer.
  avatars.catalog = std::move(catalog);
}
const auto avatarCatalog = on<RecieveAvatarCatalog>();

void ReceiveJobCatalog(std::shared_ptr<AvatarJobArrayPacket> catalog) {
  // Replaces the whole catalog; the uuids are not touched.
  customer().part<AccountAvatars>().jobs = std::move(catalog);
}
const auto jobCatalog = on<ReceiveJobCatalog>();

}  // namespace
}  // namespace morva
