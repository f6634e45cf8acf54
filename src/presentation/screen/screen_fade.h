// Lays a colour over the whole screen, and takes it away again: for scripts and warps.
#pragma once
#include "engine/ui/picture.h"

namespace morva {

class ScreenFade : public Component {
 public:
  /// Towards the colour: a speed of 20 takes 1.9 seconds. What is dark stays so.
  void Fadeout(int32 speed, Color color = {0, 0, 0});
  void Fadein(int32 speed, Color color = {0, 0, 0});
  /// At once; from 0 to 255.
  void setAlpha(int32 alpha);
  void ClearFade() { _speed = 0, setAlpha(0); }
  bool isFadeoutEnd() const { return _alpha >= 1; }
  bool isFadeinEnd() const { return _alpha <= 0; }
  /// It is to cover the screen, or stays as it is.
  bool isHeld() const { return _speed >= 0 && _alpha > 0; }
  float getAlpha() const { return _alpha; }

  MEMBERS(ScreenFade, Component)

 protected:
  void onStep() override;

 private:
  friend ScreenFade& scriptFade();
  void start(float speed, Color color);
  void show();

  Ref<Picture> _picture;
  float _alpha = 0, _speed = 0;  // a millisecond
};

ScreenFade& scriptFade();

}  // namespace morva
