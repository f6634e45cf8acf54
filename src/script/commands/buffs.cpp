// Buffs of the scripts' own. The server gives them; here it is said what each one raises, or which
// script it runs.
#include "script/engine/interpreter.h"
#include "state/customer.h"

namespace morva {
namespace {

auto& ownBuffs() { return customer().part<ScriptState>().buffs; }

void settingRunn(int32 count, int32 area) {
  constexpr int32 kMost = 1000;  // skills' numbers begin there
  ownBuffs() = {.area = count > 0 ? area : 0};
  ownBuffs().rules.resize(size_t(std::clamp(count, 0, kMost)));
}
const auto tables = command<settingRunn>(206, masked);

void setRunnScript(Run& run) {
  constexpr int32 kFirstBonus = 300;  // among a character's parameters
  const int32 mask = run.code.read<uint8>();
  int32 buff = run.code.read<int32>();
  const int32 raises = run.code.read<int32>();  // never a variable
  int32 value = run.code.read<int32>();
  run.code.read<int32>();
  if (mask & 1) buff = run.value(buff);
  if (mask & 4) value = run.value(value);
  if (size_t(buff) < ownBuffs().rules.size())
    ownBuffs().rules[size_t(buff)] = {raises == -1 ? -1 : raises - kFirstBonus, value};
}
const auto rows = command<setRunnScript>(207);

const auto starts = command<pass<int32, int32, int32, int32, int32>>(208, masked);

}  // namespace
}  // namespace morva
