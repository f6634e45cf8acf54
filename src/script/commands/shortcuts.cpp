// The shortcut bar, as scripts lay it out for new players.
#include "hud/shortcuts/shortcut_manager.h"
#include "script/engine/interpreter.h"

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

}  // namespace
}  // namespace morva
