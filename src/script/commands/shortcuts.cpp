// The player's shortcuts, and the item that the character uses by itself. Lessons fill them.
#include "hud/shortcuts/auto_item_thresholds.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "script/engine/interpreter.h"
#include "state/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

/// Numbered from the first page through the pairs and the automatic item to the other pages.
void setShortcut(int32 slot, int32 type, int32 id, int32 value) {
  constexpr int32 kInPage = ShortCutManager::FIRST_OF_PAIRS;
  auto shortcuts = ShortCutManager::Instance();
  const ShortCutSaveDataUnit unit{uint8(type), id, int16(value)};
  if (slot < kInPage)
    shortcuts->SaveShortCutUsually(1, slot, unit);
  else if (slot < ShortCutManager::PLACES)
    shortcuts->put(slot, unit);
  else
    shortcuts->SaveShortCutUsually((slot - ShortCutManager::PLACES) / kInPage + 2,
                                   (slot - ShortCutManager::PLACES) % kInPage, unit);
}
const auto shortcut = command<setShortcut>(336);

/// -1 leaves one as it is. Columns and pages count from 0.
void showShortcuts(int32 pairs, int32 columns, int32 page) {
  auto shortcuts = ShortCutManager::Instance();
  if (pairs >= 0) shortcuts->SetExpansionShortCutLine(pairs);
  if (columns >= 0) shortcuts->SetUsuallyShortCutLine(columns + 1);
  if (page >= 0) shortcuts->SetUsuallyShortCutPage(page + 1);
}
const auto shownShortcuts = command<showShortcuts>(337);

void saveShortcuts() { ShortCutManager::Instance()->SaveShortCut(); }
const auto shortcutsSaved = command<saveShortcuts>(338);

/// The item that the character uses by itself.
void setUpAutomatic(Run& run) {
  enum { MODE, ITEM, UNIT, HP, MP };
  const int32 kind = run.code.read<int32>();
  if (kind < MODE || kind > MP) return;
  const int32 value = run.code.read<int32>(), low = run.code.read<int32>();
  if (kind == MODE) options().AutoItemUseActiveType = value;
  if (kind == UNIT) options().AutoItemUseUnit = value;
  if (kind == ITEM && customer().part<ItemBag>().getItemAllSlotNum(value))
    ShortCutManager::Instance()->SaveShortCutAutoItem({TYPE_ITEM_HEAL, value, 1});
  if (kind != HP && kind != MP) return;
  const size_t lower = kind == HP ? 0 : 2;
  setThreshold(lower + 1, value);
  setThreshold(lower, low);
}
const auto automatic = command<setUpAutomatic>(380);

}  // namespace
}  // namespace morva
