/*
 * Instantiates Wire for clothes presets, from the single part up to the lists that are asked for,
 * sent and answered.
 */
#include "net/packets/preset.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<DressupPresetPartsPacket>;
template struct Wire<DressupPresetSettingPacket>;
template struct Wire<DressupPresetImportPacket>;
template struct Wire<DressupPresetExportPacket>;
template struct Wire<CacheDressupPresetImportPacketRes>;
template struct Wire<CacheDressupPresetExportPacketRes>;

}  // namespace morva
