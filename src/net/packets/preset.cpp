#include "net/packets/preset.h"

#include "net/packets/codec.h"

namespace morva {

int32* DressupPreset::part(int32 settingIdx, int32 partsIdx) {
  if (size_t(settingIdx) >= settings.size()) return nullptr;
  auto& parts = settings[settingIdx].parts;
  return size_t(partsIdx) < parts.size() ? &parts[partsIdx].uuid : nullptr;
}

int32 DressupPreset::getDressupItemUuid(int32 settingIdx, int32 partsIdx) {
  auto* uuid = loaded && connectState != CONNECT_SEND ? part(settingIdx, partsIdx) : nullptr;
  return uuid ? *uuid : -1;
}

void DressupPreset::setDressupItemUuid(int32 settingIdx, int32 partsIdx, int32 uuid) {
  if (auto* held = loaded ? part(settingIdx, partsIdx) : nullptr) *held = uuid;
}

template struct Wire<DressupPresetPartsPacket>;
template struct Wire<DressupPresetSettingPacket>;
template struct Wire<DressupPresetImportPacket>;
template struct Wire<DressupPresetExportPacket>;
template struct Wire<CacheDressupPresetImportPacketRes>;
template struct Wire<CacheDressupPresetExportPacketRes>;

}  // namespace morva
