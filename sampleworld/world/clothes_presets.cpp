// Sets of clothes that a character changes into at once.
#include "net/packets/preset.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellPresets(Person& who, const DressupPresetImportPacket&) {
  const DressupPresetSettingPacket none{std::vector<DressupPresetPartsPacket>(4)};
  who.send(PI_DressupImportPreset, CacheDressupPresetImportPacketRes{0, {none, none, none}});
}
const auto presets = answers<tellPresets>(PI_DressupImportPreset);

}  // namespace

}  // namespace morva::sample
