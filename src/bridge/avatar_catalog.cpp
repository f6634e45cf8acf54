#include "bridge/avatar_catalog.h"

#include "bridge/character_sort.h"
#include "characters/vicinage.h"
#include "net/packets/avatar.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva::NativeConnection {
namespace {

Vicinage& makeCharacter(const PersonaFigure& figure) {
  auto& character = ModelFactory::Instantiate<Vicinage>();
  character.initialize();
  character.uuid = figure.uuid;
  character.m_name = figure.name;
  character.m_Lv = figure.level;
  const auto& equip = figure.equip;
  character.load(figure.gender, figure.hairType, figure.hairColor, equip[PersonaFigure::EQ_WEAPON],
                 equip[PersonaFigure::EQ_BODY], equip[PersonaFigure::EQ_APPEND],
                 equip[PersonaFigure::EQ_ACCESSORY], figure.faceType);
  return character;
}

}  // namespace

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
  for (int32 place : CharacterSort::GetSortArray(GetAvatarCount()))
    characters.push_back(catalog->array[size_t(place)]);
  return characters;
}

std::vector<AvatarCatalog> getAvatarCatalogFormNative() {
  std::vector<AvatarCatalog> characters;
  for (const auto& figure : sortedAvatars()) characters.push_back({makeCharacter(figure)});
  return characters;
}

std::map<int32, int16> getJobCatalogFromNative() {
  std::map<int32, int16> jobs;
  if (const auto& catalog = customer().part<AccountAvatars>().jobs)
    for (const auto& [uuid, job] : catalog->array) jobs[uuid] = job;
  return jobs;
}

}  // namespace morva::NativeConnection
