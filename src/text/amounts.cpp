#include "text/amounts.h"

#include "foundation/localized_text.h"
#include "foundation/setting.h"

namespace morva {
namespace {

struct Unit {
  uint64 size;
  std::string name;
};

std::string written(int64 value, std::initializer_list<Unit> units) {
  std::string text = value < 0 ? "-" : "";
  uint64 rest = value < 0 ? 0 - uint64(value) : uint64(value);
  bool any = false;
  for (auto& unit : units) {
    if (rest < unit.size) continue;
    text += std::to_string(rest / unit.size) + unit.name;
    rest %= unit.size;
    any = true;
  }
  return rest || !any ? text + std::to_string(rest) : text;
}

bool japanese() { return Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN; }

}  // namespace

std::string parseJapaneseNumstring(int64 value) {
  return written(value, {
                            {1'000'000'000'000, getRString("trillion")},
                            {100'000'000, getRString("billion")},
                            {10'000, getRString("tenThousand")},
                        });
}

std::string parseKMGTNumstring(int64 value) {
  return written(value, {
                            {1'000'000'000'000, "T"},
                            {1'000'000'000, "G"},
                            {1'000'000, "M"},
                            {1'000, "K"},
                        });
}

std::string convertRezuvNumstring(int64 value) {
  return japanese() ? parseJapaneseNumstring(value) : formatNumber(value, "#,0");
}
std::string convertRezuvNumstringToKMGT(int64 value) {
  return japanese() ? parseJapaneseNumstring(value) : parseKMGTNumstring(value);
}
std::string priceText(int64 value) { return formatNumber(value, "#,0") + "s"; }

std::string amountText(int64 value) {
  return value < 10'000 ? formatNumber(value, "#,0") : convertRezuvNumstring(value);
}

}  // namespace morva
