/*
 * Fills a list with two columns, name and amount, and wraps both texts of an unmet requirement in
 * a red colour tag.
 */
#include "ui/list/requirements.h"

#include "foundation/game_colors.h"

namespace morva {

void showRequirements(ListScroll& list, const std::vector<Requirement>& needs) {
  const auto shown = [](std::string Requirement::* text) {
    return [=](const Requirement& need) {
      return need.isMet ? need.*text : AddTextColorTag(need.*text, COLOR_RED);
    };
  };
  list.show(needs, {column(shown(&Requirement::name)), column(shown(&Requirement::amount))});
}

}  // namespace morva
