// For templates of windows that leave little room below: while they are open, the message log shows
// only so many lines.
#include "engine/object/component.h"
#include "presentation/overlay/text_log.h"

namespace morva {
namespace {

class ShortLog : public Component {
 public:
  int32 lines = 4;

  MEMBERS(ShortLog, Component, lines)

 protected:
  void onStart() override {
    _before = textLog().CurrentDisplayLimitLogLine();
    textLog().setCurrentDisplayLimitLogLine(lines);
  }
  void onDestroy() override {
    if (_before) textLog().setCurrentDisplayLimitLogLine(*_before);
  }

 private:
  std::optional<int32> _before;
};

}  // namespace
}  // namespace morva
