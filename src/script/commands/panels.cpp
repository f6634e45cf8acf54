// People and events that scripts add to the field, or move.
#include "script/engine/interpreter.h"

namespace morva {
namespace {

/// In tenths, where their ring hangs. Whom the field has got already, moves; a new one comes last.
void setPanel(Run& run, int32, int32 index, int32 x, int32 y, int32 width, int32 depth, int32 ringX,
              int32 ringZ, int32 ringHeight, int32 script, int32 mode, std::string name) {
  auto& field = run.script.field;
  const auto place = size_t(index);
  if (place > field.panels.size() || place >= FieldScripts::kMost) return;
  if (name.starts_with('@')) name = run.variables().getMenuParamStr(name);
  if (place == field.panels.size())
    field.panels.emplace_back();
  else
    field.toggle(field.panels[place].cells);
  const Vector3 ring{float(ringX), float(ringHeight), float(ringZ)};
  field.panels[place] = {{x, y, x + width, y + depth}, ring / 10, mode, script, std::move(name)};
  field.mark(field.panels[place].cells);
}
const auto panels = command<setPanel>(222, masked);

}  // namespace
}  // namespace morva
