// A jeweller's window: elements and memories become sealed crystals.
#pragma once
#include "features/relic/crystal_recipes.h"
#include "net/packets/relic.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/window_creater.h"

namespace morva {

class WindowGenerateRelicCrysta : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GenerateRelicCrystaMenu";
  struct WindowTransmitData {
    int32 Kind = COMMON_CRYSTAL;
    std::function<void(int32)> CallBack;  // 0, once the player has enough
  };
  void SetTransmitData(const WindowTransmitData& data);

  // For its buttons
  void chooseKind(ButtonExpansionGroup::ButtonData kind);
  /// Whether the player says what comes out of a common recipe. That costs more.
  void chooseMode(ButtonExpansionGroup::ButtonData mode);
  void toggleElements();
  void create();
  /// Gives game masters all that the recipe takes.
  void getMaterials();
  void close();

  void onStep() override;

  MEMBERS(WindowGenerateRelicCrysta, UIHierarchyWindow, _title, _element, _resultTitle, _kinds,
          _modes, _hasModes, _recipes, _elements, _areElementsShown, _areRecipesShown, _results,
          _needs, _create, _glow, _forMasters, chooseKind, chooseMode, toggleElements, create,
          getMaterials, close)

 private:
  using Answer = GenerateRelicCrystaPacketRes;
  struct Material {
    int32 item, count;
  };
  const CrystalRecipe* recipe() const { return _known.find(_row, _shownElement); }
  std::vector<Material> materials() const;
  void showRecipes();
  void showElements();
  void showRecipe();
  Task<> make(CrystalRecipe recipe);
  void tell(const Answer& answer);

  UIEvent<std::string> _title, _element, _resultTitle;
  Ref<ButtonExpansionGroup> _kinds, _modes;
  UIEvent<bool> _hasModes, _areElementsShown, _areRecipesShown, _forMasters;
  Ref<ListScroll> _recipes, _elements, _results, _needs;
  Ref<ButtonExpansion> _create;
  UIEvent<float> _glow;  // of that button, while there is enough of all

  CrystalRecipes _known;
  int32 _row = 0, _result = 0;
  int32 _markedElement = 0, _shownElement = 0;  // in the list, and in the recipe that shows
  bool _isSelecting = false, _isListOpen = false, _isEnough = false, _isBusy = false;
  std::function<void(int32)> _answer;
};

}  // namespace morva
