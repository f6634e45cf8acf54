// The game-settings file, which the download server holds for each kind of client. It names nearly
// every feature; many of those that it doesn't name are off.
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/settings/settings.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "text/conversions.h"
#include "text/word_check.h"

namespace morva {
namespace {

// One switch and how this file may set it. When `served` is false, a line with its key is ignored.
// When `otherwise` is empty, a missing line leaves the value of the layer before, which isn't the
// same as switching it off.
struct Flag {
  const char* key;
  int32 FeatureConfig::* flag;
  bool served;
  std::optional<int32> otherwise{};  // what it is when the file doesn't name it
};

// The third argument of FLAG is expanded before it is put in: SERVED_ELSE(0) becomes "true, 0" and
// so fills both `served` and `otherwise`, while LOCAL and SERVED fill only the first. The struct
// and the name map ignore that argument, so these macros are needed only here.
constexpr Flag kFlags[] = {
#define LOCAL false
#define SERVED true
#define SERVED_ELSE(value) true, value
#define FLAG(name, value, served) {#name, &FeatureConfig::name, served},
#include "state/settings/feature_flags.inc"
#undef FLAG
#undef LOCAL
#undef SERVED
#undef SERVED_ELSE
    {" isUseGuildQuestAuto", &FeatureConfig::isUseGuildQuestAuto, true, 0},  // the blank is there
};

// A list for making a character. The switch in `only` may itself come from this file, so
// applyFlags has to run before these are read.
struct Choices {
  const char* key;
  std::vector<int32> FeatureConfig::* list;
  int32 FeatureConfig::* only;  // read only while this is on
} constexpr kChoices[] = {
    {"createCharacterHairType", &FeatureConfig::createCharacterHairType,
     &FeatureConfig::isCharcterMakingPattern},
    {"createCharacterHairColor", &FeatureConfig::createCharacterHairColor,
     &FeatureConfig::isCharcterMakingPattern},
    {"createCharacterFaceType", &FeatureConfig::createCharacterFaceType,
     &FeatureConfig::isCharactarMakingFace},
    {"createCharacterEquip_Hat", &FeatureConfig::createCharacterEquip_Hat,
     &FeatureConfig::isCharactarMakingEquip},
    {"createCharacterEquip_Body", &FeatureConfig::createCharacterEquip_Body,
     &FeatureConfig::isCharactarMakingEquip},
    {"createCharacterEquip_Decoration", &FeatureConfig::createCharacterEquip_Decoration,
     &FeatureConfig::isCharactarMakingEquip},
    {"createCharacterEquip_AvatarHat", &FeatureConfig::createCharacterEquip_AvatarHat,
     &FeatureConfig::isCharactarMakingEquip},
    {"createCharacterEquip_AvatarBody", &FeatureConfig::createCharacterEquip_AvatarBody,
     &FeatureConfig::isCharactarMakingEquip},
    {"createCharacterEquip_AvatarDecoration", &FeatureConfig::createCharacterEquip_AvatarDecoration,
     &FeatureConfig::isCharactarMakingEquip},
};

/// The lines KEY=VALUE that are for this platform; a later one replaces an earlier one.
class Lines {
 public:
  explicit Lines(std::string_view text) {
    for (auto line : linesOf(text)) {
      // Only the first '=' parts key and value, so an address with a query such as "?a=1" stays
      // whole.
      auto equals = line.find('=');
      if (equals == line.npos) continue;
      std::string key(line.substr(0, equals));
      if (key.ends_with("_i")) continue;  // for the other make of phones; ours end in _a
      // Without its ending the key equals the plain one, so of "x_a=1" and "x=0" the later line
      // wins.
      if (key.ends_with("_a")) key.resize(key.size() - 2);
      // A repeated key keeps its first place and is listed once, though its value is replaced.
      if (!_values.contains(key)) _order.push_back(key);
      _values[key] = line.substr(equals + 1);
    }
  }
  /// Null when no line has the key.
  const std::string* find(const std::string& key) const {
    auto found = _values.find(key);
    return found == _values.end() ? nullptr : &found->second;
  }
  /// In the file's order.
  const std::vector<std::string>& keys() const { return _order; }

