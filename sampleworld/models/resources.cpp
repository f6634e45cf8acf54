/*
 * Gathers the archives of several makers into one map from archive name to entries.
 */
#include "sampleworld/models/resources.h"

#include "sampleworld/models/fields.h"
#include "sampleworld/models/monsters/monsters.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/words.h"

namespace morva::sample {

std::map<std::string, Entries> resourceArchives() {
  auto archives = personArchives();
  archives.merge(placeArchives());
  // Merged, not assigned, so that entries already filed under this name stay.
  archives["normal/field_200.zip"].merge(monsterFiles());
  archives["pet.zip"] = petFiles();
  archives["ngword.zip"] = wordArchive();
  return archives;
}

}  // namespace morva::sample
