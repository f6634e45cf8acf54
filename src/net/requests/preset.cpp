/*
 * Fetches and stores the sets of clothes of the character that is logged in.
 */
#include "net/requests/preset.h"

#include "state/customer.h"

namespace morva {

Task<bool> ImportDressupSettingAsync(CancelToken token) {
  const DressupPresetImportPacket question{customer().loginAvatarUuid};
  co_return bool(
      co_await ask<CacheDressupPresetImportPacketRes>(question, kPatience, std::move(token)));
}

Settling<CacheDressupPresetExportPacketRes> RequestDressupExport(
    std::vector<DressupPresetSettingPacket> sets, CancelToken token) {
  const DressupPresetExportPacket wish{customer().loginAvatarUuid, std::move(sets)};
  // To read anew, the last function sends the import question, with the uuid logged in at that
  // moment and not the one in the wish.
  return askAndSettle<CacheDressupPresetExportPacketRes>(
      wish, 30, std::move(token), kStoredAlready,
      [] { send(DressupPresetImportPacket{customer().loginAvatarUuid}); });
}

}  // namespace morva
