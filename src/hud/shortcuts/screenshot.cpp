#include "hud/shortcuts/screenshot.h"

#include "engine/draw/device.h"
#include "engine/host/host.h"
#include "engine/task/worker.h"
#include "foundation/local_time.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/text_log.h"
#include "world/camera/variable_resolution.h"

namespace morva {
namespace {

Task<> save(Image picture) {
  const std::string name = formatTime(localNow(), "yyyy-MM-dd_HH.mm.ss.fff") + ".jpg";
  const Bytes file = co_await onWorker([picture] { return picture.jpeg(); });
  if (host().saveToGallery(name, file, "MORVA"))
    textLog().SetLog(MSG_INFO, getRString("screenshot_save"_text, name));
}

}  // namespace

void takeScreenshot() { save(device().read(device().screen())); }

void takeScreenshotOfWorld() { save(VariableResolution::Instance()->GetTexture2D()); }

}  // namespace morva
