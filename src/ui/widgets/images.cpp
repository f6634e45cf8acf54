/*
 * Chooses the sprite once, on creation: Japanese and Thai have their own, and every other language
 * gets _enSprite. Without a picture nothing happens.
 */
#include "ui/widgets/images.h"

#include "foundation/setting.h"

namespace morva {

void LocalizationImage::onCreate() {
  if (!_image) _image = sibling<Picture>();
  if (!_image) return;
  const auto language = Setting::GetAppLanguage();
  _image->sprite = language == Setting::LANGUAGE_JAPAN      ? _jpSprite
                   : language == Setting::LANGUAGE_THAILAND ? _thSprite
                                                            : _enSprite;
}

}  // namespace morva
