/*
 * Adds a translated label and a sprite per state to a toggle. The swap hangs on showState, so
 * silent changes reach the picture too.
 */
#include "ui/widgets/toggle_expansion.h"

#include "ui/widgets/translate_text.h"

namespace morva {

void ToggleExpansion::onCreate() {
  Toggle::onCreate();
  SetText(std::string(toggleTextString));
  // The sprites show the state instead, so the toggle gets no mark.
  if (useSwapGraphicImage) mark = nullptr;
}

/// Whoever switched it: another toggle of its group does it silently.
void ToggleExpansion::showState() {
  Toggle::showState();
  if (useSwapGraphicImage) UpdateSwapGraphicImage(on);
}

void ToggleExpansion::SetText(const std::string& keyOrText) {
  toggleTextString = keyOrText;
  if (toggleText) toggleText->text = translated(keyOrText);
}

void ToggleExpansion::UpdateSwapGraphicImage(bool isOn) {
  auto& sprite = isOn ? swapIsOnSprite : swapIsOffSprite;
  // A state without a sprite keeps the picture as it was.
  if (swapTargetImage && sprite) swapTargetImage->sprite = sprite;
}

}  // namespace morva
