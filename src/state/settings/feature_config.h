// Which features exist, and in which variant: settled in layers, of which each overrides the one
// before it. The values at the start, those of the language region, the game-settings file, the
// settings file.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct FeatureConfig {
  /// What isUseStamp may be.
  enum : int32 { STAMP_NORMAL = 1, STAMP_KOREA_NORMAL = 4, STAMP_ENGLISH_NORMAL = 5 };

#define FLAG(name, value, served) int32 name = value;
#include "state/settings/feature_flags.inc"
#undef FLAG

  float isUseSmallFont = 0;
  float NumberDisplayRatio = 0.6f;
  int32 faithLevelcap = 0;

  std::string twitterPageURL, facebookPageURL, blogURL, linkGamesURL, updateApplicationFAQURL,
      loginBonusPageURL;
  std::string testServerOpenDay = "00/0/0";

  std::vector<int32> settingsFixDrawBaseIsland, settingsFishingSealID, noUseChargeItemList,
      useAlphaTestIslandPet;
  std::vector<int32> createCharacterHairType, createCharacterHairColor, createCharacterFaceType,
      createCharacterEquip_Hat, createCharacterEquip_Body, createCharacterEquip_Decoration,
      createCharacterEquip_AvatarHat, createCharacterEquip_AvatarBody,
      createCharacterEquip_AvatarDecoration;
  std::vector<std::string> createCharacterEquip_AvatarSetName{""};

  std::vector<std::string> ResourceURL;  // folders of resources that a game master may choose

  using Phrase = std::vector<std::string>;  // words
  std::vector<Phrase> chatEventWords;
  std::vector<std::vector<Phrase>> chatEventWordsNew;  // by the number of the buff they earn

  /// The switch or number of that name; null when there is none.
  int32* flag(std::string_view name);

  /// What the language region decides, before any file is read.
  void InitLanguageSettring(uint8 region);
  void InitTitleFlag(uint8 region);
};

FeatureConfig& featureConfig();

}  // namespace morva
