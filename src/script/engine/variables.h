// The numbers and texts that scripts reckon with, in one row of numbers:
//
//   below 2000   the character: level, money, place, ...
//   2000 - 2999  registers, which the server shares up to 2019
//   3000 - 3019  registers for texts
//   4000, 4001   how the running script was started, and in which field
//   from 8000    the character's flags
//
// They outlive the scripts that wrote them.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "state/script_state.h"

namespace morva {

class Script;

class Variables {
 public:
  enum : int32 {
    RETVAL = 2000,  // VAL0, where commands leave their results
    VAL1 = 2001,
    SHARED_END = 2020,
    REGISTERS_END = 3000,
    RETSTR = 3000,  // STR0
    SCRIPT_FLOOR_CLEAR_COUNT = 8011,
  };
  static bool isStr(int32 id) { return id >= 3000 && id < 3050; }

  explicit Variables(Script& script);
  Variables(const Variables&) = delete;

  /// All throw std::out_of_range for a register that doesn't exist.
  int32 getParam(int32 id) const {
    const auto place = size_t(uint32(id) - RETVAL);
    return place < _state.registerCount ? _state.registers[place] : getOther(id);
  }
  /// What outlives the script is left to the server, too.
  void setParam(int32 id, int32 value) {
    if (isOwn(id))
      own(id) = value;
    else
      setOther(id, value);
  }
  /// A register that nobody else is told of.
  bool isOwn(int32 id) const {
    return size_t(uint32(id) - RETVAL) < _state.registerCount && id >= SHARED_END;
  }
  int32& own(int32 id) { return _state.registers[size_t(id - RETVAL)]; }
  /// Empty for what is no text.
  std::string getStr(int32 id) const;
  void setStr(int32 id, std::string text);
  /// A text's register, or a number's digits.
  std::string textOf(int32 id) const {
    return isStr(id) ? getStr(id) : std::to_string(getParam(id));
  }

  /// What a command answers.
  void setResult(int32 value) { _state.registers[0] = value; }
  int32 result() const { return _state.registers[0]; }
  void setResult(std::string text) { _texts[0] = std::move(text); }
  /// VAL0 and STR0. They belong to the run that has asked; all others outlive it.
  struct Answers {
    int32 number = 0;
    std::string text;
  };
  void exchange(Answers& answers) {
    std::swap(_state.registers[0], answers.number);
    std::swap(_texts[0], answers.text);
  }

  /// "#_3", as menus have it, is the text in register 3003. All else stays.
  std::string getMenuParamStr(const std::string& text) const;

  // The character's flags
  std::unordered_map<int32, int16> flags;

  std::unordered_map<int32, int32> uVAL;  // what scripts keep for each other

 private:
  int32 getOther(int32 id) const;
  void setOther(int32 id, int32 value);

  Script& _script;
  ScriptState& _state;
  std::array<std::string, 20> _texts;
};

}  // namespace morva