 private:
  std::unordered_map<std::string, std::string> _values;
  std::vector<std::string> _order;
};

/// What is readable up to the first damaged number.
std::vector<int32> numbers(const std::string& value) {
  std::vector<int32> all;
  for (const auto& part : splitAt(value, ",")) {
    auto number = parseInt(part);
    // "12,7,x,9" gives 12 and 7.
    if (!number) break;
    all.push_back(*number);
  }
  return all;
}

/// What a player may say.
std::vector<FeatureConfig::Phrase> phrases(const std::string& value) {
  std::vector<FeatureConfig::Phrase> all;
  for (const auto& phrase : splitAt(asChatWords(value), ",")) {
    auto words = splitAt(phrase, " ");
    // Two blanks in a row would leave an empty word between them.
    std::erase(words, "");
    if (!words.empty()) all.push_back(words);  // else every text would match
  }
  return all;
}

void applyFlags(const Lines& lines, FeatureConfig& config) {
  for (const auto& flag : kFlags) {
    if (!flag.served) continue;
    if (auto* value = lines.find(flag.key))
      config.*flag.flag = getSettingFlag(*value);
    else if (flag.otherwise)
      config.*flag.flag = *flag.otherwise;
  }
  // Comes after the loop, so that isDisplayDeadTips=0 in the file can't undo it.
  if (config.isDisplayNewDeadTips == 1) config.isDisplayDeadTips = 1;
}

void applyNumbers(const Lines& lines, FeatureConfig& config) {
  const auto* faith = lines.find("faithLevelcap");
  // A missing line sets 500; it keeps neither the starting 0 nor an earlier cap.
  config.faithLevelcap = faith ? getSettingFlag(*faith) : 500;
  // The file gives hundredths: 60 becomes 0.6. The cast comes before the division, which would
  // otherwise drop the fraction.
  if (auto* ratio = lines.find("NumberDisplayRatio"))
    config.NumberDisplayRatio = float(getSettingFlag(*ratio)) / 100;
  if (auto* count = lines.find("MascotModelDataNum"))
    configuration().MascotModelDataNum = getSettingFlag(*count);
  if (auto* count = lines.find("loadEnvEffectCount")) {
    // getSettingFlag would turn text that is no number into 0 or 1; parseInt lets the old count
    // stay.
    if (auto number = parseInt(*count))
      configuration().loadEnvEffectCount = *number;
    else
      logWarning("game settings, loadEnvEffectCount: no number");
  }
}

void applyLists(const Lines& lines, FeatureConfig& config) {
  // A missing key gives an empty list, so both lists below are replaced at each reading, whereas
  // ResourceURL keeps its old folders.
  const auto numbersOf = [&](const char* key) {
    auto* value = lines.find(key);
    return value ? numbers(*value) : std::vector<int32>{};
  };
  config.settingsFishingSealID = numbersOf("settingsFishingSealID");
  config.noUseChargeItemList = numbersOf("noUseChargeItemList");
  if (auto* folders = lines.find("ResourceURL"))
    config.ResourceURL = splitAt(replaced(*folders, "\"", ""), ",");

  const auto* pets = lines.find("useAlphaTestIslandPet");
  config.useAlphaTestIslandPet.clear();
  // An entry that is no number doesn't end this list as it would in numbers(): getSettingFlag
  // makes it 0 or 1, and the reading goes on.
  for (const auto& pet : splitAt(pets ? *pets : "5,33,66", ","))
    config.useAlphaTestIslandPet.push_back(getSettingFlag(pet));
}

void applyChatEvents(const Lines& lines, FeatureConfig& config) {
  const auto* words = lines.find("chatEvent");
  config.chatEventWords = words ? phrases(*words) : std::vector<FeatureConfig::Phrase>{};
  config.chatEventWordsNew.clear();
  // The place in chatEventWordsNew comes from the order in which the keys first appear in the
  // file; a number within the key isn't read. A line without a usable phrase still adds an empty
  // entry, so those after it don't move up.
  for (const auto& key : lines.keys())
    if (key.find("chatEventBuff") != key.npos)
      config.chatEventWordsNew.push_back(phrases(*lines.find(key)));
}

void applyCharacterMaking(const Lines& lines, FeatureConfig& config) {
  // A list whose line is missing or whose switch isn't 1 keeps its earlier contents.
  for (const auto& choices : kChoices)
    if (auto* value = lines.find(choices.key); value && config.*choices.only == 1)
      config.*choices.list = numbers(*value);
  if (config.isCharactarMakingEquip != 1) return;
  if (auto* value = lines.find("createCharacterEquip_SetNum"))
    config.createCharacterEquip_SetNum = getSettingFlag(*value);
  auto* names = lines.find("createCharacterEquip_AvatarSetName");
  // The file holds names to look up, not the final words; each is replaced in place by what
  // getRString gives for it, the fallback included.
  config.createCharacterEquip_AvatarSetName =
      splitAt(names ? *names : "create_character_equip_type1"_text, ",");
  for (auto& name : config.createCharacterEquip_AvatarSetName) name = getRString(name);
}

void applyAddresses(const Lines& lines, FeatureConfig& config) {
  // BlogUrl stands here twice because FeatureConfig and Configuration each keep a copy. A missing
  // line leaves the old text.
  const std::pair<const char*, std::string*> texts[] = {
      {"twitterPageURL", &config.twitterPageURL},
      {"facebookPageURL", &config.facebookPageURL},
      {"loginBonusPageURL", &config.loginBonusPageURL},
      {"testServerOpenDay", &config.testServerOpenDay},
      {"BlogUrl", &config.blogURL},
      {"BlogUrl", &configuration().blogUrl},
      {"UpdateURL", &configuration().updateURL},
  };
  for (auto [key, text] : texts)
    if (auto* value = lines.find(key)) *text = *value;
  config.linkGamesURL =
      makerPage(fmt::format("/m/promotion/jp/android_{}", Setting::PageDistributionCode()));
}

/// A server in trouble may send a page of words in its place.
bool namesFeatures(std::string_view text) {
  const Lines lines(text);
  // One served key is enough, whatever its value. Keys of local flags don't count, since
  // applyFlags would pass them over.
  return std::ranges::any_of(kFlags,
                             [&](const Flag& flag) { return flag.served && lines.find(flag.key); });
}

// Tells whether the last request brought a usable file. A kept copy doesn't make it true, and a
// later request that fails makes it false again.
Global<bool> isUpToDate;

}  // namespace

void applyGameSettings(std::string_view text) {
  const Lines lines(text);
  auto& config = featureConfig();
  // The flags go first because applyCharacterMaking reads switches they set.
  applyFlags(lines, config);
  applyNumbers(lines, config);
  applyLists(lines, config);
  applyCharacterMaking(lines, config);
  applyAddresses(lines, config);
  applyChatEvents(lines, config);
  // The word check holds its own copies of these two switches, so they are passed on once the
  // flags are settled.
  wordCheckRules().patterns = config.isUseNGWordPatternMatted == 1;
  wordCheckRules().symbolCharacters = config.isUseNGWordWithSymbolCharacter == 1;
}

Task<bool> ReadFlgConfigAsync(CancelToken token) {
  constexpr const char* kFile = "gameSettings_u";
  auto text = co_await readResource(kFile, token);
  *isUpToDate = namesFeatures(text);
  // An empty answer is already in the log from readResource; only text of the wrong kind is
  // reported here.
  if (!text.empty() && !*isUpToDate) logError("{}: it names no feature", kFile);
  // Only a text that names a feature is kept, so a page of words can't replace the last good copy.
  if (*isUpToDate)
    keepResource(kFile, text);
  else
    text = keptResource(kFile);
  // Neither a fresh nor a kept file: nothing is applied, and all flags stay as the earlier layers
  // left them.
  if (text.empty()) co_return false;
  applyGameSettings(text);
  co_return true;
}

bool isFlgConfigOld() { return !*isUpToDate; }

}  // namespace morva
