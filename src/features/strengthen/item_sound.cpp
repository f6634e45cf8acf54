/*
 * Looks for the typed text in the item's shown name first and, only when the app is set to
 * Japanese, for its reading in two sound forms of the item.
 */
#include "features/strengthen/item_sound.h"

#include "foundation/setting.h"
#include "state/master/item_reading.h"
#include "text/conversions.h"
#include "text/typed_text.h"

namespace morva {

bool soundsLike(const Item& item, const std::string& typed) {
  if (mentions(item.getDrawName(), typed)) return true;
  if (Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN) return false;
  const std::string sound = readingOf(typed);
  return soundOf(item).find(sound) != std::string::npos ||
         soundAsWritten(item).find(sound) != std::string::npos;
}

}  // namespace morva
