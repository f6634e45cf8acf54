// A script asks how many.
#include "script/ui/script_window.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

WindowInputNumber::WindowTransmitData describeNumber(const ScriptWish& wish) {
  return {.WindowTitle = "script_how_many", .Max = wish.number, .UseLoopNum = true};
}
const auto numberKind = scriptWindow<WindowInputNumber, describeNumber>(TYPE_SELECTCT);

}  // namespace
}  // namespace morva
