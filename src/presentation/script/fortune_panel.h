// What the stars say of the player's day.
#pragma once
#include "engine/ui/label.h"
#include "net/packets/buff.h"
#include "ui/window_creater.h"

namespace morva {

class FortunePanel : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_Fortune";
  using WindowTransmitData = FortunePacketRes;
  void SetTransmitData(const WindowTransmitData& fortune);

  MEMBERS(FortunePanel, UIHierarchyWindow, _dropStars, _dropWords, _expStars, _expWords, _ability,
          _color)

 protected:
  void onStep() override;

 private:
  void showStars();

  Ref<Label> _dropStars, _dropWords, _expStars, _expWords, _ability, _color;
  int32 _drops = 0, _exps = 0;  // lit stars
  int32 _steps = 0;             // of the sparkle that runs along them
  float _sinceStep = 0;
};

/// Shows the fortune that the server has told, once.
void openFortune();

}  // namespace morva
