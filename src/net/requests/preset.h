// The sets of clothes that a character changes into at once.
#pragma once
#include "net/deed.h"
#include "net/packets/preset.h"

namespace morva {

// After a success they stand in ClothesPresets.
Task<bool> ImportDressupSettingAsync(CancelToken token = {});
Settling<CacheDressupPresetExportPacketRes> RequestDressupExport(
    std::vector<DressupPresetSettingPacket> sets, CancelToken token = {});
inline bool areKept(const CacheDressupPresetExportPacketRes& answer) {
  return answer.resultStatus == 0;
}

}  // namespace morva
