/*
 * Turns the texts of attributes into lists, numbers, truth values and colours, and hands whatever
 * doesn't fit to the context's fail(), which never returns.
 */
#include "engine/object/values.h"

#include <charconv>

#include "engine/base/trimmed.h"
#include "engine/object/scene_object.h"

namespace morva::detail {

std::vector<std::string> splitList(const std::string& text) {
  std::vector<std::string> parts;
  // A comma at the end adds no item, but "1,,2" gives three, the middle one empty. An empty text
  // gives an empty list.
  for (size_t at = 0; at < text.size();) {
    size_t comma = std::min(text.find(',', at), text.size());
    parts.emplace_back(trimmed(std::string_view(text).substr(at, comma - at)));
    at = comma + 1;
  }
  return parts;
}

double readNumber(const std::string& text, const TemplateContext& context) {
  char* end = nullptr;
  double value = std::strtod(text.c_str(), &end);
  // strtod stops at the first character it can't use, so anything left over, as in "12px", is an
  // error.
  if (text.empty() || *end) context.fail("\"" + text + "\" is no number");
  return value;
}

std::vector<float> readNumbers(const std::string& text, size_t count,
                               const TemplateContext& context) {
  std::vector<float> numbers;
  for (auto& part : splitList(text)) numbers.push_back(float(readNumber(part, context)));
  // One number stands for all: "2" with a count of 3 becomes 2, 2, 2.
  if (numbers.size() == 1) numbers.resize(count, numbers[0]);
  if (numbers.size() != count) context.fail("\"" + text + "\" has a wrong count of numbers");
  return numbers;
}

bool readBool(const std::string& text, const TemplateContext& context) {
  if (text == "true") return true;
  if (text == "false") return false;
  context.fail("\"" + text + "\" is neither true nor false");
}

/// #RRGGBB or #RRGGBBAA.
Color readColor(const std::string& text, const TemplateContext& context) {
  uint32 word = 0;
  const char* end = text.data() + text.size();
  bool right = (text.size() == 7 || text.size() == 9) && text[0] == '#';
  if (right) right = std::from_chars(text.data() + 1, end, word, 16).ptr == end;
  if (!right) context.fail("\"" + text + "\" is no colour like #RRGGBB or #RRGGBBAA");
  // Without alpha the colour is opaque. Alpha then moves from the lowest byte to the highest:
  // #FFCC88 becomes FFCC88FF here and FFFFCC88 below.
  if (text.size() == 7) word = word << 8 | 255;
  return Color::argb(word >> 8 | word << 24);
}

Kept* componentOrObject(SceneObject& object, const ClassInfo* type, std::string_view id,
                        const TemplateContext& context) {
  // Without a type the object itself is wanted.
  if (!type) return &object;
  if (auto* component = object.find(*type)) return component;
  context.fail(fmt::format("{} has no {}", id, type->name));
}

}  // namespace morva::detail
