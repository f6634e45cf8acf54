/*
 * Builds the choices from the defaults in CreationChoices and the operators' settings. An empty
 * list in the settings leaves the default in place, so each list has at least one entry. Outfits
 * are read last, since two switches and a count can end the function before them with a single
 * outfit.
 */
#include "scenes/select/creation_choices.h"

#include "state/settings/feature_config.h"

namespace morva {
namespace {

using Items = std::vector<int32>;

/// The player's second wardrobe goes before the first one.
int32 itemOf(const Items& second, const Items& first, size_t outfit, int32 otherwise) {
  // 0 means no item here: with second {0, 2005} and first {1001, 1002}, outfit 0 gets 1001 and
  // outfit 1 gets 2005. Where both have nothing, 0 stands if `first` reaches that far, else the
  // default.
  for (const auto* items : {&second, &first})
    if (outfit < items->size() && (*items)[outfit] != 0) return (*items)[outfit];
  return outfit < first.size() ? 0 : otherwise;
}

size_t outfitCount(const FeatureConfig& config) {
  // 5 names and a SetNum of 3 give 3 outfits; a negative SetNum counts as 0. If one of the six
  // item lists is shorter than that, just one outfit is offered.
  const size_t count = std::min(config.createCharacterEquip_AvatarSetName.size(),
                                size_t(std::max(config.createCharacterEquip_SetNum, 0)));
  for (const auto* items :
       {&config.createCharacterEquip_Hat, &config.createCharacterEquip_Body,
        &config.createCharacterEquip_Decoration, &config.createCharacterEquip_AvatarHat,
        &config.createCharacterEquip_AvatarBody, &config.createCharacterEquip_AvatarDecoration})
    if (items->size() < count) return 1;
  return std::max<size_t>(count, 1);
}

}  // namespace

CreationChoices creationChoices() {
  const auto& config = featureConfig();
  CreationChoices choices;
  auto offer = [](Items& values, const Items& offered) {
    if (!offered.empty()) values = offered;
  };
  if (config.isCharcterMakingPattern == 1) {
    offer(choices.hairTypes, config.createCharacterHairType);
    offer(choices.hairColors, config.createCharacterHairColor);
  }
  const auto& names = config.createCharacterEquip_AvatarSetName;
  // Done before the early returns, so the lone default outfit has its name too.
  if (!names.empty()) choices.outfits[0].name = names[0];
  offer(choices.faces, config.createCharacterFaceType);
  if (config.isCharactarMakingFace != 1) {
    choices.faces.resize(1);
    return choices;
  }
  if (config.isCharactarMakingEquip != 1 || config.createCharacterEquip_SetNum == 0) return choices;

  choices.outfits.resize(outfitCount(config));
  for (size_t i = 0; i < choices.outfits.size(); ++i) {
    auto& outfit = choices.outfits[i];
    if (i < names.size()) outfit.name = names[i];
    // The settings call bodies hats, and hats bodies.
    outfit.body = itemOf(config.createCharacterEquip_AvatarHat, config.createCharacterEquip_Hat, i,
                         outfit.body);
    outfit.hat = itemOf(config.createCharacterEquip_AvatarBody, config.createCharacterEquip_Body, i,
                        outfit.hat);
    outfit.decoration = itemOf(config.createCharacterEquip_AvatarDecoration,
                               config.createCharacterEquip_Decoration, i, outfit.decoration);
  }
  return choices;
}

}  // namespace morva
