// Which item the character uses by itself, and how weak it has to be for that.
#include "engine/ui/input_field.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/slider.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "hud/shortcuts/auto_item_thresholds.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "ui/icons.h"
#include "ui/items/window_item_list_select.h"
#include "ui/output.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Sliders and fields are two views of the same options. Both write through set(), and refresh()
// copies the options back into both. The two lists must follow the order of kThresholds, while
// _parts has HP at 0 and MP at 1.
class AutoItemPanel : public Component {
 public:
  void chooseMode(ButtonExpansionGroup::ButtonData mode) {
    options().AutoItemUseActiveType = mode.index;
  }
  void chooseUnit(ButtonExpansionGroup::ButtonData unit);
  void chooseItem() { ask(); }

  MEMBERS(AutoItemPanel, Component, _modes, _units, _sliders, _fields, _parts, _name, _unit,
          chooseMode, chooseUnit, chooseItem)

 protected:
  void onStart() override;

 private:
  void load();
  void set(size_t index, int32 value);
  void refresh();
  Task<> ask();

  Ref<ButtonExpansionGroup> _modes, _units;
  std::vector<Ref<Slider>> _sliders;      // as the thresholds
  std::vector<Ref<InputField>> _fields;   // the same, typed in
  std::vector<Ref<OpacityGroup>> _parts;  // about HP, about MP
  Output<std::string> _name, _unit;
};

void AutoItemPanel::onStart() {
  for (size_t i = 0; i < std::size(kThresholds); ++i) {
    _sliders[i]->change.add([this, i](float value) { set(i, int32(value)); });
    // An emptied field counts as 0, and text that isn't a number changes nothing. refresh() runs
    // in both cases, to put the stored value back into a field that is no longer being edited.
    _fields[i]->endEdit.add([this, i](const std::string& text) {
      if (const auto value = text.empty() ? std::optional(0) : parseInt(text)) set(i, *value);
      refresh();
    });
  }
  // The item and the options can change elsewhere or come late, so the whole panel is loaded again
  // on each update.
  ShortCutManager::Instance()->OnUpdateShortCutAction.add(_listening, [this] { load(); });
  load();
}

/// On islands it comes only after the panel has been opened.
void AutoItemPanel::load() {
  _modes->OnButton_Select(options().AutoItemUseActiveType);
  _units->OnButton_Select(options().AutoItemUseUnit);
  refresh();
}

// The value may be clamped on its way into the options. Refreshing from there makes the slider
// jump back: a lower bound dragged to 70 under an upper one of 50 shows 50.
void AutoItemPanel::set(size_t index, int32 value) {
  setThreshold(index, value);
  refresh();
}

void AutoItemPanel::chooseUnit(ButtonExpansionGroup::ButtonData unit) {
  auto& chosen = options();
  // Without this, choosing the same unit again would convert twice: at a maximum of 400, a value
  // of 50 percent would turn into 12.
  if (chosen.AutoItemUseUnit == unit.index) return;
  chosen.AutoItemUseUnit = unit.index;
  for (size_t i = 0; i < std::size(kThresholds); ++i) {
    // The maximum is taken as at least 1, so that the division below never meets 0.
    const double value = chosen.*kThresholds[i], whole = std::max(wholeOf(i), 1);
    // Rounding up to points and down to percent brings a percentage back unchanged if the maximum
    // is 100 or more: 33 percent of 250 is 82.5, stored as 83, and 83 points are 33.2, stored as
    // 33. Both bounds of a pair are converted alike, so their order stays.
    chosen.*kThresholds[i] = int32(unit.index == PERCENT ? std::floor(value * 100 / whole)
                                                         : std::ceil(value * whole / 100));
  }
  refresh();
}

void AutoItemPanel::refresh() {
  const auto& chosen = options();
  _unit(chosen.AutoItemUseUnit == PERCENT ? getRString("auto_item_unit_percent"_text) : "");
  for (size_t i = 0; i < std::size(kThresholds); ++i) {
    const int32 value = chosen.*kThresholds[i];
    // The range goes first, so that the value meets the limits of its own unit: 250 points
    // wouldn't fit on a scale that still ends at 100.
    _sliders[i]->maximum = chosen.AutoItemUseUnit == PERCENT ? 100 : float(wholeOf(i));
    _sliders[i]->setValue(float(value));
    // A field that the player is typing in is left alone, or each refresh would overwrite the
    // unfinished text.
    if (!_fields[i]->editing()) _fields[i]->setTextSilently(std::to_string(value));
  }
  const auto& item = ShortCutManager::Instance()->GetShortCutAutoItemData();
  const bool hasItem = item.Type == TYPE_ITEM_HEAL;
  _name(hasItem ? GetItemData(item.Id)->name
                : AddTextColorTag(getRString("dressup_setting_unset"_text), COLOR_GRAY));
  using Icons = ShortCutIconResourceManager;
  const std::string heals = hasItem ? Icons::Instance()->GetAutoItemIdIconName(item.Id) : "";
  const bool healsBoth = heals == Icons::HEAL_HP_AND_MP;
  const auto offer = [](OpacityGroup& part, bool isOffered) {
    part.setInteractable(isOffered);
    part.alpha = isOffered ? 1 : .4f;
  };
  // An item that heals only HP leaves the MP part dimmed and without interaction, and the other
  // way round. One that heals both opens both parts.
  offer(*_parts[0], healsBoth || heals == Icons::HEAL_HP);
  offer(*_parts[1], healsBoth || heals == Icons::HEAL_MP);
}

Task<> AutoItemPanel::ask() {
  const auto healing =
      customer().part<ItemBag>().getItemMenuData(ItemBag::MENU_HEAL, ItemBag::MENU_FILTER_IDUNIQUE);
  // The namespace is needed here, because the member ask() hides the function of that name.
  const ItemRef item = co_await morva::ask<WindowItemListSelect>(
      {.TitleText = "auto_item_title"_text, .ItemList = healing}, object());
  ShortCutManager::Instance()->SaveShortCutAutoItem({TYPE_ITEM_HEAL, item->id, 1});
}

}  // namespace
}  // namespace morva
