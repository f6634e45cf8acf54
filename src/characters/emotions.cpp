/*
 * Reads the emotions' table from lines of the form key=value and answers questions about it.
 * TableReader looks each key up in kKeys and calls the method found there, which fills either the
 * table or the emotion being gathered; DATA_END adds that emotion to the list. The order of lines
 * matters: the id pairs must come before an animationOrder that uses them, and animationOrder
 * before the keys that give one word to each stage. A line that breaks this throws, and read logs
 * it and goes on.
 */
#include "characters/emotions.h"

#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

using Words = std::vector<std::string>;

std::vector<int32> numbers(const std::string& list, std::string_view separator = ",") {
  std::vector<int32> all;
  for (const auto& word : splitAt(list, separator)) all.push_back(valueOf(word));
  return all;
}

bool takeMark(std::string& word, std::string_view mark) {
  // The mark may stand anywhere in the word, and what is left can then be read as a number.
  const bool has = word.find(mark) != word.npos;
  if (has) word = replaced(word, mark, "");
  return has;
}

/// What the lines say of an emotion, until the one that ends it.
class TableReader {
 public:
  explicit TableReader(EmotionTable& table) : _table(table) {}

  void take(const std::string& line) {
    if (line.find("DATA_END") != line.npos) return end();
    const Words parts = splitAt(line, "=");
    // Blank lines and those with more than one equals sign are passed over without a warning, and
    // so are unknown keys.
    if (parts.size() != 2) return;
    const auto key = kKeys.find(parts[0]);
    if (key != kKeys.end()) (this->*key->second)(parts[1]);
  }

 private:
  using Take = void (TableReader::*)(const std::string& value);
  static const std::map<std::string, Take, std::less<>> kKeys;

  void end() {
    // Without a shortcut id nothing is added, and what was gathered so far stays for the lines
    // that follow.
    if (_emotion.shortcutEmotionID == -1) return;
    _table.emotionList.push_back(std::make_shared<const EmotionData>(_emotion));
    // The shortcut name carries over to the next emotion until another line sets it or NONE
    // empties it; everything else starts afresh.
    _emotion = {.shortcutName = _emotion.shortcutName, .comment = {}};
  }

  /// Each word belongs to the stage at its place.
  template <class Apply>
  void forStages(const std::string& value, Apply apply) {
    const Words words = splitAt(value, ",");
    // More words than stages make at() throw, but the stages before that have already taken
    // theirs. With fewer words the remaining stages keep what they had.
    for (size_t i = 0; i < words.size(); ++i) apply(_emotion.emotionSet.at(i), words[i]);
  }

