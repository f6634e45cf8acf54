// The settings file. A name in it may stand inside a longer key, so one line can set several
// things: which ones, and in which order, is what the rows below say.
#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "gfx/archives/native_unzip.h"
#include "state/area_rules.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

// How a row's name is compared with the key of a line. Contains also accepts longer keys around
// the name, Begins only longer endings, and Equals the very name.
enum Match { Contains, Begins, Equals };

/// Does what a row is for. Throws std::invalid_argument when the value can't be read.
using Effect = void (*)(std::string_view name, std::string_view value);

// The name is the row's own, not the key from the file. It has to be a flag of feature_flags.inc,
// because flag() gives null for others and the result is used unchecked. The value may also name
// devices: isStallOpen=ANDROID gives 1 on Android and 0 on an iPhone.
void sameFlag(std::string_view name, std::string_view value) {
  *featureConfig().flag(name) = getSettingFlag(value);
}
// Like sameFlag, but takes numbers only: a device name throws here, and the flag keeps its value.
void sameNumber(std::string_view name, std::string_view value) {
  *featureConfig().flag(name) = valueOf(value);
}
// For rows whose name differs from the field's, as isSendBugReport, which sets isBugReport. The
// field is a template argument, so a wrong one fails to compile and there is no lookup that could
// give null.
template <int32 FeatureConfig::* flag>
void aFlag(std::string_view, std::string_view value) {
  featureConfig().*flag = getSettingFlag(value);
}
// The same for plain numbers; a device name throws.
template <int32 FeatureConfig::* flag>
void aNumber(std::string_view, std::string_view value) {
  featureConfig().*flag = valueOf(value);
}
template <int32 Configuration::* number>
void set(std::string_view, std::string_view value) {
  configuration().*number = valueOf(value);
}
template <std::string Configuration::* text>
void setText(std::string_view, std::string_view value) {
  configuration().*text = value;
}
template <int32 Configuration::* number>
void setLoginLimit(std::string_view, std::string_view value) {
  // The switch is looked at when the line is read, so an isUseNewLoginLimit line that turns it on
  // must stand above the limits in the file. While it is off the value isn't parsed, and a damaged
  // one causes no warning.
  if (featureConfig().isUseNewLoginLimit == 1) configuration().*number = valueOf(value);
}
template <int32 AreaRules::* area>
void setArea(std::string_view, std::string_view value) {
  areaRules().*area = valueOf(value);
}
// The fault is part of the row, so each set has its own rule for an entry that can't be read.
template <AreaSet AreaRules::* set, AreaSet::Fault fault>
void addAreas(std::string_view, std::string_view value) {
  (areaRules().*set).addAreas(value, fault);
}
template <AreaSet AreaRules::* set>
void addRanges(std::string_view, std::string_view value) {
  (areaRules().*set).addRanges(value);
}
template <AreaSet AreaRules::* set>
void addExceptions(std::string_view, std::string_view value) {
  (areaRules().*set).addExceptions(value);
}
void replaceNoDepth(std::string_view, std::string_view value) {
  // A line replaces the whole set; without this, areas from an earlier line would remain.
  areaRules().drawNoDepthField.clear();
  areaRules().drawNoDepthField.addAreas(value, AreaSet::Fault::IsLeftOut);
}
void addAccessories(std::string_view, std::string_view value) {
  areaRules().addAccessoryScripts(value);
}

// A row that gives only a name sets the flag of that same name, wherever the name stands in the
// key.
struct Row {
  const char* name;
  Effect effect = sameFlag;
  Match match = Contains;

  bool applies(std::string_view key) const {
    switch (match) {
      case Contains:
        return key.find(name) != key.npos;
      case Begins:
        return key.starts_with(name);
      default:
        return key == name;
    }
  }
};

using enum AreaSet::Fault;

// Each row that applies acts, ahead of the other tables.
constexpr Row kFirst[] = {
    {"ReleaseMissionCap", set<&Configuration::releaseMissionCap>},
    {"ReleaseAreaCap", setArea<&AreaRules::releaseAreaCap>},
    {"ReleaseOpenAreaExceptional", addExceptions<&AreaRules::opened>},
    {"ReleaseCloseAreaExceptional", addExceptions<&AreaRules::closed>},
    {"fixHmapBoxArea", addRanges<&AreaRules::fixHmapBoxArea>},
    {"fixSetHmapArea", addRanges<&AreaRules::fixSetHmapArea>},
};

