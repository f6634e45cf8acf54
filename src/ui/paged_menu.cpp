/*
 * Swaps the one page under `_place`: the old object is destroyed before the next template is
 * instantiated.
 */
#include "ui/paged_menu.h"

#include "engine/object/template.h"

namespace morva {

void PagedMenu::openPage(const std::string& templateName) {
  destroyNow(_page);
  _template = templateName;
  _page = instantiate(*loadTemplate(_template), &_place->object());
}

void PagedMenu::closePage() {
  destroyNow(_page);
  _template.clear();
}

}  // namespace morva
