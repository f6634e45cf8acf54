// The game's title picture. It stands behind all that comes before the game.
#pragma once
#include "engine/ui/label.h"
#include "engine/ui/picture.h"

namespace morva {

/// Moves by frames. It lives in the first scene and outlives all others; hidden, it begins anew.
class TitleDisplay : public Component {
 public:
  /// Nothing where there is none, as in tests of single scenes.
  static void Show(bool shown);
  /// Before there are frames any thread may do this, so that the first one needn't wait for it.
  static void readPictures();
  /// The name appears now, if it hasn't yet.
  void ShowLogo() { m_TitleCount = std::max(m_TitleCount, kLogoBegins); }
  /// All of it stands at once.
  void FinishTimeCount() { m_TitleCount = 1000; }

  MEMBERS(TitleDisplay, Component, mainImage, logoImage, logoEffectImage, moveAlphaTexture, filter,
          timeText)

 protected:
  void onCreate() override;
  void onEnable() override;
  void onStep() override;

 private:
  static constexpr float kLogoBegins = 200;  // frames
  void fitBackground();
  void moveLights() const;
  void fadeLogo() const;

  Ref<RawPicture> mainImage, logoImage, logoEffectImage;
  std::vector<Ref<Graphic>> moveAlphaTexture;  // lights that bob up and down
  Ref<Graphic> filter;                         // dark at first
  Ref<Label> timeText;
  float m_TitleCount = 0;
  bool _glows = false;  // the newer style, the template's: the name glows up, and no lights bob
};

}  // namespace morva
