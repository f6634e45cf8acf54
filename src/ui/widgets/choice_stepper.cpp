/*
 * Keeps a place in a list of texts and sends out the text there; the callback hears of choices,
 * not of the first offer.
 */
#include "ui/widgets/choice_stepper.h"

namespace morva {

void ChoiceStepper::offer(std::vector<std::string> texts, int32 chosen,
                          std::function<void(int32)> changed) {
  _texts = std::move(texts), _changed = std::move(changed);
  _chosen = chosen >= 0 && chosen < int32(_texts.size()) ? chosen : 0;
  _text(_texts[size_t(_chosen)]);
}

void ChoiceStepper::choose(int32 one) {
  const auto count = int32(_texts.size());
  // Adding count keeps the remainder from being negative: of 3 texts, -1 gives 2, and 3 gives 0.
  _chosen = (one + count) % count;
  _text(_texts[size_t(_chosen)]);
  if (_changed) _changed(_chosen);
}

}  // namespace morva