  void shortcutEmotionID(const std::string& value) { _emotion.shortcutEmotionID = valueOf(value); }
  void sealID(const std::string& value) { _emotion.sealID = valueOf(value); }
  void animationOrder(const std::string& value) {
    // Gathered apart and moved in at the end, so an unknown id in the middle leaves the emotion's
    // earlier stages as they were.
    std::vector<EmotionSet> stages;
    for (auto word : splitAt(value, ",")) {
      EmotionSet stage;
      stage.isAnimationLoop = takeMark(word, "[LOOP]");
      stage.isAnimationWhileWalking = takeMark(word, "[WALK]");
      stage.isAnimationCanMove = !takeMark(word, "[CANT_MOVE]");
      stage.isIgnoreAnimationTime = takeMark(word, "[IGNORE_TIME]");
      stage.isForceUpdateVicinage = takeMark(word, "[VICINAGE_FORCE_EMOTION]");
      // "[LOOP]12-13" has become "12-13" by now: 12 is the male motion and 13 the female one. A
      // single id is both front and back and serves for both. The motion set comes from the male
      // id alone, so both ids have to belong to the same set.
      const auto ids = numbers(word, "-");
      const auto& male = _table.pairs.at(ids.front());
      stage.mtraNum = male.mtra;
      stage.motionIDMale = male.index;
      stage.motionIDFemale = _table.pairs.at(ids.back()).index;
      stages.push_back(std::move(stage));
    }
    _emotion.emotionSet = std::move(stages);
  }
  void shortcutInterruptID(const std::string& value) {
    forStages(value, [](EmotionSet& stage, const std::string& word) {
      // With "3:5,-1" the first stage gets 3 and 5 and the second gets none.
      for (int32 id : numbers(word, ":"))
        if (id >= 0) stage.interruptableMotionIDList.push_back(id);
    });
  }
  void shortcutIconID(const std::string& value) {
    forStages(value,
              [](EmotionSet& stage, const std::string& word) { stage.iconID = valueOf(word); });
  }
  void shortcutEmotionName(const std::string& value) {
    forStages(value,
              [](EmotionSet& stage, const std::string& word) { stage.name = getRString(word); });
  }
  void shortcutName(const std::string& value) {
    _emotion.shortcutName = value == "NONE" ? "" : getRString(value);
  }
  void emotionComment(const std::string& value) {
    _emotion.comment = value == "NONE" ? Words{""} : getRStringSplit(value);
  }
  void emotionUseSkill(const std::string& value) {
    auto& skill = _emotion.useSkillSettings;
    // Such a line gives the emotion no skill, whatever else it says.
    if (value.find("[DEBUG_ONLY]") != value.npos) return void(skill = {});
    for (auto word : splitAt(value, ",")) {
      // Each word carries one mark before its value, as in "[ID]12,[LEVEL]2,[ALLOW_TARGET]1".
      // ALLOW_TARGET may be repeated, and each one adds a kind of target.
      if (takeMark(word, "[ID]")) skill.m_ID = valueOf(word);
      if (takeMark(word, "[TARGET_KIND]")) skill.m_targetKind = valueOf(word);
      if (takeMark(word, "[LEVEL]")) skill.m_level = valueOf(word);
      if (takeMark(word, "[ALLOW_TARGET]")) skill.m_allowTargetList.push_back(valueOf(word));
    }
  }

  void emotionFileList(const std::string& value) {
    const auto files = numbers(value);
    _table.emotionFileList = {files.begin(), files.end()};
  }
  void emotionFileAndIDPairList(const std::string& value) {
    for (const auto& word : splitAt(value, ",")) {
      const auto parts = numbers(word, ":");
      // "100:3:7" makes emotion 100 action 7 of motion set 3. A word with fewer parts throws,
      // which drops the rest of the line but keeps the pairs before it.
      const EmotionFileAndIDPair pair{parts.at(1), parts.at(2)};
      _table.pairs[parts[0]] = pair;
      // Where several ids share a pair, the first keeps the way back from motion to id, while
      // pairs knows them all.
      _table.ids.try_emplace(pair, parts[0]);
    }
  }
  void emotionSitList(const std::string& value) {
    for (int32 id : numbers(value)) _table.emotionSitList.insert(id);
  }
  void emotionStandList(const std::string& value) {
    for (int32 id : numbers(value)) _table.emotionStandList.insert(id);
  }
  void emotionDrawEffectList(const std::string& value) {
    for (const auto& word : splitAt(value, ","))
      if (const auto parts = numbers(word, ":"); parts.size() == 2)
        _table.emotionDrawEffectList[parts[0]] = parts[1];
  }
  void emotionShowWeaponList(const std::string& value) {
    _table.emotionShowWeaponList = numbers(value);
  }

  EmotionTable& _table;
  EmotionData _emotion;
};

// Ties a key's text to the method of the same name, so renaming a method changes the key that is
// read. A new key needs its line in this map.
#define KEY(name) {#name, &TableReader::name}
const std::map<std::string, TableReader::Take, std::less<>> TableReader::kKeys = {
    KEY(shortcutEmotionID),
    KEY(animationOrder),
    KEY(shortcutInterruptID),
    KEY(shortcutIconID),
    KEY(shortcutEmotionName),
    KEY(emotionComment),
    KEY(sealID),
    KEY(emotionFileList),
    KEY(emotionFileAndIDPairList),
    KEY(shortcutName),
    KEY(emotionSitList),
    KEY(emotionStandList),
    KEY(emotionDrawEffectList),
    KEY(emotionUseSkill),
    KEY(emotionShowWeaponList),
};
#undef KEY

