/*
 * Reads the account's character list and job list out of the customer's state. Until a list has
 * come, its readers give 0 or an empty container. The sorted list is put together from stored
 * places, which CharacterSort checks against the count.
 */
#include "bridge/avatar_catalog.h"

#include "bridge/character_sort.h"
#include "net/packets/avatar.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva::NativeConnection {

int32 GetAvatarSlotmax() {
  const auto& catalog = customer().part<AccountAvatars>().catalog;
  return catalog ? catalog->slotmax : 0;
}
int32 GetAvatarCount() {
  const auto& catalog = customer().part<AccountAvatars>().catalog;
  return catalog ? int32(catalog->array.size()) : 0;
}

std::vector<PersonaFigure> sortedAvatars() {
  const auto& catalog = customer().part<AccountAvatars>().catalog;
  if (!catalog) return {};
  if (featureConfig().isUseCharacterSort != 1) return catalog->array;
  std::vector<PersonaFigure> characters;
  // Each place is a valid index, as GetSortArray gives a permutation of 0 to count - 1. With 2,0,1
  // the server's third character comes first.
  for (int32 place : CharacterSort::GetSortArray(GetAvatarCount()))
    characters.push_back(catalog->array[size_t(place)]);
  return characters;
}

std::map<int32, int16> getJobCatalogFromNative() {
  std::map<int32, int16> jobs;
  if (const auto& catalog = customer().part<AccountAvatars>().jobs)
    for (const auto& [uuid, job] : catalog->array) jobs[uuid] = job;
  return jobs;
}

}  // namespace morva::NativeConnection
