/*
 * Once the player agrees, removes the zip files at any depth below the data folder and has
 * NativeUnzip forget each of them. The outcome is told either way, but only a full success goes on
 * to FirstCheck.
 */
#include "scenes/title/clear_cache.h"

#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "gfx/archives/native_unzip.h"
#include "ui/in_app/ask.h"

namespace morva {
namespace {

/// False when one stays; those before it are gone.
bool deleteArchives() {
  const auto& root = dataFolder().root();
  std::vector<std::string> archives;
  try {
    // The names are gathered before anything is removed, because a directory walk gives no promise
    // about entries that vanish meanwhile. They are kept relative to the root, the form in which
    // remove and forget get them.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
      if (entry.path().extension() == ".zip" && entry.is_regular_file())
        archives.push_back(std::filesystem::relative(entry.path(), root).string());
    for (const auto& archive : archives) {
      // If this throws, the archive isn't forgotten and those after it aren't tried.
      dataFolder().remove(archive);
      NativeUnzip::forget(archive);
      logInfo("delete file:{}", archive);
    }
    return true;
  } catch (const std::exception& error) {
    logError("archives can't be deleted: {}", error.what());
    return false;
  }
}

}  // namespace

Task<> clearCache(CancelToken token) {
  // The back key gives 1, the number of the cancel button, so only a push on ok deletes anything.
  if (co_await askInApp({.message = "title_cache_clear_text"_text,
                         .buttons = {"ok"_text, "cancel"_text},
                         .back = 1},
                        token) != 0)
    co_return;
  const bool isCleared = deleteArchives();
  co_await tellInApp(isCleared ? "title_cache_clear_success"_text : "title_cache_clear_failed"_text,
                     token);
  if (isCleared) SceneController::Instance()->ChangeScene(eScene::FirstCheck);
}

}  // namespace morva