/// Of these only the first that applies acts.
constexpr Row kFeatures[] = {
    {"isUseGuildSkill"},
    {"isUseProductionSkill"},
    {"isUseStamp"},
    {"isUseNewChatLog"},
    {"isMaxLogNumberLineFlg"},
    {"isIslandMenusubFlg_B"},
    {"isTerminate"},
    {"is_Monster_tage_loose"},
    {"isSkilledAtkWaitFlg"},
    {"isTreasure_flg"},
    {"WaitKillMonsterArea", addAreas<&AreaRules::waitKillMonsterArea, EmptiesTheSet>},
    {"setObjectAlphaArea", addAreas<&AreaRules::setObjectAlphaArea, EmptiesTheSet>},
    {"isStallOpen"},
    {"drawMonsterAfterfieldB", addAreas<&AreaRules::drawMonsterAfterFieldB, EndsTheList>},
    {"drawPetBeforeFieldB", addAreas<&AreaRules::drawPetBeforeFieldB, EndsTheList>},
    {"enabledStanArea", addAreas<&AreaRules::enabledStanArea, EndsTheList>},
    {"isCammonPet"},
    {"dontExecuteScriptWhileStunned",
     addAreas<&AreaRules::dontExecuteScriptWhileStunned, EmptiesTheSet>},
    {"isShopImprove"},
    {"isShopBack"},
    {"isHateBar"},
    {"isSystemSettingSPbuffDrawf"},
    {"SecondroupChat"},
    {"isIslandPetRename"},
    {"isArucristaChange"},
    {"isMailItemArucrista"},
    {"isRecycle", sameFlag, Begins},
    {"bitchecklog", sameFlag, Begins},
    {"isUseEnglishBuffView", sameFlag, Begins},
    {"isFixLionRoaringRange", sameFlag, Begins},
    {"isChangeWildPet", sameFlag, Begins},
    {"isUseProductionAdjustment", sameFlag, Begins},
    {"isIslandPetHouse", aFlag<&FeatureConfig::isIslandPetHouseFlg>, Begins},
    {"isVendorSearch", sameFlag, Begins},
    {"useNewCharacterScene", sameFlag, Begins},
    {"isFixTsubameGaeshiLog", sameFlag, Begins},
    {"lostColosseoTempestValue", sameFlag, Begins},
    {"isShop_BuybackFlg", sameFlag, Begins},
    {"isSecondVendorSearch", sameFlag, Begins},
    {"isIslandCameraAngleChange", sameFlag, Begins},
    {"isIslandObjectRestore", sameFlag, Begins},
    {"labyrinthOpenFloor", sameFlag, Begins},
    {"isUseLevelUpCongratulateDialog", sameFlag, Begins},
    {"isShortCutTypeCommunity", sameFlag, Begins},
    {"isCelestialSphereObjNotMove", sameFlag, Begins},
    {"isUseMoveBetweenPlayerIslandMenu", sameFlag, Begins},
    {"isUseIslandBlackList", sameFlag, Begins},
    {"tutorialDisableMenu", sameFlag, Begins},
    {"isZoomUp_Flg", sameFlag, Begins},
    {"isZoomUp_Num", sameFlag, Begins},
    {"isZoomUp_Near", sameFlag, Begins},
};

/// Of these too.
constexpr Row kAppearance[] = {
    {"hairModelCount", set<&Configuration::hairModelCount>},
    {"hairColorCount", set<&Configuration::hairColorCount>},
    {"faceTexCount", set<&Configuration::faceTexCount>},
    {"loadBodyCount", set<&Configuration::loadBodyCount>},
    {"loadHatCount", set<&Configuration::loadHatCount>},
};

