// A few words that slide in from the left, stay for a while, and slide out.
#pragma once
#include <functional>

#include "engine/object/singleton.h"
#include "engine/ui/label.h"

namespace morva {

class ScriptMinWindow : public Singleton<ScriptMinWindow> {
 public:
  static constexpr int32 kUntilClosed = 255;
  /// In tenths of a second. "/" begins a new line.
  void SetDraw(int32 displayTime, std::string_view text);
  void EndWindow();

  MEMBERS(ScriptMinWindow, Singleton<ScriptMinWindow>, _content, _sheet, _text)

 protected:
  void onStart() override { EndWindow(); }
  void onStep() override;

 private:
  enum State { NONE, MOVING, DISP, HIDE };
  bool isInTheWay() const;

  Ref<SceneObject> _content;  // all that shows
  Ref<UIRect> _sheet;         // what slides
  Ref<Label> _text;
  State _state = NONE;
  float _timeLeft = 0;  // milliseconds; below 0 it has no end
};

}  // namespace morva
