// A web page as a desktop shows it inside the game: its words.
#pragma once
#include <string>

#include "engine/object/scene_object.h"

namespace morva {

/// Headings, paragraphs and line ends; all other markup falls away.
std::string pageText(std::string_view html);

/// Stands above everything that the game draws.
class DesktopPage {
 public:
  ~DesktopPage();
  void show(std::string text);
  /// Pixels from the top left corner.
  void setRect(Rect rect);
  void setVisible(bool visible);

 private:
  void update();

  std::string _text;
  Rect _rect;
  bool _visible = false;
  Ref<SceneObject> _canvas;
};

}  // namespace morva
