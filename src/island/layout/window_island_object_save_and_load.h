// Keeps layouts of the island under names, and brings them back.
#pragma once
#include "island/layout/saved_layouts.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandObjectSaveAndLoad : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandObjectSaveAndLoad";
  struct WindowTransmitData {
    bool Saves = true;  // else loads
  };
  void SetTransmitData(const WindowTransmitData& data);
  Task<bool> InitializeAsync() override;

  Task<> saveNew();
  Task<> overwrite();
  Task<> load();
  Task<> remove();

  MEMBERS(WindowIslandObjectSaveAndLoad, UIHierarchyWindow, _list, _title, _emptyText, _new,
          _overwrite, _load, _remove, saveNew, overwrite, load, remove)

 private:
  void show();
  /// False when the device refuses, which the player hears.
  bool change(const std::function<void()>& change);

  Ref<ListScroll> _list;
  UIEvent<std::string> _title, _emptyText;
  Ref<ButtonExpansion> _new, _overwrite, _load, _remove;

  SavedLayouts _layouts;
  int32 _chosen = -1;
};

}  // namespace morva
