// Lays a colour over the whole screen, and takes it away again.
#pragma once
#include "engine/ui/picture.h"

namespace morva {

class ScreenFade : public Component {
 public:
  /// Towards the colour, by so much: see the two that there are.
  void Fadeout(int32 speed, Color color = {0, 0, 0});
  void Fadein(int32 speed, Color color = {0, 0, 0});
  /// At once; from 0 to 255.
  void setAlpha(int32 alpha);
  void ClearFade() { setAlpha(0), _speed = 0; }
  bool isFadeoutEnd() const { return _alpha >= 1; }
  bool isFadeinEnd() const { return _alpha <= 0; }
  float getAlpha() const { return _alpha; }

  MEMBERS(ScreenFade, Component)

 protected:
  void onStep() override;

 private:
  friend ScreenFade& islandFade();
  friend ScreenFade& scriptFade();
  static ScreenFade& create(const char* name, int32 layer, float unit, bool staysDark);
  void start(float speed, Color color);
  void show();

  Ref<Picture> _picture;
  float _alpha = 0, _speed = 0;  // a millisecond
  float _unit = 0;               // what a speed of 1 is
  bool _staysDark = true, _shown = false;
};

/// Of the island's doors: 8 takes a second. Once all is black it vanishes; whoever waits for that
/// moment acts then, and fades in.
ScreenFade& islandFade();
/// Of scripts and warps: 20 takes 1.9 seconds. What is dark stays so.
ScreenFade& scriptFade();

}  // namespace morva
