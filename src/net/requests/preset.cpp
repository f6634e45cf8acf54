#include "net/requests/preset.h"

#include "state/customer.h"
#include "state/preset.h"

namespace morva {
namespace {

void keep(const auto& answer) {
  if (!answer || answer->resultStatus != 0) return;
  auto& presets = customer().part<ClothesPresets>();
  presets.settings = answer->preset;
  presets.loaded = true;
}

}  // namespace

Task<bool> ImportDressupSettingAsync(CancelToken token) {
  const DressupPresetImportPacket question{customer().loginAvatarUuid};
  const auto answer = co_await ask<CacheDressupPresetImportPacketRes>(question, kPatience, token);
  keep(answer);
  co_return bool(answer);
}

Task<Reply<CacheDressupPresetExportPacketRes>> RequestDressupExport(
    std::vector<DressupPresetSettingPacket> sets, CancelToken token) {
  const DressupPresetExportPacket wish{customer().loginAvatarUuid, std::move(sets)};
  auto answer = co_await ask<CacheDressupPresetExportPacketRes>(wish, 30, token);
  keep(answer);
  co_return answer;
}

}  // namespace morva
