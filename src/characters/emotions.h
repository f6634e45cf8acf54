// The gestures and poses that people know, as the motion archive's table describes them.
//
// An emotion id names one motion, and is what travels. A shortcut id names a whole emotion: a few
// stages one after another, such as to sit down, to sit, and to stand up.
#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct EmotionFileAndIDPair {
  int32 mtra = -1, index = -1;  // the motion set, and an action of it
  auto operator<=>(const EmotionFileAndIDPair&) const = default;
};

/// One stage.
struct EmotionSet {
  int32 mtraNum = -1;
  int32 motionIDMale = -1, motionIDFemale = -1;  // actions of that set
  int32 iconID = -1;
  bool isAnimationLoop = false;
  bool isAnimationWhileWalking = false;  // it goes on then
  bool isAnimationCanMove = true;
  bool isIgnoreAnimationTime = false;  // who wants the next stage needn't wait for this one's end
  bool isForceUpdateVicinage = false;  // others break off for it what they do
  std::vector<int32> interruptableMotionIDList;
  std::string name;

  EmotionFileAndIDPair motion(int32 gender) const {
    return {mtraNum, gender == 1 ? motionIDFemale : motionIDMale};
  }
  bool plays(EmotionFileAndIDPair pair) const { return pair == motion(0) || pair == motion(1); }
};

struct EmotionUseSkillSettings {
  int32 m_ID = -1;  // none
  int32 m_level = 1;
  int32 m_targetKind = -1;
  std::vector<int32> m_allowTargetList;  // kinds of targets that it is used on
};

struct EmotionData {
  int32 shortcutEmotionID = -1;
  std::vector<EmotionSet> emotionSet;
  int32 sealID = -1;  // any other is usable only once a script has unlocked it
  std::string shortcutName;
  std::vector<std::string> comment{""};
  EmotionUseSkillSettings useSkillSettings;
};

struct EmotionTable {
  /// In the file's order. Whoever plays one keeps it, also when the table is read anew.
  std::vector<std::shared_ptr<const EmotionData>> emotionList;
  std::set<int32> emotionFileList;                   // motion sets that hold emotions
  std::map<int32, EmotionFileAndIDPair> pairs;       // by emotion id
  std::map<EmotionFileAndIDPair, int32> ids;         // the first one that had the pair
  std::set<int32> emotionSitList, emotionStandList;  // emotion ids
  std::map<int32, int32> emotionDrawEffectList;      // effects by emotion ids
  std::vector<int32> emotionShowWeaponList;

  /// Takes the table's lines, in plain text. One that can't be read is logged and left.
  void read(const std::vector<std::string>& lines);

  /// Some are sealed until a script unlocks them.
  bool CheckIsShortcutEmotionUseable(int32 shortcutID) const;

  std::shared_ptr<const EmotionData> byShortcut(int32 shortcutID) const;
  std::shared_ptr<const EmotionData> byShortcut(const std::string& name) const;
  /// The skill that the emotion uses on such a target; without an id it uses none.
  EmotionUseSkillSettings skillOf(int32 shortcutID, int32 targetType) const;
  /// An emotion that plays this id, and its first stage that does; none and 0 without one.
  struct Found {
    std::shared_ptr<const EmotionData> emotion;
    int32 stage = 0;
    const EmotionSet* set() const {
      return emotion ? &emotion->emotionSet[size_t(stage)] : nullptr;
    }
  };
  Found find(int32 emotionID) const;
  /// -1 for a motion that is none.
  int32 idOf(EmotionFileAndIDPair pair) const;
  bool CheckIsEmotionIDLoop(int32 emotionID) const;
  /// It ends an emotion of several stages.
  bool IsLastEmotionID(int32 emotionID) const;
};

}  // namespace morva
