#include "ui/widgets/toggle_expansion.h"

#include "ui/widgets/translate_text.h"

namespace morva {

void ToggleExpansion::onCreate() {
  Toggle::onCreate();
  SetText(std::string(toggleTextString));
  if (!useSwapGraphicImage) return;
  mark = nullptr;
  change.add(bind(this, &ToggleExpansion::UpdateSwapGraphicImage));
  UpdateSwapGraphicImage(on);
}

void ToggleExpansion::SetText(const std::string& keyOrText) {
  toggleTextString = keyOrText;
  if (toggleText) toggleText->text = translated(keyOrText);
}

void ToggleExpansion::UpdateSwapGraphicImage(bool isOn) {
  auto& sprite = isOn ? swapIsOnSprite : swapIsOffSprite;
  if (swapTargetImage && sprite) swapTargetImage->sprite = sprite;
}

void ToggleExpansion::SetIsOnAndSwapImageWithoutNotify(bool isOn) {
  if (useSwapGraphicImage) UpdateSwapGraphicImage(isOn);
  setOnSilently(isOn);
}

}  // namespace morva
