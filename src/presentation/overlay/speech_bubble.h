// What a mascot says, over its head. Small pictures may stand between the words.
#pragma once
#include <string>

#include "engine/ui/label.h"
#include "engine/ui/picture.h"

namespace morva {

/// Its owner keeps its object, places it in each frame, and destroys it.
class MessagePlate : public Component {
 public:
  /// Hidden, until Draw() places it.
  static MessagePlate& create();

  /// Words may have pictures in them, from 1 on: this letter stands for one.
  static constexpr int32 kIcons = 25;
  static std::string wordOf(int32 icon);

  /// Two pictures fit in. False when there is nothing to say. Hides it until it is placed again.
  bool SetDrawParameter(const std::vector<std::string>& lines);
  /// Over a place of the game's. Hidden while that is behind the camera.
  void Draw(Vector3 place);
  void NonActive() { object().setActive(false); }

  MEMBERS(MessagePlate, Component, _sheet, _text, _icons)

 private:
  Ref<UIRect> _sheet;
  Ref<Label> _text;
  std::vector<Ref<Picture>> _icons;
};

}  // namespace morva
