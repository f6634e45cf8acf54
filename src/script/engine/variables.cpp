/*
 * Handles the ids that the inline getParam and setParam don't settle themselves, and the texts.
 * Ids are sorted by range, from the character's values up to the flags, so the order of the tests
 * matters.
 */
#include "script/engine/variables.h"

#include <stdexcept>

#include "foundation/lookup.h"
#include "foundation/text.h"
#include "script/engine/character_parameters.h"
#include "script/engine/script.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

enum : int32 { CALL_TYPE = 4000, CALL_FIELD, FLAGS = 8000, LATER_FLAGS = 8500 };

}  // namespace

Variables::Variables(Script& script) : _script(script), _state(customer().part<ScriptState>()) {
  const auto& config = featureConfig();
  _state.hasSharedRegisters = config.isNoUseParamSVal == 1;
  _state.registers = {};
  // Twice the configured number, but at least 80 and at most what the array holds: 30 gives 60 and
  // so 80.
  _state.registerCount =
      size_t(std::clamp<int32>(2 * config.maxScriptValAndSVal, 80, int32(_state.registers.size())));
}

int32 Variables::getOther(int32 id) const {
  if (id < RETVAL) return readCharacterParameter(_script, id);
  // getParam has served the registers that exist, so an id that comes here lies past
  // registerCount.
  if (id < REGISTERS_END) throw std::out_of_range(fmt::format("there is no register {}", id));
  if (id < CALL_TYPE) return -1;  // a text
  if (id == CALL_TYPE) return _script.history.run.callType;
  if (id == CALL_FIELD) return _script.history.run.field;
  if (id < FLAGS) return 0;
  return get(flags, id, id < LATER_FLAGS ? 0 : -1);
}

void Variables::setOther(int32 id, int32 value) {
  // Registers 2000 to 2019 come here although they exist, because setParam writes only those from
  // 2020 on directly.
  if (id < RETVAL)
    writeCharacterParameter(_script, id, value);
  else if (const auto place = size_t(id - RETVAL); place < _state.registerCount)
    _state.registers[place] = value;
  else if (id < REGISTERS_END)
    throw std::out_of_range(fmt::format("there is no register {}", id));
  else if (id < CALL_TYPE)
    return;
  else
    flags[id] = int16(value);
  _script.history.findServerCommand();
}

std::string Variables::getStr(int32 id) const {
  // isStr lets ids up to 3049 through, but there are 20 texts, so at() throws from 3020 on.
  return isStr(id) ? _texts.at(size_t(id - RETSTR)) : "";
}

void Variables::setStr(int32 id, std::string text) {
  if (isStr(id)) _texts.at(size_t(id - RETSTR)) = std::move(text);
}

std::string Variables::getMenuParamStr(const std::string& text) const {
  const auto parts = splitAt(text, "_");
  // Only the first digit after the underscore counts, so 3000 to 3009 can be reached.
  if (parts.size() < 2 || parts[1].empty() || parts[1][0] < '0' || parts[1][0] > '9') return text;
  return getStr(RETSTR + parts[1][0] - '0');
}

}  // namespace morva
