#include "features/strengthen/item_sound.h"

#include "foundation/setting.h"
#include "foundation/text.h"
#include "state/master/item_reading.h"
#include "text/conversions.h"

namespace morva {
namespace {

/// The mark that such names begin with is read aloud.
std::string withSpokenMark(const std::string& name) {
  const bool isSquare = name.find("◇") != name.npos || name.find("◆") != name.npos;
  if (!isSquare && name.find("▲") == name.npos) return name;
  return (isSquare ? "しかく" : "さんかく") + substring(name, 1);
}

std::string soundOf(const Item& item) {
  const std::string reading = GetItemReading(item.id);
  if (!reading.empty()) return toUtf8(KanaToHiragana(toUtf16(reading)));
  const bool hasMark = item.isCrysta() || item.isAlcrysta();
  return readingOf(hasMark ? withSpokenMark(item.kind->name) : item.kind->name);
}

std::string withDigits(const std::string& name) {
  return toUtf8(ConvertChar(toUtf16(name), u'1', u'Ⅰ', u'Ⅹ'));
}

}  // namespace

bool soundsLike(const Item& item, const std::string& typed) {
  if (typed.empty() || item.getDrawName().find(typed) != std::string::npos) return true;
  if (Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN) return false;
  const std::string sound = readingOf(typed);
  return soundOf(item).find(sound) != std::string::npos ||
         readingOf(withDigits(item.kind->name)).find(sound) != std::string::npos;
}

}  // namespace morva
