// Sets of clothes that a character changes into at once.
#include "net/packets/preset.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

// An unused set still has its four parts, each with default values.
const DressupPresetSettingPacket kNone{std::vector<DressupPresetPartsPacket>(4)};

struct Presets {
  std::vector<DressupPresetSettingPacket> sets{kNone, kNone, kNone};
};
const auto rememberedPresets = remembers<Presets>("clothes presets");

void tellPresets(Person& who, const DressupPresetImportPacket&) {
  who.send(CacheDressupPresetImportPacketRes{0, who.part<Presets>().sets});
}
const auto presets = answers<tellPresets>();

void changePresets(Person& who, const DressupPresetExportPacket& wish) {
  // The whole list is replaced, not single sets: one that the wish leaves out is gone. The answer
  // repeats what is now stored.
  who.part<Presets>().sets = wish.preset;
  who.send(CacheDressupPresetExportPacketRes{0, wish.preset});
}
const auto changing = answers<changePresets>();

}  // namespace
}  // namespace morva::sample
