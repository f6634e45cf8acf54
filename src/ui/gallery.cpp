// Shows what menus are made of.
#include "engine/task/waits.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 kRows = 10'000;

class GalleryMenu : public UIHierarchyMenu {
 public:
  Ref<ListScroll> list;
  UIEvent<std::string> chosen;
  UIEvent<float> progress;

  void onStart() override {
    if (!list) return;
    ListScroll::SetDataGroup rows;
    for (int32 i = 1; i <= kRows; ++i)
      rows.ListTemporaryVariables->Add(fmt::format("{} 行目 / row {}", i, i));
    rows.SelectCallBackEvent = bind(this, &GalleryMenu::choose);
    list->SetDataAndInitialize(rows);
  }
  void choose(int32 row, int32) { chosen(fmt::format("row {}", row + 1)); }
  void fill(float part) { progress(part); }
  void open(const std::string& menu) { MenuCreater::CreateMenuAsync(menu); }
  void ask() {
    CreateWindow<WindowYesNoSelect>({.Title = "end_aply",
                                     .Message = "end_app",
                                     .YesButtonText = "yes",
                                     .NoButtonText = "no",
                                     .CallBack = bind(this, &GalleryMenu::answer)});
  }
  void answer(bool yes) { chosen(yes ? "yes" : "no"); }

  MEMBERS(GalleryMenu, UIHierarchyMenu, list, chosen, progress, fill, open, ask)
};

class Gallery : public Component {
 public:
  void onStart() override { MenuCreater::CreateMenuAsync("UI_Menu_Gallery"); }
  MEMBERS(Gallery, Component)
};

}  // namespace
}  // namespace morva
