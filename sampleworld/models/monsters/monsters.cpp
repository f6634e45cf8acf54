/*
 * Collects finished creatures into maps from a file's name in its archive to its contents. Each
 * list builds its creatures afresh, so the mouse that serves as a monster and as a pet is made
 * once for each.
 */
#include "sampleworld/models/monsters/monsters.h"

#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Entries townspeopleFiles() {
  Entries files;
  // The trades must count up from 0 without gaps: trade 3 becomes mob_903.d4d.
  for (int trade = 0; trade < int(Trade::COUNT); ++trade)
    files[fmt::format("mob_{}.d4d", 900 + trade)] = townsman(Trade(trade)).file();
  return files;
}

Entries monsterFiles() {
  Entries files{
      {"mob_1.d4d", mushroom().file()}, {"mob_2.d4d", mouse().file()},
      {"mob_3.d4d", pebble().file()},   {"mob_4.d4d", colossus().file()},
      {"mob_5.d4d", woolly().file()},
  };
  files.merge(townspeopleFiles());
  return files;
}

Entries petFiles() {
  Entries files{
      {"pet/mob_1.d4d", woolly().file()},
      {"pet/mob_2.d4d", mouse().file()},
      {"pet/mob_3.d4d", pebble().file()},
      {"pet/summon_3.d4d", wolfCub().file()},
  };
  files.merge(eggFiles());
  return files;
}

}  // namespace morva::sample
