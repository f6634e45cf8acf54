// Kinds of slots that stand for functions of the game: one row for each function.
#pragma once
#include <algorithm>
#include <span>

#include "foundation/localized_text.h"
#include "hud/menu_categories.h"
#include "hud/shortcuts/slot_kind.h"
#include "ui/icons.h"

namespace morva {

struct Function {
  int32 id;
  const char* icon;
  const char* caption;            // keys of what stands in the slot,
  const char* name = nullptr;     // and of what players read where they choose;
  const char* comment = nullptr;  // without a name it can't be chosen
  const char* menu = nullptr;     // that it opens,
  void (*act)() = nullptr;        // or what else it does
  bool (*isOn)() = nullptr;       // its caption tells of a switch
  bool (*isOffered)() = nullptr;  // now; none: always
};

struct Functions {
  eShortCutType type;
  const char* otherIcon;  // of a function that there isn't
  std::span<const Function> rows;

  const Function* find(int32 id) const {
    const auto row = std::ranges::find(rows, id, &Function::id);
    return row == rows.end() ? nullptr : &*row;
  }
};

/// The whole kind, of its rows.
template <const Functions& all>
constexpr SlotKind kindOf(const char* name) {
  using Slot = SlotKind::Slot;
  return {
      .name = name,
      .icon =
          [](Slot slot) {
            const auto* row = all.find(slot.Id);
            return icon(row ? row->icon : all.otherIcon);
          },
      .caption = [](Slot slot) -> SlotKind::Caption {
        const auto* row = all.find(slot.Id);
        if (!row) return {"--"};
        if (row->isOn)
          return {row->isOn() ? getRString("log_on"_text) : getRString("log_off"_text)};
        return {row->caption ? getRString(row->caption) : ""};
      },
      .press =
          [](Slot slot) {
            const auto* row = all.find(slot.Id);
            if (row && row->act) row->act();
            if (row && row->menu) openMenu(row->menu);
          },
      .isUsable = [](Slot) { return true; },
      .describe = [](Slot slot) -> SlotKind::Words {
        const auto* row = all.find(slot.Id);
        if (!row || !row->name) return {};
        return {getRString(row->name), row->comment ? getRString(row->comment) : ""};
      },
      .offers =
          [] {
            std::vector<ShortCutSaveDataUnit> slots;
            for (const auto& row : all.rows)
              if (row.name && (!row.isOffered || row.isOffered()))
                slots.push_back({all.type, row.id, 0});
            return slots;
          },
  };
}

}  // namespace morva
