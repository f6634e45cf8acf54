/*
 * Holds the one FeatureConfig and fills in the layer that depends on the language region.
 * InitLanguageSettring clears a list of flags, goes through a table with one value per region, and
 * then sets the fields that need more than a constant; InitTitleFlag does the same for the title
 * display. Both overwrite what is there, so run after the files they would undo the files' values.
 * The method flag() finds a field by its name for code that has the name only as text.
 */
#include "state/settings/feature_config.h"

#include <limits>

#include "engine/base/global.h"
#include "foundation/setting.h"
#include "state/servers.h"

namespace morva {
namespace {

Global<FeatureConfig> theConfig;

// Marks a table cell that leaves the flag as it was. It can't be 0, because 0 is a real value that
// switches a feature off.
constexpr int32 kKept = std::numeric_limits<int32>::min();

// The column `other` serves the regions that choose() doesn't name. The row of shortCutMaxPage,
// for example, gives 5 for Japanese and 3 for English, and leaves the earlier value for Thai and
// the rest.
struct RegionalFlag {
  int32 FeatureConfig::* flag;
  int32 japanese, english, thai, other;
} constexpr kRegionalFlags[] = {
    {&FeatureConfig::isUseStamp, FeatureConfig::STAMP_NORMAL, FeatureConfig::STAMP_ENGLISH_NORMAL,
     FeatureConfig::STAMP_ENGLISH_NORMAL, 0},
    {&FeatureConfig::isUseChargedItem, 1, 1, 1, 0},
    {&FeatureConfig::isUseGuildSkill, 1, 1, 1, 0},
    {&FeatureConfig::isUseGuildSkillGuildStorage, 1, 1, 1, 0},
    {&FeatureConfig::isUseNewSystemMenu, 1, 1, 1, 0},
    {&FeatureConfig::isUseInvitationMail, 1, 1, 1, 0},
    {&FeatureConfig::isUseFriendMenuInvite, 1, 1, 1, 0},
    {&FeatureConfig::isUseReport, 1, 1, 1, 0},
    {&FeatureConfig::isUseMiniMailNewDeleteMenu, 1, 1, 1, 0},
    {&FeatureConfig::isUseIslandAvatar, 1, 1, 1, 0},
    {&FeatureConfig::isUseCrystaExtractAtEquipMenu, 1, 1, 1, 0},
    {&FeatureConfig::isUseNewChatLog, 1, 1, 1, 0},
    {&FeatureConfig::isMaxLogNumberLineFlg, 1, 1, 1, 0},
    {&FeatureConfig::isStorageOverFlg, 1, 1, 1, 0},
    {&FeatureConfig::isTradeItemColorFlg, 1, 1, 1, 1},
    {&FeatureConfig::isUseNewTicketName, 1, 0, 0, 0},
    {&FeatureConfig::isUseWorldSelect, 1, 0, 0, 0},
    {&FeatureConfig::isUseNewLoginLimit, 1, 0, 0, 0},
    {&FeatureConfig::isCrossPromotion, 1, 0, 0, 0},
    {&FeatureConfig::isItemAddBonusMesFlg, 1, 0, 0, 0},
    {&FeatureConfig::isIslandPetRename, 1, 0, 0, 0},
    {&FeatureConfig::useNewCharacterScene, 1, 0, 0, 0},
    {&FeatureConfig::isCreateCharacterSceneWithWorldSelect, 1, 0, 0, 0},
    {&FeatureConfig::tutorialDisableMenu, 1, 0, 0, 0},
    {&FeatureConfig::isHateLogical, 1, 0, 0, 0},
    {&FeatureConfig::useOnceTitleScene, 1, 0, 0, 0},
    {&FeatureConfig::isSkilledAtkWaitFlg, 1, 1, 0, 0},
    {&FeatureConfig::isTreasure_flg, 1, 1, 0, 0},
    {&FeatureConfig::isUseAuthenticationFailureUI, 1, 1, 0, 0},
    {&FeatureConfig::isNewAuthenicate, 1, 1, 0, 0},
    {&FeatureConfig::isTermMigration, 1, 0, 1, 0},
    {&FeatureConfig::isUseNRS, 0, 1, 1, 0},
    {&FeatureConfig::isUse2LineForProductionAdjustmentMenu, 0, 1, 1, 0},
    {&FeatureConfig::isTradeWindowNumberstring, 0, 1, 1, 0},
    {&FeatureConfig::isBugReport, 1, 0, 0, kKept},
    {&FeatureConfig::isNoticeFlg, 0, 0, 0, kKept},
    {&FeatureConfig::isMigrationAccount, 0, 0, 0, kKept},
    {&FeatureConfig::isUseShortCutExtension, 1, kKept, kKept, kKept},
    {&FeatureConfig::shortCutMaxPage, 5, 3, kKept, kKept},
    {&FeatureConfig::isShortCutAddIcon, 1, kKept, kKept, kKept},
    {&FeatureConfig::isUseUvAnimation, 1, kKept, kKept, kKept},
};

// Cleared before kRegionalFlags is applied, so a flag standing in both would end with its value
// from the table.
constexpr int32 FeatureConfig::* kOffEverywhere[] = {
    &FeatureConfig::isUseSendKPI,
    &FeatureConfig::isGameMasterMode,
    &FeatureConfig::isIslandMenusubFlg_B,
    &FeatureConfig::isTerminate,
    &FeatureConfig::isStallOpen,
    &FeatureConfig::isCammonPet,
    &FeatureConfig::isUse5Rocks,
    &FeatureConfig::SecondroupChat,
    &FeatureConfig::isHateBar,
    &FeatureConfig::isShopImprove,
    &FeatureConfig::isShopBack,
    &FeatureConfig::isArucristaChange,
    &FeatureConfig::isMailItemArucrista,
    &FeatureConfig::isSystemSettingSPbuffDrawf,
    &FeatureConfig::isChangeWildPet,
    &FeatureConfig::isRecycle,
    &FeatureConfig::isVendorSearch,
    &FeatureConfig::isUseAlwaysDownloadStableMode,
    &FeatureConfig::isADD_HOGE_LOG,
    &FeatureConfig::isNewAuthLogin,
};

// All four values must have the same type, or T can't be deduced; that is why the font sizes below
// are written as 0.f and 1.f.
template <class T>
T choose(uint8 region, T japanese, T english, T thai, T other) {
  switch (region) {
    case Setting::LANGUAGE_JAPAN:
      return japanese;
    case Setting::LANGUAGE_ENGLISH:
      return english;
    case Setting::LANGUAGE_THAILAND:
      return thai;
    default:
      return other;
  }
}

std::string faqAddress(uint8 region) {
  auto page =
      choose(region, "faq_portal?kbn=&search=%E3%82%AD%E3%83%A3%E3%83%83%E3%82%B7%E3%83%A5#no162",
             "faq_portal?kbn=ANOthers#no75", "", "");
  // An empty page name gives an empty address here, where officialPage would give the bare site.
  return *page ? officialPage(region, page) : "";
}

}  // namespace

FeatureConfig& featureConfig() { return *theConfig; }

int32* FeatureConfig::flag(std::string_view name) {
  // Built once, from the same list that declares the fields, so a flag added there can be found at
  // once. The keys are views of string literals, which last as long as the program.
  static const std::unordered_map<std::string_view, int32 FeatureConfig::*> flags = {
#define FLAG(name, value, served) {#name, &FeatureConfig::name},
#include "state/settings/feature_flags.inc"
#undef FLAG
  };
  auto found = flags.find(name);
  return found == flags.end() ? nullptr : &(this->*found->second);
}

void FeatureConfig::InitLanguageSettring(uint8 region) {
  for (auto flag : kOffEverywhere) this->*flag = 0;
  for (const auto& row : kRegionalFlags) {
    int32 value = choose(region, row.japanese, row.english, row.thai, row.other);
    if (value != kKept) this->*row.flag = value;
  }
  // For Japanese this copies isUseProductionRenovation as it stands now; a later change of that
  // flag doesn't carry over.
  isUseProductionSkill = choose(region, isUseProductionRenovation, 0, 0, 0);
  isUseSmallFont = choose(region, 0.f, 0.8333333f, 1.f, 0.f);
  updateApplicationFAQURL = faqAddress(region);
}

void FeatureConfig::InitTitleFlag(uint8 region) {
  // Thai gets the title display without the EP7 one.
  isUseTitleDisplay = choose(region, 1, 1, 1, 0);
  isUseTitleDisplayEP7 = choose(region, 1, 1, 0, 0);
}

}  // namespace morva
