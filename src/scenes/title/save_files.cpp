/*
 * On a host whose system level is 1 to 28, shows a one-button dialog, takes over two kinds of old
 * setting files and stores a mark that makes later starts skip all of it.
 */
#include "scenes/title/save_files.h"

#include "engine/host/host.h"
#include "engine/settings/preferences.h"
#include "foundation/character_file.h"
#include "foundation/localized_text.h"
#include "ui/in_app/ask.h"

namespace morva {

Task<> moveSaveFiles(CancelToken token) {
  constexpr int32 kLastOld = 28;
  constexpr const char* kMoved = "AndOSCheck";
  const int32 level = host().systemLevel();  // 0 is none of a phone
  if (level <= 0 || level > kLastOld || preferences().has(kMoved)) co_return;
  co_await askInApp({.title = "native_savefile_move_dialog_title"_text,
                     .message = "native_savefile_move_dialog_message"_text,
                     .buttons = {"native_savefile_move_dialog_button"_text}},
                    token);
  for (const char* kind : {"FixedPhrase", "FamiliarAI"}) takeOldSettingFiles(kind);
  // Comes last, so a run that ends during the dialog asks again.
  preferences().set(kMoved, level);
  preferences().save();
}

}  // namespace morva
