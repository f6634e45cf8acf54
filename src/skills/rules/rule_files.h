// Rules of single skills that the game's archives bring: delays, costs, and who may use them.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/task/task.h"

namespace morva {

class SkillRuleFiles {
 public:
  /// Reads them as the game starts, or starts anew. False when the rules are missing; then their
  /// archive is fetched again.
  bool Initialize();
  /// More rules, or other ones in place of those there are. False when they end too early: those in
  /// front of the fault stay.
  bool readSkillData(ByteView data);

  /// In 100 ms. None when the files have no rule for it.
  std::optional<int32> getDelayTime(int32 skillID) const;
  std::optional<int32> getMPCost(int32 skillID, int32 skillLv) const;

  /// The player may switch this passive skill off.
  bool isSuspensionPassiveSkill(int32 skillID) const;
  /// A fixed phrase may use it.
  bool isUseFixedPhraseMacro(int32 skillID) const;
  /// Keys of what a menu tells of a familiar's skill; null when there is nothing.
  const std::vector<std::string>* getFamiliarInfo(int32 skillID) const;

 private:
  struct Term {
    int32 a = 0, b = 0, c = 0;
  };
  struct Rule {
    int32 alpha = 0, beta = 0, gamma = 0;
    std::vector<Term> terms;
  };
  std::map<int32, Rule> _delays, _costs;
  std::vector<int32> _suspensible, _notForPhrases;
  std::map<int32, std::vector<std::string>> _familiars;
};

SkillRuleFiles& skillRuleFiles();

/// Tries rules out that lie on the resource server, and tells whether they came.
Task<> setDebugSkillDataAsync(std::string zip, std::string entry, CancelToken token = {});

}  // namespace morva
