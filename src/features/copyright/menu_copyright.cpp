// Whose work the game stands on, and on what terms.
#include <sstream>

#include "engine/files/folder.h"
#include "foundation/localized_text.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {
namespace {

struct Line {
  std::string text;
  bool isHeading = false;
};

/// Each licence is a file, named like what it is about.
std::vector<Line> readLicences() {
  std::vector<Line> lines;
  for (const std::string& file : assets().list("licences")) {
    if (!lines.empty()) lines.push_back({});
    lines.push_back({file.substr(0, file.rfind('.')), /*isHeading=*/true});
    std::istringstream text(assets().readText("licences/" + file));
    for (std::string line; std::getline(text, line);) lines.push_back({line});
  }
  return lines;
}

class MenuCopyright : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    const auto words = [](bool isHeading) {
      return column([=](const Line& line) { return line.isHeading == isHeading ? line.text : ""; });
    };
    _list->show(readLicences(), {words(true), words(false)});
    return UIHierarchyMenu::InitializeAsync();
  }

  MEMBERS(MenuCopyright, UIHierarchyMenu, _list)

 private:
  Ref<ListScroll> _list;
};

const auto inMenus =
    menuRows({{52, SETTING_LIST, "copyright"_text, "UI_Menu_Copyright", MenuRow::GAME}});

}  // namespace
}  // namespace morva
