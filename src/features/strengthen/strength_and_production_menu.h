// A smith's window: equipment becomes better, new things are made, and ores refined.
#pragma once
#include "engine/ui/input_field.h"
#include "features/strengthen/smith_work.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/window_creater.h"

namespace morva {

class StrengthAndProductionMenu : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_StrengthAndProductionMenu";
  struct WindowTransmitData {
    int32 registerID = 0;  // what the smith offers
    std::string smithTitle;
    std::function<void(int32)> CallBack;  // 0, once the player has enough
  };
  void SetTransmitData(const WindowTransmitData& data);

  void OnSelectMode(ButtonExpansionGroup::ButtonData mode);
  void OnPushItemTypeButton() { chooseCategory(); }
  void OnPushSearchCancelButton();
  void OnPushUseStrengthenButton() { work(); }
  void OnPushPreviewButton() { preview(); }
  void OnPushCloseButton();
  /// Gives game masters all that the recipe takes.
  void OnPushDebugButton();

  void onStep() override;

  MEMBERS(StrengthAndProductionMenu, UIHierarchyWindow, _title, _modes, _category, _search, _list,
          _nothing, _needs, _price, _money, _use, _look, OnSelectMode, OnPushItemTypeButton,
          OnPushSearchCancelButton, OnPushUseStrengthenButton, OnPushPreviewButton,
          OnPushCloseButton, OnPushDebugButton, _forMasters)

 private:
  void open(SmithMode mode);
  /// By category and search word.
  void filter();
  void showRecipe();
  std::string nameOf(const SmithWork& work) const;
  /// None when nothing is shown.
  const SmithWork* chosen() const;

  Task<> chooseCategory();
  Task<> preview();
  Task<> work();
  Task<ItemRef> choosePiece(int32 itemID);

  UIEvent<std::string> _title, _nothing, _price, _money;
  UIEvent<bool> _forMasters;
  Ref<ButtonExpansionGroup> _modes;
  Ref<ButtonExpansion> _category, _use, _look;
  Ref<InputField> _search;
  Ref<ListScroll> _list, _needs;

  WindowTransmitData _data;
  SmithMode _mode = SmithMode::STRENGTH;
  std::array<std::optional<std::vector<SmithWork>>, 3> _works;  // by mode, once it was open
  std::vector<SmithWork> _shown;
  size_t _chosen = 0;
  size_t _type = 0;  // of the categories
  bool _isBusy = false;
};

}  // namespace morva