// Each row that applies acts, from top to bottom, so of two that set the same field the lower one
// decides. AdjustMapDrawPositionArea needs Equals: its name also stands inside
// ExceptionalAdjustMapDrawPositionArea and SpecifyAdjustMapDrawPositionArea, and with Contains
// their lists would be read as its single number.
constexpr Row kLast[] = {
    {"ItemUseScriptAccesories", addAccessories},
    {"AdjustMapDrawPositionArea", setArea<&AreaRules::adjustMapDrawPositionArea>, Equals},
    {"ExceptionalAdjustMapDrawPositionArea",
     addAreas<&AreaRules::exceptionalAdjustMapDrawPositionArea, IsLeftOut>, Equals},
    {"SpecifyAdjustMapDrawPositionArea", addRanges<&AreaRules::specifyAdjustMapDrawPositionArea>,
     Equals},
    {"adjustScriptSetPlayerPositionArea", addRanges<&AreaRules::adjustScriptSetPlayerPositionArea>,
     Equals},
    {"updatePosServerMonster", addRanges<&AreaRules::updatePosServerMonster>, Equals},
    {"isUseFixedNpcLog"},
    {"isUseNetWaitSSF"},
    {"isUseScript2D"},
    {"isHmapCheckPos"},
    {"isHmapCast"},
    {"isUseHmapGetPixel"},
    {"isUseFixSetObjectPosition"},
    {"EnglishChangeUri", setText<&Configuration::englishUri>},
    {"isFixReadParamGetPosition", sameFlag, Equals},
    {"isHateLogical", sameFlag, Equals},
    {"ShopEnableFlg", set<&Configuration::shopEnableFlg>},
    {"NoticeFlg", aNumber<&FeatureConfig::isNoticeFlg>},
    {"MigrationAccount", aNumber<&FeatureConfig::isMigrationAccount>},
    {"loginMaxPopulation", setLoginLimit<&Configuration::loginMaxPopulation>},
    {"loginChargedRatio", setLoginLimit<&Configuration::loginChargedRatio>},
    {"GuildSkillFlg", aNumber<&FeatureConfig::isUseGuildSkill>},
    {"GuildStorageFlg", aNumber<&FeatureConfig::isUseGuildSkillGuildStorage>},
    {"isUseGuildSkill"},
    {"isUseGuildSkillGuildStorage"},
    {"AppDriverFlg", aNumber<&FeatureConfig::isAppDriver>},
    {"StampFlg", aNumber<&FeatureConfig::isUseStamp>},
    {"BugReportFlg", aNumber<&FeatureConfig::isBugReport>},
    {"AddHogeLogFlg", aNumber<&FeatureConfig::isADD_HOGE_LOG>},
    {"ApplicationUpdateURL", setText<&Configuration::updateURL>},
    {"PreRelease_checkURL", setText<&Configuration::PreRelease_checkURL>},
    {"isUseNewTicketName", sameNumber},
    {"iOSEnglishBeta", sameNumber},
    {"isWorldSelectEnable", aNumber<&FeatureConfig::isUseWorldSelect>},
    {"isTermMigration", sameNumber},
    {"isUseNewLoginLimit"},
    {"IslandInviteCultivation", aFlag<&FeatureConfig::isIslandInviteCultivation>},
    {"isSendBugReport", aFlag<&FeatureConfig::isBugReport>},
    {"isDrawNoDepthField", replaceNoDepth},
};

// A key can meet several rows: isUseGuildSkillGuildStorage=1 also contains isUseGuildSkill, so in
// kLast it sets both flags. When an effect throws, the rows after it are not tried.
void all(std::span<const Row> rows, std::string_view key, std::string_view value) {
  for (const auto& row : rows)
    if (row.applies(key)) row.effect(row.name, value);
}
// The order of the rows matters: a name that stands inside another one hides it when it comes
// first, so the longer name has to go above. A key that meets no row is passed over without a
// warning.
void firstOf(std::span<const Row> rows, std::string_view key, std::string_view value) {
  auto row = std::ranges::find_if(rows, [&](const Row& one) { return one.applies(key); });
  if (row != rows.end()) row->effect(row->name, value);
}

void setStorage(std::string_view key, std::string_view value) {
  constexpr int32 kMostStorages = 200;
  // Both flags tested here come from the earlier layers, as no row in the tables above sets them.
  // While isStorageOverFlg isn't 1, StorageMax stays as it is.
  if (featureConfig().isStorageOverFlg != 1) return;
  // This branch doesn't look at the key: with the release on, any line of the file sets 200, and
  // the number in a StorageMax line isn't read.
  if (featureConfig().isUseStorageUpperLimitRelease == 1)
    configuration().StorageMax = kMostStorages;
  else if (key.find("StorageMax") != key.npos)
    configuration().StorageMax = valueOf(value);
}

}  // namespace

void applySettings(std::string_view text) {
  // Called once before the first line, not for each line, because the rows then add to areaRules()
  // bit by bit.
  areaRules().beginSettings();
  for (auto [key, value] : settingsOf(text)) {
    // The try stands inside the loop, so a damaged value costs only its own line. What earlier
    // rows did for that line stays, and the tables after the failing row are skipped for it.
    // Exceptions of other kinds leave the function and end the reading.
    try {
      // For a key that several tables know, the later table has the last word, so a row in kLast
      // can override what kFeatures did with the same line.
      all(kFirst, key, value);
      setStorage(key, value);
      firstOf(kFeatures, key, value);
      firstOf(kAppearance, key, value);
      all(kLast, key, value);
    } catch (const std::invalid_argument& error) {
      logWarning("settings, {}: {}", key, error.what());
    }
  }
}

bool ReadSettingFile() {
  auto file = NativeUnzip::getZipedFile("setting.zip", "setting.txt");
  // An empty file counts as a missing one, and the values of the earlier layers stay.
  if (!file || file->empty()) {
    logError("setting.zip/setting.txt is null or empty");
    return false;
  }
  applySettings(asText(*file));
  // Also true when single lines were left out; those show only as warnings in the log.
  return true;
}

}  // namespace morva
