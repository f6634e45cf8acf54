/*
 * Saves pictures of the screen or the world to the gallery, named by local time, and logs the
 * outcome. If the world has no picture of its own, the UI camera goes off for a frame and the
 * screen is taken.
 */
#include "hud/shortcuts/screenshot.h"

#include "engine/base/at_end.h"
#include "engine/draw/device.h"
#include "engine/host/host.h"
#include "engine/object/existing.h"
#include "engine/task/waits.h"
#include "engine/task/worker.h"
#include "foundation/local_time.h"
#include "foundation/localized_text.h"
#include "gfx/camera_manager.h"
#include "ui/log/text_log.h"
#include "world/camera/variable_resolution.h"

namespace morva {
namespace {

Task<> save(Image picture) {
  const std::string name = formatTime(localNow(), "yyyy-MM-dd_HH.mm.ss.fff") + ".jpg";
  // Encoding runs on a worker, with its own copy of the picture.
  const Bytes file = co_await onWorker([picture] { return picture.jpeg(); });
  if (host().saveToGallery(name, file, "MORVA"))
    textLog().say(MSG_INFO, "screenshot_save"_text, name);
  else
    textLog().say(MSG_ERROR, "not_stored"_text);
}

/// The menus stay out of the next frame.
Task<> takeWithoutMenus() {
  const auto menus = CameraManager::Instance()->GetUICamera();
  menus->setEnabled(false);
  // Turns the menus on again however the coroutine ends.
  const AtEnd comeBack([menus] {
    if (menus) menus->setEnabled(true);
  });
  // Until another frame is drawn, the screen still shows the menus.
  co_await nextFrame();
  takeScreenshot();
}

}  // namespace

void takeScreenshot() { save(device().read(device().screen())); }

void takeScreenshotOfWorld() {
  const auto world = existing<VariableResolution>();
  if (world && world->Resolution3D().width > 0)
    save(world->GetTexture2D());
  else  // the world is drawn straight onto the screen
    takeWithoutMenus();
}

}  // namespace morva
