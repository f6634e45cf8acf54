#include "net/requests/preset.h"

#include "state/customer.h"

namespace morva {

Task<bool> ImportDressupSettingAsync(CancelToken token) {
  const DressupPresetImportPacket question{customer().loginAvatarUuid};
  co_return bool(
      co_await ask<CacheDressupPresetImportPacketRes>(question, kPatience, std::move(token)));
}

Task<Reply<CacheDressupPresetExportPacketRes>> RequestDressupExport(
    std::vector<DressupPresetSettingPacket> sets, CancelToken token) {
  return ask<CacheDressupPresetExportPacketRes>(
      DressupPresetExportPacket{customer().loginAvatarUuid, std::move(sets)}, 30, std::move(token));
}

}  // namespace morva
