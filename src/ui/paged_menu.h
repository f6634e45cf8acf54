// A menu with one page at a time, each a template of its own. A page goes with its windows and its
// waits, so that nothing of it acts on the next one.
#pragma once
#include "ui/ui_hierarchy_menu.h"

namespace morva {

class PagedMenu : public UIHierarchyMenu {
 public:
  void openPage(const std::string& templateName);
  void closePage();

  MEMBERS(PagedMenu, UIHierarchyMenu, _place)

 protected:
  /// The open page's template.
  const std::string& page() const { return _template; }

 private:
  Ref<UIRect> _place;  // where pages stand
  Ref<SceneObject> _page;
  std::string _template;
};

}  // namespace morva
