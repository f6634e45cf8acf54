/*
 * Works out how much of each element a fertiliser gives and writes it as text. Two kinds have
 * fixed amounts; for the others the amounts are unpacked from the item's attack and defence
 * numbers.
 */
#include "island/farm/fertilizer.h"

#include "foundation/localized_text.h"
#include "text/elements.h"

namespace morva {

std::array<int32, 7> elementsOf(const ItemDB& fertilizer) {
  constexpr int32 kRich = 9305, kEven = 9306;
  if (fertilizer.id == kRich) return {8, 9, 9, 9, 9, 9, 9};
  if (fertilizer.id == kEven) return {4, 4, 4, 4, 4, 4, 4};
  // Each has four bits in both numbers, the first one behind the others
  const auto part = [](int32 all, int32 shift, double weight) {
    // Each part is cut to a whole number before the two are added: 2 in both numbers gives 4.8 and
    // 1.6, so 4 + 1 = 5.
    return int32((all >> shift & 15) * weight);
  };
  const int32 strong = fertilizer.attack, weak = fertilizer.defence;
  std::array<int32, 7> elements{part(strong, 24, 2) + part(weak, 24, .2)};
  for (int32 i = 1; i < 7; ++i)
    elements[size_t(i)] = part(strong, 4 * (i - 1), 2.4) + part(weak, 4 * (i - 1), .8);
  return elements;
}

std::string elementsText(const ItemDB& fertilizer) {
  const auto elements = elementsOf(fertilizer);
  std::string text = getRString("attribute_fertilizer"_text);
  for (size_t i = 0; i < elements.size(); ++i)
    text += fmt::format("\n{} : {}", elementName(int32(i)), elements[i]);
  return text;
}

}  // namespace morva
