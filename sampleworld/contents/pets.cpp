// The species of pets, and their skills.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Supplies the species of pets as a table and their skills as a binary file built byte by byte.
// The MonsterId is what an egg in pet_care.cpp has as its Range: 70001 hatches Woolly, 1.
const auto islandMonster = masterRows(
    "IslandMonster",
    R"(MonsterId|Name|Str|Agi|Vit|Int|Dex|Luk|Element|Size|Move|VeryFavoriteFood|FavoriteFood|NormalFood|HateFood|Flag
1|もこもこ~Woolly|50|44|60|46|45|52|0|1|2|1|2|0|0|0
2|ちゅうた~Squeaky|46|60|40|48|56|50|1|1|3|2|1|0|3|0
3|いしころ~Pebbly|60|40|58|42|44|41|4|1|1|3|0|1|2|0)");

// Number 1 is also in the binary file, where it is Butt, so the two sources differ for it.
const auto newerNames = masterRows("PetSkill", R"(SkillID|Name
1|たいあたり~Tackle)");

/// Numbers begin with their highest byte. Where each skill begins, nobody reads.
Bytes skillTable() {
  constexpr std::string_view kNames[] = {"ずつき~Butt", "かみつき@すばやく~Bite@quickly",
                                         "いしなげ~Stone throw"};
  constexpr uint8 kCount = std::size(kNames);
  Bytes file{0, kCount};
  file.resize(file.size() + kCount * sizeof(int32));
  for (uint8 id = 1; const auto names : kNames) {
    const auto name = spoken(names);
    // The length counts bytes, not characters, and has one byte, so a name may take 255 at most.
    // Butt makes 5 + 4 + 2 = 11 bytes.
    file.insert(file.end(), {0, 0, 0, id++, uint8(name.size())});
    file.insert(file.end(), name.begin(), name.end());
    file.insert(file.end(), {0, 0});  // no program
  }
  return file;
}

const auto skills = archives<[](const Keys&) {
  return Archives{{"bin.zip", {{"bin/petSkillDB.bin", skillTable()}}}};
}>();

const auto sortingOfPets = settingLines(SettingsFile::Game,
                                        "isUsePetListSort=1\n"
                                        "isUsePetListSwap=1");

}  // namespace
}  // namespace morva::sample
