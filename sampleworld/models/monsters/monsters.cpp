#include "sampleworld/models/monsters/monsters.h"

#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Entries monsterFiles() {
  return {
      {"mob_1.d4d", mushroom().file()}, {"mob_2.d4d", mouse().file()},
      {"mob_3.d4d", pebble().file()},   {"mob_4.d4d", colossus().file()},
      {"mob_900.d4d", guide().file()},
  };
}

Entries petFiles() {
  Entries files{
      {"pet/mob_1.d4d", woolly().file()},
      {"pet/mob_2.d4d", mouse().file()},
      {"pet/mob_3.d4d", pebble().file()},
      {"pet/summon_3.d4d", mouse().file()},
  };
  files.merge(eggFiles());
  return files;
}

}  // namespace morva::sample