/// Scripts do so: each of these flags has 16 emotions.
bool isUnlocked(int32 shortcutID) {
  constexpr int32 kFirst = 8500, kLast = 8519;
  // Shortcut 35 is bit 3 of flag 8502, as 35 / 16 is 2 with 3 left over. The twenty flags reach up
  // to shortcut 319; anything beyond counts as locked.
  const int32 flag = kFirst + shortcutID / 16;
  return shortcutID >= 0 && flag <= kLast &&
         uint16(customer().part<ScriptState>().flag(int16(flag))) >> shortcutID % 16 & 1;
}

}  // namespace

void EmotionTable::read(const std::vector<std::string>& lines) {
  TableReader reader(*this);
  for (std::string line : lines) {
    // Remarks and blanks go first, so that keys and marks match exactly; the carriage return would
    // otherwise stick to the last value.
    line = line.substr(0, line.find("//"));
    std::erase_if(line, [](char c) { return c == ' ' || c == '\t' || c == '\r'; });
    // Caught line by line, so one bad line doesn't cost the rest of the table.
    try {
      reader.take(line);
    } catch (const std::exception& error) {
      logWarning("a line of the emotions' table can't be read: {}: {}", line, error.what());
    }
  }
}

bool EmotionTable::CheckIsShortcutEmotionUseable(int32 shortcutID) const {
  constexpr int32 kFree = 14;  // the first ones are
  // Shortcuts 0 to 13 need neither a flag nor an entry in the table. Any other one that isn't
  // unlocked must be in the table and have no seal.
  if ((shortcutID >= 0 && shortcutID < kFree) || isUnlocked(shortcutID)) return true;
  const auto emotion = byShortcut(shortcutID);
  return emotion && emotion->sealID == -1;
}

EmotionUseSkillSettings EmotionTable::skillOf(int32 shortcutID, int32 targetType) const {
  const auto emotion = byShortcut(shortcutID);
  if (!emotion) return {};
  const auto& allowed = emotion->useSkillSettings.m_allowTargetList;
  // An empty list of targets allows none, so the emotion then uses no skill at all.
  const bool isAllowed = std::ranges::find(allowed, targetType) != allowed.end();
  return isAllowed ? emotion->useSkillSettings : EmotionUseSkillSettings{};
}

std::shared_ptr<const EmotionData> EmotionTable::byShortcut(int32 shortcutID) const {
  const auto found = std::ranges::find_if(
      emotionList, [&](auto& emotion) { return emotion->shortcutEmotionID == shortcutID; });
  return found == emotionList.end() ? nullptr : *found;
}

std::shared_ptr<const EmotionData> EmotionTable::byShortcut(const std::string& name) const {
  const auto found = std::ranges::find_if(
      emotionList, [&](auto& emotion) { return emotion->shortcutName == name; });
  return found == emotionList.end() ? nullptr : *found;
}

EmotionTable::Found EmotionTable::find(int32 emotionID) const {
  const auto pair = pairs.find(emotionID);
  if (pair == pairs.end()) return {};
  // The search compares motions and not ids, so two ids with the same pair find the same stage.
  // The first match in the file's order wins.
  for (const auto& emotion : emotionList)
    for (size_t stage = 0; stage < emotion->emotionSet.size(); ++stage)
      if (emotion->emotionSet[stage].plays(pair->second)) return {emotion, int32(stage)};
  return {};
}

int32 EmotionTable::idOf(EmotionFileAndIDPair pair) const { return get(ids, pair, -1); }

bool EmotionTable::CheckIsEmotionIDLoop(int32 emotionID) const {
  const auto found = find(emotionID);
  return found.emotion && found.set()->isAnimationLoop;
}

bool EmotionTable::IsLastEmotionID(int32 emotionID) const {
  const auto pair = pairs.find(emotionID);
  return pair != pairs.end() && std::ranges::any_of(emotionList, [&](auto& emotion) {
           // An emotion of one stage has no end of its own and doesn't count. The motion may be
           // the last one of any emotion, not just of the first that find would return.
           return emotion->emotionSet.size() > 1 && emotion->emotionSet.back().plays(pair->second);
         });
}

}  // namespace morva
