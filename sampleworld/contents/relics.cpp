// Relic crystals, and what they are made of.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto relicCrystalMaster =
    masterRows("RelicCrystalMaster", "CrystId|Name|Comment|Script|ItemId|EquipLimit|DestroyBonus");

const auto commonRelicCrystal =
    masterRows("CommonRelicCrystal",
               "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID1|"
               "GenerateRelicCrystaItemID2|GenerateRelicCrystaItemID3");

const auto namedRelicCrystal = masterRows(
    "NamedRelicCrystal", "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID");

const auto fadedMemories = masterRows("FadedMemories", "ElementalItemID|GenerateRelicCrystaItemID");

}  // namespace
}  // namespace morva::sample
