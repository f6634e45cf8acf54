// A toggle with a translated label, and a picture for each of its states.
#pragma once
#include "engine/ui/picture.h"
#include "engine/ui/toggle.h"

namespace morva {

class Label;

class ToggleExpansion : public Toggle {
 public:
  bool useSwapGraphicImage = false;
  std::shared_ptr<Sprite> swapIsOnSprite, swapIsOffSprite;
  Ref<Picture> swapTargetImage;
  Ref<Label> toggleText;
  std::string toggleTextString;

  void SetText(const std::string& keyOrText);
  void UpdateSwapGraphicImage(bool isOn);
  void SetIsOnAndSwapImageWithoutNotify(bool isOn) { setOnSilently(isOn); }

  void onCreate() override;
  void showState() override;

  MEMBERS(ToggleExpansion, Toggle, useSwapGraphicImage, swapIsOnSprite, swapIsOffSprite,
          swapTargetImage, toggleText, toggleTextString, SetText, SetIsOnAndSwapImageWithoutNotify)
};

}  // namespace morva
