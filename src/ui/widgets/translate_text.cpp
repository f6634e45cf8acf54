/*
 * Shows a key's text on this label and on those in textList. The key stays in buttonTextString,
 * apart from the shown text, so each enabling can translate afresh.
 */
#include "ui/widgets/translate_text.h"

#include "foundation/localized_text.h"

namespace morva {

std::string translated(const std::string& keyOrText) {
  std::string text = getRString(keyOrText);
  return text.empty() ? keyOrText : text;
}

void TranslateText::onEnable() {
  // Must come before refresh, which overwrites the template's key in `text`. A key set earlier is
  // kept.
  if (buttonTextString.empty()) buttonTextString = text;
  refresh();
}

void TranslateText::SetText(const std::string& keyOrText) {
  if (keyOrText == buttonTextString) return;
  buttonTextString = keyOrText;
  refresh();
}

void TranslateText::refresh() {
  const std::string shown = useTranslate ? translated(buttonTextString) : buttonTextString;
  auto show = [&](Label& label) {
    label.text = shown;
    label.rich = useRichText;
    label.alignByGlyphs = useAlignByGeometry;
    label.touchable = false;
  };
  show(*this);
  for (auto& other : textList)
    if (other) show(*other);
}

}  // namespace morva
