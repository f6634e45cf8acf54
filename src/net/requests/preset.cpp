#include "net/requests/preset.h"

#include "net/ask.h"
#include "state/customer.h"
#include "state/preset.h"

namespace morva {

Task<bool> ImportDressupSettingAsync(CancelToken token) {
  const DressupPresetImportPacket question{customer().loginAvatarUuid};
  auto answer = co_await ask<CacheDressupPresetImportPacketRes>(question, kPatience, token);
  if (!answer || answer->resultStatus != 0) co_return false;
  auto& presets = customer().part<ClothesPresets>();
  presets.settings = answer->preset;
  presets.loaded = true;
  co_return true;
}

}  // namespace morva
